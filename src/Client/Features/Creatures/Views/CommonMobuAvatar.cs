/*
 * Draws a portrait of a creature with its frame colour, level and class, and can act as a button.
 * SetInfo stores the id, starts the figure through FillAvatar and fills the texts through
 * OnFillData. Level and class come from the player's own MobusData, so a creature not found there
 * shows a figure without them. Created subscribes to that store, and later changes refill the
 * texts but don't render the figure again.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>A still picture of a creature with its level and class.</summary>
public class CommonMobuAvatar : Component
{
    private const float LaidOutHeight = 120, ClassIconSize = 20, FigureScale = 64;

    public Transform rootRT;
    public Graphic bgImage;

    /// <summary>Where the figure goes.</summary>
    public Image mobuAvatar;
    public SkeletonGraphic avatarSkeleton;
    public Transform titleHolder;
    public Graphic classHolder;
    public Image classIcon;
    public SceneObject highlight;
    public Label levelText;
    public Button button;
    [NotInTemplate] public Action onClicked;

    [NotInTemplate] public string mobuId { get; set; }

    public void SetInfo(string mobuId, bool isEnemy)
    {
        mobuAvatar.SafeEnable(false);
        this.mobuId = mobuId;
        bgImage.SafeColor(ColorConstants.GetColorAvatar(mobuId, isEnemy));
        FillAvatar();
        OnFillData();
    }

    public void SetActiveButton(bool active, Action onClicked = null)
    {
        button.SafeEnable(active);
        // The old action is dropped when the button goes off, so it can't run later.
        this.onClicked = active ? onClicked : null;
        if (!active)
        {
            SetHighlight(false);
        }
    }

    /// <summary>
    /// Lets a list pass the chosen id to all its avatars, and each finds out for itself whether it
    /// is meant.
    /// </summary>
    public void SetHighlight(string highlightId) => SetHighlight(highlightId == mobuId);

    public void SetHighlight(bool on) => highlight.SafeActive(on);

    public void SetCompactInfo() => titleHolder.SafeActive(false);

    /// <summary>Scales the avatar to this height and gives it the width.</summary>
    public void SetNativeSize(float sizeX, float sizeY)
    {
        // The layout keeps its height of 120 and is scaled as a whole. For 80 by 60 the scale is
        // 0.5 and the width 80 / 0.5 = 160, which shows as 80 again.
        var scale = sizeY / LaidOutHeight;
        rootRT.LocalScale = new(scale);
        rootRT.SetSize(new(sizeX / scale, LaidOutHeight));
    }

    public virtual void OnFillData()
    {
        // Clears what an earlier creature left behind, since the avatar can be given a new id.
        if (GameServerAPI.MobusData?.Find(mobuId) is not { } mobu)
        {
            levelText.SafeText("");
            classHolder.SafeColor(Color.Clear);
            return;
        }
        levelText.SafeText(I2L.SafeGet("level_number").Replace("{number}", mobu.xp.currentLevel.ToString(CultureInfo.InvariantCulture)));
        classIcon.SafeSprite(MasterAssetDB.GetSprite($"class/{mobu.@class}.png"));
        classIcon.OrNull()?.Transform.SetSize(new(ClassIconSize));
        classHolder.SafeColor(GameDefines.ColorFromClass(mobu.@class));
    }

    public void FillAvatar()
    {
        // The figure is made once, when the template has none, and then reused for later
        // creatures.
        if (avatarSkeleton.IsMissing())
        {
            avatarSkeleton = MakeFigure();
        }
        avatarSkeleton.Owner.Active = false;
        // Rendering ends later, and by then the avatar may be gone or show another creature.
        // Comparing the ids keeps a late result from freezing the wrong figure.
        var wanted = mobuId;
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(avatarSkeleton, mobuId, BigInteger.Zero, onComplete: (_, _) =>
        {
            if (!avatarSkeleton.IsMissing() && wanted == mobuId)
            {
                avatarSkeleton.Freeze = true;
            }
        });
    }

    public void OnButtonClicked() => onClicked?.Invoke();

    public void OnDataStoreChanged(MobusData old, MobusData now)
    {
        // The tuple pattern matches in any case and just names the two entries. Either can be null
        // when the creature was added or removed, which counts as a change.
        if (old != now && !string.IsNullOrEmpty(mobuId) && (old?.Find(mobuId), now?.Find(mobuId)) is var (before, after)
            && (before != after || before?.xp.currentLevel != after?.xp.currentLevel))
        {
            OnFillData();
        }
    }

    protected override void Created()
    {
        GameServerAPI.On<MobusData>(this, OnDataStoreChanged);
        button.AddClickListener(OnButtonClicked);
        // Clicks are off until SetActiveButton turns them on, and this also clears the highlight.
        SetActiveButton(false);
    }

    private SkeletonGraphic MakeFigure()
    {
        var place = mobuAvatar.Transform;
        var figure = new SceneObject("Figure", place.Parent.Owner).Transform;
        // Puts the figure directly in front of the image whose place it takes.
        figure.SiblingIndex = place.SiblingIndex + 1;
        figure.SetAnchors(place.AnchorMin, place.AnchorMax);
        figure.Pivot = place.Pivot;
        // The negative X mirrors the figure.
        figure.LocalScale = new(-FigureScale, FigureScale, FigureScale);
        figure.AnchoredPosition = new(-12, -48);
        figure.SizeDelta = Vector2.One;
        return figure.Owner.Add<SkeletonGraphic>();
    }
}
