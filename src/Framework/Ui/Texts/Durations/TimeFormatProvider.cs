using System.Globalization;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>
/// What sets the formats of durations apart. Patterns are looked up as keys, so that a language can order them its own way.
/// </summary>
/// <param name="UnitKeys">The start of the unit's text keys, none for bare figures.</param>
/// <param name="BaseFormat">The pattern of one unit.</param>
/// <param name="Separator">Between two units.</param>
/// <param name="NumberFormat">Of the amount.</param>
/// <param name="HideZero">Leaves out units of which there are none.</param>
public sealed record TimeFormatProvider(string? UnitKeys, string BaseFormat, string Separator, string NumberFormat, bool HideZero)
{
    public const string TimeOrderFormat = "[[Day]][[Hour]][[Minute]][[Second]]";

    private static readonly TimeFormatProvider[] Providers =
    [
        new("ui.time.", "[[Separator]][[Amount]] [[Unit]]", " ", "D", true),
        new("ui.time.short.", "[[Separator]][[Amount]] [[Unit]]", " ", "D", true),
        new("ui.time.single.", "[[Separator]][[Amount]][[Unit]]", " ", "D", true),
        new(null, "[[Separator]][[Amount]]", ":", "D2", false),
    ];

    public static TimeFormatProvider Of(TimeFormat format) => Providers[(int)format];

    /// <summary>A single unit is rounded, so that 1 hour 40 minutes are 2 hours. Figures of a clock never are.</summary>
    public int Round(double duration, int displayUnitCount) =>
        (int)Math.Floor(displayUnitCount == 1 && UnitKeys != null ? duration + 0.5 : duration);

    public string Format(int amount) => amount.ToString(NumberFormat, CultureInfo.InvariantCulture);

    public string UnitKey(TimeSpanKey unit, int amount) => (UnitKeys, unit, amount >= 2) switch
    {
        (null, _, _) => "",
        (_, TimeSpanKey.Day, true) => UnitKeys + "day.plural",
        (_, TimeSpanKey.Day, false) => UnitKeys + "day.singular",
        (_, TimeSpanKey.Hour, true) => UnitKeys + "hour.plural",
        (_, TimeSpanKey.Hour, false) => UnitKeys + "hour.singular",
        (_, TimeSpanKey.Minute, true) => UnitKeys + "minute.plural",
        (_, TimeSpanKey.Minute, false) => UnitKeys + "minute.singular",
        (_, _, true) => UnitKeys + "second.plural",
        (_, _, false) => UnitKeys + "second.singular",
    };
}
