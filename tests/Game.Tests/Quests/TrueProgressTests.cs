/*
 * Asks task handlers what the state of the island says about a task: how far it is done, whether
 * it can be completed now, and where its hint leads. Each test starts a game, gets a handler and a
 * task from TaskOf, changes the island through its managers and asks the handler again. A task
 * from TaskOf starts without counted progress, so what GetTrueProgress then reports comes from the
 * island, unless a test calls ChangeProgress. Tests of restoring and clearing use QuestGame, those
 * of mills and goods WorkshopGame, and those of energy and storage stages TestGame.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings.Workshops;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>What the island itself says of a task, whatever was counted for it.</summary>
public sealed class TrueProgressTests
{
    /// <summary>
    /// Each pair ends with an underscore, so that further pairs can simply be appended, as Bridge
    /// does.
    /// </summary>
    private const string Here = "MapIndex:TreasureIsland_";
    private const string Bridge = Here + "MapItemType:RestorableBuilding_MapItemSubType:TestBridge_";

    /// <summary>The story can be told to pass a task over. From the next start on the island looks as if it had been done.</summary>
    [Theory]
    [InlineData(TaskType.ClearPosition, Here + "X:12_Y:8_", 1, 0)]
    [InlineData(TaskType.RestoreMapItem, Bridge, 1, 0)]
    [InlineData(TaskType.PartialRestoreMapItem, Bridge, 1, 0)]
    [InlineData(TaskType.PartialRestoreMapItem, Bridge, 2, 0)]
    [InlineData(TaskType.RevealMapItem, Here + "MapItemType:Tree_MapItemSubType:Pine_", 1, 1)] // one can walk up to it
    [InlineData(TaskType.RevealPosition, Here + "X:12_Y:8_", 1, 1)]
    [InlineData(TaskType.ClearMapItem, "MapItemType:Tree_MapItemSubType:Banyan_", 3, 3)] // none is left, for there never was one
    public void A_task_that_ends_by_itself_is_done(TaskType type, string parameters, int target, int before)
    {
        using var game = new QuestGame();
        var (handler, task) = TaskOf(game, type, new(parameters), target);
        // The last column says what the island shows before anything is done. For the Banyan row
        // that is already 3 of 3, because no such tree is left to clear.
        Assert.Equal(before, handler.GetTrueProgress(task));
        // Where the island already shows the target there is nothing to complete, and the restart
        // is spared.
        if (before == target) return;
        handler.AutoCompleteTask(task.QuestInfo.MapIndex, task.TaskInfo);
        // The handler and the task are taken anew after the restart. The new task has nothing
        // counted, so reaching the target proves that the completion was kept with the island
        // itself.
        game.CloseFor(60);
        (handler, task) = TaskOf(game, type, new(parameters), target);
        Assert.Equal(target, handler.GetTrueProgress(task));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_handed_over_for_a_step_that_ends_by_itself_comes_back()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, new(ExchangeType.ResourceItem, QuestGame.Wood, 3));
        // The wood has left the inventory, so the three found at the end can only have come back
        // from the ruin.
        Assert.Equal(0, game.Count(QuestGame.Wood));
        var (handler, task) = TaskOf(game, TaskType.PartialRestoreMapItem, new(Bridge), 1);
        handler.AutoCompleteTask(task.QuestInfo.MapIndex, task.TaskInfo);
        // The ruin has moved on to stage 1 without using up the wood that was handed over for it.
        Assert.Equal((1, 3), (game.Restorations.GetRestorationStage(game.Ruin), game.Count(QuestGame.Wood)));
    }

    /// <summary>The way that they clear belongs to the quest to which they jump.</summary>
    [Fact]
    public void While_the_makers_jump_to_a_quest_no_cell_counts_as_reached()
    {
        using var game = new QuestGame();
        var (handler, task) = TaskOf(game, TaskType.RevealPosition, new(Here + "X:12_Y:8_"), 1);
        Assert.Equal(1, handler.GetTrueProgress(task));
        // Task and cell stay the same, so the signal alone turns the answer from 1 to 0.
        game.Get<SignalBus>().Fire<StoryQuestCheatStartedSignal>();
        Assert.Equal(0, handler.GetTrueProgress(task));
    }

    /// <summary>At once: who finds it there still would be paid once more. The quest may belong to another island than the thing.</summary>
    [Fact]
    public void What_a_quest_clears_by_itself_is_gone_from_its_own_island()
    {
        using var game = new QuestGame();
        var (handler, task) = TaskOf(game, TaskType.ClearPosition, new(Here + "X:12_Y:8_"), 1);
        var items = game.Get<IMapPlacementDataManager>().GetMapDataModel("TreasureIsland")!.MapItemDefinitionsByMainPosition;
        var item = items[new(12, 8)];
        // Marked by hand, so that clearing has an essential thing to strike off, which is checked
        // below.
        item.IsEssential = true;
        // The quest is said to belong to Base while the parameters name TreasureIsland. The
        // parameters decide where the thing is cleared.
        handler.AutoCompleteTask("Base", task.TaskInfo);
        Assert.True(game.Get<EssentialMapItemsManager>().IsNoLongerEssential("TreasureIsland", item.Id!));
        Assert.Equal(1, handler.GetTrueProgress(task));

        // A new bed now takes the cell that was cleared. Completing the task a second time must
        // not remove what was put there later.
        var bed = new MapItemDefinition("TreasureIsland", MapItemType.FarmBuilding, "Farmbed", new(12, 8, 1, 1)) { Id = "bed" };
        game.Get<IMapPlacementDataManager>().AddPlacement(bed);
        handler.AutoCompleteTask("Base", task.TaskInfo);
        // This relies on items being the map's live dictionary: it was fetched before the bed was
        // placed and must show it all the same.
        Assert.Same(bed, items[new(12, 8)]);
    }

    /// <summary>Its file may be missing while there is no network.</summary>
    [Fact]
    public void On_an_island_that_cannot_be_read_nothing_counts_as_cleared()
    {
        using var game = new QuestGame();
        // Finding no rocks on an unreadable map must not be taken for having cleared them all. On
        // islands that can be read, finding none means that the task is done, as with the Banyan
        // trees above.
        var (handler, task) = TaskOf(game, TaskType.ClearMapItem, new("MapItemType:Rock_MapItemSubType:Rockfall_"), 3, "Nowhere");
        Assert.Equal(0, handler.GetTrueProgress(task));
    }

    [Fact]
    public void What_a_task_can_no_longer_find_was_done_before_it_began()
    {
        using var game = new QuestGame();
        // The parameters below name no MapIndex, so the pines of all the maps have to be gathered
        // to get the right target.
        var pines = game.Get<IMapPlacementDataManager>().GetAllMapDataModels().Values // at home there are some, too
            .SelectMany(map => map.MapDefinitionsRawData.MapItemDefinitions).Where(item => item.ItemSubType == "Pine").ToList();
        var (handler, all) = TaskOf(game, TaskType.ClearMapItem, new("MapItemType:Tree_MapItemSubType:Pine_"), pines.Count);
        var (_, one) = TaskOf(game, TaskType.ClearMapItem, new("MapItemType:Tree_MapItemSubType:Pine_"), 1);
        Assert.Equal(0, handler.GetTrueProgress(all));
        game.Get<MapClearDataManager>().ClearItem(pines[0]);
        // Progress is the target less what can still be cleared, and not below zero. With five
        // pines, clearing one leaves four: a target of 5 gives 1, while a target of 1 gives 0. The
        // test therefore needs at least two pines.
        Assert.Equal((1, 0), (handler.GetTrueProgress(all), handler.GetTrueProgress(one))); // there are others
    }

    /// <summary>As those of an event do, or of an island's wishes. The pines at home are no use to them.</summary>
    [Fact]
    public void For_a_task_that_counts_on_one_island_only_what_is_left_there_matters()
    {
        const string Island = "TreasureIsland";
        using var game = new QuestGame();
        var pines = game.Get<IMapPlacementDataManager>().GetMapDataModel(Island)!.MapDefinitionsRawData.MapItemDefinitions
            .FindAll(item => item.ItemSubType == "Pine");
        // Built here because TaskOf makes a BaseQuestInfo, and this case depends on
        // MapSideQuestInfo. The parameters name no map, so the island has to come from the quest.
        var task = new QuestTaskModel(new MapSideQuestInfo { MapIndex = Island }, new()
        {
            Type = nameof(TaskType.ClearMapItem),
            Target = pines.Count,
            TaskParameters = new("MapItemType:Tree_MapItemSubType:Pine_"),
        });
        var handler = game.Get<TaskHandlersManager>().GetTaskHandler(task.TaskInfo.Type)!;
        Assert.Equal(0, handler.GetTrueProgress(task));
        game.Get<MapClearDataManager>().ClearItem(pines[0]);
        // If the pines at home were included, more would be left than the target allows for, and
        // the answer would stay 0.
        Assert.Equal(1, handler.GetTrueProgress(task));
    }

    [Fact]
    public void Of_several_kinds_each_counts_once()
    {
        using var game = new QuestGame();
        var parameters = new KeyValueParameters(Here + "MapItemType:Tree_");
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE, """["Pine","Oak"]""");
        // The target is the number of kinds, not of trees.
        var (handler, task) = TaskOf(game, TaskType.ClearMapItemMultiple, parameters, 2);
        Assert.Equal(0, handler.GetTrueProgress(task));
        // The loop runs over the map's own raw data, so it depends on ClearItem leaving that
        // collection unchanged.
        foreach (var pine in game.Get<IMapPlacementDataManager>()
            .GetMapDataModel("TreasureIsland")!.MapDefinitionsRawData.MapItemDefinitions)
            if (pine.ItemSubType == "Pine") game.Get<MapClearDataManager>().ClearItem(pine);
        // However many pines there were, a kind that is used up adds one. Oak is still open.
        Assert.Equal(1, handler.GetTrueProgress(task));
        task.ChangeProgress(2);
        // The handler reports the larger of the two numbers: the island shows 1, but 2 were
        // counted.
        Assert.Equal(2, handler.GetTrueProgress(task)); // what was counted is never taken back
    }

    [Theory]
    [InlineData(TaskType.ClearMapItemMultiple, "Tree", "Pine")]
    [InlineData(TaskType.RestoreMapItemMultiple, "RestorableBuilding", "TestBridge")]
    public void To_any_of_several_kinds_the_way_is_shown(TaskType type, string itemType, string kind)
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        // The island needs a moment after the title before a guide can be shown on it.
        game.Seconds(3);
        var parameters = new KeyValueParameters($"{Here}MapItemType:{itemType}_");
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE, $"""["{kind}","Oak"]""");
        var (handler, task) = TaskOf(game, type, parameters, 2);
        // Text that still contains "task." would be a key for which no words were found.
        Assert.DoesNotContain("task.", handler.GetTranslation(task), StringComparison.Ordinal);
        MapItemDefinition? goal = null;
        // Subscribed before the hint is asked for, or the signal could be missed. If no guide
        // starts, goal stays null and the comparison below fails.
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => goal = signal.Guide.Target);
        handler.ShowHint(task);
        game.Seconds(1);
        Assert.Equal(kind, goal?.ItemSubType);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_workshop_calls_with_whatever_completes_its_task()
    {
        using var mill = new WorkshopGame("Base");
        var (handler, task) = TaskOf(mill.Game.Get<TaskHandlersManager>(), TaskType.CraftInBuilding,
            new("MapItemType:ProductionBuilding_MapItemSubType:Watermill_"), 2, "Base");
        mill.Give(WorkshopGame.Wood, 9);
        mill.Begin(WorkshopGame.Plank);
        // One of two is counted and another is still being made, so the workshop has nothing to
        // offer yet.
        task.ChangeProgress(1);
        Assert.False(handler.IsTaskReadyToComplete(task));
        // A plank takes half a minute, so after 31 seconds it is ready. Together with the one
        // already counted it makes two.
        mill.Seconds(31);
        Assert.True(handler.IsTaskReadyToComplete(task));
        // With nothing counted, the single finished plank falls short of the target.
        task.ChangeProgress(0);
        Assert.False(handler.IsTaskReadyToComplete(task)); // it takes two
    }

    /// <summary>The first step wants 4 wood, 2 ropes and 100 coins.</summary>
    [Theory]
    [InlineData(TaskType.RestoreMapItem, 0, 4, 0, false)] // all the wood and the coins alone don't do
    [InlineData(TaskType.RestoreMapItem, 0, 4, 2, true)]
    [InlineData(TaskType.RestoreMapItem, 3, 1, 2, true)] // most of the wood lies there already
    [InlineData(TaskType.PartialRestoreMapItem, 3, 1, 2, true)]
    [InlineData(TaskType.PartialRestoreMapItem, 0, 4, 0, false)]
    public void A_ruin_calls_whoever_has_all_that_it_lacks(TaskType type, int woodGiven, int wood, int rope, bool calls)
    {
        // The toll puts the 100 coins into the price of the first step. They are in hand in every
        // row, so the wood and the rope make the difference.
        using var game = new QuestGame(toll: 100);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 100);
        // The ruin gets its restoration model first, since the wood is handed over to that.
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Give(QuestGame.Wood, woodGiven);
        game.Restorations.PartialGiveIngredients(game.Ruin, new ExchangeData(ExchangeType.ResourceItem, QuestGame.Wood, 0));
        // This is what the player holds after the handover. In the rows with three given, one more
        // makes the four that are wanted.
        game.Give(QuestGame.Wood, wood);
        game.Give(QuestGame.Rope, rope);
        var (handler, task) = TaskOf(game, type, new(Bridge), 1);
        Assert.Equal(calls, handler.IsTaskReadyToComplete(task));
    }

    /// <summary>The first step wants 20 coins and 4 wood.</summary>
    [Theory]
    [InlineData(0, 0, 4, false)]
    [InlineData(20, 0, 4, true)]
    [InlineData(20, 4, 0, true)] // all the wood lies there already
    public void A_mill_calls_whoever_has_all_that_it_lacks(int coins, int woodGiven, int wood, bool calls)
    {
        using var mill = new WorkshopGame("Base"); // on whose real island there is another one
        // This wood is handed over to the mill before the rest is given, so that what lies there
        // and what is held can be told apart.
        mill.Give(QuestGame.Wood, woodGiven);
        mill.Upgrades.GetIUpgradeableBuildingManager(MapItemType.ProductionBuilding)!
            .PartialGiveIngredients(mill.Building, new(ExchangeType.ResourceItem, QuestGame.Wood, 0));
        mill.Give(QuestGame.Wood, wood);
        // Set in every row, also to 0: the first row has all the wood and fails for want of coins
        // alone.
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, coins);
        var (handler, task) = TaskOf(mill.Game.Get<TaskHandlersManager>(), TaskType.Upgrade,
            new("MapItemType:ProductionBuilding_MapItemSubType:Watermill_"), 1, "Base");
        Assert.Equal(calls, handler.IsTaskReadyToComplete(task));
    }

    /// <summary>Also one that grew before its quest began. The real home island has a mill of its own.</summary>
    [Theory]
    [InlineData("Base", 1)]
    [InlineData("TreasureIsland", 2)]
    public void Of_equal_mills_the_one_that_has_grown_counts(string island, int count)
    {
        using var game = new WorkshopGame(island);
        var mills = game.Game.Get<IMapPlacementDataManager>().GetAllMapDataModels().Values
            .SelectMany(map => map.MapDefinitionsRawData.MapItemDefinitions).Where(item => item.ItemSubType == "Watermill").ToList();
        // The game adds a mill of its own to the island that it is started with. Started on Base
        // it is the one mill there is, otherwise the mill at home makes two.
        Assert.Equal(count, mills.Count);
        Assert.Equal(0, GetTrueProgress());
        // The last mill is the one that grows. With two of them the first stays as it was, so the
        // handler may not settle for the first match.
        game.Production.InitializeProductionModel(mills[^1]);
        game.Upgrades.UpgradeTheBuilding(mills[^1]);
        Assert.Equal(1, GetTrueProgress());

        // Makes a new task at each call, so nothing counted carries over and the answer rests on
        // the mills alone.
        int GetTrueProgress()
        {
            var (handler, task) = TaskOf(game.Game.Get<TaskHandlersManager>(), TaskType.Upgrade,
                new("MapItemType:ProductionBuilding_MapItemSubType:Watermill_"), 1, island);
            return handler.GetTrueProgress(task);
        }
    }

    /// <summary>Each plank takes three wood and half a minute.</summary>
    [Fact]
    public void Goods_to_be_made_call_while_more_can_be_begun_and_once_they_are_ready()
    {
        using var mill = new WorkshopGame("Base"); // on whose real island there are others
        var (handler, task) = TaskOf(mill.Game.Get<TaskHandlersManager>(), TaskType.CraftResourceItem,
            new($"ResourceItemType:{WorkshopGame.Plank}_"), 2, "Base");
        // Without wood nothing can be begun, and nothing is ready.
        Assert.False(handler.IsTaskReadyToComplete(task));
        mill.Give(WorkshopGame.Wood, 9);
        mill.Begin(WorkshopGame.Plank);
        // One plank is begun and six of the nine wood are left, enough for the second one that is
        // wanted.
        Assert.True(handler.IsTaskReadyToComplete(task));
        mill.Begin(WorkshopGame.Plank);
        Assert.False(handler.IsTaskReadyToComplete(task)); // there is wood for a third one, but nobody wants it
        // With the wood gone nothing more can be begun, so the last answer can only come from a
        // finished plank.
        mill.Give(WorkshopGame.Wood, 0);
        mill.Seconds(31);
        Assert.True(handler.IsTaskReadyToComplete(task));
    }

    /// <summary>Or a quest that asks for more than there is could never end.</summary>
    [Theory]
    [InlineData(TaskType.EnergyCapacityUpgrade)]
    [InlineData(TaskType.InventoryUpgrade)]
    public void Whoever_has_the_last_step_of_something_has_done_all_that_asks_for_more(TaskType type)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (lamp, storage) = (game.Get<IEnergyCapacityManager>(), game.Get<IInventoryStageManager>());
        // No upgrade has as many as 999 steps, so the target cannot be reached by counting them.
        var (handler, task) = TaskOf(game.Get<TaskHandlersManager>(), type, new(), 999, "Base");
        // The task must start out undone, or the check at the end would prove nothing.
        Assert.InRange(handler.GetTrueProgress(task), 0, 998);
        while (!lamp.IsMaxStageReached()) lamp.UpgradeEnergyCapacity();
        while (!storage.IsMaxStageReached()) storage.IncreaseStage();
        // At the last stage the handler reports the target itself instead of the number of the
        // stage. Both upgrades are taken to their end, so one test serves both types.
        Assert.Equal(999, handler.GetTrueProgress(task));
    }

    [Fact]
    public void A_lighthouse_calls_for_more_light_only_once_it_is_whole()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        var (lamp, inventory) = (game.Get<IEnergyCapacityManager>(), game.Get<InventoryManager>());
        var (handler, task) = TaskOf(game.Get<TaskHandlersManager>(), TaskType.EnergyCapacityUpgrade, new(), 1, "Base");
        var price = lamp.GetNextStageUpgradeRequirements()!;
        // The inventory now holds exactly the price of the next stage, so the ruined lighthouse is
        // what stands in the way below.
        foreach (var part in price) inventory.SetValue(part.Type, part.SubType, part.Value);
        Assert.False(handler.IsTaskReadyToComplete(task));
        var ruin = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemSubType == BuildingTypeConstants.LIGHTHOUSE);
        // Nothing else changes between the two answers, so the restored building is what makes the
        // handler call.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", ruin);
        Assert.True(handler.IsTaskReadyToComplete(task));

        foreach (var part in price.Where(part => part.Type == ExchangeType.ResourceItem)) // handed over before the coins are there
        {
            lamp.PartialGiveIngredients(null, part);
            // Emptied after the handover, so that the parts cannot be found in the inventory and
            // must be counted from what the lamp has received.
            inventory.SetValue(part.Type, part.SubType, 0);
        }

        Assert.True(handler.IsTaskReadyToComplete(task));
        // The coins were still held until now. Without them the parts already handed over are not
        // enough.
        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, 0);
        Assert.False(handler.IsTaskReadyToComplete(task));
    }

    /// <summary>
    /// Takes the handlers from a QuestGame and assumes TreasureIsland, where most of these tasks
    /// take place.
    /// </summary>
    private static (ITaskHandler, QuestTaskModel) TaskOf(QuestGame game, TaskType type, KeyValueParameters parameters, int target,
        string island = "TreasureIsland") => TaskOf(game.Get<TaskHandlersManager>(), type, parameters, target, island);

    /// <summary>
    /// Looks the handler up by the name of the type, as TaskInfo stores it. The quest and the model
    /// share one TaskInfo, so a test that passes on task.TaskInfo speaks of the same task.
    /// </summary>
    private static (ITaskHandler, QuestTaskModel) TaskOf(
        TaskHandlersManager handlers, TaskType type, KeyValueParameters parameters, int target, string island)
    {
        var task = new TaskInfo { Type = type.ToString(), TaskParameters = parameters, Target = target };
        var quest = new BaseQuestInfo { MapIndex = island, Tasks = [task] };
        return (handlers.GetTaskHandler(task.Type)!, new(quest, task));
    }
}
