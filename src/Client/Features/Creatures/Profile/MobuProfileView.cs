using System;
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>
/// All about one creature: what it is, what it wears, how it grows. Each change of its rune or charms is saved at once; a refused one
/// comes back.
/// </summary>
public partial class MobuProfileView : BaseUIView
{
    public Button buttonNext;
    public Button buttonPrevious;
    public Button buttonSelectMobu;
    public SceneObject esportLabel;

    private ViewData viewData;

    public override Opening Opening => Opening.Screen;

    public MobuData mobuData => viewData?.mobuData;

    /// <summary>The player can leaf through what the list shows.</summary>
    public static void OpenFrom(MyMobusView list, MobuData mobu) =>
        UIManager.Open(UINames.Home.MobuProfile, new ViewData { mobuData = mobu, totalMobus = [.. list.GetViewData.filter.FilteredItems] });

    public override void Hide() => CheckSaveToLeave(() => base.Hide());

    public void OnNext() => Leaf(1);

    public void OnPrevious() => Leaf(-1);

    public void OnClickPutMobuInTeam()
    {
        if (mobuData is { } mobu)
        {
            Hide();
            viewData.onSelectMobu?.Invoke(mobu);
        }
    }

    public void OnClickParts() => UIManager.Open(UINames.Home.MobuParts, mobuData);

    public void OnToggleFavoriteMobu()
    {
        if (mobuData is not { } mobu)
        {
            return;
        }
        ClientData.CommonData.MarkFavoriteMobu(mobu.id, !ClientData.CommonData.IsFavoriteMobu(mobu.id));
        ClientData.CheckSave();
        GameServerAPI.DispatchStateChanged(GameServerAPI.MobusData);
        FillViewData(viewData);
    }

    protected override void Created()
    {
        GameServerAPI.On<MobusData>(this, (_, _) => Renew());
        GameServerAPI.On<MobuConfigsData>(this, (_, _) => Renew());
        GameServerAPI.On<AddressBookData>(this, (_, _) =>
        {
            if (IsOpen && mobuData?.HasDelegation() == true)
            {
                ShowOther();
            }
        });
        ListenToPotions();
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        esportLabel.SafeActive(ClientData.CommonData?.IsEsportMode == true);
        useXpPotion.SafeActive(false);
        FillViewData(viewData);
        FixMobuConfig();
    }

    protected override void Update()
    {
        if (anyChanged)
        {
            Save(null);
        }
        if (mobuData != null)
        {
            enhanceMobu.CheckChangeAndUpdateConfig();
            if (delegationText.Owner.Active && !mobuData.HasDelegation())
            {
                // The loan is over.
                Renew();
            }
        }
    }

    /// <summary>The store has changed. A creature that is gone takes its profile along.</summary>
    private void Renew()
    {
        if (!IsOpen || mobuData == null)
        {
            return;
        }
        if (GameServerAPI.MobusData.Find(mobuData.PackedId) is not { } now)
        {
            base.Hide();
            return;
        }
        // With a newer change on its way, or about to go, the older answer would undo it.
        enhanceMobu.CheckChangeAndUpdateConfig();
        if (savesOnTheirWay > 1 || anyChanged)
        {
            return;
        }
        viewData.mobuData = now;
        viewData.totalMobus = viewData.totalMobus?.ConvertAll(mobu => GameServerAPI.MobusData.Find(mobu.PackedId) ?? mobu);
        FillViewData(viewData);
    }

    private void Leaf(int step)
    {
        if (mobuData == null || viewData.totalMobus is not { Count: > 0 } mobus)
        {
            return;
        }
        var index = mobus.IndexOf(mobuData);
        var next = index < 0 && step < 0 ? mobus.Count - 1 : (index + step + mobus.Count) % mobus.Count;
        CheckSaveToLeave(() =>
        {
            viewData.mobuData = mobus[next];
            FillViewData(viewData);
            FixMobuConfig();
        });
    }

    public class ViewData
    {
        public MobuData mobuData;

        /// <summary>Those that the player can leaf through.</summary>
        public List<MobuData> totalMobus = [];
        public bool isMine = true;

        /// <summary>Whoever needs a creature gets the one that the player chooses.</summary>
        public Action<MobuData> onSelectMobu;

        /// <summary>The player came to put this rune on.</summary>
        public RuneInfo runeToEquip;

        /// <summary>No copy of it is left for others.</summary>
        public Action onLastRuneToEquip;

        /// <summary>The player came to place this charm.</summary>
        public CharmInfo charmToEquip;
        public Action onLastCharmToEquip;
    }
}
