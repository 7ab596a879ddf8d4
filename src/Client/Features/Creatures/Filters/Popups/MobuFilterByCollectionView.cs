/*
 * Offers a box for each collection tag, one for creatures without a collection and one for all.
 * Init builds them from the rule's own list of tags, and each choice puts a new set of tags into
 * the rule.
 */
using Core;

namespace Mobu;

public class MobuFilterByCollectionView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByCollection>(filter)
{
    private MobuFilterBoxes<string> _boxes;

    public override void Init()
    {
        _boxes = new(linker, MobuFilterByCollection.TAG_ALL, tags => Change(rule => rule.tags = tags));
        _boxes.Add(MobuFilterByCollection.TAG_ALL, null, I2L.SafeGet("all_collection"));
        foreach (var tag in MobuFilterByCollection.sListCollectibleTags)
        {
            _boxes.Add(tag, tag == MobuFilterByCollection.NoTag ? null : Utils.GetTagSpriteName(tag), I2L.SafeGet("none"));
        }
        // Two collections look alike to the player.
        _boxes.Follow("Xmas2019", "Xmas2018");
        // Choosing Shiny2022 thus puts both tags into the rule. Follow looks up the hidden box, so
        // it has to come after the loop.
        _boxes.Follow("NightmareShiny", "Shiny2022");
        _boxes.HideTemplate();
    }

    public override void UpdateView() => _boxes.Show(Rule.tags);

    public override bool IsDirty() => Rule.tags.Count != MobuFilterByCollection.sListCollectibleTags.Count;
}
