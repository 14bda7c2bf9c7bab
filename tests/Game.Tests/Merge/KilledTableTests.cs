using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Tests.Merge;

public sealed class KilledTableTests
{
    /// <summary>Goods that customers pay with. Coins also come from stages, whose gifts wait for their window.</summary>
    private static readonly int[] Thanks = [30, 60, 1100, 1200, 1210];

    /// <summary>What the stages of a week bring. It may still be owed when the next one begins.</summary>
    private const int MostGiftEnergy = 65;

    /// <summary>
    /// Whatever a killed game comes back to was once true: never a thing without its price, or a price without its thing.
    /// </summary>
    [Fact]
    public void A_game_that_is_killed_at_the_table_comes_back_to_a_moment_that_was()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", HoldBackEnergy));
        var random = new Random(5);
        for (var round = 0; round < 8; round++)
        {
            Open(game);
            game.PlayMergeLesson();
            var moments = new HashSet<string> { Describe(game) };
            for (var i = random.Next(20, 90); i > 0; i--)
            {
                Act(game, random);
                moments.Add(Describe(game));
                game.Frames(random.Next(0, 12)); // things fly while the next ones come
                moments.Add(Describe(game));
            }

            game.Kill();
            Open(game);
            Assert.Contains(Describe(game), moments);
            game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
            game.RunUntil(() => !TileMap.IsManagerActive());
            game.Seconds(2);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Between the old week and the new one there is no third.</summary>
    [Fact]
    public void A_game_that_is_killed_while_the_week_changes_finds_the_new_table()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.PlayMergeVisit(); // who hasn't begun a week doesn't see it end
        foreach (var frames in new[] { 0, 1, 3, 40 })
        {
            var (progress, cascades) = (game.Get<CascadeManager>()
                .GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE)!, game.Get<CascadeInfoManager>());
            game.Minimize(cascades.GetTrackRemainingTime(progress.CascadeId, progress.TrackId) - 40);
            game.Seconds(1);
            Open(game);
            game.PlayMergeLesson();
            var (random, week) = (new Random(frames), game.Get<MergeEventManager>().GetActiveEvent());
            while (game.Get<MergeEventManager>().GetActiveEvent() == week)
            {
                Act(game, random);
                game.Frames(3);
            }

            game.Frames(frames);
            game.Kill();
            Open(game);
            Assert.InRange(game.Count(ExchangeType.Score, ScoreType.MergeEnergy), 100, 100 + MostGiftEnergy);
            Assert.Equal(0, game.Get<MergeOrderManager>().GetTotalCompletedOrderCount());
            Assert.Equal(0, TileMap.Instance.GetBoardValuesList().Count(cell =>
                cell.Item.SaveData is { State: TileElementState.None, Type: not TileElementType.Combiner }));
            game.PlayMergeLesson();
            game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
            game.RunUntil(() => !TileMap.IsManagerActive());
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>What grows while the game is closed belongs to no moment before.</summary>
    private static void HoldBackEnergy(TestContent content) => content.SetConfiguration("Merge_Energy_Duration", "100000");

    private static void Open(TestGame game)
    {
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
    }

    private static void Act(TestGame game, Random random)
    {
        var (map, orders) = (TileMap.Instance, game.Get<MergeOrderManager>());
        if (orders.GetActiveOrders().Any(order => orders.TryHandIn(orders.GetMergeOrderInfo(order)) != null)) return;
        var things = map.GetBoardValuesList().Select(cell => cell.Item)
            .Where(element => element is { SaveData: not null, IsFlying: false }).ToList();
        var pair = things.SelectMany(moved => things.Select(target => (moved, target)))
            .FirstOrDefault(pair => pair.moved != pair.target && pair.moved.TileBehaviour.CanMove()
                && pair.target.TileBehaviour.CanMerge(pair.moved));
        if (pair.moved != null && random.Next(3) > 0) pair.moved.MoveToLocation(pair.target);
        else if (things.Find(element => element.SaveData is { State: TileElementState.None, Type: TileElementType.Consumable }) is { } snack
            && random.Next(3) == 0) snack.OnTileDoubleClicked();
        else map.DrawFromGenerator(2, map.BoardContainer);
    }

    // Crates whose gifts nobody has taken yet open at the next visit, so they count as nets.
    private static string Describe(TestGame game) => string.Join(' ', TileMap.Instance.GetSave()
        .Select(tile => string.Create(CultureInfo.InvariantCulture,
            $"{tile.Position}:{tile.DefinitionId}{(tile.State == TileElementState.SpecialLocked ? TileElementState.Locked : tile.State)}"))
        .Append($"energy {game.Count(ExchangeType.Score, ScoreType.MergeEnergy)}").Append($"thanks {Thanks.Sum(game.Count)}")
        .Append($"orders {game.Get<MergeOrderManager>().GetTotalCompletedOrderCount()}"));
}
