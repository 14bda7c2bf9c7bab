/*
 * Sends the machine player across a small made-up island and checks that foxes there get helped. A
 * test builds the island, opens a game on it with Start and hands one job to Do, which runs the
 * game until the job unlocks the shared _giver. Prepare adds the island to the content and gives
 * the fox a reward that the second test counts.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Tests.Bot;

/// <summary>Whom the machine player meets on its way, it helps. Just taken away, they couldn't be helped for any quest.</summary>
public sealed class MeetingTests
{
    private const string Island = "TreasureIsland";
    private const int Wood = 30;

    private readonly Giver _giver = new();

    [Fact]
    public void Who_stands_in_the_way_is_helped()
    {
        var island = new SmallIsland(Island, 2).Square(20);
        // Foxes fill the column x = 10 from y = 0 to 19, so there is no gap in it to slip through.
        for (var y = 0; y < 20; y++) island.With(MapItemType.Encounter, "Fox", 10, y);
        using var game = Start(island);
        Do<AutoPlayRevealPositionJob>(game, new AutoPlayRevealPositionJobParameters(Island, new(15, 10), _giver));
        var gone = island.Definitions.MapItemDefinitions.FindAll(fox => !game.IsOnMap(fox.Id!));
        // Assert.All accepts an empty list, so without this line the test would pass if no fox had
        // gone.
        Assert.NotEmpty(gone);
        Assert.All(gone, fox => Assert.True(game.Get<IEncounterManager>().IsEncounterCompleted(fox)));
    }

    [Fact]
    public void Who_gives_something_for_help_is_helped_for_it()
    {
        using var game = Start(new SmallIsland(Island, 2).Square(20).With(MapItemType.Encounter, "Fox", 10, 10));
        // From zero, the final count of 3 can be compared with the fox's reward directly.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 0);
        Do<AutoPlayCollectExchangeItemJob>(
            game, new AutoPlayCollectExchangeItemJobParameters(new(ExchangeType.ResourceItem, Wood, 3), _giver));
        Assert.Equal(3, game.Count(Wood));
    }

    private static TestGame Start(SmallIsland island) => TestGame.Start(options =>
        (options.Island, options.IsStaff, options.Content) = (Island, true, content => Prepare(content, island)));

    private static void Prepare(TestContent content, SmallIsland island)
    {
        island.AddTo(content);
        // The 30 must stay equal to Wood, and the last 3 to the amount that the second test asks
        // for.
        content.ChangeTable("Encounters", table => table["EncounterInfos"]!.AsArray()
            .First(row => (string?)row!["Type"] == "Fox")!["Rewards"] = JsonNode.Parse("""[{ "t": 3, "st": 30, "v": 3 }]"""));
    }

    private void Do<T>(TestGame game, AutoPlayJobParameters job) where T : AutoPlayJob
    {
        game.Get<AutoPlayPopupHandler>().Subscribe();
        game.Get<AutoPlayJobController>().GenerateAndProcessJob<T>(job);
        game.RunUntil(_giver.IsUnlocked, maxSeconds: 60);
        // Errors that turn up shortly after the job's end still reach the check below.
        game.Seconds(3);
        Assert.Empty(game.Errors);
    }

    private sealed class Giver : AutoPlayLockable;
}
