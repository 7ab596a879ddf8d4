/*
 * Fills a detail panel for the creature that an id finds in the player's data, with reused entries
 * for its parts. An id that finds no creature still shows the panel, with blank texts and zero
 * part entries.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Tells about one of the player's creatures: its numbers and the cards of its parts.</summary>
public class MobuDetailController : Component
{
    public Label titleText;
    public Label classText;
    public Label levelText;
    public Label hpText;
    public Transform partHolder;
    public CardPartEntry sampleCardPartEntry;

    private readonly List<CardPartEntry> partEntries = [];

    public void SetInfo(string mobuId)
    {
        Owner.Active = true;
        var mobu = GameServerAPI.MobusData.Find(mobuId);
        titleText.SafeText(mobu == null ? "" : $"#{mobu.id} <color=#FFD27A>{I2L.SafeGet("level_needed").Replace("{x}", mobu.xp.currentLevel.Format())}</color>");
        classText.SafeText(mobu == null ? "" : GameDefines.ConvertClassToFormatedString(mobu.morphOrTovrenClass));
        levelText.SafeText("");
        hpText.SafeText(mobu == null ? "" : mobu.stats.hp);
        // A template without a holder still gets its texts; just the part entries are skipped.
        if (partHolder.IsMissing())
        {
            return;
        }
        var parts = mobu?.GetParts() ?? [];
        // Must run before the loop, which relies on partEntries having an entry at each index of
        // parts.
        UIHelper.ResizeListEntries(partEntries, sampleCardPartEntry, partHolder, parts.Count);
        for (var i = 0; i < parts.Count; i++)
        {
            partEntries[i].SetInfo(parts[i]);
        }
    }

    protected override void Created() => sampleCardPartEntry.SafeActive(false);
}
