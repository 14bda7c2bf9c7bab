/*
 * Opens the tips popup, collects the title of every page and closes it again.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A player who leafs through the tips.</summary>
internal static class TipReader
{
    /// <returns>The titles of all pages.</returns>
    public static List<string> ReadTips(this TestGame game)
    {
        var tips = game.Get<PopupManager>().Show<TipsPopup>()!;
        game.Seconds(1);
        List<string> titles = [tips.TipTitle.Text];
        // The first title is already in the list, so a single page works too; the last page is the
        // one without an active NextButton.
        while (tips.NextButton.Object.ActiveSelf)
        {
            tips.NextButton.OnSubmit();
            titles.Add(tips.TipTitle.Text);
        }

        game.Get<PopupManager>().Hide(tips);
        game.Seconds(1);
        return titles;
    }
}
