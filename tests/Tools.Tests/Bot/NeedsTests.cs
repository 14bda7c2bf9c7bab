/*
 * Runs single jobs of the machine player on small islands to see what it gives itself and what it
 * gets done without help, and checks the order in which it ranks quests. StartOn builds the game
 * from an island and optional template rows, and Play runs one job until its giver is unlocked,
 * failing on a hindrance or an error. The state that a job should meet, such as a resting well or
 * an empty purse, has to be set up between those two calls. The ranking test needs no game and
 * asks AutoPlayQuestHandler directly.
 */
using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Tests.Bot;

/// <summary>What the machine player turns to first, and what it gives itself.</summary>
public sealed class NeedsTests
{
    private const string Island = "TreasureIsland";
    private const int Wood = 30;

    /// <summary>Else it would look for them in vain, and stop.</summary>
    [Theory]
    [InlineData(ExchangeType.Score, ScoreType.Coin, false, AutoPlayCheatReasons.ScoreTypeNeed, true)]
    [InlineData(ExchangeType.ResourceItem, Wood, false, AutoPlayCheatReasons.ItemLocatedInBase, true)]
    [InlineData(ExchangeType.ResourceItem, Wood, true, AutoPlayCheatReasons.ItemLocatedInBase, false)]
    public void Coins_and_goods_that_only_the_cove_has_are_simply_there(
        int type, int subType, bool hasTree, AutoPlayCheatReasons reason, bool isGiven)
    {
        var island = new SmallIsland(Island, 2).Square(20);
        // The tree is all that differs between the two cases for wood: with it, the report must
        // not name the reason.
        if (hasTree) island.With(MapItemType.Tree, "Pine", 10, 10);
        using var game = StartOn(island);
        game.Get<AutoPlayReportHandler>().StartRecording();
        // Counted from what the player already holds, so 3 are missing whatever the game starts
        // with.
        var needed = new ExchangeData(type, subType, game.Count(type, subType) + 3);
        Play<AutoPlayCollectExchangeItemJob>(game, giver => new AutoPlayCollectExchangeItemJobParameters(needed, giver));
        Assert.InRange(game.Count(type, subType), needed.Value, int.MaxValue);
        var report = game.Get<AutoPlayReportHandler>().CreateReport();
        // The line breaks on both sides make this match a whole line, not a reason that only
        // begins alike. The count above must be reached in all three cases; this line tells
        // whether it came as a gift.
        Assert.Equal(isGiven, report.Contains($"\nReason: {reason}\n", StringComparison.Ordinal));
    }

    /// <summary>A tap on one that rests offers to make it give more, and that window would stop her.</summary>
    [Fact]
    public void A_well_that_rests_gives_at_once()
    {
        const int water = 2090;
        var island = new SmallIsland(Island, 2).Square(20).With(MapItemType.ClaimableBuilding, "WishingWell", 10, 10);
        using var game = StartOn(island, new BundleRow("ClaimableBuilding-WishingWell", BundleRowKind.Template)
        {
            Use = ClaimableTemplates.Giver,
            Arguments = new() { ["stages"] = JsonSerializer.SerializeToElement((string[])["wishing-well-0", "wishing-well"]) },
        });
        var well = island.Definitions.MapItemDefinitions[0];
        // The well is restored first and then claimed once by hand, so that it rests when the job
        // reaches it. The assertion on the claim keeps the test from running with a well that is
        // still full.
        game.Get<IRestorationManager>().AutoCompleteRestoration(Island, well);
        game.Seconds(2);
        Assert.True(game.Get<IClaimableManager>().ClaimFromMapItem(well));
        game.Seconds(4);
        // Read after the first claim, so what that claim brought doesn't count towards the 40.
        var needed = new ExchangeData(ExchangeType.ResourceItem, water, game.Count(water) + 40);
        Play<AutoPlayGetItemOnClickablesJob>(game, giver => new AutoPlayGetItemOnClickablesJobParameters(Island, needed, giver));
        Assert.InRange(game.Count(water), needed.Value, int.MaxValue);
    }

    [Fact]
    public void Who_has_no_gems_gets_a_keg_out_of_the_way_all_the_same()
    {
        var island = new SmallIsland(Island, 2).Square(20).With(MapItemType.DynamiteMapItem, "PowderKeg", 10, 10);
        using var game = StartOn(island);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 0);
        game.Get<GemButtonManager>().GemConfirmationEnabled = false; // as while she plays
        // Single also checks the set-up: it throws unless the keg is the one item on the map.
        var keg = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Single();
        Play<AutoPlayRemoveMapItemJob>(game, giver => new AutoPlayRemoveMapItemJobParameters(keg, giver));
        Assert.False(game.IsOnMap(keg.Definition.Id!));
    }

    [Fact]
    public void Decorations_wait_for_all_other_quests_that_it_knows()
    {
        string[] tasks = ["Juggle", "HaveDecorationItem", "ClearMapItem"];
        // Expected is ClearMapItem, HaveDecorationItem, Juggle. OrderByDescending keeps the given
        // order among equals, so if the three had the same priority, Juggle would stay in front
        // and the test would fail. The decoration thus has to rank below one task and above the
        // other.
        Assert.Equal(tasks.Reverse(), tasks.OrderByDescending(task => AutoPlayQuestHandler.GetPriority(new Quest(task))));
    }

    /// <param name="island">All that there is.</param>
    /// <param name="looks">Of things that are more than a picture.</param>
    private static TestGame StartOn(SmallIsland island, params BundleRow[] looks) => TestGame.Start(options =>
    {
        (options.Island, options.IsStaff) = (Island, true);
        // The island goes in first, then a row for each look; without looks only the island is
        // added.
        options.Content = content =>
        {
            island.AddTo(content);
            foreach (var look in looks) content.AddRow("generated-map-items", look);
        };
    });

    /// <summary>To its end, without a window that she doesn't expect.</summary>
    private static void Play<T>(TestGame game, Func<AutoPlayLockable, AutoPlayJobParameters> aboutWhat) where T : AutoPlayJob
    {
        var (giver, hindrances) = (new Giver(), 0);
        game.Get<AutoPlayPopupHandler>().Subscribe();
        // Subscribed before the job begins, so that a hindrance at its very start is counted too.
        // The lambda raises the local variable that is compared with 0 after the run.
        game.Get<SignalBus>().Subscribe<AutoPlayHinderedSignal>(() => hindrances++);
        game.Get<AutoPlayJobController>().GenerateAndProcessJob<T>(aboutWhat(giver));
        game.RunUntil(giver.IsUnlocked, maxSeconds: 60);
        Assert.Equal(0, hindrances);
        Assert.Empty(game.Errors);
    }

    private sealed class Giver : AutoPlayLockable;

    /// <summary>
    /// Carries one task of the given type and no task models, which is enough to ask for a
    /// priority.
    /// </summary>
    private sealed class Quest(string task) : IQuestModel
    {
        public BaseQuestInfo GetQuestInfo() => new() { Tasks = [new() { Type = task }] };
        public IReadOnlyList<QuestTaskModel> GetTaskModels() => [];
    }
}
