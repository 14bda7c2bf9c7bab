using static BrindleCove.Framework.Ui.Texts.Durations.TimeLocalizationConstants;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Waits as a part of other texts.</summary>
public static class LocalizedTimeHelper
{
    /// <summary>Hours and minutes, such as "2h 5m". Days and seconds are left out; less than a minute is empty.</summary>
    public static string SecondsToLocalizedTime(double seconds, LocalizationManager localizationManager)
    {
        var span = TimeSpan.FromSeconds(seconds);
        var hours = span.Hours >= 1 ? span.Hours + localizationManager.GetLocalizedString(TIME_SINGLE_HOUR_SINGULAR) : "";
        var minutes = span.Minutes >= 1 ? span.Minutes + localizationManager.GetLocalizedString(TIME_SINGLE_MINUTE_SINGULAR) : "";
        return hours + (hours != "" && minutes != "" ? " " : "") + minutes;
    }

    /// <summary>For the middle of a sentence, which can't do without a time.</summary>
    public static string DescribeWait(double seconds, LocalizationManager localizationManager) =>
        RoughWords.Describe(TimeSpan.FromSeconds(seconds), localizationManager);
}
