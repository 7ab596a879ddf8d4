using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Banners, events and shops take turns on one place. They wait while the pointer is on them.</summary>
public class HomeCards : Component, IPointerEnter, IPointerExit
{
    private const double SecondsEach = 6;

    public CarouselPaginator pages;

    /// <summary>Looks out below the card while there are others.</summary>
    public SceneObject next;

    private List<HomeCard> cards = [];
    private bool isHeld, isOutdated;
    private double shownSince;

    public void OnPointerEnter(PointerEvent pointer) => isHeld = true;

    public void OnPointerExit(PointerEvent pointer) => (isHeld, shownSince) = (false, Time.RealNow);

    /// <summary>A card came or went.</summary>
    public void Renew() => isOutdated = true;

    protected override void Created() => pages.onPageChanged = _ => ShowPage();

    protected override void Update()
    {
        if (isOutdated)
        {
            isOutdated = false;
            CountCards();
        }
        if (!isHeld && cards.Count > 1 && Time.RealNow - shownSince >= SecondsEach)
        {
            pages.NextPage(notify: true);
        }
    }

    private void CountCards()
    {
        cards = Owner.GetAllBelow<HomeCard>();
        pages.SetTotalPage(cards.Count);
        pages.SetPage(pages.currentPage);
        pages.SafeActive(cards.Count > 1);
        next.SafeActive(cards.Count > 1);
        ShowPage();
    }

    private void ShowPage()
    {
        shownSince = Time.RealNow;
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Show(i == pages.currentPage);
        }
    }
}
