using System.Globalization;
using static BrindleCove.Framework.Ui.Texts.Durations.TimeLocalizationConstants;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>What sets the formats of durations apart.</summary>
public interface ITimeFormatProvider
{
    /// <summary>From days to seconds, each for several and for one. Empty for bare figures.</summary>
    IReadOnlyList<string> UnitKeys { get; }

    /// <summary>The pattern of one unit.</summary>
    string BaseFormat { get; }

    /// <summary>Between two units.</summary>
    string Separator { get; }

    /// <summary>Of the amount.</summary>
    string NumberFormat => NUMBER_FORMAT_DEFAULT;

    /// <summary>The pattern of the whole text.</summary>
    string TimeOrderFormat => TIME_ORDER;

    /// <summary>Leaves out units of which there are none.</summary>
    bool HideZero => true;

    /// <summary>A single unit is rounded, so that 1 hour 40 minutes are 2 hours. Figures of a clock never are.</summary>
    int Round(double duration, int displayUnitCount) => (int)Math.Floor(displayUnitCount == 1 ? duration + 0.5 : duration);
}

public static class TimeFormatExtensions
{
    private static readonly ITimeFormatProvider[] Providers =
    [
        new DefaultTimeFormatProvider(), new ShortTimeFormatProvider(), new SingleCharTimeFormatProvider(),
        new StopwatchTimeFormatProvider(),
    ];

    /// <summary>Of the formats that count units; the others have words of their own.</summary>
    public static ITimeFormatProvider GetTimeFormatProvider(this TimeFormat format) => Providers[(int)format];

    public static string Format(this ITimeFormatProvider provider, int amount) =>
        amount.ToString(provider.NumberFormat, CultureInfo.InvariantCulture);

    public static string UnitKey(this ITimeFormatProvider provider, TimeSpanKey unit, int amount) =>
        provider.UnitKeys[((TimeSpanKey.Day - unit) * 2) + (amount >= 2 ? 0 : 1)];
}
