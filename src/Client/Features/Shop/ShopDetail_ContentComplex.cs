/*
 * Shows the creatures of a product beside its other items, with details of the chosen one.
 * SetItems gives each creature a ShopMobuView, listens to its OnSelected and chooses the first.
 * OnMobu_Selected moves the mark, turns the creature's six parts into cards and works out the
 * potential points from their classes. MobuListItem stands apart from this and handles only the
 * order of cards in a row.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Shopping;

/// <summary>A product with creatures: the chosen one shows its cards and its points for charms.</summary>
public class ShopDetail_ContentComplex : ShopDetail_Content
{
    [InTemplate] private ShopMobuView _refMobuView;
    [InTemplate] private ClassPotentialPoint _refPotentialPoint;

    /// <summary>One for each part.</summary>
    [InTemplate] private List<CommonCard> _cards = [];

    private readonly List<ShopMobuView> _mobuViews = [];
    private readonly List<ClassPotentialPoint> _potentialPoints = [];

    public override void SetItems(List<(ItemInfo Info, UserItem Item)> items, List<ItemInfo> creatures)
    {
        base.SetItems(items, creatures);
        Utils.ShowCachedViews(_refMobuView, creatures, _mobuViews, (view, creature) =>
        {
            view.Setup(creature);
            // Clears the handler of an earlier product, so that a view set up again does not
            // answer a click twice.
            view.OnSelected.RemoveAll();
            view.OnSelected.Add(OnMobu_Selected);
        });
        // Needs at least one creature; ShopDetailView picks this content only when there is one.
        OnMobu_Selected(_mobuViews[0]);
    }

    public void OnMobu_Selected(ShopMobuView selected)
    {
        _mobuViews.ForEach(view => view.Selected = view == selected);
        // Without a StarterMobuInfo the mark still moves, but cards and points stay those of the
        // earlier choice.
        if (selected.MobuInfo is not { } creature)
        {
            return;
        }
        // Cards are matched to these ids by position, so _cards must hold back, ears, eyes, horn,
        // mouth and tail in this order.
        var classes = SetCards([creature.backId, creature.earsId, creature.eyesId, creature.hornId, creature.mouthId, creature.tailId]);
        ClassPotentialPoint.Show(_refPotentialPoint, _potentialPoints, Utils.GetPotentialPoint(creature.@class, classes));
    }

    private List<MobuClass> SetCards(List<string> abilityIds)
    {
        // Parts that are not found stay in the list as null, which keeps the later ones on their
        // own cards; they are dropped only from the classes returned.
        var infos = abilityIds.ConvertAll(CardInfoDictionary.Find);
        foreach (var (card, info) in _cards.Zip(infos))
        {
            card.SetCardInfo(info, MobuTypeUtils.GetString(MobuType.starter), 0);
            card.ShowAvatar(false).ShowPart(true).ShowCharmInfo(false);
        }
        return infos.Where(info => info != null).Select(info => info.partClass).ToList();
    }
}

/// <summary>A creature that is in a product.</summary>
public class ShopMobuView : Component
{
    [InTemplate] private Image _imgIcon;
    [InTemplate] private Image _imgClassIcon;
    [InTemplate] private Label _txtName;
    [InTemplate] private SceneObject _selected;

    public Listeners<ShopMobuView> OnSelected { get; } = new();

    [NotInTemplate] public StarterMobuInfo MobuInfo { get; private set; }

    [NotInTemplate]
    public bool Selected
    {
        set => _selected.SafeActive(value);
    }

    public void Setup(ItemInfo itemInfo)
    {
        // Can be null for an item without starter data; the class icon then gets no sprite.
        MobuInfo = Locators.DataSystem.Get<StarterMobuInfos>().GetByItemId(itemInfo.id);
        _imgClassIcon.SafeSprite(MobuInfo?.@class.GetSprite());
        _txtName.SafeText(itemInfo.LName());
        UIHelper.LoadSpriteAsync(_imgIcon, itemInfo.image);
    }

    public void OnClick() => OnSelected.Invoke(this);
}

/// <summary>A row of cards: the one under the pointer grows above the others.</summary>
public class MobuListItem : Component
{
    private List<Transform> _places;

    protected override void Created()
    {
        // A copy of the order at creation, which Restore relies on after places have been moved.
        _places = [.. Transform.Children];
        foreach (var place in _places)
        {
            // Each child must contain a CommonCard, active or not, or the index fails.
            var card = place.Owner.GetAllBelow<CommonCard>(inactive: true)[0];
            card.enableHoverZoom = card.enableHoverMoveUp = true;
            card.zoomScale = .35f;
            card.ZoomEvent.Add(this, _ => place.MoveLast());
            card.ZoomRevertEvent.Add(this, _ => Restore());
        }
    }

    protected override void Enabled() => Restore();

    /// <summary>
    /// Moving each place to the end in turn brings back the first order: A C B becomes C B A, then
    /// C A B, then A B C.
    /// </summary>
    private void Restore() => _places.ForEach(place => place.MoveLast());
}
