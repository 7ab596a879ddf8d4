using System;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>
/// Keeps the tooltip beside the pointer, or beside the element that it is about, and on the screen. Lengths are in pixels;
/// the two blocks hang off the left or the right edge of the anchor.
/// </summary>
public class TooltipLayout : Component
{
    private const float SCREEN_PADDING_V = 60;
    private const float SCREEN_PADDING_H = 30;
    private const float CURSOR_WIDTH = 80;
    private const float EdgeWidth = 10;

    /// <summary>What stays free at the edges of the canvas in any case.</summary>
    private const float Margin = 8;

    /// <summary>Units; what is no higher, such as a button, has neighbours that the player looks at too.</summary>
    private const float SmallHeight = 72;

    private static readonly Vector2 PIVOT_LEFT = new(0, .5f);
    private static readonly Vector2 PIVOT_RIGHT = new(1, .5f);
    private static readonly Vector2 ANCHOR_LEFT = new(1, .5f);
    private static readonly Vector2 ANCHOR_RIGHT = new(0, .5f);

    /// <summary>Covers the whole canvas.</summary>
    public Transform fullScreen;
    public Transform tipRoot;
    public Transform cardRoot;

    /// <summary>Holds the blocks one below the other.</summary>
    public Transform singleColumn;

    /// <summary>Holds the blocks side by side.</summary>
    public Transform multiColumn;

    /// <summary>Stands at the pointer or at the element.</summary>
    public Transform anchor;
    public LayoutGroup singleColumnLayout;
    public TooltipView tooltipView;

    private readonly BoundaryData _boundaryData = new();
    private bool _stickToEdge;
    private Vector2 _mouseScreenPos = new(-1, -1);
    private TooltipSide _side = TooltipSide.Left;
    private TooltipOrder _order;
    private Transform _content;

    [NotInTemplate]
    public TooltipSource Source { get; set; }

    [NotInTemplate]
    public bool PrefferedSingleColumn { get; set; }

    /// <summary>The canvas, measured on the screen.</summary>
    private Vector2 ScreenSize => GetSizeInScreen(fullScreen);

    private float PixelsPerUnit => ScreenSize.X / fullScreen.Size.X;

