/*
 * Opens four windows in turn in one running game and measures where things stand on the screen. At
 * each size the window's cross must lie in the right half, and a bubble beside the window must
 * appear just where there is room for it, beginning in the left half. Each window is hidden before
 * the next opens, so the uppermost one is the one just opened.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;

namespace BrindleCove.Game.Tests.Live;

public class OnlookerTests
{
    [Theory]
    [InlineData(1280, 720, true)]
    [InlineData(1280, 800, true)]
    [InlineData(1200, 800, false)] // no window has room for them
    public void Whoever_stands_beside_a_window_can_be_read_and_the_window_closed(int width, int height, bool areThere)
    {
        using var game = CaveGame.Start();
        game.Loop.Window.Resize(new(width, height));
        var popups = game.Get<PopupManager>();
        Action[] windows =
        [
            () => popups.Show(new SlotPopupData(null)),
            () => popups.Show<ZendeskSupportPopup>(),
            () => game.Get<GoldPassManager>().ShowOffer(0),
            game.Get<DailyGiftManager>().ShowGifts,
        ];
        foreach (var open in windows)
        {
            open();
            game.Seconds(1);
            var window = popups.Uppermost!;
            var cross = UIUtils.GetWorldRect(window.Frame().CloseButton.Rect());
            Assert.InRange(cross.XMax, width / 2, width);
            // Onlookers has to exist below the window even where nobody fits, or this throws; a
            // missing label is what leaves the bubble null.
            var bubble = window.Object.GetBelow<Onlookers>()!.Object.GetBelow<Label>()?.Transform.Parent;
            Assert.Equal(areThere, bubble != null);
            if (bubble != null) Assert.InRange(UIUtils.GetWorldRect((RectTransform)bubble).X, 0, width / 2);
            popups.Hide(window);
            game.Seconds(1);
        }

        Assert.Empty(game.Errors);
    }
}
