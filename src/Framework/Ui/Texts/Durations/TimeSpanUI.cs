using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Shows a duration in a label whose text holds "[[timespan]]".</summary>
public class TimeSpanUI : Component
{
    [Inject] private LocalizationManager _localizationManager = null!;

    public LocalizationLabelBase DisplayLabel = null!; // set by the template
    public TimeFormat DisplayFormat = TimeFormat.Default;

    /// <summary>How many units at most.</summary>
    public int DisplayUnit = 2;
    public TimeSpanKey HighestUnit = TimeSpanKey.Day;

    public TimeSpan Duration { get; private set; }
    public bool IsStarted { get; private set; }

    public void SetTimeSpan(TimeSpan duration)
    {
        Duration = duration;
        if (IsStarted) DisplayLabel.SetReplacementList("timespan", GetLocalizedValue());
    }

    /// <summary>From the next text on.</summary>
    public void SetLooks(CountdownRule rule) =>
        (DisplayFormat, DisplayUnit, HighestUnit) = (rule.TimeFormat, rule.DisplayUnits, rule.HighestUnit);

    protected override void OnStart()
    {
        IsStarted = true;
        SetTimeSpan(Duration);
    }

    private string GetLocalizedValue() => new DurationText(DisplayFormat, DisplayUnit, HighestUnit).Write(Duration, _localizationManager);
}
