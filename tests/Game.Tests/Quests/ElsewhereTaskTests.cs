/*
 * Checks that payments, ads, clan help, merge orders and slot calls move quest tasks forward. A
 * quest with one task for each entry of Types is written into the story table before the game
 * starts. The test then fires the signals or makes the call, compares the progress of all tasks at
 * once, and asks each task's handler for its text and hint.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Tests.Quests;

public sealed class ElsewhereTaskTests
{
    /// <summary>
    /// Serves both to write the quest and to find it again among the active ones, so no other quest
    /// may have this id.
    /// </summary>
    private const int Quest = 9001;

    /// <summary>
    /// The order matters: tasks are created in this order, and the expected progress below is
    /// listed in the same one.
    /// </summary>
    private static readonly TaskType[] Types =
        [TaskType.MakePurchase, TaskType.WatchAd, TaskType.HelpClanmate, TaskType.CompleteMergeOrder, TaskType.DailyLogin,
            TaskType.PlaySlot, TaskType.SpendExchange];

    [Fact]
    public void What_happens_off_the_island_counts_for_quests_too()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content =>
                content.ChangeTable("StoryQuests", quests => quests["StoryQuests"]!.AsArray().Insert(0, new JsonObject
                {
                    ["QuestId"] = Quest,
                    ["MapIndex"] = "Base",
                    ["TranslationKey"] = "Busy elsewhere",
                    ["Tasks"] = new JsonArray([.. Types.Select((type, i) => new JsonObject
                {
                    ["TaskId"] = i + 1,
                    ["Type"] = type.ToString(),
                    ["Target"] = 9,
                })]),
                }));
        });
        var tasks = game.Get<StoryQuestManager>().GetActiveQuests().First(quest => quest.QuestInfo.QuestId == Quest).TaskModels;

        var signals = game.Get<SignalBus>();
        signals.Fire(new PaymentSuccessSignal(new Package(), false, 1));
        signals.Fire<AdRewardCallbackSignal>();
        signals.Fire<ClanHelpedToClanmateSignal>();
        signals.Fire<MergeOrderCompletedSignal>();
        // The call below spends three tokens, so they have to be in stock first.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 3);
        Assert.NotNull(game.Get<ISlotManager>().TryCall(3));
        // One each for the purchase, the ad, the help and the merge order. The daily login stays
        // at 0, the single slot call counts as 3, and SpendExchange stays at 0 although tokens
        // were spent. With a target of 9 no task is finished, so all can still be asked for a
        // hint.
        Assert.Equal([1, 1, 1, 1, 0, 3, 0], tasks.Select(task => task.Progress));

        // Each says what to do and how, even if there is neither a clan nor a table yet.
        foreach (var task in tasks)
        {
            var handler = game.Get<TaskHandlersManager>().GetTaskHandler(task.TaskInfo.Type)!;
            // A text that still holds "task." would show a translation key and not words.
            Assert.DoesNotContain("task.", handler.GetTranslation(task), StringComparison.Ordinal);
            handler.ShowHint(task);
            // Lets the hint play for a second, so that whatever goes wrong in it is among the
            // errors checked at the end.
            game.Seconds(1);
        }
        Assert.Empty(game.Errors);
    }
}
