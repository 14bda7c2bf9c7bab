/*
 * Checks the balloon that lists the rewards of a clicked cell: what it says, what closes it and
 * where it hangs. OnClick gets a cell and its rewards and opens the balloon, closes it or moves it
 * to another cell. The tests wait half a second or more after each step before they look, and
 * Shown reads the labels of the rows that are active at that moment.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Tests.Economy;

public sealed class InfoBalloonTests
{
    /// <summary>
    /// Coins are written as a bare number and items with an x, so the two give "500" and "x3". The
    /// second one alone tells later that another cell has taken over.
    /// </summary>
    private static readonly ExchangeData[] Rewards = [new(ExchangeType.Score, ScoreType.Coin, 500), new(ExchangeType.ResourceItem, 60, 3)];

    [Fact]
    public void A_balloon_tells_what_is_inside_until_the_player_turns_elsewhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (balloon, coins, gems) = (game.Get<InfoBalloonManager>(), game.Get<CoinArea>().Rect(), game.Get<GemArea>().Rect());
        Open(coins);
        Assert.Equal(["500", "x3"], Shown());
        Assert.False(UIUtils.GetWorldRect(balloon.InfoBalloon.Rect()).Overlaps(UIUtils.GetWorldRect(coins)));

        // The same cell closes it, another one takes it over.
        balloon.OnClick(coins, Rewards);
        game.Seconds(0.5f);
        Assert.Equal((false, false), (balloon.IsOpen, balloon.Object.ActiveSelf));
        Open(coins);
        // The balloon is still open at the coins here. A click on another cell has to replace its
        // content in one go, not just close it.
        balloon.OnClick(gems, [Rewards[1]]);
        game.Seconds(0.5f);
        Assert.Equal(["x3"], Shown());

        game.Loop.Finger.Tap(new(600, 300));
        AssertClosed();
        Open(coins);
        game.Press(Key.Escape);
        AssertClosed();
        Open(coins);
        // A cell that disappears takes its balloon along. This way of closing comes last because
        // the coins stay hidden afterwards.
        coins.Object.SetActive(false);
        AssertClosed();
        Assert.Empty(game.Errors);

        void Open(RectTransform cell)
        {
            balloon.OnClick(cell, Rewards);
            game.Seconds(0.5f);
            Assert.True(balloon.IsOpen);
        }

        void AssertClosed()
        {
            game.Seconds(0.5f);
            Assert.False(balloon.IsOpen);
            Assert.Empty(Shown());
        }
    }

    /// <summary>Wherever there is room for it.</summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 60)]
    [InlineData(0.85f, 0.5f, 60)]
    [InlineData(0.95f, 0.5f, 60)]
    [InlineData(0.5f, 0.1f, 1100)]
    [InlineData(0.5f, 0.9f, 1100)]
    public void A_balloon_hangs_beside_its_cell_and_inside_the_screen(float x, float y, float width)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        var balloon = game.Get<InfoBalloonManager>();
        var cell = new SceneObject("Cell", game.Get<PopupManager>().Transform).Add<Image>().RectTransform.Sized(width, 60);
        // The position is given in shares of the screen: 0.95 lies close to the right edge, 0.1
        // and 0.9 close to the lower and upper ones. The cells 1100 wide leave far less room at
        // their sides.
        cell.Transform.Position = new(Screen.Size * new Vector2(x, y), 0);
        balloon.OnClick(cell, Rewards);
        game.Seconds(0.7f);
        var place = UIUtils.GetWorldRect(balloon.InfoBalloon.Rect());
        Assert.False(place.Overlaps(UIUtils.GetWorldRect(cell)), $"{place} {UIUtils.GetWorldRect(cell)}");
        Assert.True(place.X >= 0 && place.Y >= 0 && place.XMax <= Screen.Size.X && place.YMax <= Screen.Size.Y, $"{place}");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Leaves out rows that exist but aren't active, so a closed balloon gives an empty list.
    /// </summary>
    private static IEnumerable<string> Shown() =>
        Scenes.All<InfoBalloonRewardItem>().Where(item => item.Object.ActiveInHierarchy).Select(item => item.RewardAmount.Text);
}
