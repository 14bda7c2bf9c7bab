using BrindleCove.Game.Common.Merge;
using BrindleCove.MergeGame.Board;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Odda's table in windows of other sizes.</summary>
public sealed class TableSizesStop : ITourStop
{
    public int Order => 705;

    public void Visit(Album album)
    {
        foreach (var size in new[] { (1280, 720), (1024, 768), (2560, 1080) })
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (size, "Base"));
            game.TapTitleAway();
            game.Get<IMergeLaunchManager>().StartMerge();
            game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
            game.Seconds(2);
            album.Add(game, $"{size.Item1}x{size.Item2}-lesson");
            game.PlayMergeLesson();
            game.Seconds(4);
            album.Add(game, $"{size.Item1}x{size.Item2}");
        }
    }
}
