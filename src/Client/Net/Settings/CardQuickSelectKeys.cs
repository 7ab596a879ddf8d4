using System;
using Engine;

namespace Mobu;

/// <summary>Lets the player pick a card by its number.</summary>
public static class CardQuickSelectKeys
{
    private const int Digits = 10;

    /// <summary>Offers the digits that were pressed in this frame, the keypad's first, until one is taken.</summary>
    /// <param name="onKeyNumber">Takes a digit by returning true.</param>
    public static void CheckNumberKeys(Func<int, bool> onKeyNumber)
    {
        if (!Offer(Key.Keypad0, onKeyNumber))
        {
            Offer(Key.Digit0, onKeyNumber);
        }
    }

    private static bool Offer(Key zero, Func<int, bool> onKeyNumber)
    {
        for (var digit = 0; digit < Digits; digit++)
        {
            if (Selection.Leaves(zero + digit) && onKeyNumber(digit))
            {
                return true;
            }
        }
        return false;
    }
}
