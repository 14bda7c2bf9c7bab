using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts.Durations;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>What a button of the dock is made of.</summary>
/// <param name="Content">All of it that can be seen.</param>
/// <param name="Text">On the capsule, where no clock runs.</param>
/// <param name="Badge">The number on the red disc.</param>
public sealed record DockButtonParts(
    SceneObject Content, VelButton Button, Image Picture, SceneObject Capsule, TimeDifferenceUI Clock, Label Text, SceneObject Lock, Label Badge, SceneObject Glow)
{
    /// <summary>"6d 14h", "19h 40m" on the last day, and "40:00" in the last hour.</summary>
    private static readonly CountdownRuleSet ClockRules = new(
        [
            new(TimeSpan.FromDays(1), TimeFormat.SingleChar, 2, TimeSpanKey.Day),
            new(TimeSpan.FromHours(1), TimeFormat.SingleChar, 2, TimeSpanKey.Hour),
            new(TimeSpan.Zero, TimeFormat.Stopwatch, 2, TimeSpanKey.Minute),
        ],
        1);

    /// <param name="time">Server seconds.</param>
    public void CountDownTo(long time)
    {
        var left = Math.Max(0, time - Timestamp.GetServerTimeInSeconds());
        Clock.SetCountdownRuleset(ClockRules, left);
        Clock.SetTimeSpan(TimeSpan.FromSeconds(left));
    }
}

/// <summary>Builds the buttons at the edges of the screen.</summary>
public static class DockScene
{
    private const float Size = 100;
    private const float CapsuleWidth = 112;
    private const float CapsuleHeight = 38;

    /// <summary>A button whose place the dock chooses.</summary>
    /// <param name="hud">The buttons and counters of the screen.</param>
    /// <param name="type">Under which name it is hidden and lent.</param>
    /// <param name="icon">The picture in the ring; <c>Parts.Picture</c> may get another one later.</param>
    /// <param name="column">At which edge.</param>
    /// <param name="order">The smaller, the higher.</param>
    /// <param name="tokens">See <see cref="DockButton.Tokens"/>.</param>
    public static T DockButton<T>(
        this SceneBuilder b, HudController hud, HudAreaType type, string icon, DockColumn column, int order, params IReadOnlyList<int> tokens)
        where T : DockButton
    {
        var area = b.HudArea<T>(hud, type, Size + 16, Size + CapsuleHeight);
        area.CenteredAt(column == DockColumn.Left ? Align.UpperLeft : Align.UpperRight, 0, 0);
        (area.Column, area.Order, area.Tokens, area.Dock) = (column, order, tokens, hud.Object.Get<ScreenDock>()!);
        area.Parts = b.MakeParts(area, icon);
        area.TweenTarget = area.Parts.Picture.RectTransform;
        area.Dock.Add(area);
        return area;
    }

    private static DockButtonParts MakeParts(this SceneBuilder b, Component area, string icon)
    {
        var content = b.Group(area, "Content").Sized(0, 0).At(Align.MiddleCenter);
        var glow = b.Glow(content, Size * 0.8f).CenteredAt(Align.MiddleCenter);
        var button = b.PictureButton<VelButton>(content, Pictures.Ui("round"), Size).CenteredAt(Align.MiddleCenter);
        var picture = b.Icon(button, icon, Size * 0.64f).CenteredAt(Align.MiddleCenter, 0, 3);

        var capsule = b.Slice(button, "counter", CapsuleWidth, CapsuleHeight, 0.6f).CenteredAt(Align.MiddleCenter, 0, -60);
        capsule.TakesTouches = true; // many click on what they can read
        var style = TextStyle.Counter.Sized(24).OneLine;
        var time = b.Text(capsule, style, "time.left", CapsuleWidth - 14, 30).At(Align.MiddleCenter, 0, 1);
        var clock = time.Object.Add<TimeDifferenceUI>();
        clock.DisplayLabel = time;
        var text = b.Label(capsule, style, "", CapsuleWidth - 14, 30).At(Align.MiddleCenter, 0, 1);
        text.FitFontSize = (14, 24);

        var locked = b.Icon(content, "lock", 46).CenteredAt(Align.MiddleCenter, 33, 33);
        var badge = b.Badge(button, "", 42);
        return new(content.Object, button, picture, capsule.Object, clock, text, locked.Object, badge, glow.Object);
    }
}
