namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>How a duration is written.</summary>
public enum TimeFormat
{
    /// <summary>2 hours 5 minutes</summary>
    Default = 0,
    Short = 1,
    SingleChar = 2,

    /// <summary>02:05</summary>
    Stopwatch = 3,

    /// <summary>till Sunday, see <see cref="DayWords"/></summary>
    Till = 4,

    /// <summary>on Sunday</summary>
    On = 5,

    /// <summary>about 3 hours, see <see cref="RoughWords"/></summary>
    Rough = 6,
}
