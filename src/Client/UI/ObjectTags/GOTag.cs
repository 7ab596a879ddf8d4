/*
 * Keeps a button known to GOTagManager, under the name in Id, from its creation to its
 * destruction. DisableButton and EnableButton lock and unlock it by swapping its Click between the
 * listeners it came with and a set that opens a message. The tag reports being enabled and, for a
 * feature, changes of the player's items, but doesn't decide here whether the feature is open.
 */
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

public enum GOTagType
{
    Custom,
    Feature,
}

/// <summary>Gives a button a name of its own or that of a feature, which may be locked.</summary>
public sealed class GOTag : Component
{
    public GOTagType tagType;
    public string featureId;
    public string tag;

    private UIGrayScale _grayScale;
    private Listeners _initialClickedEvent;
    private Listeners _overrideClickedEvent;
    private FeatureInfo _featureInfo;
    private Button _button;

    public static IReadOnlyList<string> featureValues => FeatureInfo.featureValues;

    public string Id => tagType switch
    {
        GOTagType.Custom => tag,
        GOTagType.Feature => featureId,
        _ => null,
    };

    /// <param name="interactable">A click then tells how to unlock the feature.</param>
    public void DisableButton(bool interactable)
    {
        if (_button.IsMissing())
        {
            return;
        }
        _button.Interactable = interactable;
        _grayScale.OrNull()?.SetGrayscaleForce(1f);
        // With false the button can't be pressed, so Click may stay as it is.
        if (interactable)
        {
            _button.Click = _overrideClickedEvent;
        }
    }

    public void EnableButton()
    {
        if (_button.IsMissing())
        {
            return;
        }
        _button.Interactable = true;
        _grayScale.OrNull()?.SetGrayscaleForce(0f);
        _button.Click = _initialClickedEvent;
    }

    public void OverrideFunction() => UIManager.ShowMessagePopup(I2L.notice, _featureInfo?.unlockGuide2L);

    protected override void Created()
    {
        // Registering tells the subscribers at once, and one that locks the button then needs the
        // fields that Init fills.
        Init();
        GOTagManager.Register(this);
    }

    protected override void Enabled() => GOTagManager.StateChange(this);

    protected override void Destroyed() => GOTagManager.Unregister(this);

    private void Init()
    {
        _button = Get<Button>();
        // The grey goes on the object of the button's graphic, or on this one if there is no
        // button or graphic.
        _grayScale = (_button?.TargetGraphic?.Owner ?? Owner).GetOrAdd<UIGrayScale>();
        // Remembered before any lock can replace it, as EnableButton puts this same object back.
        _initialClickedEvent = _button?.Click;
        _overrideClickedEvent = new();
        _overrideClickedEvent.Add(OverrideFunction);
        if (tagType == GOTagType.Feature)
        {
            GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
            _featureInfo = Locators.DataSystem?.Get<FeatureInfos>().Get(featureId);
        }
    }

    private void OnItemsChanged(UserItemsData before, UserItemsData now) => GOTagManager.ChangeDataItem(this);
}
