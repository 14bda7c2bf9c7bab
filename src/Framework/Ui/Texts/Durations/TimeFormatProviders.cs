/*
 * Holds what differs between the formats that count units: text keys, patterns, separators and,
 * for the stopwatch, figures and rounding. DurationText.Write gets the provider by the number of
 * its TimeFormat and fills the patterns with it. The providers keep no changing state, so one
 * instance of each serves all texts. What a class doesn't declare comes from the defaults in
 * ITimeFormatProvider.
 */
using static BrindleCove.Framework.Ui.Texts.Durations.TimeLocalizationConstants;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>2 hours 5 minutes</summary>
public sealed class DefaultTimeFormatProvider : ITimeFormatProvider
{
    /// <summary>
    /// UnitKey finds its entry by position, so the order must stay: days first, plural before
    /// singular. 5 minutes take entry 4, 1 minute takes entry 5, and so does 0.
    /// </summary>
    public IReadOnlyList<string> UnitKeys { get; } =
    [
        TIME_DAY_PLURAL, TIME_DAY_SINGULAR,
        TIME_HOUR_PLURAL, TIME_HOUR_SINGULAR,
        TIME_MINUTE_PLURAL, TIME_MINUTE_SINGULAR,
        TIME_SECOND_PLURAL, TIME_SECOND_SINGULAR,
    ];

    /// <summary>
    /// Filled with Separator, Amount and Unit. The separator is empty for the first unit shown.
    /// </summary>
    public string BaseFormat => BASE_FORMAT_DEFAULT;
    public string Separator => SEPARATOR_DEFAULT;
}

/// <summary>The same in words that take less room.</summary>
public sealed class ShortTimeFormatProvider : ITimeFormatProvider
{
    public IReadOnlyList<string> UnitKeys { get; } =
    [
        TIME_SHORT_DAY_PLURAL, TIME_SHORT_DAY_SINGULAR,
        TIME_SHORT_HOUR_PLURAL, TIME_SHORT_HOUR_SINGULAR,
        TIME_SHORT_MINUTE_PLURAL, TIME_SHORT_MINUTE_SINGULAR,
        TIME_SHORT_SECOND_PLURAL, TIME_SHORT_SECOND_SINGULAR,
    ];

    public string BaseFormat => BASE_FORMAT_SHORT;
    public string Separator => SEPARATOR_DEFAULT;
}

/// <summary>2h 5m</summary>
public sealed class SingleCharTimeFormatProvider : ITimeFormatProvider
{
    public IReadOnlyList<string> UnitKeys { get; } =
    [
        TIME_SINGLE_DAY_PLURAL, TIME_SINGLE_DAY_SINGULAR,
        TIME_SINGLE_HOUR_PLURAL, TIME_SINGLE_HOUR_SINGULAR,
        TIME_SINGLE_MINUTE_PLURAL, TIME_SINGLE_MINUTE_SINGULAR,
        TIME_SINGLE_SECOND_PLURAL, TIME_SINGLE_SECOND_SINGULAR,
    ];

    public string BaseFormat => BASE_FORMAT_SINGLECHAR;
    public string Separator => SEPARATOR_SINGLECHAR;
}

/// <summary>02:05</summary>
public sealed class StopwatchTimeFormatProvider : ITimeFormatProvider
{
    /// <summary>
    /// Empty, but still eight: UnitKey reads an entry for figures too, and a shorter list would
    /// throw.
    /// </summary>
    public IReadOnlyList<string> UnitKeys { get; } = ["", "", "", "", "", "", "", ""];
    public string BaseFormat => BASE_FORMAT_STOPWATCH;
    public string Separator => SEPARATOR_STOPWATCH;
    public string NumberFormat => NUMBER_FORMAT_STOPWATCH;
    /// <summary>
    /// A clock keeps its zeros: 30 seconds in two units are 00:30, not a lone 30.
    /// </summary>
    public bool HideZero => false;

    /// <summary>
    /// Without the half that the default adds for a single unit: 59.7 seconds stay 59 instead of
    /// showing 60.
    /// </summary>
    public int Round(double duration, int displayUnitCount) => (int)Math.Floor(duration);
}
