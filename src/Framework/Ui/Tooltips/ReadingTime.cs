namespace BrindleCove.Framework.Ui.Tooltips;

/// <summary>How long words must stay, so that a slow reader gets to their end.</summary>
public static class ReadingTime
{
    private const float SecondsToNotice = 1.5f;
    private const float SecondsPerLetter = 0.06f;

    /// <param name="words">As they are shown.</param>
    /// <param name="seconds">What their author wanted; more than they need is kept.</param>
    public static float Of(string words, float seconds = 0) => Math.Max(seconds, SecondsToNotice + (SecondsPerLetter * words.Length));
}
