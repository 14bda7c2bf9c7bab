using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts.Durations;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>Somebody behind a counter. <paramref name="Below"/> is the room under it.</summary>
public sealed record StallParts(RectTransform Root, RectMask Scene, Image Person, Label Name, RectTransform Below);

/// <summary>What is needed of one thing, and a way to it where it is lacking.</summary>
public sealed record NeedRowParts(
    Image Root, Image Icon, Label Name, Label AmountText, Image ReadyIcon, VelButton HintButton, VelButton HintButtonBackground)
{
    /// <summary>The ground of what is there.</summary>
    public string ReadyPiece { get; init; } = "list-row";

    public void Show(bool isEnough) => Root.Sprite = Pictures.Ui(isEnough ? ReadyPiece : "inset");
}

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
        Time.SetTimeSpan(TimeSpan.FromSeconds(Math.Ceiling(seconds)));
    }
}

/// <summary>What the windows of trade have in common: stalls, needs, clocks.</summary>
public static class StallBuilders
{
    /// <summary>A person at a counter under an awning.</summary>
    /// <param name="view">The picture behind the person.</param>
    /// <param name="scene">How much of the height lies above the counter.</param>
    public static StallParts Stall(
        this Builder b, Component parent, float width, float height, string awning, string view, float scene =
            286, float personHeight = 262)
    {
        var stall = b.Group(parent, "Stall").Sized(width, height);
        b.Card(stall, width, height - scene + 20).At(Align.LowerCenter);
        b.Slice(stall, "inset", width, scene, 0.6f).At(Align.UpperCenter, 0, -14);
        var room = b.New<RectMask>("Scene", stall.Transform).Sized(width - 12, scene - 8).At(Align.UpperCenter, 0, -18);
        room.CornerRadius = 12;
        var picture = Pictures.Ui(view);
        b.Picture(room, picture, (width - 12) * picture.Size.Y / picture.Size.X).At(Align.LowerCenter);
        var person = b.Picture(room, null, personHeight).At(Align.LowerCenter, 6, -22);

        var counter = b.Slice(stall, "header-plate", width + 18, 68, 0.76f).At(Align.UpperCenter, 0, -scene + 8);
        var name = b.Label(counter, TextStyle.On(Ink.OnWood, 33).OneLine, "", width - 80, 44).At(Align.MiddleCenter, 0, 3);
        var roof = Pictures.Ui(awning);
        b.Picture(stall, roof, (width + 22) * roof.Size.Y / roof.Size.X).At(Align.UpperCenter, 0, 42);
        return new(stall, room, person, name, b.Group(stall, "Below").Sized(width - 36, height - scene - 74).At(Align.LowerCenter, 0, 14));
    }

    /// <summary>Held against needed, with a tick or the way to it.</summary>
    public static NeedRowParts NeedRow(this Builder b, Component parent, float width, float height = 76)
    {
        var row = b.Slice(parent, "list-row", width, height, height / 100).Named("Need");
        var ground = b.New<Image>("Ground", row.Transform).Filling();
        ground.Color = Color.Clear;
        var background = ground.Object.Add<VelButton>();

        var icon = b.Picture(row, null, height * 0.74f).CenteredAt(Align.MiddleLeft, height * 0.6f, 2);
        var name =
            b.Label(row, TextStyle.Heading.Sized(27).Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine, "", width - height - 200, 40);
        name.At(Align.MiddleLeft, height * 1.12f, 2);
        var amount = b.Label(row, TextStyle.Number.Sized(31).Aligned(Align.MiddleRight).OneLine, "", 110, 40)
            .At(Align.MiddleRight, -height * 0.98f, 2);
        amount.Markup = true;
        var ready = b.Icon(row, "check", height * 0.6f).CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        var hint = b.RoundButton<VelButton>(row, "search", height * 0.76f).Named("HintButton")
            .CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        return new(row, icon, name, amount, ready, hint, background);
    }

    /// <summary>A time on the dark capsule with the clock.</summary>
    public static ClockParts Clock(this Builder b, Component parent, float width = 210, float height = 56)
    {
        var plate = b.Slice(parent, "timer-plate", width, height, height / 64f).Named("Clock");
        var text = b.Text(plate, TextStyle.Counter.Sized(height * 0.5f).OneLine, "time.left", width - height - 20, height)
            .At(Align.MiddleRight, -12, 0);
        var time = text.Object.Add<TimeDifferenceUI>();
        time.DisplayLabel = text;
        return new(plate, time);
    }

    /// <summary>Says in words how long somebody stays who comes and goes by the calendar: nothing ticks there.</summary>
    /// <param name="format"><see cref="TimeFormat.On"/> for what is still to come.</param>
    /// <param name="key">What ends, where the sign alone doesn't tell.</param>
    public static ClockParts Stay(
        this Builder b, Component parent, float width = 216, float height = 44, TimeFormat format = TimeFormat.Till,
        string key = "time.left")
    {
        var plate = b.Slice(parent, "tooltip", width, height + 6, 0.5f).Named("Stay");
        plate.TakesTouches = false;
        var text = b.Text(plate, TextStyle.Counter.Sized(height * 0.58f).OneLine, key, width - 16, height)
            .At(Align.MiddleCenter, 0, 3);
        text.TargetLabel!.FitFontSize = (height * 0.34f, height * 0.58f);
        var time = text.Object.Add<TimeDifferenceUI>();
        time.DisplayLabel = text;
        return new(plate, time) { Looks = InWords(format) };
    }

    /// <summary>Says before its price what a gem button does.</summary>
    public static Label Verb(this Builder b, Button gemButton, string key)
    {
        var face = gemButton.Face();
        var verb = b.Label(face.Content, face.Label.Style, "", 20, face.Label.Rect().Rect.Height).Write(key);
        verb.FitFontSize = face.Label.FitFontSize;
        verb.Outline = face.Label.Outline;
        b.Group(face.Content, "Space").Sized(0, 0).MoveToBack();
        verb.Transform.MoveToBack();
        face.Verb = verb;
        return verb;
    }

    /// <summary>The tail of a bubble that speaks to the side or upwards.</summary>
    /// <param name="shift">Along that side.</param>
    public static Image Tail(this Builder b, Component bubble, Align side, float shift)
    {
        const float outside = 10.4f;
        var tail = b.Picture(bubble, Pictures.Ui(side == Align.UpperCenter ? "bubble-tail-top" : "bubble-tail-side"), 34);
        var (x, y, turn) = side switch
        {
            Align.MiddleLeft => (-outside, shift, -90),
            Align.MiddleRight => (outside, shift, 90),
            _ => (shift, outside, 180),
        };
        tail.CenteredAt(side, x, y).Transform.LocalEulerAngles = new(0, 0, turn);
        return tail;
    }
}
