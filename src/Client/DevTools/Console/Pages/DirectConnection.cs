/*
 * Builds a form for the address, mode, hand sign and first turn of a battle on a server of the
 * developer's choice. The controls are read when Connect is pressed, not when the page is built. A
 * running card battle or an unfit address ends the attempt with a message.
 */
using System;
using System.Linq;
using UIManagement;

namespace Mobu;

/// <summary>Asks for what <see cref="DirectConnectGameServer"/> needs.</summary>
public class DirectConnection : ConsolePage
{
    /// <summary>
    /// Null until the first attempt outside a battle. An address that is refused is kept too, so it
    /// can be corrected.
    /// </summary>
    private string lastAddress;

    public override string Title => "Direct Connection";

    /// <summary>The local server fights its battles beside its other services.</summary>
    private static string UsualAddress => new UriBuilder(HttpConstants.Current.tovrenApi) { Scheme = "ws", Path = "battle" }.ToString();

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        // Copied into a list so that the position chosen in the dropdown leads back to the same
        // mode.
        var modes = HttpConstants.Current.gameModeDictV2.Keys.ToList();
        var address = rows.AddField("Address", lastAddress ?? UsualAddress);
        var mode = rows.AddChoice("Mode", modes, modes.IndexOf(QueueModeType.practice));
        var sign = rows.AddChoice("Hand sign", Enum.GetNames<RPS>(), 0);
        var goFirst = rows.AddSwitch("Go first", true);
        rows.AddButton("Connect", () =>
        {
            // It would lie over a message.
            console.Close();
            if (Main.IsInCardBattle)
            {
                UIManager.ShowMessagePopup(I2L.error, I2L.invalid_state);
                return;
            }
            lastAddress = address.Text.Trim();
            // Being well formed isn't enough: an http address parses but is refused for its
            // scheme.
            if (!Uri.TryCreate(lastAddress, UriKind.Absolute, out var url) || url.Scheme is not ("ws" or "wss"))
            {
                UIManager.ShowMessagePopup(I2L.error, "The address should begin with ws:// or wss://.");
                return;
            }
            // The sign's position is cast straight to RPS, which needs that enum to count from 0
            // without gaps.
            DirectConnectGameServer.instance.Connect(lastAddress, HttpConstants.Current.gameModeDictV2[modes[mode.Value]], (RPS)sign.Value, goFirst.IsOn);
        });
    }
}
