using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class ClearingTests
{
    [Fact]
    public void The_second_tap_on_a_tree_clears_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6)).Start("Arlen");
        game.Give(ExchangeType.Score, ScoreType.Energy, 25);

        game.Tap(6, 6);
        Assert.Equal("10", game.Bubbles.FocusedBubble?.EnergyAmountText.Text);
        Assert.Equal(25, game.Energy);

        game.Tap(6, 6);
        Assert.Null(game.Bubbles.FocusedBubble);
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        Assert.Equal((15, 157, 3), (game.Energy, game.Coins, game.Count(TouchGame.Wood)));
        Assert.Empty(game.Loop.Errors);
    }
}
