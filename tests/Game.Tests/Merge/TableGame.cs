/*
 * Starts a game on the island "Base" and brings it to a loaded merge table, from where the other
 * merge tests go on. Open hands over a running game, which its caller has to dispose. All helpers
 * but the energy count read the static TileMap.Instance, so they can be used only while the table
 * is there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Merge;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>The merge table, opened from the island.</summary>
internal static class TableGame
{
    public static TestGame Open(bool playsLesson = true)
    {
        var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<IMergeLaunchManager>().StartMerge();
        // StartMerge returns before the table is ready. The manager is asked first, so Instance is
        // touched only once there is one.
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
        if (!playsLesson) return game;
        game.PlayMergeLesson();
        game.Seconds(4);
        return game;
    }

    public static int Energy(TestGame game) => game.Count(ExchangeType.Score, ScoreType.MergeEnergy);
    public static int Shut() =>
        TileMap.Instance.GetBoardValuesList().Count(cell => cell.Item.SaveData?.State == TileElementState.SpecialLocked);
    public static TileElement Find(int definitionId) =>
        TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item).First(item => item.SaveData?.DefinitionId == definitionId);
    public static Vector2 PixelOf(TileCell cell) => TileMap.Instance.Camera.WorldToScreen(cell.Transform.Position);
}
