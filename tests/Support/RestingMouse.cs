using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Support;

public static class RestingMouse
{
    /// <summary>What a player reads who lets the mouse rest there. Empty if nothing is said.</summary>
    public static string TextAtMouse(this TestGame game, Component thing)
    {
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(UIUtils.GetWorldRectCenter(thing.Rect())));
        game.Seconds(1);
        var remark = game.Get<TooltipComponent>();
        return remark.IsShowing ? remark.Text.Text : "";
    }
}
