/*
 * Orders the removal of six items in a shuffled order, kills the game after random waits, and
 * compares energy, keys, wood and coins with what still stands on the map. The balance is drawn
 * from the map and the partly paid clearing alone, so it holds whichever removals were finished
 * before a kill.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class KillTests
{
    private const int EnergyAtFirst = 50;
    private static readonly int[] Columns = [3, 5, 12];

    /// <summary>
    /// Five things are being cleared, and the game is killed at any moment, whatever is on the disk then. Each of them was paid
    /// for and gone, or stands and cost nothing, and no reward is lost or paid twice.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_moment_the_game_is_killed_every_price_and_reward_is_paid_once(int seed)
    {
        var random = new Random(seed);
        var island = TouchGame.Island().With(MapItemType.Tree, "Oak", 3, 12).With(MapItemType.Bush, "Bramble", 12, 12)
            .With(MapItemType.Chest, "Sea-Chest", 9, 12);
        foreach (var x in Columns) island.With(MapItemType.Tree, "Pine", x, 3);
        using var game = new TouchGame(island, EnergyAtFirst);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 1);
        game.Save();

        // Killed again and again, until nothing is left to do.
        for (var round = 0; round < 6; round++)
        {
            // OrderBy reads the whole list before it hands out the first item, so a removal can't
            // disturb the loop.
            foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().OrderBy(_ => random.Next()))
                game.Removals.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
            // A draw of 2 gives wait, save, wait, save, wait. The last wait is never followed by a
            // save here, so the kill may come up to 199 frames after one.
            for (var pauses = random.Next(3); pauses >= 0; pauses--)
            {
                game.Loop.Frames(random.Next(200));
                if (pauses > 0) game.Save();
            }

            game.Kill();
            game.Loop.Seconds(2);
            AssertBalanced(game);
        }

        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
            game.Removals.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        game.UntilCleared();
        AssertBalanced(game);
        // Three pines take 30 of the 50 energy and the bramble swallows the other 20 without being
        // gone; the oak takes the key.
        Assert.Equal((0, 0), (game.Energy, game.Count(TouchGame.Key)));
    }

    private static void AssertBalanced(TouchGame game)
    {
        var pines = Columns.Count(x => game.ItemAt(x, 3) == null);
        var oaks = game.ItemAt(3, 12) == null ? 1 : 0;
        var chests = game.ItemAt(9, 12) == null ? 1 : 0;
        // The bramble must still stand here, even at the end: its definition leads to what was
        // paid so far.
        var paidForBramble = game.Get<MapClearDataManager>().GetPartiallyClearedData(game.ItemAt(12, 12)!.Definition)?.SpentEnergy ?? 0;
        Assert.Equal(EnergyAtFirst - (10 * pines) - paidForBramble, game.Energy);
        Assert.Equal(1 - oaks, game.Count(TouchGame.Key));
        // At the end this is 9 + 5 + 2 = 16 wood, as the bramble gives one for each 10 energy
        // spent on it.
        Assert.Equal((3 * pines) + (5 * oaks) + (paidForBramble / 10), game.Count(TouchGame.Wood));
        Assert.Equal(150 + (7 * pines) + (20 * chests), game.Coins);
    }
}
