/*
 * Builds the dynamite button of the HUD and hands its parts to PowerUpArea, which decides what is
 * seen of them. The coloured icon and the grey one with the lock lie on the same spot, since the
 * area shows one or the other.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.PowerUps.Hud;

/// <summary>The dynamite in the lower right corner, beside the sea chart.</summary>
public static class PowerUpHud
{
    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<PowerUpArea>(hud, HudAreaType.Dynamite, 108, 108).CenteredAt(Align.LowerRight, -214, 82);
        area.NameKey = "dynamite.title";
        area.Button = b.PictureButton<VelButton>(area, Pictures.Ui("round"), 108).CenteredAt(Align.MiddleCenter).Named("DynamiteButton");
        // Only a first picture: the area's RefreshView puts in that of the kind at hand.
        area.UnlockedArea = b.Icon(area.Button, "dynamite-small", 66).CenteredAt(Align.MiddleCenter, 0, 4);
        area.Drag = area.Button.Object.Add<DragOffButton>();
        var locked = b.Icon(area.Button, "dynamite-small", 66).CenteredAt(Align.MiddleCenter, 0, 4);
        locked.ShowGrey();
        b.Icon(locked, "lock", 46).CenteredAt(Align.LowerRight, -4, 8);
        area.LockedArea = locked.Object;
        // The area switches this badge as a whole, so the number inside comes and goes with it.
        var amount = b.Slice(area.Button, "counter", 52, 38, 0.6f).CenteredAt(Align.LowerRight, -14, 16);
        area.AmountText = b.Label(amount, TextStyle.Counter.Sized(27).OneLine, "", 44, 32).At(Align.MiddleCenter, 0, 1);
        area.AmountBadge = amount.Object;
        area.PlusSign = b.Picture(area.Button, Pictures.Ui("plus"), 46).CenteredAt(Align.UpperRight, -12, -14).Object;
    }
}
