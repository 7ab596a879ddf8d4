using System;
using Core;
using Engine;

namespace Mobu;

/// <summary>One class of a collection's tabs, in a widget that the tabs' pool lent it.</summary>
public class ClassToggleControl
{
    public const int kAllId = -1;

    private readonly ComponentLinker _linker;

    public ClassToggleControl(ComponentLinker linker, int id, Action<ClassToggleControl> onChange)
    {
        (_linker, Id) = (linker, id);
        UpdateIcon();
        UpdateName();
        SetNotiCount(0);
        Toggle.Changed.RemoveAll();
        Toggle.Changed.Add(_ => onChange(this));
    }

    public int Id { get; }

    public MobuClass Class => (MobuClass)Id;

    public SceneObject TfRoot => _linker.Owner;

    public Toggle Toggle => _linker.UnsafeGet<Toggle>(4);

    private string Name => Id == kAllId ? "All" : Class.ToString();

    public void UpdateIcon()
    {
        var icon = _linker.UnsafeGet<Image>(0);
        icon.SafeSprite(Locators.AssetDB.Get<Sprite>("class/" + Name));
        icon.SafeActive(Id != kAllId);
    }

    /// <summary>The tab of all classes says so; the others have their sign, and their name in the tooltip.</summary>
    public void UpdateName()
    {
        var key = Id switch
        {
            kAllId => "all",
            (int)MobuClass.None => "neutral",
            _ => "class_" + Name.ToLowerInvariant(),
        };
        var name = _linker.UnsafeGet<GPH_Localized>(1);
        name.SetKey(key);
        name.SafeActive(Id == kAllId);
        if (Toggle.SafeGetComponent<TooltipSource>() is { } tooltip)
        {
            (tooltip.staticText, tooltip.IsEnabled) = (key, Id != kAllId);
        }
    }

    public void SetNotiCount(int count)
    {
        _linker.UnsafeGet<SceneObject>(2).SafeActive(count > 0);
        _linker.UnsafeGet<Label>(3).SafeText($"{count}");
    }
}
