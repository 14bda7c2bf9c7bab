using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Input;

/// <summary>
/// When something was touched, so as to tell later how quick the hand was. A press, the tremble after it and its end take a frame each,
/// also if all of them reached us together: where frames are slow, the clock alone would make a long touch of each click, and two clicks of
/// a double click.
/// </summary>
public readonly record struct TouchTime(double Seconds, int Frame)
{
    /// <summary>From the end of a click to that of the next, or from press to press.</summary>
    public const int FramesOfDoubleClick = 3;

    private const int FramesOfClick = 2;

    public static TouchTime Now => new(Time.UnscaledNow, Time.Frame);

    /// <summary>In seconds, however fast the game runs.</summary>
    public double Passed => Time.UnscaledNow - Seconds;

    /// <summary>Pressed then, it may end now as a click that takes less than that.</summary>
    public bool IsClick(double seconds) => Passed < seconds || Time.Frame <= Frame + FramesOfClick;

    /// <summary>After a click then, one now may be the second half of a double click that takes less than that.</summary>
    public bool IsDoubleClick(double seconds) => Passed < seconds || Time.Frame <= Frame + FramesOfDoubleClick;
}
