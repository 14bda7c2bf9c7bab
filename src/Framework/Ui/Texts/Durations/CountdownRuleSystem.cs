namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Lets a countdown change its looks as it nears its end.</summary>
public static class CountdownRuleSystem
{
    /// <summary>One format from the first second to the last.</summary>
    public static CountdownRuleSet InWords(TimeFormat format) => new([new(TimeSpan.Zero, format, 1, TimeSpanKey.Day)], Period: 1);

    /// <summary>How long something lasts that nobody has to hurry for: not even the end is counted.</summary>
    public static CountdownRuleSet HowLong { get; } = new(
        [new(RoughWords.Counted, TimeFormat.Rough, 1, TimeSpanKey.Day), .. InWords(TimeFormat.Till).TimeRules], Period: 1);

    /// <param name="Threshold">Holds while more time than this is left.</param>
    public sealed record CountdownRule(TimeSpan Threshold, TimeFormat TimeFormat, int DisplayUnits, TimeSpanKey HighestUnit);

    /// <param name="TimeRules">The largest threshold first.</param>
    /// <param name="Period">Seconds between two refreshes.</param>
    public sealed record CountdownRuleSet(IReadOnlyList<CountdownRule> TimeRules, float Period)
    {
        public CountdownRule CheckTimeRule(double remainingSeconds)
        {
            foreach (var rule in TimeRules)
                if (rule.Threshold.TotalSeconds < remainingSeconds || rule.Threshold.TotalSeconds < 1) return rule;
            App.Log(LogKind.Error, "Timerule not found, returning default last case");
            return TimeRules[^1];
        }
    }
}
