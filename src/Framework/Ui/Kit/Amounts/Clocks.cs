using BrindleCove.Framework.Ui.Texts.Durations;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>A time that runs down.</summary>
public sealed record ClockParts(Image Root, TimeDifferenceUI Time)
{
    private static readonly CountdownRuleSet Usual = InWords(TimeFormat.Rough) with { Period = 0.25f }; // the end is counted

    public CountdownRuleSet Looks { get; set; } = Usual;

    /// <param name="seconds">From now.</param>
    /// <param name="onEnd">Called once when they are over.</param>
    public void Count(float seconds, Action? onEnd = null)
    {
        Time.SetCompleteCallback(onEnd);
        Time.SetCountdownRuleset(Looks, seconds);
    }

    /// <summary>For a timer that ends once: it knows best how long it still takes.</summary>
    /// <param name="secondsLeft">Asked again and again.</param>
    /// <param name="onEnd">Called once when they are over.</param>
    public void Count(Func<float> secondsLeft, Action? onEnd = null)
    {
        Time.SetCompleteCallback(onEnd);
        Time.SetCountdownRuleset(Looks, secondsLeft);
    }
}

public static class ClockBuilders
{
    /// <summary>Of the height. Words that are larger would touch the rim of a short clock.</summary>
    private const float SmallestWords = 0.34f;

    /// <summary>A time on the dark capsule with the clock.</summary>
    /// <param name="key">What ends, where the clock alone doesn't tell.</param>
    public static ClockParts Clock(this Builder b, Component parent, float width, float height, string key = "time.left")
    {
        var plate = b.Slice(parent, "timer-plate", width, height, height / 64f).Named("Clock");
        var roundEnd = height / 3;
        var text = b.Text(plate, TextStyle.Counter.Sized(height * 0.5f).OneLine, key, width - height - roundEnd - 8, height)
            .At(Align.MiddleRight, -roundEnd, 0);
        text.TargetLabel!.FitFontSize = (height * SmallestWords, height * 0.5f);
        var time = text.Object.Add<TimeDifferenceUI>();
        time.DisplayLabel = text;
        return new(plate, time);
    }

    /// <summary>Says in words till when something lasts, or when it comes. Nothing ticks: nobody has to hurry.</summary>
    /// <param name="format"><see cref="TimeFormat.On"/> for what is still to come.</param>
    /// <param name="key">What ends, where the sign alone doesn't tell.</param>
    public static ClockParts Stay(
        this Builder b, Component parent, float width = 216, float height = 44, TimeFormat format = TimeFormat.Till,
        string key = "time.left")
    {
        var plate = b.Slice(parent, "tooltip", width, height + 6, 0.5f).Named("Stay");
        plate.TakesTouches = false;
        var text = b.Text(plate, TextStyle.Counter.Sized(height * 0.58f).OneLine, key, width - 24, height)
            .At(Align.MiddleCenter, 0, 3);
        text.TargetLabel!.FitFontSize = (height * SmallestWords, height * 0.58f);
        var time = text.Object.Add<TimeDifferenceUI>();
        time.DisplayLabel = text;
        return new(plate, time) { Looks = InWords(format) };
    }
}
