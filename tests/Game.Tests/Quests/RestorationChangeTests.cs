/*
 * Checks what the restoration manager does when the number of steps, the goods in stock, the
 * player's level or the island varies, and which of several ruins it prefers. The tests call
 * game.Restorations directly instead of going through the window. Where building data has to
 * differ, they change the object that GetRestorableBuildingInfo returns, and the manager works
 * with that changed object from then on.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Quests;

public sealed class RestorationChangeTests
{
    /// <summary>A new version may build the bridge, which had two steps, in more or fewer of them.</summary>
    [Theory]
    [InlineData(2, 3, true)]
    [InlineData(2, 1, true)]
    [InlineData(1, 1, true)]
    [InlineData(1, 3, false)]
    public void A_building_stays_whole_and_is_so_once_no_step_is_left(int done, int steps, bool isWhole)
    {
        using var game = new QuestGame();
        // Ten wood and two rope pay for both steps: 4 wood and 2 rope, then 6 wood.
        game.Give(QuestGame.Wood, 10);
        game.Give(QuestGame.Rope, 2);
        for (var step = 0; step < done; step++) game.FinishStep();

        // The list is changed in place. For 3 steps the loop adds an empty one and RemoveRange
        // removes none; for 1 step the loop does nothing and one entry is cut off.
        var stages = game.Restorations.GetRestorableBuildingInfo(game.Ruin)!.RestorationRequirements;
        while (stages.Count < steps) stages.Add(new());
        stages.RemoveRange(steps, stages.Count - steps);
        ((MainRestorationManager)game.Restorations).CheckAllRestorableStateChanges(); // as each start does
        // A whole building takes the new number of steps as its stage, so 2 done of 3 becomes 3
        // and 2 done of 1 becomes 1. An unfinished one keeps its count: 1 done of 3 stays 1.
        Assert.Equal((isWhole, isWhole ? steps : done),
            (game.Restorations.IsRestorationFinished(game.Ruin), game.Restorations.GetRestorationStage(game.Ruin)));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(4, 1, false)]
    [InlineData(4, 2, true)]
    public void A_step_that_is_to_be_paid_at_once_is_built_only_for_its_whole_price(int wood, int rope, bool isBuilt)
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, wood);
        game.Give(QuestGame.Rope, rope);
        // With one rope too few the call returns false and takes nothing, not even the wood that
        // would suffice.
        Assert.Equal(isBuilt, game.Restorations.FinishRestorationStage(game.Ruin, payRequirementsImmediately: true));
        Assert.Equal(isBuilt ? (1, 0, 0) : (0, wood, rope),
            (game.Restorations.GetRestorationStage(game.Ruin), game.Count(QuestGame.Wood), game.Count(QuestGame.Rope)));
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void A_ruin_calls_only_whoever_has_its_level(int unlockLevel, bool calls)
    {
        using var game = new QuestGame(level: 4);
        game.Restorations.GetRestorableBuildingInfo(game.Ruin)!.UnlockLevel = unlockLevel;
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        // The goods cover the first step completely, so only the level can decide the answer.
        game.Give(QuestGame.Wood, 4);
        game.Give(QuestGame.Rope, 2);
        Assert.Equal(calls, game.Restorations.IsReadyToCompleteRestorationRequirement(game.Ruin, isBlueprintRequirement: false));
    }

    [Theory]
    [InlineData("TreasureIsland", true)] // the newest one
    [InlineData("Elsewhere", false)]
    public void What_is_mended_by_itself_pays_only_where_the_player_is_by_now(string island, bool pays)
    {
        using var game = new QuestGame();
        var (coins, gems) = (game.Coins, game.Gems);
        // No step was built before, so the full reward of both steps is due: 5 coins and 1 gem.
        game.Restorations.AutoCompleteRestoration(island, game.Ruin);
        Assert.Equal(pays ? (coins + 5, gems + 1) : (coins, gems), (game.Coins, game.Gems));
    }

    [Fact]
    public void Of_several_ruins_the_player_is_led_to_the_one_with_most_in_it()
    {
        using var game = new QuestGame();
        // Same map and type as the first ruin but an id of its own, which keeps its progress
        // apart.
        var other = new MapItemDefinition(game.Ruin.MapIndex, game.Ruin.ItemType, game.Ruin.ItemSubType, new(1, 1, 4, 2)) { Id = "other" };
        MapItemDefinition[] ruins = [game.Ruin, other];
        foreach (var ruin in ruins) game.Restorations.AddMapItemRestorationModelIfNotExists(ruin);
        // Neither holds anything yet, and the tie goes to the one that is first in the list.
        Assert.Same(game.Ruin, game.Restorations.GetMostPartiallyFilled(ruins));

        game.Give(QuestGame.Rope, 2);
        game.Restorations.PartialGiveIngredients(other, new(ExchangeType.ResourceItem, QuestGame.Rope, 0));
        Assert.Same(other, game.Restorations.GetMostPartiallyFilled(ruins));
        // The filter comes before the amount: the fuller ruin is ruled out, so the empty one is
        // returned.
        Assert.Same(game.Ruin, game.Restorations.GetMostPartiallyFilled(ruins, ruin => ruin != other));
    }
}
