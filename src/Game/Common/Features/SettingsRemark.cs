using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Common.Features;

/// <summary>What a row of the settings has to say stands beside their window, which is full of other rows.</summary>
public static class SettingsRemark
{
    private const float Gap = 10;

    public static void SayBeside(this TooltipComponent tooltip, Component row, string text)
    {
        if (row.Object.GetAbove<BrcBasePopup>() is not { } popup) return;
        var panel = popup.Frame().Panel.RectTransform;
        tooltip.ShowAt(() =>
        {
            var (line, words) = (UIUtils.GetWorldRect(row.Rect()), UIUtils.GetWorldRect(tooltip.Rect()));
            return new(UIUtils.GetWorldRect(panel).XMax + Gap, line.Center.Y - (words.Height / 2), words.Width, 0);
        }, text);
    }
}
