/*
 * Sets a seeded random player tapping for five minutes, on an island strewn with random things and
 * on the islands of the story, and expects to find no faults afterwards. The number of clearings
 * is checked as well, so that a player whose taps hit nothing can't pass.
 */
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class CarelessPlayerTests
{
    private static readonly (MapItemType, string)[] Things =
    [
        (MapItemType.Tree, "Pine"), (MapItemType.Tree, "Oak"), (MapItemType.Bush, "Bramble"), (MapItemType.Flower, "Daisies"),
        (MapItemType.Rock, "Granite"), (MapItemType.Chest, "Sea-Chest"),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Five_minutes_of_random_taps_do_no_harm(int seed)
    {
        var random = new Random(seed);
        var island = TouchGame.Island();
        foreach (var cell in island.Definitions.MapRect)
        {
            // About one cell in three gets something. Cells fewer than four steps from (9, 7) stay
            // free: (10, 9) is 1 + 2 = 3 steps away and is skipped, (11, 9) with 4 is not.
            if (random.Next(3) != 0 || Math.Abs(cell.X - 9) + Math.Abs(cell.Y - 7) < 4 || cell.X + cell.Y < 4) continue;
            var (type, subType) = Things[random.Next(Things.Length)];
            island.With(type, subType, cell.X, cell.Y);
        }

        using var game = new TouchGame(island);
        var player = new CarelessPlayer(game.Whole, seed);
        player.Play(5 * 60);
        Assert.Empty(player.FindFaults(clearings: 20));
        Assert.True(player.Cleared > 10);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("Base")]
    [InlineData("TreasureIsland")]
    public void Nor_do_they_on_the_islands_of_the_story(string? island)
    {
        using var game = TestGame.Start(options => options.Island = island);
        var player = new CarelessPlayer(game, seed: 3);
        player.Play(5 * 60);
        Assert.Empty(player.FindFaults(clearings: 5));
        Assert.True(player.Cleared > 2);
    }
}
