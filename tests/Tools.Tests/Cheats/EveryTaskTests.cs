/*
 * Makes sure that a tester can get past each kind of quest task. A chain of invented quests, one
 * for each TaskType, is hung behind the story in the StoryQuests table, and a jump to its end has
 * to finish them and bring about what they ask for. Tasks holds the parameters of each type and
 * whether the auto player has a handler for it; Quest turns a row into JSON. The rows must stand
 * in the order of the enum, because a row's index, the number of its type and the quest's id less
 * First are used as one and the same.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Quests;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>Whatever a designer asks of the player: nobody who tests it gets stuck there.</summary>
public sealed class EveryTaskTests
{
    /// <summary>
    /// Row i becomes quest First + i, so ClearMapItem, the fifth row, is quest 9004. The ids from
    /// here on have to be free in the story's own table.
    /// </summary>
    private const int First = 9000;

    /// <summary>
    /// The jump does them all. The hen does those for which she has a job, and by hand all that the cove's quests ask for.
    /// </summary>
    private static readonly (TaskType Type, bool HasJob, string Parameters)[] Tasks =
    [
        (TaskType.BuyAnimal, false, "AnimalType=Chicken"),
        (TaskType.BuyFarm, false, "MapItemSubType=Flowerbed"),
        (TaskType.BuyShip, false, "MapIndex=Base MapItemType=CargoPortBuilding MapItemSubType=PortBuilding"),
        (TaskType.ClearAnyMapItem, false, "MapIndex=Base"),
        (TaskType.ClearMapItem, true, "MapItemType=Other MapItemSubType=MillGear"),
        (TaskType.ClearMapItemType, false, "MapItemType=Tree"),
        (TaskType.ClearPosition, true, "MapIndex=Base X=7 Y=79"),
        (TaskType.CollectResourceItem, true, "ResourceItemType=30"),
        (TaskType.CompleteAnyTavernOrderXTimes, false, "MapItemType=TavernBuilding MapItemSubType=BaseTavern"),
        (TaskType.CompleteEncounter, true, "MapIndex=TreasureIsland MapItemType=Encounter MapItemSubType=Fox"),
        (TaskType.CompleteOrder, false, "MerchantType=Merchant"),
        (TaskType.CompleteTavernRewardTrackXTimes, false, "MapItemType=TavernBuilding MapItemSubType=BaseTavern"),
        (TaskType.CraftResourceItem, true, "ResourceItemType=160"),
        (TaskType.EnergyCapacityUpgrade, false, ""),
        (TaskType.FeedAnimal, false, "ResourceItemType=160"),
        (TaskType.GainEnergy, false, "MapItemSubType=FishingCabin"),
        (TaskType.GoToExpedition, false, "MapIndex=TreasureIsland"),
        (TaskType.HaveDecorationItem, true, "DecorationItemType=2002"),
        (TaskType.HaveResourceItem, true, "ResourceItemType=30"),
        (TaskType.InventoryUpgrade, false, ""),
        (TaskType.LoadBarrel, false, "MapItemType=CargoPortBuilding MapItemSubType=PortBuilding"),
        (TaskType.Plant, true, "ResourceItemType=80"),
        (TaskType.RestoreMapItem, true, "MapIndex=Base MapItemType=RestorableBuilding MapItemSubType=Bridge"),
        (TaskType.PartialRestoreMapItem, false, "MapIndex=Base MapItemType=RestorableBuilding MapItemSubType=Bridge"),
        (TaskType.RevealMapItem, true, "MapIndex=Base MapItemType=MerchantBuilding MapItemSubType=Merchant"),
        (TaskType.RevealPosition, true, "MapIndex=Base X=7 Y=79"),
        (TaskType.SendShip, false, "MapItemType=CargoPortBuilding MapItemSubType=PortBuilding"),
        (TaskType.StartProduction, true, "MapItemSubType=Watermill ResourceItemType=160"),
        (TaskType.UpgradeSail, false, "MapIndex=Base MapItemType=SailBuilding MapItemSubType=Sail"),
        (TaskType.Upgrade, true, "MapItemType=ProductionBuilding MapItemSubType=Watermill"),
        (TaskType.InteractMapItem, true, "MapIndex=Base MapItemType=MerchantBuilding MapItemSubType=Merchant"),
        (TaskType.PlaySlot, false, ""),
        (TaskType.PlaceDecoration, false, "DecorationSlotId=DecorationSlot_LampStand_1_1 DecorationItemType=2003"),
        (TaskType.CraftInBuilding, false, "MapItemType=ProductionBuilding MapItemSubType=Watermill"),
        (TaskType.WatchAd, false, ""),
        (TaskType.SpendExchange, false, ""),
        (TaskType.ClaimFromClaimableBuilding, false, "MapIndex=Base MapItemSubTypeMultiple=[\"WishingWell\"]"),
        (TaskType.DailyLogin, false, ""),
        (TaskType.RestoreMapItemMultiple, false, "MapIndex=Base MapItemType=RestorableBuilding MapItemSubTypeMultiple=[\"Bridge\"]"),
        (TaskType.MakePurchase, false, ""),
        (TaskType.HelpClanmate, false, ""),
        (TaskType.CompleteMergeOrder, false, ""),
        (TaskType.ClearMapItemMultiple, false, "MapIndex=Base MapItemType=Other MapItemSubTypeMultiple=[\"MillGear\"]"),
    ];

    [Fact]
    public void The_jump_leaves_every_kind_of_task_behind_and_what_it_brings()
    {
        // GetValues gives the types in the order of their numbers, so this fails for a missing row
        // as well as for one in the wrong place. The casts from type to index below rely on it.
        Assert.Equal(Enum.GetValues<TaskType>(), Tasks.Select(task => task.Type));
        // One quest more than there are rows is added: 43 rows give the ids 9000 to 9043. The
        // extra one is there to be jumped to, and stays open.
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChangeTable(
            "StoryQuests", table =>
                Enumerable.Range(0, Tasks.Length + 1).ToList().ForEach(i => table["StoryQuests"]!.AsArray().Add(Quest(i))))));
        game.JumpTo(First + Tasks.Length);
        var story = game.Get<IStoryQuestManager>();
        // The goal of the jump has to be active and not done, while all quests before it are
        // finished.
        Assert.Contains(First + Tasks.Length, story.GetActiveQuestsIds());
        Assert.All(Tasks, task => Assert.True(story.IsFinished(First + (int)task.Type), $"{task.Type} isn't done"));

        // That the story calls a quest finished isn't enough. What the rows for upgrades, the ship
        // and the farm ask for has to exist in the game, too: the stages of stock, energy and
        // Watermill, the bought ships and the flowerbeds.
        Assert.Equal((2, 1), (game.Get<IInventoryStageManager>().CurrentStage, game.Get<IEnergyCapacityManager>().Stage));
        Assert.Equal(1, game.Get<IBuildingUpgradeManager>().GetUpgradeStage(Find(game, "Watermill")[0]));
        Assert.Equal(2, game.Get<ICargoPortManager>().GetSlotModels(Find(game, "PortBuilding")[0])
            .Count(berth => berth.IsVehiclePurchased));
        Assert.True(Find(game, "Flowerbed").Count >= 3);
        Assert.Empty(game.Errors);

        // The auto player is initialised first, before its controller is asked for handlers.
        game.Get<AutoPlayManager>().LazyInit();
        var hen = game.Get<AutoPlayTaskController>();
        // This holds in both directions: a type that gains a handler needs true in its row, one
        // that loses it needs false. GoToExpedition has none, and is yet added to the list for
        // expeditions below.
        Assert.All(Tasks, task => Assert.Equal(task.HasJob, hen.GetAutoPlayTaskHandler(task.Type) != null));
        // The checker lets the story ask for them on expeditions, where the hen plays
        Assert.Equal(
            Tasks.Where(task => task.HasJob).Select(task => task.Type).Append(TaskType.GoToExpedition).Order(),
            TaskParameters.OnExpeditions.Order());
    }

    /// <summary>
    /// Looks through the items on the active map. Callers that take the first one rely on the
    /// building being there: with an empty list they fail with an index error.
    /// </summary>
    private static List<MapItemDefinition> Find(TestGame game, string subType) =>
        [.. game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .Where(item => item.ItemSubType == subType)];

    /// <summary>One after the other, behind the last one at home. The very last asks for what nobody can have done before.</summary>
    private static JsonObject Quest(int index)
    {
        // Index 43 lies behind the last row and borrows the one for FeedAnimal, which its number
        // finds directly as the rows follow the enum.
        var (type, _, parameters) = Tasks[index < Tasks.Length ? index : (int)TaskType.FeedAnimal];
        // "MapIndex=Base X=7 Y=79" becomes the keys MapIndex, X, Y and the values Base, 7, 79.
        // Empty parameters give no pairs at all, thanks to RemoveEmptyEntries; otherwise pair[1]
        // would fail. Only the first equals sign splits, so a value may hold further ones, but no
        // blank.
        var pairs = parameters.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split('=', 2)).ToList();
        // The first quest requires 2042 and each later one its predecessor, 9001 for instance
        // 9000, so the last can't be reached past any of them. KeyList and ValueList belong
        // together by position, which is why both are made from the same pairs.
        return new()
        {
            ["QuestId"] = First + index,
            ["MapIndex"] = "Base",
            ["TranslationKey"] = "quest.2014",
            ["ThumbnailName"] = "Quest_Bridge",
            ["RequiredQuestIds"] = new JsonArray(index == 0 ? 2042 : First + index - 1),
            ["Rewards"] = new JsonArray(),
            ["Tasks"] = new JsonArray(new JsonObject
            {
                ["TaskId"] = 1,
                ["Type"] = type.ToString(),
                ["Target"] = 1,
                ["ThumbnailName"] = "Task_Bridge",
                ["TaskParameters"] = new JsonObject
                {
                    ["KeyList"] = new JsonArray([.. pairs.Select(pair => JsonValue.Create(pair[0]))]),
                    ["ValueList"] = new JsonArray([.. pairs.Select(pair => JsonValue.Create(pair[1]))]),
                },
            }),
        };
    }
}
