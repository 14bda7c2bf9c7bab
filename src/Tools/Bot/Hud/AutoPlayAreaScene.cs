/*
 * Builds the bar of the machine player and hands its pieces to an AutoPlayArea. AddTo makes the
 * area and its board; the helpers hang hen, buttons and labels on that board and store them in the
 * area's properties. The area uses those properties without null checks when it starts and
 * refreshes, so they must be filled before that.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Bot.Hud;

/// <summary>How the bar of the machine player looks.</summary>
internal static class AutoPlayAreaScene
{
    /// <summary>Where it stands if there is room.</summary>
    public const float FromMiddle = -89;
    /// <summary>
    /// StandBesideButtons takes half the bar's width off the free room. In a parent 1600 wide that
    /// leaves 800 - 400 - 575 = -175, so the bar moves left of FromMiddle; at 1920 it leaves -15,
    /// and FromMiddle wins as the smaller.
    /// </summary>
    private const float Width = 1150;
    private const float Height = 112;
    private const float HenHeight = 122;

    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<AutoPlayArea>(hud, HudAreaType.Settings, Width, Height).At(Align.LowerCenter, FromMiddle, 28);
        var bar = b.Board(area, Width, Height).At(Align.MiddleCenter);
        area.Content = bar.Object;
        AddHen(b, area, bar);
        AddPlayButton(b, area, bar);
        area.TipText = b.Label(bar, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft).OneLine, "", 480, 40)
            .At(Align.MiddleLeft, 128, 18);
        area.TaskText = b.Label(bar, TextStyle.Small.Sized(23).Aligned(Align.MiddleLeft).OneLine, "", 480, 32)
            .At(Align.MiddleLeft, 128, -18);
        AddSpeed(b, area, bar);
        AddReport(b, area, bar);
    }

    private static void AddHen(SceneBuilder b, AutoPlayArea area, Component bar)
    {
        // Half its height less 20 puts the centre 41 above the bar's upper edge, so only the
        // lowest 20 of the hen overlap the bar.
        var hen = b.Picture(bar, Pictures.Ui("perched-hen"), HenHeight).CenteredAt(Align.UpperLeft, 176, (HenHeight / 2) - 20);
        var key = b.Icon(hen, "wind-key", 46).CenteredAt(Align.MiddleCenter, 14, 48);
        key.Transform.MoveToBack();
        area.Key = key.Transform;
    }

    private static void AddPlayButton(SceneBuilder b, AutoPlayArea area, Component bar)
    {
        area.PlayStopButton = b.PictureButton<VelButton>(bar, Pictures.Ui("round"), 92).CenteredAt(Align.MiddleLeft, 66, 0)
            .Named("PlayStopButton");
        // The three signs lie on the same spot. RefreshView shows exactly one of them: pause while
        // paused, otherwise play when idle and stop when not.
        area.PlayImage = AddSign("play");
        area.PauseImage = AddSign("pause");
        area.StopImage = AddSign("stop");

        Image AddSign(string icon) => b.Icon(area.PlayStopButton, icon, 54).CenteredAt(Align.MiddleCenter, 0, 4);
    }

    private static void AddSpeed(SceneBuilder b, AutoPlayArea area, Component bar)
    {
        var speed = b.Button<VelButton>(bar, ButtonColor.Wood, 158, 76).CenteredAt(Align.MiddleLeft, 726, 0).Named("TimeScaleButton");
        b.AddIcon(speed, "speed").Transform.MoveToBack();
        (area.TimeScaleButton, area.TimeScaleText) = (speed, speed.Face().Label);
        area.ResetTimeScaleButton = b.Button<VelButton>(bar, ButtonColor.Grey, "=x1", 76, 58).CenteredAt(Align.MiddleLeft, 854, 0)
            .Named("ResetTimeScaleButton");
    }

    private static void AddReport(SceneBuilder b, AutoPlayArea area, Component bar)
    {
        var report = b.Button<VelButton>(bar, ButtonColor.Wood, "=Report", 206, 76).CenteredAt(Align.MiddleRight, -126, 0)
            .Named("RecordLogsButton");
        b.AddIcon(report, "record").Transform.MoveToBack();
        (area.RecordLogsButton, area.RecordLogsTick) = (report, AddTick(report));
        var pictures = b.RoundButton<VelButton>(bar, "record", 76).At(Align.MiddleRight).Named("ScreenCaptureButton");
        (area.ScreenCaptureButton, area.ScreenCaptureTick) = (pictures, AddTick(pictures));
        // Hidden because its click handler in AutoPlayArea does nothing. It must still exist,
        // since the area hooks up the button and switches its tick.
        pictures.Object.SetActive(false);

        Image AddTick(Component button) => b.Picture(button, Pictures.Ui("check-disc"), 42).CenteredAt(Align.UpperRight, -6, -4);
    }
}
