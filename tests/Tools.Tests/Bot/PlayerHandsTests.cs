using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Story.Thanks;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class PlayerHandsTests
{
    /// <summary>A machine player gave up before the pottery, since the window that he had opened was still on its way.</summary>
    [Fact]
    public void They_wait_until_a_window_takes_touches()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        new TestHands(game).Tap("Link").Now();
        game.RunUntil(() => game.IsShown(nameof(ThanksPopup)));
    }

    /// <summary>Else the player's own next press of that key would mean nothing.</summary>
    [Fact]
    public void Whoever_is_stopped_lets_go_of_everything()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        var hands = new GameHands();
        _ = hands.Press(Key.Escape).AsTask();
        hands.Stop();
        game.Frames(3);
        Assert.False(Input.KeyHeld(Key.Escape));
    }
}
