/*
 * Holds the text keys and patterns from which a written duration is built. A base format makes the
 * piece for one unit out of separator, amount and unit word, and TIME_ORDER sets the pieces in a
 * row. LocalizationManager returns a key without a text as itself, with its placeholders filled,
 * so each pattern is also its own default; editing one changes the key that translations must use.
 */
namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>The text keys of durations. Patterns are looked up as keys, too, so that a language can order them its own way.</summary>
public static class TimeLocalizationConstants
{
    /// <summary>
    /// No blanks stand between the units because each base format brings its own separator. A unit
    /// without a value disappears.
    /// </summary>
    public const string TIME_ORDER = "[[Day]][[Hour]][[Minute]][[Second]]";

    public const string TIME_DAY_PLURAL = "ui.time.day.plural";
    public const string TIME_DAY_SINGULAR = "ui.time.day.singular";
    public const string TIME_HOUR_PLURAL = "ui.time.hour.plural";
    public const string TIME_HOUR_SINGULAR = "ui.time.hour.singular";
    public const string TIME_MINUTE_PLURAL = "ui.time.minute.plural";
    public const string TIME_MINUTE_SINGULAR = "ui.time.minute.singular";
    public const string TIME_SECOND_PLURAL = "ui.time.second.plural";
    public const string TIME_SECOND_SINGULAR = "ui.time.second.singular";

    public const string TIME_SHORT_DAY_PLURAL = "ui.time.short.day.plural";
    public const string TIME_SHORT_DAY_SINGULAR = "ui.time.short.day.singular";
    public const string TIME_SHORT_HOUR_PLURAL = "ui.time.short.hour.plural";
    public const string TIME_SHORT_HOUR_SINGULAR = "ui.time.short.hour.singular";
    public const string TIME_SHORT_MINUTE_PLURAL = "ui.time.short.minute.plural";
    public const string TIME_SHORT_MINUTE_SINGULAR = "ui.time.short.minute.singular";
    public const string TIME_SHORT_SECOND_PLURAL = "ui.time.short.second.plural";
    public const string TIME_SHORT_SECOND_SINGULAR = "ui.time.short.second.singular";

    public const string TIME_SINGLE_DAY_PLURAL = "ui.time.single.day.plural";
    public const string TIME_SINGLE_DAY_SINGULAR = "ui.time.single.day.singular";
    public const string TIME_SINGLE_HOUR_PLURAL = "ui.time.single.hour.plural";
    public const string TIME_SINGLE_HOUR_SINGULAR = "ui.time.single.hour.singular";
    public const string TIME_SINGLE_MINUTE_PLURAL = "ui.time.single.minute.plural";
    public const string TIME_SINGLE_MINUTE_SINGULAR = "ui.time.single.minute.singular";
    public const string TIME_SINGLE_SECOND_PLURAL = "ui.time.single.second.plural";
    public const string TIME_SINGLE_SECOND_SINGULAR = "ui.time.single.second.singular";

    /// <summary>
    /// With separator " ", amount 5 and unit "min" this gives " 5 min"; with an empty separator it
    /// starts at the amount.
    /// </summary>
    public const string BASE_FORMAT_DEFAULT = "[[Separator]][[Amount]] [[Unit]]";
    /// <summary>
    /// The same string is the same key, so one translation serves both.
    /// </summary>
    public const string BASE_FORMAT_SHORT = BASE_FORMAT_DEFAULT;
    public const string BASE_FORMAT_SINGLECHAR = "[[Separator]][[Amount]][[Unit]]";
    /// <summary>
    /// Has no unit word, so only the position tells the units apart.
    /// </summary>
    public const string BASE_FORMAT_STOPWATCH = "[[Separator]][[Amount]]";

    public const string SEPARATOR_DEFAULT = " ";
    public const string SEPARATOR_SINGLECHAR = " ";
    public const string SEPARATOR_STOPWATCH = ":";

    public const string NUMBER_FORMAT_DEFAULT = "D";
    /// <summary>
    /// Pads to two digits, so 5 becomes "05" and, behind its separator, ":05". "D" formats accept
    /// integers only.
    /// </summary>
    public const string NUMBER_FORMAT_STOPWATCH = "D2";
}
