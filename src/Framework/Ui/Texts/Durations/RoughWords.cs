using System.Globalization;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>
/// Says how long something takes as people would: "about 3 hours". Nobody is hurried by it, for it changes once a minute at most. Only the
/// very end is worth watching, and is counted.
/// </summary>
public static class RoughWords
{
    /// <summary>The length of that end.</summary>
    internal static readonly TimeSpan Counted = TimeSpan.FromMinutes(2);

    public static string Write(TimeSpan left, LocalizationManager texts) =>
        IsCounted(left) ? new DurationText(TimeFormat.Stopwatch, 2, TimeSpanKey.Minute).Write(left, texts) : Describe(left, texts);

    /// <summary>Always in words, for the middle of a sentence.</summary>
    public static string Describe(TimeSpan left, LocalizationManager texts)
    {
        var (word, count) = WordFor(left);
        return texts.GetLocalizedString("ui.time.rough." + word, "count", count.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>It is nearly over.</summary>
    public static bool IsCounted(TimeSpan left) => left <= Counted;

    /// <returns>The end of its text key, and the number in it.</returns>
    public static (string Word, int Count) WordFor(TimeSpan left) => left.TotalMinutes switch
    {
        <= 1 => ("minute", 1),
        <= 15 => ("minutes", (int)Math.Ceiling(left.TotalMinutes)),
        < 23 => ("quarter", 0),
        < 45 => ("half", 0),
        < 90 => ("hour", 1),
        < 24 * 60 => ("hours", (int)Math.Round(left.TotalHours)),
        < 36 * 60 => ("day", 1),
        _ => ("days", (int)Math.Round(left.TotalDays)),
    };
}
