namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Writes a duration in the units that say enough. They are always neighbours: seconds mean nothing beside days.</summary>
/// <param name="Format">The look.</param>
/// <param name="DisplayUnit">How many units at most.</param>
/// <param name="HighestUnit">The largest unit allowed.</param>
public readonly record struct DurationText(TimeFormat Format, int DisplayUnit, TimeSpanKey HighestUnit)
{
    /// <summary>For whatever somebody waits for.</summary>
    public static DurationText Wait { get; } = new(TimeFormat.Rough, 2, TimeSpanKey.Day);

    /// <summary>How long some work will take: "05:30", but "2h", for two bare figures are read as minutes and seconds.</summary>
    public static DurationText OfWork(TimeSpan duration) =>
        new(duration.TotalHours > 1 ? TimeFormat.SingleChar : TimeFormat.Stopwatch, 2, TimeSpanKey.Hour);

    private static readonly TimeSpanKey[] Units = [TimeSpanKey.Day, TimeSpanKey.Hour, TimeSpanKey.Minute, TimeSpanKey.Second];

    public string Write(TimeSpan duration, LocalizationManager texts)
    {
        if (Format is TimeFormat.Till or TimeFormat.On) return DayWords.Write(Format, duration, texts);
        if (Format == TimeFormat.Rough) return RoughWords.Write(duration, texts);
        var provider = Format.GetTimeFormatProvider();
        var largest = LargestUnit(duration);
        var shown = 0;
        var timeSpanReplacements = new string[8];
        for (var i = 0; i < Units.Length; i++)
        {
            var unit = Units[i];
            timeSpanReplacements[i * 2] = unit.ToString();
            timeSpanReplacements[(i * 2) + 1] = "";
            if (unit > largest || shown == DisplayUnit) continue;

            var amount = Amount(duration, unit, unit == largest, provider);
            if (provider.HideZero && amount == 0 && !IsWholeZero(duration, unit, provider) && !(shown > 0 && StandsForMore(duration, unit)))
            {
                if (shown > 0) shown++; // what follows is no neighbour
                continue;
            }

            timeSpanReplacements[(i * 2) + 1] = texts.GetLocalizedString(
                provider.BaseFormat,
                "Separator", shown > 0 ? provider.Separator : "",
                "Amount", provider.Format(amount),
                "Unit", provider.UnitKey(unit, amount));
            shown++;
        }

        return texts.GetLocalizedString(provider.TimeOrderFormat, timeSpanReplacements);
    }

    // Exactly one day still counts in hours. Two units mean at least minutes and seconds: a clock shows 00:30.
    private TimeSpanKey LargestUnit(TimeSpan duration)
    {
        var unit = duration.TotalDays > 1 && HighestUnit >= TimeSpanKey.Day ? TimeSpanKey.Day
            : duration.TotalHours > 1 && HighestUnit >= TimeSpanKey.Hour ? TimeSpanKey.Hour
            : duration.TotalMinutes > 1 && HighestUnit >= TimeSpanKey.Minute ? TimeSpanKey.Minute
            : TimeSpanKey.Second;
        return (TimeSpanKey)Math.Max((int)unit, DisplayUnit);
    }

    private int Amount(TimeSpan duration, TimeSpanKey unit, bool isLargest, ITimeFormatProvider provider) => unit switch
    {
        TimeSpanKey.Day => provider.Round(duration.TotalDays, DisplayUnit),
        TimeSpanKey.Hour => isLargest ? provider.Round(duration.TotalHours, DisplayUnit) : duration.Hours,
        TimeSpanKey.Minute => isLargest ? provider.Round(duration.TotalMinutes, DisplayUnit) : duration.Minutes,
        _ => isLargest ? provider.Round(duration.TotalSeconds, DisplayUnit) : duration.Seconds,
    };

    /// <summary>Letters show a zero behind which there is something, as "6d 0h" on a clock that counts down. Words leave it out.</summary>
    private bool StandsForMore(TimeSpan duration, TimeSpanKey unit) => Format == TimeFormat.SingleChar && unit switch
    {
        TimeSpanKey.Hour => duration.Minutes > 0 || duration.Seconds > 0,
        TimeSpanKey.Minute => duration.Seconds > 0,
        _ => false,
    };

    private bool IsWholeZero(TimeSpan duration, TimeSpanKey unit, ITimeFormatProvider provider) =>
        unit == TimeSpanKey.Second && provider.Round(duration.TotalSeconds, DisplayUnit) == 0;
}
