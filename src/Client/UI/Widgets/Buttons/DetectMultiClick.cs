using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Tells of several clicks in quick succession. Every further one in time tells again.</summary>
public class DetectMultiClick : Component, IPointerClick
{
    public int clickCount = 2;

    /// <summary>The most seconds from one click to the next.</summary>
    public float timeInterval = .65f;

    public Listeners OnMultiClick = new();

    private readonly List<double> listTimeClick = [];

    public void OnPointerClick(PointerEvent pointer)
    {
        listTimeClick.Insert(0, Time.Now);
        if (listTimeClick.Count > clickCount)
        {
            listTimeClick.RemoveAt(listTimeClick.Count - 1);
        }
        if (clickCount > 1 && listTimeClick.Count == clickCount && AreClose())
        {
            OnMultiClick?.Invoke();
        }
    }

    protected override void Enabled() => listTimeClick.Clear();

    private bool AreClose()
    {
        for (var i = 1; i < listTimeClick.Count; i++)
        {
            if ((float)(listTimeClick[i - 1] - listTimeClick[i]) > timeInterval)
            {
                return false;
            }
        }
        return true;
    }
}
