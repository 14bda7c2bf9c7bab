/*
 * Builds the chart button and, above it, the button that leads home. Each area is handed the views
 * and buttons it works with, and HomeArea uses its Button and Sign as soon as it starts.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>Chart and way home, in the lower right corner.</summary>
public static class TravelHud
{
    private const float ChartSize = 122;
    private const float HomeSize = 108;
    /// <summary>
    /// The chart reaches up to 90 + 61 = 151 and the home area begins at 220 - 54 = 166, so 15 stay
    /// free between them.
    /// </summary>
    private const float AboveChart = 220;

    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var chart = b.HudArea<ExpeditionArea>(hud, HudAreaType.Map, ChartSize, ChartSize).CenteredAt(Align.LowerRight, -84, 90);
        chart.NameKey = "travel.chart";
        chart.Button = b.PictureButton<VelButton>(chart, Pictures.Ui("round"), ChartSize).CenteredAt(Align.MiddleCenter);
        chart.ExpeditionView = b.Icon(chart.Button, "map", 84).CenteredAt(Align.MiddleCenter, 0, 4).Object;
        // Same size and place as the icon above, so one can take the other's place without a jump.
        var locked = b.Icon(chart.Button, "map", 84).CenteredAt(Align.MiddleCenter, 0, 4);
        locked.ShowGrey();
        b.Icon(locked, "lock", 52).CenteredAt(Align.LowerRight, -16, 18);
        chart.LockedView = locked.Object;
        chart.LockedView.SetActive(false);

        var home = b.HudArea<HomeArea>(hud, HudAreaType.Home, HomeSize, HomeSize).CenteredAt(Align.LowerRight, -84, AboveChart);
        home.NameKey = "hud.name.home";
        home.Button = b.RoundButton<VelButton>(home, "home", 104).CenteredAt(Align.MiddleCenter);
        // The sign hangs under the home area, so a touch on the home button isn't taken for a
        // touch elsewhere.
        home.Sign = HomeSign.AddTo(b, home);
    }
}
