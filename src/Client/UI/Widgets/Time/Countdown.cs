/*
 * Runs a routine that writes the seconds left into a label once a second; starting again replaces
 * the routine that still runs.
 */
using System;
using System.Collections;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>Counts whole seconds down to 0.</summary>
public class Countdown : Component
{
    private const float Second = 1000;

    public Label label;
    public Label value;
    [NotInTemplate] public float currCountdownValue;

    private Routine _running;

    /// <param name="countdownTo">In milliseconds.</param>
    public void StartCountDown(float countdownTo)
    {
        // Two at once would count twice as fast.
        _running?.Stop();
        _running = Run(StartCountdown(countdownTo));
    }

    public IEnumerator StartCountdown(float countdownValue = 10)
    {
        // Takes a thousand off for each second waited: 3000 writes 3s, 2s and 1s, and at 0 the
        // loop ends without writing. Zero or less at the start writes nothing.
        for (currCountdownValue = countdownValue; currCountdownValue > 0; currCountdownValue -= Second)
        {
            value.SafeText(string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(currCountdownValue / Second)}s"));
            yield return new WaitSeconds(1);
        }
    }
}
