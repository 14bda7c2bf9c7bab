using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Tests.Economy;

public sealed class InfoBalloonTests
{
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
        balloon.OnClick(gems, [Rewards[1]]);
        game.Seconds(0.5f);
        Assert.Equal(["x3"], Shown());

        game.Loop.Finger.Tap(new(600, 300));
        AssertClosed();
        Open(coins);
        game.Press(Key.Escape);
        AssertClosed();
        Open(coins);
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

    private static IEnumerable<string> Shown() =>
        Scenes.All<InfoBalloonRewardItem>().Where(item => item.Object.ActiveInHierarchy).Select(item => item.RewardAmount.Text);
}
