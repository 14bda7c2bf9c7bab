using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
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
        if (hasTree) island.With(MapItemType.Tree, "Pine", 10, 10);
        using var game = TestGame.Start(options =>
            (options.Island, options.IsStaff, options.Content) = (Island, true, content => island.AddTo(content)));
        game.Get<AutoPlayPopupHandler>().Subscribe();
        game.Get<AutoPlayReportHandler>().StartRecording();
        var (giver, needed) = (new Giver(), new ExchangeData(type, subType, game.Count(type, subType) + 3));
        game.Get<AutoPlayJobController>()
            .GenerateAndProcessJob<AutoPlayCollectExchangeItemJob>(new AutoPlayCollectExchangeItemJobParameters(needed, giver));
        game.RunUntil(giver.IsUnlocked, maxSeconds: 60);
        Assert.InRange(game.Count(type, subType), needed.Value, int.MaxValue);
        var report = game.Get<AutoPlayReportHandler>().CreateReport();
        Assert.Equal(isGiven, report.Contains($"\nReason: {reason}\n", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Decorations_wait_for_all_other_quests_that_it_knows()
    {
        string[] tasks = ["Juggle", "HaveDecorationItem", "ClearMapItem"];
        Assert.Equal(tasks.Reverse(), tasks.OrderByDescending(task => AutoPlayQuestHandler.GetPriority(new Quest(task))));
    }

    private sealed class Giver : AutoPlayLockable;

    private sealed class Quest(string task) : IQuestModel
    {
        public BaseQuestInfo GetQuestInfo() => new() { Tasks = [new() { Type = task }] };
        public IReadOnlyList<QuestTaskModel> GetTaskModels() => [];
    }
}
