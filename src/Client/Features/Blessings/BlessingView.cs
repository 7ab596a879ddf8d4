/*
 * Shows one blessing with its level, its time left and a booster that can light it. Setup takes
 * the player's lit blessing, or null if it is out, and the blessing's data, and keeps both for the
 * timer and the button handlers. GetOneBooster decides which booster is shown and used, and
 * whether the player is offered to use or to buy. CanBeLit reads the use button that Setup
 * switches, so it holds only after Setup.
 */
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A blessing, and the booster that keeps it alight.</summary>
public class BlessingView : Component
{
    public Image icon;
    public UIGrayScale grayScaleIcon;
    public TooltipSource tooltip;
    public SceneObject tmpInvalidCondition;
    public Label tmpName;
    public Label tmpStack;
    public Label tmpDescription;
    public SceneObject timeLeft;
    public Label tmpTimeLeft;
    public Button link;
    public Label tmpLink;
    public ItemView itemView;
    public Button buttonUse;
    public Button buttonBuy;

    private UserBlessing userBlessing;
    private BlessingInfo blessing;

    /// <summary>It is out, and the player has a booster for it.</summary>
    public bool CanBeLit => userBlessing == null && buttonUse.Owner.Active;

    public void Setup(UserBlessing userData, BlessingInfo data)
    {
        (userBlessing, blessing) = (userData, data);
        tmpInvalidCondition.SafeActive(userData == null);
        grayScaleIcon.SetGrayscaleForce(userData == null);
        tmpName.SafeText(data.LName());
        // The text for the player's own level goes first; if it is missing or empty, the general
        // one is shown.
        tmpDescription.SafeText(userData?.LDesc() is { Length: > 0 } ofLevel ? ofLevel : data.LDesc());
        tooltip.staticText = data.TooltipKey();
        link.SafeActive(userData == null && data.metadata?.link.IsOk() == true);
        tmpLink.SafeText(data.LLink());
        UIHelper.LoadSpriteAsync(icon, data.metadata?.iconURL);
        // A blessing with a single level has no number worth showing.
        tmpStack.SafeActive(userData != null && data.stacks.Count > 1);
        tmpStack.SafeText(I2L.blessing_stack.Replace("{stack}", $"{userData?.stack}"));
        UpdateTimer();

        var booster = GetOneBooster(data);
        itemView.SafeActive(booster != null);
        // Comparisons with null are false, so without a booster neither button appears. Otherwise
        // a quantity of 1 or more shows this one, and 0 the one for buying.
        buttonUse.SafeActive(booster?.quantity > 0);
        buttonBuy.SafeActive(booster?.quantity < 1);
        if (booster != null)
        {
            itemView.Setup(booster);
            itemView.SetQuantityColor(booster.quantity > 0 ? Theme.Current.Color("ink") : ItemView.colorDown);
        }
    }

    /// <summary>Of all lanterns one asks to be lit.</summary>
    public void Recommend(bool recommended) => buttonUse.Get<Face>().Style = Theme.Current.Face(recommended ? "main" : "second");

    public void OnClickLink() => Main.GotoPath(blessing.metadata.link);

    public void OnClickUse()
    {
        // Chosen anew, as the player's items may have changed since Setup. The success view then
        // shows this same booster, even if it was the last one.
        var booster = GetOneBooster(blessing);
        AwaitedRequest.Send(
            FluxActions.ConsumePotion(booster.itemID, 1, null, null),
            () => UIManager.Open(UINames.Home.BoosterSuccess, new BoosterSuccessView.ViewData { item = booster.Item() }));
    }

    public void OnClickBuy()
    {
        // Without any shop in the data the click does nothing.
        if (ShopService.instance.shopsData.Items.FirstOrDefault() is { } shop)
        {
            UIManager.Open(UINames.Home.Shop, shop.id + ":mini_shop_upgrade");
        }
    }

    protected override void Enabled() => this.RunEachSecond(UpdateTimer);

    /// <summary>The best one that the player has, else the simplest there is. Null for a blessing without boosters.</summary>
    private static UserItem GetOneBooster(BlessingInfo blessing)
    {
        // Sorted from weakest to strongest, so FindLast takes the strongest one in stock.
        // Quantities of 2, 1 and 0 give the second booster; 0, 0 and 0 give the first.
        var boosters = blessing.GetBoosters().OrderBy(booster => booster.potion.minValue).Select(booster => GameServerAPI.UserItems.SafeFind(booster.item.id)).ToList();
        return boosters.FindLast(booster => booster.quantity > 0) ?? boosters.FirstOrDefault();
    }

    private void UpdateTimer()
    {
        // A blessing that is out counts as expired at 0, so the difference is negative and the
        // timer is hidden. The same holds if this ticks before Setup.
        var left = (userBlessing?.expiredAt ?? 0) - Time.UtcNow.ToUnixTimeS();
        timeLeft.SafeActive(left > 0);
        if (left > 0)
        {
            tmpTimeLeft.SafeText(ExtensionUtils.GetTimeLeft(left));
        }
    }
}
