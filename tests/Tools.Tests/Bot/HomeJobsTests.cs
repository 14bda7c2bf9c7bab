/*
 * Tries out the jobs and task handlers for mills and fields one at a time, without starting a run
 * of the machine player. The test framework makes a new object for each case, so each has its own
 * game, opened at the same quest, and its own giver. A test sets the stock with Give, lets Do run
 * a job until the giver is free, and then counts goods, beds or stages.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Tests.Bot;

/// <summary>What the machine player does in workshops and fields.</summary>
public sealed class HomeJobsTests : IDisposable
{
    private const int Wheat = 80;
    private const int Feed = 160;

    private const int BetterMill = 2013;

    private readonly TestGame _game = TestGame.Start(options => options.IsStaff = true);
    private readonly Giver _giver = new();

    public HomeJobsTests()
    {
        _game.JumpTo(BetterMill);
        new Beachcomber(_game).ListenToStory();
        // Nothing starts a run here, so the handler that deals with windows has to be subscribed
        // by hand.
        _game.Get<AutoPlayPopupHandler>().Subscribe();
    }

    [Fact]
    public void A_mill_grinds_until_there_is_enough()
    {
        Give(Wheat, 12);
        Give(Feed, 0);
        Do<AutoPlayProduceResourceItemJob>(new AutoPlayProduceResourceItemJobParameters(Mill, Goods(Feed, 7), _giver));
        // The job may end above the 7 that were asked for, but not far above: a mill that went on
        // grinding would leave the range.
        Assert.InRange(_game.Count(Feed), 7, 12);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Beds_are_sown_and_brought_in_if_that_is_wanted(bool isOnlyPlant)
    {
        var farms = _game.Get<IFarmManager>();
        var beds = Items(MapItemType.FarmBuilding);
        foreach (var bed in beds) farms.ClaimCompletedFarm(bed.Definition);
        // Without the wait, the old harvest could arrive after the stock is set to 0 and pass for
        // new wheat.
        _game.Seconds(3); // what they held is on its way
        Give(Wheat, 0);
        Do<AutoPlayDoFarmingJob>(new AutoPlayDoFarmingJobParameters(beds, Goods(Wheat, 2), isOnlyPlant, _giver));
        var growing = beds.Count(bed => farms.GetFarmModel(bed.Definition).State == FarmState.Producing);
        // If it only plants, there is no wheat and two beds are growing; otherwise wheat has come
        // in and no bed is at work.
        Assert.Equal((isOnlyPlant, isOnlyPlant ? 2 : 0), (_game.Count(Wheat) == 0, growing));
    }

    [Fact]
    public void Beds_are_no_weeds()
    {
        var beds = Items(MapItemType.FarmBuilding).Count;
        Give(Wheat, 0);
        Do<AutoPlayCollectExchangeItemJob>(new AutoPlayCollectExchangeItemJobParameters(Goods(Wheat, 3), _giver));
        // The number of beds must stay the same: wheat is to be harvested from them, not won by
        // clearing them off the map.
        Assert.Equal((true, beds), (_game.Count(Wheat) >= 3, Items(MapItemType.FarmBuilding).Count));
    }

    /// <summary>Else it would stop too early, and stand there until it notices that it gets nowhere.</summary>
    [Fact]
    public void What_it_brings_in_to_have_free_beds_does_not_count_as_sown()
    {
        var beds = Items(MapItemType.FarmBuilding).FindAll(bed => bed.Definition.ItemSubType == "Farmbed");
        foreach (var bed in beds) _game.Get<IFarmManager>().ClaimCompletedFarm(bed.Definition);
        _game.Seconds(3);
        Give(Wheat, 0);
        var sown = 0;
        _game.Get<SignalBus>().Subscribe<FarmStartedSignal>(() => sown++);
        // Two more than there are beds, so some must be harvested and sown again: six beds would
        // need eight sowings.
        Do<AutoPlayDoFarmingJob>(new AutoPlayDoFarmingJobParameters(beds, Goods(Wheat, beds.Count + 2), IsOnlyPlant: true, _giver));
        Assert.Equal(beds.Count + 2, sown);
    }

    [Fact]
    public void A_mill_is_built_on_when_all_that_it_takes_has_been_found()
    {
        var (mill, upgrades) = (Mill, _game.Get<IBuildingUpgradeManager>());
        // Goods are set to just what the stage takes, but scores to 0, so the job has to see to
        // those itself.
        foreach (var item in upgrades.GetActiveUpgradeStageRequirements(mill.Definition))
            _game.Get<InventoryManager>().SetValue(item.Type, item.SubType, item.Type == ExchangeType.Score ? 0 : item.Value);
        Do<AutoPlayUpgradeBuildingJob>(new AutoPlayUpgradeBuildingJobParameters(mill, 1, _giver));
        Assert.Equal(1, upgrades.GetUpgradeStage(mill.Definition));
    }

    /// <summary>Else it would believe to be done, and the quest would never end.</summary>
    [Theory]
    [InlineData(TaskType.CraftResourceItem)]
    [InlineData(TaskType.StartProduction)]
    public void What_was_made_before_the_quest_does_not_count(TaskType type)
    {
        Give(Wheat, 12);
        // The 5 in stock are already more than the target of 2. Only what is made from now on
        // counts, so the handler has to reach 5 + 2 = 7, the lower end of the range below.
        Give(Feed, 5);
        // The manager is set up by hand, as no run is started that could do it before the task
        // handler is needed.
        _game.Get<AutoPlayManager>().LazyInit();
        var task = new QuestTaskModel(new() { MapIndex = "Base" }, new()
        {
            Type = type.ToString(),
            Target = 2,
            TaskParameters = KeyValueParameters.Of(
                (TaskParameterConstants.RESOURCE_ITEM_TYPE, Feed), (TaskParameterConstants.MAP_ITEM_SUB_TYPE, "Watermill")),
        });
        var isDone = false;
        Routine.Start(_game.Get<AutoPlayTaskController>().GetAutoPlayTaskHandler(type)!.ProcessCo(task, () => isDone = true));
        _game.RunUntil(() => isDone, maxSeconds: 120);
        Assert.InRange(_game.Count(Feed), 7, 12);
        Assert.Empty(_game.Errors);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The job has to be given _giver: the wait watches that one, and would see no lock if the job
    /// held another.
    /// </summary>
    private void Do<T>(AutoPlayJobParameters job) where T : AutoPlayJob, new()
    {
        _game.Get<AutoPlayJobController>().GenerateAndProcessJob<T>(job);
        _game.RunUntil(_giver.IsUnlocked, maxSeconds: 120);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Looked up anew at each use; Single throws unless there is exactly one watermill.
    /// </summary>
    private MapItem Mill => Items(MapItemType.ProductionBuilding).Single(item => item.Definition.ItemSubType == "Watermill");

    private List<MapItem> Items(MapItemType type) =>
        _game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().FindAll(item => item.Definition.ItemType == type);

    /// <summary>
    /// Sets the stock to this amount and does not add to it, so 0 empties it.
    /// </summary>
    private void Give(int goods, int amount) => _game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, amount);

    private static ExchangeData Goods(int type, int amount) => new(ExchangeType.ResourceItem, type, amount);

    private sealed class Giver : AutoPlayLockable;
}
