using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Support;

/// <summary>The player's hand at the bell.</summary>
public static class DockHand
{
    /// <summary>Opens the bell and taps what lies in it.</summary>
    public static void TapInDock<T>(this TestGame game) where T : DockButton
    {
        game.OpenDock();
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<T>().Parts.Button.RectTransform).Center);
    }

    public static void OpenDock(this TestGame game)
    {
        if (!game.Get<ScreenDock>().IsUnfolded) game.Tap("BellButton");
        game.Seconds(0.5f);
    }
}
