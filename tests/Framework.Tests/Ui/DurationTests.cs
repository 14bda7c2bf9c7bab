/*
 * Checks how lengths of time become words: exact durations, rough waits, names of days, and
 * countdowns that renew a label as game time passes. The framework is started with the English
 * texts below, so expected strings are built from them; where a text is missing, the key itself
 * comes out. DayWords.WordFor is tested with fixed moments and returns a bare word, while
 * DayWords.Write uses the clock and time zone of the game. Countdown tests build their label with
 * NewCountdown and then move the game's time on.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class DurationTests : IDisposable
{
    /// <summary>
    /// Zero takes the singular, as "0 second" and "6d 0h" show, so the singular texts are needed
    /// for more than the count of one.
    /// </summary>
    private static readonly Dictionary<string, string> English = new()
    {
        ["left"] = "Ready in [[timespan]]",
        ["ui.time.day.singular"] = "day",
        ["ui.time.day.plural"] = "days",
        ["ui.time.hour.singular"] = "hour",
        ["ui.time.hour.plural"] = "hours",
        ["ui.time.minute.singular"] = "minute",
        ["ui.time.minute.plural"] = "minutes",
        ["ui.time.second.singular"] = "second",
        ["ui.time.second.plural"] = "seconds",
        ["ui.time.rough.minute"] = "one minute",
        ["ui.time.rough.minutes"] = "[[count]] minutes",
        ["ui.time.rough.quarter"] = "some minutes",
        ["ui.time.rough.half"] = "half",
        ["ui.time.rough.hour"] = "an hour",
        ["ui.time.rough.hours"] = "[[count]] hours",
        ["ui.time.till.soon"] = "not long",
        ["ui.time.rough.days"] = "[[count]] days",
        ["ui.time.single.day.plural"] = "d",
        ["ui.time.single.hour.singular"] = "h",
        ["ui.time.single.minute.singular"] = "m",
        ["ui.time.single.minute.plural"] = "m",
    };

    private readonly StartedFramework _framework =
        new StartedFramework(texts: new Dictionary<string, Dictionary<string, string>> { ["en"] = English }).UntilReady();

    private LocalizationManager Texts => _framework.Get<LocalizationManager>();

    public void Dispose()
    {
        // The errors are copied before the framework is disposed and checked after it, so a failed
        // check can't leave the framework running.
        string[] errors = [.. _framework.Game.Errors];
        _framework.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// The number is the most units that may appear, and what doesn't fit is rounded: 1 hour 40
    /// minutes in one unit gives "2 hours". Exactly one day is told as "24 hours". Default leaves
    /// out an empty second unit, so 2 days and 30 minutes give "2 days", whereas SingleChar keeps
    /// it, as in "1h 0m".
    /// </summary>
    [Theory]
    [InlineData(TimeFormat.Default, 2, "1.05:10:00", "1 day 5 hours")]
    [InlineData(TimeFormat.Default, 2, "1.00:00:00", "24 hours")]
    [InlineData(TimeFormat.Default, 2, "01:40:00", "1 hour 40 minutes")]
    [InlineData(TimeFormat.Default, 1, "01:40:00", "2 hours")]
    [InlineData(TimeFormat.Default, 2, "2.00:30:00", "2 days")]
    [InlineData(TimeFormat.SingleChar, 2, "6.00:00:15", "6d 0h")]
    [InlineData(TimeFormat.SingleChar, 2, "01:00:15", "1h 0m")]
    [InlineData(TimeFormat.Default, 2, "00:00:59", "59 seconds")]
    [InlineData(TimeFormat.Default, 2, "00:02:00", "2 minutes")]
    [InlineData(TimeFormat.Default, 2, "00:00:00", "0 second")]
    [InlineData(TimeFormat.Stopwatch, 2, "00:05:30", "05:30")]
    [InlineData(TimeFormat.Stopwatch, 2, "00:00:07", "00:07")]
    [InlineData(TimeFormat.Stopwatch, 3, "01:05:30", "01:05:30")]
    public void Durations_are_written_in_the_units_that_say_enough(TimeFormat format, int units, string duration, string text) =>
        Assert.Equal(text, new DurationText(format, units, TimeSpanKey.Day).Write(TimeSpan.Parse(duration, null), Texts));

    /// <summary>
    /// Up to and including 2:00 the wait is a running clock. Above that, minutes are rounded up, so
    /// 2:01 gives "3 minutes", until 15:00 is passed and words take over. Hours go to the nearest
    /// one: 1:29 is "an hour" and 3:34:27 is "4 hours".
    /// </summary>
    [Theory]
    [InlineData("00:02:00", "02:00")] // the end is worth watching
    [InlineData("00:02:01", "3 minutes")]
    [InlineData("00:04:00", "4 minutes")] // as the recipe has said
    [InlineData("00:15:00", "15 minutes")]
    [InlineData("00:15:01", "some minutes")]
    [InlineData("00:44:59", "half")]
    [InlineData("01:29:00", "an hour")]
    [InlineData("03:34:27", "4 hours")]
    [InlineData("23:40:00", "24 hours")]
    [InlineData("2.20:00:00", "3 days")]
    public void Waits_are_told_roughly_until_they_are_nearly_over(string left, string text) =>
        Assert.Equal(text, DurationText.Wait.Write(TimeSpan.Parse(left, null), Texts));

    /// <summary>
    /// The form is chosen from the whole length of the work. An hour still fits the clock as 60:00,
    /// but an hour and a half has to name its units.
    /// </summary>
    [Theory]
    [InlineData("00:01:30", "01:30")]
    [InlineData("01:00:00", "60:00")]
    [InlineData("01:30:00", "1h 30m")]
    public void Hours_of_work_dont_look_like_minutes(string length, string text)
    {
        var time = TimeSpan.Parse(length, null);
        Assert.Equal(text, DurationText.OfWork(time).Write(time, Texts));
    }

    /// <summary>From Wednesday, half past nine at night.</summary>
    [Theory]
    [InlineData("00:50:00", "soon")]
    [InlineData("05:00:00", "night")] // it is half past two, and they are still up
    [InlineData("12:00:00", "tomorrow")]
    [InlineData("1.00:00:00", "tomorrow.evening")]
    [InlineData("2.10:30:00", "saturday")]
    [InlineData("6.00:00:00", "tuesday")]
    [InlineData("7.00:00:00", "week")]
    [InlineData("14.00:00:00", "fortnight")]
    [InlineData("40.00:00:00", "weeks")]
    public void What_goes_by_itself_says_so_as_people_would(string left, string word) =>
        Assert.Equal(word, DayWords.WordFor(Wednesday(21, 30), Wednesday(21, 30) + TimeSpan.Parse(left, null)));

    /// <summary>
    /// The word follows from the hour at which the wait ends. From 10:15, five hours end at 15:15,
    /// "today", and eight at 18:15, "tonight". From 17:15, four hours end at 21:15, still
    /// "tonight", but five end at 22:15, which is "night".
    /// </summary>
    [Theory]
    [InlineData(10, 5, "today")]
    [InlineData(10, 8, "tonight")]
    [InlineData(17, 4, "tonight")]
    [InlineData(17, 5, "night")]
    [InlineData(23, 2, "night")]
    public void Nobody_waits_for_an_evening_that_is_over(int hour, int hoursLeft, string word) =>
        Assert.Equal(word, DayWords.WordFor(Wednesday(hour, 15), Wednesday(hour, 15).AddHours(hoursLeft)));

    /// <summary>In New York, most of what comes and goes does so at four in the morning.</summary>
    [Theory]
    [InlineData(4, "night")]
    [InlineData(5, "tomorrow")]
    public void What_ends_as_the_night_does_isnt_there_in_the_morning(int endsAt, string word) =>
        Assert.Equal(word, DayWords.WordFor(Wednesday(12, 0), Wednesday(endsAt, 0).AddDays(1)));

    /// <summary>It is Monday morning, and clocks are put forward in the night.</summary>
    [Fact]
    public void A_day_is_told_by_the_clock_of_that_day()
    {
        // The zone is an hour ahead from 2 March, 02:00, until 31 October. The wait of 31 and a
        // half hours crosses that change, so its end has to be read with the offset in force then;
        // with today's offset it would seem an hour earlier. The key is expected as it stands
        // because the texts have no entry for it.
        var (begin, end) = (TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), 3, 2),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), 10, 31));
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue, DateTime.MaxValue.Date, new(1, 0, 0), begin, end);
        _framework.Game.Clock.LocalZone = TimeZoneInfo.CreateCustomTimeZone("Home", default, "Home", "Home", "Summer", [summer]);
        Assert.Equal("ui.time.till.tomorrow.evening", DayWords.Write(TimeFormat.Till, new(1, 7, 30, 0), Texts));
    }

    /// <summary>
    /// Two days after Wednesday 0:00 is Friday 0:00. With one second less the moment is still
    /// Thursday, 23:59:59, but with begins set it must count as the new day.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)] // how long it takes is told in whole seconds
    public void What_opens_at_midnight_is_there_on_the_new_day(int seconds) =>
        Assert.Equal("friday", DayWords.WordFor(Wednesday(21, 30), Wednesday(0, 0).AddDays(2).AddSeconds(seconds), begins: true));

    /// <summary>
    /// Days are dropped, not turned into hours: 90,000 seconds are one day and one hour, and give
    /// "1h". Less than a minute gives an empty text, so a caller can't rely on having something to
    /// show.
    /// </summary>
    [Theory]
    [InlineData(90_000, "1h")]
    [InlineData(7_500, "2h 5m")]
    [InlineData(59, "")]
    public void Short_waits_leave_out_days_and_seconds(int seconds, string text) =>
        Assert.Equal(text, LocalizedTimeHelper.SecondsToLocalizedTime(seconds, Texts));

    /// <summary>
    /// Here there is always a text: 59 seconds become "one minute" and 61 are rounded up to two.
    /// Past the hours the rest is left out, so 2 hours 5 minutes give "2 hours".
    /// </summary>
    [Theory]
    [InlineData(7_500, "2 hours")]
    [InlineData(59, "one minute")]
    [InlineData(61, "2 minutes")]
    public void Whoever_waits_is_always_told_how_long(int seconds, string text) =>
        Assert.Equal(text, LocalizedTimeHelper.DescribeWait(seconds, Texts));

    [Fact]
    public void A_countdown_runs_to_its_end_once_also_over_a_pause_of_its_object()
    {
        var countdown = NewCountdown();
        var ends = 0;
        countdown.SetCompleteCallback(() => ends++);
        countdown.SetCountdown(10, 0.5f);
        Assert.Equal("Ready in 10 seconds", countdown.DisplayLabel.GetText());
        _framework.Game.Seconds(3.2f);
        Assert.Equal("Ready in 7 seconds", countdown.DisplayLabel.GetText());

        // Time runs on while the object is inactive: of 10 seconds, 3.2 and 3 have passed, which
        // leaves 3.8. The label has to be right as soon as the object is active again, since no
        // frame runs before the check.
        countdown.Object.SetActive(false);
        _framework.Game.Seconds(3);
        countdown.Object.SetActive(true);
        Assert.Equal("Ready in 3 seconds", countdown.DisplayLabel.GetText());
        _framework.Game.Seconds(0.6f);
        Assert.Equal("Ready in 3 seconds", countdown.DisplayLabel.GetText());

        // Goes far beyond the end, where the label must stay at zero and the callback must not run
        // a second time.
        _framework.Game.Seconds(10);
        Assert.Equal(("Ready in 0 second", 1), (countdown.DisplayLabel.GetText(), ends));
    }

    [Fact]
    public void The_end_of_one_countdown_may_start_the_next()
    {
        var countdown = NewCountdown();
        var ends = 0;
        // The callback starts a countdown from within the end of the previous one, twice, and the
        // third end starts none. If the countdown cleared its state after calling back, it would
        // wipe out the new one and the count would stop at 1.
        countdown.SetCompleteCallback(() =>
        {
            if (++ends < 3) countdown.SetCountdown(1);
        });
        countdown.SetCountdown(1);
        _framework.Game.Seconds(10);
        Assert.Equal(3, ends);
    }

    [Fact]
    public void Rules_change_the_looks_near_the_end()
    {
        // A rule holds down to its time: the first until one minute is left, the second below
        // that. From 63 seconds, 61.9 are left at the first check, "1 minute", and 56.9 at the
        // second, which the stopwatch rounds up to 00:57.
        var rules = new CountdownRuleSet(
            [new(TimeSpan.FromMinutes(1), TimeFormat.Default, 1, TimeSpanKey.Day),
                new(TimeSpan.Zero, TimeFormat.Stopwatch, 2, TimeSpanKey.Minute)], 1);
        var countdown = NewCountdown();
        countdown.SetCountdownRuleset(rules, 63);
        _framework.Game.Seconds(1.1f);
        Assert.Equal("Ready in 1 minute", countdown.DisplayLabel.GetText());
        _framework.Game.Seconds(5);
        Assert.Equal("Ready in 00:57", countdown.DisplayLabel.GetText());
    }

    [Fact]
    public void Nobody_watches_the_last_seconds_of_what_needs_no_hurry()
    {
        var countdown = NewCountdown();
        // After half a second 120.5 seconds are left, rounded up to three minutes; a second later
        // 119.5 are left, and the words take over. DurationText.Wait would show a running clock
        // there instead.
        countdown.SetCountdownRuleset(HowLong, 121);
        _framework.Game.Seconds(0.5f);
        Assert.Equal("Ready in 3 minutes", countdown.DisplayLabel.GetText());
        _framework.Game.Seconds(1);
        Assert.Equal("Ready in not long", countdown.DisplayLabel.GetText());
    }

    [Theory]
    [InlineData(42)]
    [InlineData(78)]
    public void Long_words_on_a_clock_end_before_its_round_side(float height)
    {
        ClockParts? clock = null;
        new Template<Image>("Clock", b => (clock = b.Clock(b.New<Image>("Place"), 330, height)).Root)
            .Create(Scenes.Find("MainCanvas")!.Transform);
        var words = clock!.Time.Rect();
        // The space between the right edge of the words and that of the clock. It has to grow with
        // the height, because the round end does: at 42 it must lie between 8.4 and 21, at 78
        // between 15.6 and 39.
        var gap = clock.Root.Rect().Rect.XMax - words.LocalPosition.X - words.Rect.XMax;
        Assert.InRange(gap, height / 5, height / 2);
        var label = clock.Root.Object.GetBelow<Label>(inactive: true)!;
        label.Text = "about 15 minutes";
        // The lower bound of 1 rules out passing because nothing was drawn.
        Assert.InRange(label.DrawnSize.X, 1, words.Rect.Width);
    }

    /// <summary>
    /// 1 July 2026 is a Wednesday, and the names of days expected above depend on it. The offset is
    /// zero, so hours are taken as written.
    /// </summary>
    private static DateTimeOffset Wednesday(int hour, int minute) => new(2026, 7, 1, hour, minute, 0, TimeSpan.Zero);

    /// <summary>
    /// The label's key is "left", so a countdown shows as "Ready in" and the time. One frame runs
    /// before the countdown is handed out, so that its parts are in place when a test sets it.
    /// </summary>
    private TimeDifferenceUI NewCountdown()
    {
        var countdown = new Template<TimeDifferenceUI>("Countdown", b =>
        {
            var label = b.New<Label>("Countdown").Object.Add<LocalizedLabelUI>();
            label.localizationKey = "left";
            var made = label.Object.Add<TimeDifferenceUI>();
            made.DisplayLabel = label;
            return made;
        }).Create(Scenes.Find("MainCanvas")!.Transform);
        _framework.Game.Frames(1);
        return countdown;
    }
}