    public static Vector2 GetSizeInScreen(Transform rectangle)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        rectangle.GetWorldCorners(corners);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var point = ToScreen(rectangle, corner);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return max - min;
    }

    public void SetWidth(float width)
    {
        cardRoot.SetWidth(width);
        tipRoot.SetWidth(width);
    }

    public void SetSide(TooltipSide side)
    {
        _side = side == TooltipSide.Right ? side : TooltipSide.Left;
        var isRight = _side == TooltipSide.Right;
        foreach (var container in (ReadOnlySpan<Transform>)[singleColumn, multiColumn])
        {
            container.Pivot = isRight ? PIVOT_LEFT : PIVOT_RIGHT;
            container.AnchorMin = container.AnchorMax = isRight ? ANCHOR_LEFT : ANCHOR_RIGHT;
        }
        singleColumnLayout.ChildAlignment = isRight ? Alignment.UpperLeft : Alignment.UpperRight;
    }

    public void SetOrder(TooltipOrder order)
    {
        _order = order;
        (order == TooltipOrder.Card_Text ? cardRoot : tipRoot).MoveFirst();
        if (tooltipView.cardContent.Owner.Get<LayoutGroup>() is { } cards)
        {
            // Side by side the cards stand close to the text.
            cards.ChildAlignment = _content == singleColumn ? Alignment.UpperCenter
                : order == TooltipOrder.Card_Text ? Alignment.UpperRight : Alignment.UpperLeft;
        }
    }

    /// <summary>The side where the source leaves more room.</summary>
    public TooltipSide FindSide(TooltipSource source) =>
        ToScreen(source.Transform, source.Transform.PointToWorld(Vector2.Zero)).X < Screen.Width / 2f ? TooltipSide.Right : TooltipSide.Left;

    public void SetRootContent(Transform container)
    {
        _content = container;
        tipRoot.SetParent(container, keepWorldPlace: false);
        cardRoot.SetParent(container, keepWorldPlace: false);
        SetOrder(_order);
        this.RebuildLayout_ForChildren_Immediate(container);
    }

    public bool CanShowSingleColumn()
    {
        if (!tipRoot.Owner.ActiveInHierarchy || !cardRoot.Owner.ActiveInHierarchy)
        {
            return false;
        }
        var cardHeight = cardRoot.Size.Y * PixelsPerUnit;
        return tipRoot.Size.Y <= cardRoot.Size.Y && 2 * cardHeight < ScreenSize.Y - SCREEN_PADDING_V;
    }

    /// <summary>Arranges what the panel holds now, and finds its place.</summary>
    public void SetupLayout()
    {
        this.RebuildLayout_ForChildren_Immediate(_content);
        if (PrefferedSingleColumn)
        {
            SetRootContent(CanShowSingleColumn() ? singleColumn : multiColumn);
        }
        if (_stickToEdge)
        {
            StickToEdge(_side, 0);
            CheckBoundary(_content, ToScreen(anchor, anchor.PointToWorld(Vector2.Zero)));
        }
        else
        {
            _mouseScreenPos = new(-1, -1);
            FollowPointer();
        }
    }

    public bool IsOutOfScreen(Transform rectangle, float x, float y, BoundaryData data)
    {
        // Not by its corners: it may still be growing.
        var (width, height) = (rectangle.Size.X * PixelsPerUnit, rectangle.Size.Y * PixelsPerUnit);
        var screen = ScreenSize;
        data.offsetLeft = x - width - SCREEN_PADDING_H;
        data.offsetRight = x + width + SCREEN_PADDING_H - screen.X;
        data.offsetBottom = y - height / 2 - SCREEN_PADDING_V;
        data.offsetTop = y + height / 2 + SCREEN_PADDING_V - screen.Y;
        return data.intersectLeft || data.intersectRight || data.intersectBottom || data.intersectTop;
    }

    public void StickToEdge(TooltipSide side, float adjustedY)
    {
        if (Source.IsMissing())
        {
            return;
        }
        var size = GetSizeInScreen(Source.Transform);
        var center = ToScreen(Source.Transform, Source.Transform.PointToWorld(Source.Transform.Rect.Center));
        PutAnchor(center + new Vector2(side == TooltipSide.Left ? -size.X / 2 : size.X / 2, size.Y / 2 + adjustedY));
    }

    protected override void Created()
    {
        _stickToEdge = Screen.IsPhone || HttpConstants.Current.common.tooltipStickToEdgeForPC;
        anchor.SetWidth(_stickToEdge ? EdgeWidth : CURSOR_WIDTH);
        SetRootContent(multiColumn);
    }

    protected override void Update()
    {
        if (!_stickToEdge && !Source.IsMissing() && tooltipView.IsShowing)
        {
            FollowPointer();
        }
    }

    private static Vector2 ToScreen(Transform it, Vector2 world) =>
        it.Owner.GetAbove<Canvas>(inactive: true) is { } canvas ? canvas.WorldToScreen(world)
            : Camera.Main?.WorldToScreen(new(world, 0)) ?? world;

    private void FollowPointer()
    {
        // A card may still be growing.
        if (_mouseScreenPos != Input.MousePosition || IsAboutCard)
        {
            _mouseScreenPos = Input.MousePosition;
            var at = BesideSource(_mouseScreenPos);
            PutAnchor(at);
            CheckBoundary(_content, at);
        }
    }

    private bool IsAboutCard => Source.type == TooltipType.Card;

    /// <summary>Lines about a card stand beside its upper part, and hide nothing of it.</summary>
    private Vector2 BesideCard()
    {
        var card = Source.Get<CommonCard>()?.rootTransform ?? Source.Transform;
        var (size, own, middle) = (GetSizeInScreen(card), _content.Size * PixelsPerUnit, ToScreen(card, card.PointToWorld(card.Rect.Center)));
        var aside = (size.X - CURSOR_WIDTH * PixelsPerUnit) / 2 + Margin * PixelsPerUnit;
        return new(middle.X + (_side == TooltipSide.Right ? aside : -aside), middle.Y + (size.Y - own.Y) / 2 - 2 * Margin * PixelsPerUnit);
    }

    /// <summary>Lines about something small stand below it, or above it at the lower edge, and leave its neighbours in sight.</summary>
    private Vector2 BesideSource(Vector2 pointer)
    {
        if (IsAboutCard)
        {
            return BesideCard();
        }
        var height = GetSizeInScreen(Source.Transform).Y;
        if (tooltipView.IsShowingCard || height > SmallHeight * PixelsPerUnit)
        {
            return pointer;
        }
        var middle = ToScreen(Source.Transform, Source.Transform.PointToWorld(Source.Transform.Rect.Center));
        var own = _content.Size * PixelsPerUnit;
        var away = (height + own.Y) / 2 + Margin * PixelsPerUnit;
        var aside = (own.X + CURSOR_WIDTH * PixelsPerUnit) / 2;
        return new(middle.X + (_side == TooltipSide.Left ? aside : -aside), middle.Y - away - own.Y / 2 > SCREEN_PADDING_V ? middle.Y - away : middle.Y + away);
    }

    private void CheckBoundary(Transform rectangle, Vector2 at)
    {
        if (IsOutOfScreen(rectangle, at.X, at.Y, _boundaryData))
        {
            var shift = _boundaryData.intersectTop ? _boundaryData.offsetTop : _boundaryData.intersectBottom ? _boundaryData.offsetBottom : 0;
            if (shift != 0)
            {
                PutAnchor(at - new Vector2(0, shift));
            }
            if (_side == TooltipSide.Left ? _boundaryData.intersectLeft : _boundaryData.intersectRight)
            {
                SetSide(_side == TooltipSide.Left ? TooltipSide.Right : TooltipSide.Left);
                if (_stickToEdge)
                {
                    StickToEdge(_side, -shift);
                }
                else if (IsAboutCard)
                {
                    PutAnchor(BesideCard());
                }
            }
        }
        KeepOnScreen(rectangle);
    }

    /// <summary>Neither side may have the room for a wide panel, or the whole height for a high one.</summary>
    private void KeepOnScreen(Transform rectangle)
    {
        var (place, half, size) = (anchor.AnchoredPosition, fullScreen.Size / 2 - new Vector2(Margin), rectangle.Size);
        var left = place.X + (_side == TooltipSide.Right ? anchor.Size.X / 2 : -anchor.Size.X / 2 - size.X);
        place.X += Math.Max(Math.Min(left, half.X - size.X), -half.X) - left;
        place.Y = Math.Min(Math.Max(place.Y, size.Y / 2 - half.Y), half.Y - size.Y / 2);
        anchor.AnchoredPosition = place;
    }

    private void PutAnchor(Vector2 screenPoint)
    {
        var canvas = GetAbove<Canvas>(inactive: true);
        if (canvas != null && fullScreen.TryPointToLocal(canvas.ScreenToWorld(screenPoint), out var place))
        {
            anchor.LocalPosition = new(place, 0);
        }
    }

    /// <summary>How far a panel would stand out at each edge.</summary>
    public class BoundaryData
    {
        public float offsetLeft, offsetRight, offsetTop, offsetBottom;

        public bool intersectLeft => offsetLeft < 0;

        public bool intersectRight => offsetRight > 0;

        public bool intersectTop => offsetTop > 0;

        public bool intersectBottom => offsetBottom < 0;
    }
}
