using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Tests.Merge;

public sealed class MergeTableTests
{
    [Fact]
    public void The_table_opens_over_the_island_and_closes_back_to_it()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Picture = (1280, 720);
        });
        game.Seconds(3);
        var island = Camera.Main;
        Open(game);
        game.Seconds(2);
        Assert.NotSame(island, Camera.Main);
        Assert.Equal([0], game.Get<MergeOrderManager>().GetActiveOrders());
        Assert.Equal(100, game.Count(ExchangeType.Score, ScoreType.MergeEnergy));

        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(1);
        Assert.Same(island, Camera.Main);
        Assert.Empty(game.Errors);
    }

    private static void Open(TestGame game)
    {
        Assert.NotNull(game.Get<MergeEventManager>().GetActiveEvent());
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
    }
}
