/*
 * Fills a list cell with a creature's name, class, picture, level, rune, marks and warnings. Setup
 * stores the creature first, since ShowGround and the three Update methods read it from the field.
 * Those Update methods can also be called alone to renew one part of the cell, but not before
 * Setup has run. The pieces are fetched from the ComponentLinker by number, so its order in the
 * template must match the numbers used here.
 */
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>A creature in a list, with all that makes it different from the others.</summary>
public class MobuCellView : Component
{
    private MobuData _mobu;
    private ComponentLinker _linker;

    /// <summary>
    /// Looked up once and kept, as filling a cell asks for it many times.
    /// </summary>
    private ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    private Image ImgRune => Linker.UnsafeGet<Image>(1);

    private Label TextLevel => Linker.UnsafeGet<Label>(5);

    private SceneObject Delegating => Linker.UnsafeGet<SceneObject>(9);

    private TimeIcon Delegated => Linker.UnsafeGet<TimeIcon>(10);

    public void Setup(MobuData creature)
    {
        _mobu = creature;
        Linker.UnsafeGet<Label>(6).SafeText(creature.Name());
        Linker.UnsafeGet<MorphClassView>(0).OrNull()?.SetClass(creature.morphOrTovrenClass).ShowFrameMorph(creature.IsClassMorphed());
        ShowGround(Linker.UnsafeGet<Image>(13));
        Linker.UnsafeGet<Icon>(2).Name = creature.GetMobuTypeIcon();
        Linker.UnsafeGet<SceneObject>(3).SafeActive(ClientData.CommonData?.IsFavoriteMobu(creature.id) == true);
        Linker.UnsafeGet<BanMobuView>(8).BanInfo = creature.bannedInfo;
        Linker.UnsafeGet<SceneObject>(4).SafeActive(creature.IsStarterUpgradable());
        Linker.UnsafeGet<PexilRenderer>(7).RenderAsync(creature);
        Linker.UnsafeGet<SceneObject>(11).SafeActive(creature.ShouldShowRCWarning());
        Linker.UnsafeGet<MetamorphPetalView>(12).SetupIfWarning(creature, true);
        UpdateRune();
        UpdateTextLevel();
        UpdateDelegation();
    }

    /// <summary>
    /// The sprite arrives through a callback, and the ground stays hidden if there is none for the
    /// class. The name is lowercased as a whole to match the asset path.
    /// </summary>
    private void ShowGround(Image ground) => ground.AwaitSprite($"class-bg/bg-{_mobu.morphOrTovrenClass}".ToLowerInvariant(), sprite =>
    {
        ground.SafeSprite(sprite);
        ground.SafeActive(sprite != null);
    });

    public void UpdateRune()
    {
        // A creature without a configuration or without runes gives null here, which hides the
        // icon. Of several runes the first is shown.
        var rune = GameServerAPI.MobuConfigs.Find(_mobu.Id)?.runes.FirstOrDefault();
        ImgRune.SafeActive(rune != null);
        if (rune != null)
        {
            ImgRune.SetSpriteFromMasterAssetDB(Locators.DataSystem.Get<ItemInfos>().Get(rune)?.image);
            // The tooltip is optional and gets the rune's id as its text.
            if (ImgRune.SafeGetComponent<TooltipSource>() is { } tooltip)
            {
                tooltip.staticText = rune;
            }
        }
    }

    /// <summary>Starters have none.</summary>
    public void UpdateTextLevel()
    {
        TextLevel.SafeActive(_mobu.IsKavri());
        TextLevel.SafeText(I2L.SafeGet("level_number").Replace("{number}", $"{_mobu.xp.currentLevel}"));
        // Takes the place of the level, so one of the two is shown for any creature.
        Linker.UnsafeGet<SceneObject>(14).SafeActive(!_mobu.IsKavri());
    }

    public void UpdateDelegation() => LoanMarks.Show(_mobu, Delegating, Delegated);
}
