/*
 * Carries one experience message for a fixed four seconds and passes a click on its view to the
 * listeners of OnClick.
 */
using System;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>A creature gained experience.</summary>
public class XPToast : ToastData
{
    private const float Seconds = 4;

    public XPToast(PushRelayMessage.XPData xpData) => (XpData, Duration) = (xpData, Seconds);

    public event Action<XPToast> OnClick;

    public PushRelayMessage.XPData XpData { get; }

    internal void Click() => OnClick?.Invoke(this);
}
