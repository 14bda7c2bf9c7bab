/*
 * Shows the time left to a thing in a bubble, while the base class draws the thing. SetCountDown
 * starts a routine that compares the end time with TileTimer.Now, writes the label and shakes the
 * bubble in the last seconds. It only displays: nothing here acts when the time is up.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.MergeGame.Behaviours;

namespace BrindleCove.MergeGame.Looks;

/// <summary>A thing in a bubble, with the seconds that are left.</summary>
public sealed class TimedAnimationView : TileAnimationView
{
    private const int TrembleSeconds = 3;
    private const float TrembleWidth = 0.025f;
    private const float TrembleSpeed = 45;

    private static readonly Wait HalfSecond = Wait.Seconds(0.5f);

    private Routine? _countdown;

    public WorldText TimeLabel { get; set; } = null!; // set by the template
    public Transform Bubble { get; set; } = null!; // set by the template

    /// <param name="endTime">In seconds since 1970.</param>
    public void SetCountDown(long endTime)
    {
        // Otherwise two routines would write different times to the same label.
        _countdown?.Stop();
        _countdown = StartRoutine(CountDown(endTime));
    }

    private IEnumerator CountDown(long endTime)
    {
        long left;
        do
        {
            // Taken from the clock in each round, so uneven waits never add up to an error.
            left = endTime - TileTimer.Now;
            TimeLabel.Text = Math.Max(0, left).ToString(CultureInfo.InvariantCulture);
            if (left <= TrembleSeconds)
                Bubble.LocalPosition = new(TrembleWidth * (float)Math.Sin(Time.Now * TrembleSpeed), 0, 0);
            // Null resumes in the next frame, which the trembling needs to look smooth; before
            // that, twice a second is enough for whole seconds. The loop ends at -1, so the 0
            // stays visible until then.
            yield return left <= TrembleSeconds ? null : HalfSecond;
        }
        while (left >= 0);
    }
}
