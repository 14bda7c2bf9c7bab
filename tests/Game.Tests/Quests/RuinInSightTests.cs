/*
 * Opens the restoration window of a ruin and checks that the ruin stays visible beside it, first
 * on the screen where it opened and then after each resize under the open window.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;

namespace BrindleCove.Game.Tests.Quests;

public sealed class RuinInSightTests
{
    [Fact]
    public void A_ruin_stands_beside_its_window_on_a_screen_of_any_shape()
    {
        using var game = new QuestGame();
        game.Loop.Window.Resize(new(1024, 768));
        game.OpenRuin();
        AssertInSight();
        foreach (var size in (Vector2I[])[new(1920, 1080), new(720, 1000), new(1024, 768)])
        {
            game.Loop.Window.Resize(size);
            game.Seconds(1);
            AssertInSight();
        }
        Assert.Empty(game.Errors);

        void AssertInSight()
        {
            var window = UIUtils.GetWorldRect(game.Get<PopupManager>().GetActivePopup<RestorationPopup>()!.Frame().Window);
            var place = game.PlaceOnMap(game.Ruin.Id!);
            // At 1024 wide this is 102.4, and the ruin's place must clear the window's left edge
            // or its YMax by more than that.
            var room = 0.1f * Screen.Size.X; // for half of the ruin
            Assert.True(place.X + room < window.X || place.Y - room > window.YMax, $"{place} lies behind {window}");
        }
    }
}
