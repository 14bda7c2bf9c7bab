/*
 * Goes through the open tasks of the given quests and tries to do one step for one of them,
 * starting with those of the present island. TryAny hands each to Try, which sails where the task
 * belongs or picks a deed by its type; what costs something goes through Pay, which first has
 * missing parts provided and then runs the deed. A true result means that something was done, not
 * that the task is complete, so the caller is expected to ask again. Through Surroundings it
 * shares the reserved goods and the flag for waiting with the household.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Hands.MergeTable;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Does what the story asks for.</summary>
public sealed class Errands(PlayerHands game, Surroundings around, ClearingByHand clearing, Household household, Trade trade)
{
    /// <summary>
    /// Bounds a visit in Meet whose turns don't complete the encounter.
    /// </summary>
    private const int MostTurns = 15;
    /// <summary>
    /// Merge energy at which a visit to the table counts as worthwhile; exactly 30 is enough.
    /// </summary>
    private const int EnoughForTable = 30;

    /// <summary>Coins that somebody on another island wants. It earns them at home, and doesn't sail back before.</summary>
    private ExchangeData? _coinsToEarn;

    /// <summary>What it has just tried, for whoever wonders why it is stuck.</summary>
    public string Last { get; private set; } = "";

    /// <summary>False: nothing can be done for any of these quests just now.</summary>
    public async ValueTask<bool> TryAny(IEnumerable<IQuestModel> quests)
    {
        var story = game.Get<IStoryQuestManager>();
        Last = "";
        // Filled again by Pay and by the household while tasks are tried, so that goods of an
        // earlier pass don't stay reserved.
        around.Reserved.Clear();
        // False sorts before true, so tasks of the present map come first and the others keep
        // their order after them.
        return await quests.SelectMany(quest => quest.GetTaskModels()).Where(task => !task.IsProgressComplete())
            .OrderBy(task => task.QuestInfo.MapIndex != around.Map) // or it would sail to and fro
            .ToList()
                .TryAny(async task => story.GetTaskHandler(task.TaskInfo.Type) is { IsReady: true } handler && await Try(task, handler));
    }

    private async ValueTask<bool> Try(QuestTaskModel task, ITaskHandler handler)
    {
        var info = task.TaskInfo;
        // Entries pile up during a pass, joined by semicolons, each with quest, task type and
        // progress, such as 2/5; Pay and Mend add their details to the latest.
        Last += $"{(Last.Length == 0 ? "" : "; ")}{task.QuestInfo.QuestId} {handler.TaskType} {task.Progress}/{info.Target}";
        // Comes before the check of the quest's own map, since here the goal is the map named in
        // the task.
        if (handler.TaskType == TaskType.GoToExpedition)
            return await around.Sail(info.MapIndex());
        // Asked before sailing, so that it doesn't make the trip only to find too little merge
        // energy.
        if (handler.TaskType == TaskType.CompleteMergeOrder && !IsTableWorthTheWay()) return false;
        if (task.QuestInfo.MapIndex != around.Map)
        {
            // At home with coins still owed it returns in either case, even if nothing could be
            // earned, and sails only once it holds them.
            if (around.IsHome && _coinsToEarn is { } price && !around.Holds(price)) return await household.Provide(price);
            return await around.Sail(task.QuestInfo.MapIndex);
        }

        // Provide wants the total to hold, not the number to add. With 2 of 5 collected and 4 in
        // stock, 3 are missing and it asks for 7. HaveResourceItem passes the target itself, as
        // there the stock is what counts.
        var missing = info.Target - task.Progress;
        return handler.TaskType switch
        {
            TaskType.HaveResourceItem => await household.Provide(info.Goods(), info.Target),
            TaskType.CollectResourceItem or TaskType.CraftResourceItem or TaskType.StartProduction =>
                (trade.IsShipped(info.Goods()) && await trade.Load())
                    || await household.Provide(info.Goods(), game.Count(info.Goods()) + missing),
            TaskType.Plant => await household.Sow(info.Goods(), missing),
            TaskType.FeedAnimal => await household.FeedAny(info.Goods()),
            TaskType.BuyAnimal => await household.Buy(info.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE)),
            TaskType.BuyFarm => await household.LayBed(post => post.FarmBuildingType == info.SubType()),
            TaskType.CompleteOrder => await trade.Serve(),
            TaskType.CompleteAnyTavernOrderXTimes => await trade.Cook(),
            TaskType.CompleteMergeOrder => await SitAtTable(),
            TaskType.GainEnergy => await trade.Fish(info.SubType()),
            TaskType.BuyShip => await trade.BuyShip(),
            TaskType.LoadBarrel or TaskType.SendShip => await trade.Load() || (trade.AreShipsAway && await trade.BuyShip()),
            TaskType.ClaimFromClaimableBuilding => await household.Visit(info.SubTypes()),
            TaskType.PlaceDecoration => await Decorate(info),
            TaskType.UpgradeSail => await ImproveShip(info),
            TaskType.Upgrade => await Improve(info),
            TaskType.InventoryUpgrade => await EnlargeStorage(),
            TaskType.EnergyCapacityUpgrade => await EnlargeLamp(),
            TaskType.CompleteEncounter => around.Standing(MapItemType.Encounter, info.SubType()).FirstOrDefault() is { } somebody
                && await Visit(somebody.Definition.Rect.Position),
            _ => handler is IMapCellHintableTask hintable && hintable.GetHintableMapCell(task) is { } target && await Visit(target.CellPos),
        };
    }

    private bool IsTableWorthTheWay()
    {
        var isTired = game.Count(ExchangeType.Score, ScoreType.MergeEnergy) < EnoughForTable;
        // Or-ed in, so that enough energy here doesn't wipe out a reason for waiting that another
        // task has given.
        around.IsWaiting |= isTired;
        return !isTired;
    }

    private async ValueTask<bool> SitAtTable()
    {
        var visit = new WeekRecord();
        await new TablePlayer(game, isCareless: false).Sit(visit);
        around.IsWaiting |= visit.Orders == 0; // what customers want now takes more than one visit
        return visit.Orders > 0;
    }

    /// <summary>Mends what lies in ruins there, helps who waits there, or clears the way.</summary>
    private async ValueTask<bool> Visit(Vector2I cell)
    {
        // Anything here that is neither a ruin nor an encounter, and whatever is out of reach,
        // goes on to the clearing below.
        if (around.At(cell) is { } item && around.CanReach(item))
        {
            var ruins = game.Get<IRestorationManager>();
            if (around.IsRuin(item))
                return await Pay(around.Owed(ruins, item.Definition, ruins.GetRestorationRequirement(item.Definition)), () => Mend(item));
            if (item.Definition.ItemType.IsEncounter()) return await Meet(item);
        }

        if (await clearing.TryWayTo(cell)) return true;
        // Read right after the try, because each try sets it anew.
        around.IsWaiting |= clearing.LacksEnergy;
        return false;
    }

    private async ValueTask<bool> Mend(MapItem ruin)
    {
        // A tap may land on something else, so the window has to be there as well before a button
        // in it is pressed.
        if (!await around.Touch(ruin) || !game.IsShown(nameof(RestorationPopup)))
        {
            Last += ", out of reach";
            return false;
        }

        // Some ruins want a plan first. The window stays open after that.
        const string Buy = nameof(RestorationPopup.BlueprintBuyButton);
        await game.TapIn(nameof(RestorationPopup), game.IsShown(Buy) ? Buy : nameof(RestorationPopup.RestoreButton));
        await game.Seconds(3);
        // Left open, the window would make ClearingByHand refuse to clear anything.
        if (game.IsShown(nameof(RestorationPopup))) await game.Press(Key.Escape);
        await game.Seconds(1);
        return true;
    }

    private async ValueTask<bool> Meet(MapItem somebody)
    {
        var (encounters, definition) = (game.Get<IEncounterManager>(), somebody.Definition);
        // The price of one turn, not of the whole encounter: it is checked here and again before
        // each turn.
        var cost = encounters.GetEncounterInfo(definition.ItemSubType).EnergyBasedPlayerActionPool.Requirement;
        if (!around.Holds(cost))
        {
            around.IsWaiting = true;
            return false;
        }

        if (!await around.Touch(somebody) || !game.IsShown(nameof(EncounterPopup))) return false;
        // Ends when the encounter is complete, the energy no longer covers a turn, or the turns
        // are used up; with 5 seconds each, that is 75 seconds of waiting between turns at most.
        for (var turn = 0; turn < MostTurns && around.Holds(cost) && !encounters.IsEncounterCompleted(definition); turn++)
        {
            await Help();
            await game.Seconds(5);
        }

        await game.Press(encounters.IsEncounterCompleted(definition) ? Key.Enter : Key.Escape);
        await game.Seconds(3);
        return true;
    }

    /// <summary>By a click, which sees the price as it comes: where there is a mouse, the first key only shows it.</summary>
    private ValueTask Help()
    {
        const string Button = nameof(EncounterPopup.EnergySpendButton);
        return Targets.CanTouch(Button) ? game.Tap(Button) : game.Press(Key.Enter);
    }

    private async ValueTask<bool> Decorate(TaskInfo info)
    {
        var slotId = info.Stand();
        // Looks only among the slots of the current map, which is the task's own map by now, as
        // Try sails there first.
        var slot = game.Get<IDecorationManager>().GetAllDecorationItemSlotsOfCurrentMap().Find(slot => slot.Definition.Id == slotId);
        return slot != null && await Decorate(slot, info.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE));
    }

    public async ValueTask<bool> Decorate(MapItem slot, int type)
    {
        var decorations = game.Get<IDecorationManager>();
        if (!decorations.IsAnyUnPlacedItemExist(type)) return false;
        decorations.ReplaceDecorationItemInSlot(slot, decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId);
        await game.Seconds(2);
        return true;
    }

    private async ValueTask<bool> ImproveShip(TaskInfo info)
    {
        if (around.Standing(info.ItemType(), info.SubType()).FirstOrDefault() is not { } ship) return false;
        var ships = game.Get<ISailManager>();
        var stages = ships.GetSailBuildingInfo(info.SubType()).ActiveUpgradeRequirements;
        return await Pay(around.Owed(ships, ship.Definition, stages[ships.GetStage(ship.Definition)].Ingredients),
            () => around.Accept(new SailUpgradePopupData(ship)));
    }

    private async ValueTask<bool> Improve(TaskInfo info) =>
        around.Working(info.ItemType(), info.SubType()).FirstOrDefault() is { } building && await Improve(building);

    public async ValueTask<bool> Improve(MapItem building)
    {
        var upgrades = game.Get<IBuildingUpgradeManager>();
        var owner = upgrades.GetIUpgradeableBuildingManager(building.Definition.ItemType)!;
        // Has to come before Owed, which is given the same owner to work out what is left to pay.
        if (owner.GetPartialProgressModel(building.Definition) == null) await LookInto(building);
        return await Pay(
            around.Owed(owner, building.Definition, upgrades.GetActiveUpgradeStageRequirements(building.Definition)),
            () => around.Accept(new BuildingUpgradePopupData(building, owner, null, -1)));
    }

    /// <summary>A workshop can only improve once somebody has been in it.</summary>
    private async ValueTask LookInto(MapItem building)
    {
        await around.Touch(building);
        await game.Press(Key.Escape);
        await game.Seconds(1);
    }

    public async ValueTask<bool> EnlargeStorage()
    {
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        return await Pay(around.Owed(game.Get<IInventoryCapacityController>(), null, price),
            () => around.Accept(new InventoryUpgradePopupData { RequiredItems = price }));
    }

    public async ValueTask<bool> EnlargeLamp()
    {
        var lamp = game.Get<IEnergyCapacityManager>();
        var price = lamp.GetNextStageUpgradeRequirements() ?? [];
        return await Pay(around.Owed(lamp, null, price), () => around.Accept(new EnergyCapacityUpgradePopupData(price)));
    }

    /// <summary>Finds what is missing, and does it as soon as nothing is.</summary>
    private async ValueTask<bool> Pay(IReadOnlyList<ExchangeData> price, Func<ValueTask<bool>> deed)
    {
        // Adds sub types with held and wanted amounts: 12:3/5 stands for 3 held of 5 wanted of sub
        // type 12.
        Last += $" for {string.Join(' ', price.Select(part => $"{part.SubType}:{game.Count(part.Type, part.SubType)}/{part.Value}"))}";
        // Keeps these goods for last when the household sells to make room.
        around.Reserved.UnionWith(price.Where(part => part.Type == ExchangeType.ResourceItem).Select(part => part.SubType));
        // Noted only on other islands, because Try has these coins earned at home and holds back
        // the voyage until they are there.
        if (!around.IsHome) _coinsToEarn = price.FirstOrDefault(part => part.Type == ExchangeType.Score && part.SubType == ScoreType.Coin);

        // Coins first: what customers want may be made of these very goods.
        if (await price.OrderBy(part => part.Type).TryAny(part => household.Provide(part))) return true;
        // A false from the attempts above may mean that a part is held already or that it can't be
        // had, so the whole price is checked before the deed. An empty price counts as held.
        if (!price.All(around.Holds) || !await deed()) return false;
        // A payment at home leaves the note alone, as it is for something else than the other
        // island's price.
        if (!around.IsHome) _coinsToEarn = null; // paid
        return true;
    }
}
