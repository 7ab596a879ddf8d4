/*
 * Shows a balance and lets the written number run after it. Load copies the balance into
 * _quantity, and the coroutine Count moves _accelQuantity towards it in steps, writing the label
 * through Show. Load runs on enabling, when the user's items change while the view is active, and
 * from Update until it has succeeded for the current itemId. Without Animated, Load writes the
 * balance at once.
 */
using System;
using System.Collections;
using Engine;

namespace Mobu.Shopping;

/// <summary>How much the player has of a currency, and the way to more.</summary>
public class CurrencyItemView : Component, IItemView
{
    private const double Interval = .05;

    [InTemplate] private Image _imgIcon;
    [InTemplate] private Label _txtQuantity;
    [InTemplate] private Button _btnAdd;

    /// <summary>The part of the way that the number goes in each step.</summary>
    [InTemplate] private float _accelerateSpeed = .4f;
    [InTemplate] private string _itemId = "";

    private bool _firstLoad;
    private int _quantity;
    private double _accelQuantity;

    public ItemInfo Item { get; private set; }

    /// <summary>The number counts to a new amount.</summary>
    [NotInTemplate] public bool Animated { get; set; }

    [NotInTemplate]
    public string itemId
    {
        get => _itemId;
        set
        {
            // Another id clears _firstLoad, so the next Load, from Update if nothing else calls
            // it, fetches the item and its icon anew.
            if (_itemId != value)
            {
                (_itemId, _firstLoad) = (value, false);
            }
        }
    }

    public void Load()
    {
        if (string.IsNullOrEmpty(_itemId))
        {
            return;
        }
        SetQuantity(GameServerAPI.UserItems.GetQuantity(_itemId));
        if (!Animated)
        {
            Show(_quantity);
        }
        if (!_firstLoad)
        {
            Item = Locators.DataSystem.Get<ItemInfos>().Get(_itemId);
            UIHelper.LoadSpriteAsync(_imgIcon, Item?.image);
            // A balance of nothing never counts, so nothing else would write it.
            Show(_accelQuantity);
        }
        _btnAdd.SafeActive(CurrencyStores.Find(_itemId).Length > 0);
        // Reached only with an id, so Update keeps trying while there is none.
        _firstLoad = true;
    }

    public void SetQuantity(int quantity) => _quantity = quantity;

    public void OnClick() => CurrencyStores.Open(_itemId);

    protected override void Created()
    {
        _btnAdd.OrNull()?.AddClickListener(OnClick);
        GameServerAPI.On<UserItemsData>(this, OnUserItemChanged);
    }

    protected override void Enabled()
    {
        Load();
        Run(Count());
    }

    protected override void Update()
    {
        if (!_firstLoad)
        {
            Load();
        }
    }

    private void OnUserItemChanged(UserItemsData old, UserItemsData now)
    {
        if (Owner.ActiveInHierarchy)
        {
            Load();
        }
    }

    private IEnumerator Count()
    {
        while (true)
        {
            var rest = _quantity - _accelQuantity;
            // From 0 to 100 at a speed of .4 the steps are 40, 64, 78.4 and so on. At a distance
            // of 1 or less it takes _quantity itself, so the count ends exactly there; Math.Min
            // keeps a speed above 1 from overshooting.
            var next = Math.Abs(rest) > 1 ? _accelQuantity + rest * Math.Min(1, _accelerateSpeed) : _quantity;
            if (next != _accelQuantity)
            {
                Show(next);
            }
            yield return new WaitSeconds(Interval);
        }
    }

    private void Show(double quantity)
    {
        _accelQuantity = quantity;
        _txtQuantity.SafeText((long)quantity);
    }
}
