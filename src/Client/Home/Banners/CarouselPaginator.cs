/*
 * Keeps the number of pages and the open page, and lights the matching dot. The owner sets the
 * total first and then the page, because SetTotalPage leaves currentPage as it was and SetPage
 * brings it into range. Turning wraps round at both ends and can tell the owner through
 * onPageChanged.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Tells with a row of dots which of several pages is open.</summary>
public class CarouselPaginator : Component
{
    public PageIndicator template;

    private readonly List<PageIndicator> indicators = [];

    public Action<CarouselPaginator> onPageChanged;

    [NotInTemplate] public int totalPage { get; private set; }

    [NotInTemplate] public int currentPage { get; private set; }

    public void SetTotalPage(int total)
    {
        totalPage = total;
        template.SafeActive(false);
        UIHelper.ResizeListEntries(indicators, template, Transform, total);
    }

    public void SetPage(int page)
    {
        // The inner Max keeps the upper bound from falling to -1 with no pages, where Clamp would
        // throw.
        currentPage = Math.Clamp(page, 0, Math.Max(0, totalPage - 1));
        for (var i = 0; i < indicators.Count; i++)
        {
            indicators[i].SetActive(i == currentPage);
        }
    }

    public void NextPage(bool notify) => Turn(1, notify);

    public void PrevPage(bool notify) => Turn(-1, notify);

    private void Turn(int by, bool notify)
    {
        // Adding the total keeps the sum from going negative: back from page 0 of 3 gives (3 + 0 -
        // 1) % 3 = 2. Zero pages are caught first, as the remainder would divide by zero.
        SetPage(totalPage == 0 ? 0 : (totalPage + currentPage + by) % totalPage);
        if (notify)
        {
            onPageChanged?.Invoke(this);
        }
    }
}

public class PageIndicator : Component
{
    public SceneObject goActive;
    public SceneObject goDeactive;

    public void SetActive(bool active)
    {
        goActive.SafeActive(active);
        goDeactive.SafeActive(!active);
    }
}
