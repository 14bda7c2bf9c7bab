using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Live.Frame;

public enum JobState
{
    /// <summary>A lens leads to where it can be done.</summary>
    Open,

    /// <summary>Done, and its pay waits behind the green button.</summary>
    Ready,

    /// <summary>Done, and paid by itself: green, with a tick.</summary>
    Done,

    /// <summary>Done, and the player has taken its pay: sunk and pale, with a tick.</summary>
    Taken,
}

/// <summary>A small job in a list: its picture, what to do, how far it is, and what it brings.</summary>
/// <param name="Pay">Where what it brings is to be shown.</param>
/// <param name="SendButton">The player takes what it brings.</param>
public sealed record JobRow(
    Image Ground, Image QuestIcon, Label QuestInfoText, BarParts Bar, RectTransform Pay, VelButton HintButton, VelButton SendButton,
    Image CompleteTick, SceneObject NewBadge)
{
    public void Show(JobState state, int progress, int target)
    {
        Ground.Sprite = Pictures.Ui(state switch
        {
            JobState.Open => "list-row",
            JobState.Taken => "inset",
            _ => "card-chosen",
        });
        HintButton.Object.SetActive(state == JobState.Open);
        SendButton.Object.SetActive(state == JobState.Ready);
        CompleteTick.Object.SetActive(state is JobState.Done or JobState.Taken);
        QuestIcon.Color = Color.White.WithAlpha(state == JobState.Taken ? 0.6f : 1);
        Bar.Track.Object.SetActive(state != JobState.Taken);
        Bar.Show(progress / (float)Math.Max(1, target));
        Bar.Label.Text = string.Create(CultureInfo.InvariantCulture, $"{Math.Min(progress, target)}/{target}");
    }
}

public static class JobRowBuilders
{
    /// <param name="b">The builder.</param>
    /// <param name="parent">Where it stands.</param>
    /// <param name="width">The bar takes what the rest leaves.</param>
    /// <param name="height">Of the whole row.</param>
    /// <param name="payFromRight">More, where the green button needs room beside the pay.</param>
    public static JobRow JobRow(this Builder b, Component parent, float width, float height, float payFromRight = 212)
    {
        var ground = b.Slice(parent, "list-row", width, height).Named("Job");
        var picture = b.Picture(ground, null, height * 0.78f).CenteredAt(Align.MiddleLeft, 76, 2);
        var room = width - payFromRight - 268;
        var name = b.Label(ground, TextStyle.Heading.Sized(31).Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine, "", room + 30, 42);
        name.At(Align.MiddleLeft, 144, 22);
        var bar = b.Bar(ground, room, 32);
        bar.Track.At(Align.MiddleLeft, 144, -20);
        var pay = b.Group(ground, "Pay").Sized(150, 92).CenteredAt(Align.MiddleRight, -payFromRight, 0);
        var hint = b.RoundButton<VelButton>(ground, "search", 80).Named("HintButton").CenteredAt(Align.MiddleRight, -76, 1);
        var take = b.Button(ground, ButtonColor.Green, "live.take", 190, 78).Named("TakeButton").CenteredAt(Align.MiddleRight, -114, 1);
        var tick = b.Icon(ground, "check", 70).CenteredAt(Align.MiddleRight, -76, 1);
        var flag = b.Flag(ground, "live.new");
        flag.Transform.Parent!.CenteredAt(Align.UpperLeft, 26, 7);
        return new(ground, picture, name, bar, pay, hint, take, tick, flag.Transform.Parent!.Object);
    }
}
