/*
 * Lets the player change the rune and the charms on a working copy and sends the result to the
 * server. The handlers change mobuConfig and raise changedRunes or changedCharms; Update sees that
 * through anyChanged and calls Save, while closing and leafing go through CheckSaveToLeave. A
 * refused save fills the view from the store again. savesOnTheirWay counts the saves without a
 * reply, and Renew uses it to keep an older answer from overwriting newer work.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Core;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu;

/// <summary>What the creature wears.</summary>
public partial class MobuProfileView
{
    public StatefulButton btnAddRune;
    public RuneView runeView;
    public SceneObject runeExpiredBanner;
    public EnhanceMobuCards enhanceMobu;

    // The rune that the player came with.
    public SceneObject titleEquip;
    public Label txtTitleEquip;
    public RuneView equipRuneView;
    public Button buttonEquipRune;
    public SceneObject imageReplaceRune;
    public SceneObject imageAddRune;

    /// <summary>As the store has it.</summary>
    private MobuConfig loadedConfig;

    /// <summary>A copy, on which the player works.</summary>
    private MobuConfig mobuConfig;
    /// <summary>
    /// Both flags mean changed but not yet sent: Save clears them on sending, not when the server
    /// agrees.
    /// </summary>
    private bool changedRunes;
    private bool changedCharms;
    /// <summary>
    /// Renew lets the store in with one save under way, but not with two, as the second holds
    /// changes that the first answer lacks.
    /// </summary>
    private int savesOnTheirWay;

    public bool anyChanged => changedRunes || changedCharms;

    public void OnClickRemoveRune()
    {
        mobuConfig.runes.Clear();
        UpdateRuneViews();
        changedRunes = true;
    }

    public void OnClickAddRune()
    {
        // Who came with a rune can put on only that one.
        if (viewData.runeToEquip != null)
        {
            return;
        }
        // In this mode the quantity owned doesn't count, so runes that the player lacks are
        // offered too.
        var isEsport = ClientData.CommonData.IsEsportMode;
        List<MobuClass> classes = [MobuClass.None, mobuData.@class];
        var data = new RuneCollectionView.ViewData
        {
            viewMode = RuneCollectionView.ViewMode.Equip,
            filterClasses = classes,
            showQuantity = !isEsport,
            showToggleUnequip = !isEsport,
            onSelect = TakeRune,
        };
        // A rune has to be owned, except in esport mode, be of no class or the creature's own, not
        // have expired and match none of the excluded patterns. A pattern without anchors matches
        // anywhere in the id.
        data.dataFilter.SetItems(Locators.DataSystem.Get<RuneInfos>().Where(rune =>
            (isEsport || GameServerAPI.UserItems.GetQuantity(rune.itemId) > 0)
            && classes.Contains(rune.@class)
            && !UserItemService.instance.IsItemExpired(rune.itemId)
            && !HttpConstants.Current.common.excludeEquipRuneRegexes.Any(pattern => Regex.IsMatch(rune.itemId, pattern))).ToList());
        UIManager.Open(UINames.Home.RuneCollection, data);
    }

    /// <summary>Puts on the rune that the player came with. When it was the last copy, there is nothing more to do here.</summary>
    public void OnClickEquipRune()
    {
        if (viewData.runeToEquip is not { } rune || mobuConfig.runes.Contains(rune.itemId))
        {
            return;
        }
        EquipRuneToMobu(rune.itemId);
        // This creature is left out of the count and added as 1 below, whether or not the store
        // knows of its new rune. With 3 copies and one other wearer, 2 < 3 keeps the profile open;
        // with two others, 3 < 3 fails and it saves and leaves.
        var others = GameServerAPI.MobuConfigs.Items.Count(config => config.Id != mobuData.PackedId && config.runes.Contains(rune.itemId));
        if (GameServerAPI.UserItems.Find(rune.itemId) is { } owned && others + 1 < owned.quantity)
        {
            return;
        }
        // Saved here and not left to Update, because leaving has to wait for the reply.
        Save(() => Leave(viewData.onLastRuneToEquip));
    }

    private void Leave(Action then)
    {
        // The override of Hide would check for changes and save again; by now that is done.
        base.Hide();
        then?.Invoke();
    }

    private void EquipRuneToMobu(string runeId)
    {
        if (!mobuConfig.runes.Contains(runeId))
        {
            // The whole list is replaced, so a new rune pushes out the one worn before.
            mobuConfig.runes = [runeId];
            UpdateRuneViews();
            changedRunes = true;
        }
    }

    /// <summary>One that another creature wears has to be taken from it first.</summary>
    private void TakeRune(RuneCollectionView collection, RuneInfo rune)
    {
        if (collection.ToggleUnequip.IsOn)
        {
            EquipRuneToMobu(rune.itemId);
            collection.Hide();
            return;
        }
        UIManager.Open(UINames.Home.MobuTakeRunePopup, new MobuTakeRunePopup.ViewData { runeInfo = rune, takeToMobu = mobuData, onTaken = collection.Hide });
    }

    private void ShowRuneToEquip(MobuConfig config)
    {
        var rune = viewData.runeToEquip;
        titleEquip.SafeActive(rune != null);
        // Asks the config passed in, as mobuConfig still belongs to the last fill until
        // FillConfigData runs.
        buttonEquipRune.SafeActive(rune != null && !config.runes.Contains(rune.itemId));
        if (rune != null)
        {
            imageReplaceRune.SafeActive(config.runes.Count > 0);
            imageAddRune.SafeActive(config.runes.Count == 0);
            txtTitleEquip.SafeText(I2L.SafeGet("equip_rune_to_mobu").Replace("{name}", rune.Item().LName()));
            equipRuneView.Setup(rune.Item());
        }
    }

    /// <summary>
    /// Starts the work afresh, dropping changes that weren't sent. The copy keeps edits out of the
    /// store's object, while loadedConfig keeps that very object, which Save later compares to see
    /// whether the view has been filled anew.
    /// </summary>
    private void FillConfigData(MobuConfig config)
    {
        (changedRunes, changedCharms) = (false, false);
        (loadedConfig, mobuConfig) = (config, Json.Copy(config));
        UpdateRuneViews();
        enhanceMobu.Setup(new()
        {
            mobuData = mobuData,
            mobuConfig = mobuConfig,
            charmToEquip = viewData.charmToEquip,
            onLastCharmToEquip = () => CheckSaveToLeave(() => Leave(viewData.onLastCharmToEquip)),
            onConfigChanged = changed =>
            {
                // Only marks the change; the next Update sends it, together with any change of the
                // rune.
                changedCharms = true;
                mobuConfig.charmPoints = changed.charmPoints;
            },
        });
    }

    private void UpdateRuneViews()
    {
        // Counted with the working copy, so the number follows a change before the server has
        // replied.
        hpLabel.SafeText(mobuData.stats.With(mobuConfig));
        var rune = mobuConfig.runes.FirstOrDefault();
        if (rune != null)
        {
            runeView.SetupRuneView(Locators.DataSystem.Get<ItemInfos>().Get(rune), null);
        }
        runeExpiredBanner.SafeActive(rune != null && UserItemService.instance.IsItemExpired(rune));
        runeView.SafeActive(rune != null);
        btnAddRune.SafeActive(viewData.isMine && rune == null);
        btnAddRune.SetInteractable(viewData.runeToEquip == null);
    }

    /// <summary>What has run out comes off when the player looks.</summary>
    private void FixMobuConfig()
    {
        if (mobuData == null)
        {
            return;
        }
        // The parts are gathered in a list first, so that nothing is removed from charmPoints
        // while it is being read.
        var expired = mobuConfig.charmPoints.Where(point => point.Value.charm.IsOk() && UserItemService.instance.IsItemExpired(point.Value.charm)).Select(point => point.Key).ToList();
        expired.ForEach(part => mobuConfig.charmPoints.Remove(part));
        // RemoveAll takes the runes off and returns their number. Added to the charms, it leads to
        // one save for both: 1 rune and 2 charms give 3, and 0 sends nothing.
        if (mobuConfig.runes.RemoveAll(UserItemService.instance.IsItemExpired) + expired.Count > 0)
        {
            Save(null);
        }
    }

    /// <param name="then">Only after the server has agreed, and unless the player looks at another creature by then. Else the creature wears again what it wore.</param>
    private void Save(Action then)
    {
        // Kept from the moment of sending, because loadedConfig and viewData may be others when
        // the reply comes.
        var (action, config, shown) = (FluxActions.UpsertMobuConfig(mobuData.PackedId, mobuConfig), loadedConfig, viewData);
        (changedRunes, changedCharms) = (false, false);
        savesOnTheirWay++;
        GameServerAPI.Dispatch(action, reply =>
        {
            // Counted down before the outcome is looked at, so that a refusal doesn't hold Renew
            // back for good.
            savesOnTheirWay--;
            if (reply.IsSucceed)
            {
                if (shown == viewData)
                {
                    then?.Invoke();
                }
                return;
            }
            UIManager.ShowMessagePopup(I2L.error, reply.error.errorMessage2L);
            // If another config has been filled in since, the refusal only shows its message and
            // leaves the view alone.
            if (config == loadedConfig)
            {
                // The server may have agreed to the change before.
                FillConfigData(GameServerAPI.MobuConfigs.Find(mobuData.PackedId) ?? config);
            }
        });
    }

    private void CheckSaveToLeave(Action then)
    {
        if (mobuData != null)
        {
            // Collects charm edits that haven't been reported yet. They can raise changedCharms
            // through onConfigChanged, so this comes before anyChanged is read.
            enhanceMobu.CheckChangeAndUpdateConfig();
        }
        if (anyChanged)
        {
            // With something to save, the step waits for the server and is dropped on a refusal,
            // which keeps the profile open; with nothing to save it runs at once.
            Save(then);
        }
        else
        {
            then();
        }
    }
}
