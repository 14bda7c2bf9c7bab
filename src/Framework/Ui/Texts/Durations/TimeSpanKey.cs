namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Units of a duration, the larger the higher.</summary>
public enum TimeSpanKey
{
    None = 0,
    Second = 1,
    Minute = 2,
    Hour = 3,
    Day = 4,
}
