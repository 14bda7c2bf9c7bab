using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Tests.Merge;

public sealed class TableLooksTests
{
    [Fact]
    public void Whoever_comes_back_finds_the_same_nets_and_crates()
    {
        using var game = TableGame.Open();
        var left = Locks();
        Assert.All(["net-1", "net-2", "crate-1", "crate-2"], look => Assert.Contains(look, left.Values));
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(1);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
        Assert.Equal(left, Locks());
        Assert.Empty(game.Errors);
    }

    /// <summary>What is seen of them, by cell.</summary>
    private static Dictionary<Point, string> Locks() => Scenes.All<LockedTileAnimationView>().ToDictionary(
        view => view.Object.GetAbove<TileCell>()!.Position,
        view => view.VisualChildren.Single(visual => visual.ActiveSelf).Get<SpriteRenderer>()!.Sprite!.Name);
}
