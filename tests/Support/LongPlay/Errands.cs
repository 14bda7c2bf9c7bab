/*
 * Turns the open tasks of quests into single steps of play. TryAny goes through the tasks until
 * Try gets something done for one, so a task with several wants takes several calls. Try sails to
 * the right map first, then passes the task to the household, the trade or a method here. What has
 * a price goes through Pay, which looks for a missing part or does the deed. All of them share the
 * surroundings, where Reserved collects the goods that prices name and IsWaiting tells that energy
 * is short.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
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
using BrindleCove.Support.MergeTable;

namespace BrindleCove.Support.LongPlay;

/// <summary>Does what the story asks for.</summary>
internal sealed class Errands(TestGame game, Surroundings around, ClearingByHand clearing, Household household, Trade trade)
{
    private const int MostTurns = 15;
    private const int EnoughForTable = 30;

    /// <summary>What he has just tried, for whoever wonders why he is stuck.</summary>
    public string Last { get; private set; } = "";

    /// <summary>False: nothing can be done for any quest just now.</summary>
    public bool TryAny() => TryAny(game.Get<IStoryQuestManager>().GetActiveQuests());

    /// <inheritdoc cref="TryAny()"/>
    public bool TryAny(IEnumerable<IQuestModel> quests)
    {
        var story = game.Get<IStoryQuestManager>();
        Last = "";
        // Each round collects its prices anew. Goods wanted by a task that failed stay reserved
        // while the later tasks of the same round are tried.
        around.Reserved.Clear();
        // Evaluated lazily: after the first success no further task is looked at. Tasks whose
        // handler is missing or not ready are passed over and leave no trace in Last.
        return quests.SelectMany(quest => quest.GetTaskModels()).Where(task => !task.IsProgressComplete())
            .Any(task => story.GetTaskHandler(task.TaskInfo.Type) is { IsReady: true } handler && Try(task, handler));
    }

    private bool Try(QuestTaskModel task, ITaskHandler handler)
    {
        var info = task.TaskInfo;
        // Noted before anything is attempted, so that failures show as well. Two tasks might read
        // "7 Plant 2/5; 8 Upgrade 0/1", and Pay appends the price to the latest.
        Last += $"{(Last.Length == 0 ? "" : "; ")}{task.QuestInfo.QuestId} {handler.TaskType} {task.Progress}/{info.Target}";
        // Must come before the check of the quest's own map, since this task names its destination
        // itself. In both cases the voyage is the whole step, and anything else waits for a later
        // call.
        if (handler.TaskType == TaskType.GoToExpedition) return around.Sail(info.TaskParameters.GetParam(TaskParameterConstants.MAP_INDEX));
        if (task.QuestInfo.MapIndex != around.Map) return around.Sail(task.QuestInfo.MapIndex);
        var missing = info.Target - task.Progress;
        // Having is measured by the stock, so the target itself is asked for. Collecting, crafting
        // and producing are measured by progress: with 4 in stock and 2 of 5 done, the stock has
        // to reach 4 + 3 = 7. A type without an arm of its own succeeds only if its handler can
        // point to a cell and the visit there achieves something.
        return handler.TaskType switch
        {
            TaskType.HaveResourceItem => household.Provide(Goods(info), info.Target),
            TaskType.CollectResourceItem or TaskType.CraftResourceItem or TaskType.StartProduction =>
                (trade.IsShipped(Goods(info)) && trade.Load()) || household.Provide(Goods(info), game.Count(Goods(info)) + missing),
            TaskType.Plant => household.Sow(Goods(info), missing),
            TaskType.FeedAnimal => household.FeedAny(Goods(info)),
            TaskType.BuyAnimal => household.Buy(info.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE)),
            TaskType.BuyFarm => household.LayBed(post => post.FarmBuildingType == info.SubType()),
            TaskType.CompleteOrder => trade.Serve(),
            TaskType.CompleteAnyTavernOrderXTimes => trade.Cook(),
            TaskType.CompleteMergeOrder => SitAtTable(),
            TaskType.GainEnergy => trade.Fish(info.SubType()),
            TaskType.BuyShip => trade.BuyShip(),
            TaskType.LoadBarrel or TaskType.SendShip => trade.Load() || (trade.AreShipsAway && trade.BuyShip()),
            TaskType.ClaimFromClaimableBuilding => household.Visit(info.SubTypes()),
            TaskType.PlaceDecoration => Decorate(info),
            TaskType.UpgradeSail => ImproveShip(info),
            TaskType.Upgrade => Improve(info),
            TaskType.InventoryUpgrade => EnlargeStorage(),
            TaskType.EnergyCapacityUpgrade => EnlargeLamp(),
            TaskType.CompleteEncounter => around.Standing(MapItemType.Encounter, info.SubType()).FirstOrDefault() is { } somebody && Visit(somebody.Definition.Rect.Position),
            _ => handler is IMapCellHintableTask hintable && hintable.GetHintableMapCell(task) is { } target && Visit(target.CellPos),
        };
    }

    /// <summary>With less energy it isn't worth the way.</summary>
    private bool SitAtTable()
    {
        // At 29 he waits, at 30 he may sit down. The flag is only added to, so an earlier errand
        // that waits keeps him from the table, too.
        around.IsWaiting |= game.Count(ExchangeType.Score, ScoreType.MergeEnergy) < EnoughForTable;
        if (around.IsWaiting) return false;
        var visit = new WeekRecord();
        new TablePlayer(game, isCareless: false).Sit(visit);
        // The record is fresh, so only orders of this sitting count. Without any, the next task
        // gets its turn.
        return visit.Orders > 0;
    }

    private static int Goods(TaskInfo info) => info.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE);

    /// <summary>Mends what lies in ruins there, helps who waits there, or clears the way.</summary>
    private bool Visit(Vector2I cell)
    {
        // A ruin or an encounter within reach decides the result alone, even if it fails. Whatever
        // is out of reach, or is neither of them, is left to the clearing below.
        if (around.At(cell) is { } item && around.CanReach(item))
        {
            var ruins = game.Get<IRestorationManager>();
            if (around.IsRuin(item)) return Pay(around.Owed(ruins, item.Definition, ruins.GetRestorationRequirement(item.Definition)), () => Mend(item));
            if (item.Definition.ItemType.IsEncounter()) return Meet(item);
        }

        if (clearing.TryWayTo(cell)) return true;
        // Asked only after the clearing has failed, to tell a lack of energy from a way that can't
        // be opened.
        around.IsWaiting |= clearing.LacksEnergy;
        return false;
    }

    /// <summary>
    /// Called by Pay once everything owed is held. Buying the plan counts as success as well, and
    /// the mending is then left to a later call.
    /// </summary>
    private bool Mend(MapItem ruin)
    {
        if (!around.Touch(ruin) || !game.IsShown(nameof(RestorationPopup)))
        {
            // Lets Last tell a ruin that couldn't be opened from one whose price is lacking.
            Last += ", out of reach";
            return false;
        }

        // Some ruins want a plan first. The window stays open after that.
        game.TapIn(nameof(RestorationPopup), game.IsShown("BlueprintBuyButton") ? "BlueprintBuyButton" : "RestoreButton");
        game.Seconds(3);
        // Still open after a plan was bought; closed here so that the next errand doesn't begin
        // behind a window.
        if (game.IsShown(nameof(RestorationPopup))) game.Press(Key.Escape);
        game.Seconds(1);
        return true;
    }

    private bool Meet(MapItem somebody)
    {
        var (encounters, definition) = (game.Get<IEncounterManager>(), somebody.Definition);
        var cost = encounters.GetEncounterInfo(definition.ItemSubType).EnergyBasedPlayerActionPool.Requirement;
        // Checked before the window is opened: without the energy for a single turn there is
        // nothing to do in it.
        if (!around.Holds(cost))
        {
            around.IsWaiting = true;
            return false;
        }

        if (!around.Touch(somebody) || !game.IsShown(nameof(EncounterPopup))) return false;
        // Ends with the encounter, with the energy or after 15 turns, whichever comes first. The
        // cost is checked again each time because a turn may use it up.
        for (var turn = 0; turn < MostTurns && around.Holds(cost) && !encounters.IsEncounterCompleted(definition); turn++)
        {
            game.Press(Key.Enter);
            game.Seconds(5);
        }

        // Enter concludes a finished encounter, Escape leaves an unfinished one. Both count as
        // something done, and a later call can go on with the rest.
        game.Press(encounters.IsEncounterCompleted(definition) ? Key.Enter : Key.Escape);
        game.Seconds(3);
        return true;
    }

    private bool Decorate(TaskInfo info)
    {
        // Only the current map is searched, which is why Try has sailed to the quest's map before.
        var slot = game.Get<IDecorationManager>().GetAllDecorationItemSlotsOfCurrentMap().Find(slot => slot.Definition.Id == info.TaskParameters.GetParam(TaskParameterConstants.DECORATION_SLOT_ID));
        return slot != null && Decorate(slot, info.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE));
    }

    /// <summary>
    /// Places the piece through the manager, without any window. False if no piece of this type is
    /// left unplaced.
    /// </summary>
    public bool Decorate(MapItem slot, int type)
    {
        var decorations = game.Get<IDecorationManager>();
        if (!decorations.IsAnyUnPlacedItemExist(type)) return false;
        decorations.ReplaceDecorationItemInSlot(slot, decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId);
        game.Seconds(2);
        return true;
    }

    private bool ImproveShip(TaskInfo info)
    {
        if (around.Standing(info.ItemType(), info.SubType()).FirstOrDefault() is not { } ship) return false;
        var (ships, stages) = (game.Get<ISailManager>(), game.Get<ISailManager>().GetSailBuildingInfo(info.SubType()).ActiveUpgradeRequirements);
        // The present stage is the index into the list of requirements, so a ship at stage 0 pays
        // the first entry.
        return Pay(around.Owed(ships, ship.Definition, stages[ships.GetStage(ship.Definition)].Ingredients), () => around.Accept(new SailUpgradePopupData(ship)));
    }

    private bool Improve(TaskInfo info) => around.Working(info.ItemType(), info.SubType()).FirstOrDefault() is { } building && Improve(building);

    /// <summary>
    /// The building must be of a kind that has an upgrade manager, for the owner is used without a
    /// check for null.
    /// </summary>
    public bool Improve(MapItem building)
    {
        var (upgrades, owner) = (game.Get<IBuildingUpgradeManager>(), game.Get<IBuildingUpgradeManager>().GetIUpgradeableBuildingManager(building.Definition.ItemType)!);
        return Pay(
            around.Owed(owner, building.Definition, upgrades.GetActiveUpgradeStageRequirements(building.Definition)),
            () => around.Accept(new BuildingUpgradePopupData(building, owner, null, -1)));
    }

    public bool EnlargeStorage()
    {
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        // The storage is no item on the map, hence null for the definition. The window gets the
        // same price that was checked.
        return Pay(around.Owed(game.Get<IInventoryCapacityController>(), null, price), () => around.Accept(new InventoryUpgradePopupData { RequiredItems = price }));
    }

    public bool EnlargeLamp()
    {
        // No requirements are treated as an empty price.
        var (lamp, price) = (game.Get<IEnergyCapacityManager>(), game.Get<IEnergyCapacityManager>().GetNextStageUpgradeRequirements() ?? []);
        return Pay(around.Owed(lamp, null, price), () => around.Accept(new EnergyCapacityUpgradePopupData(price)));
    }

    /// <summary>Finds what is missing, and does it as soon as nothing is.</summary>
    private bool Pay(IReadOnlyList<ExchangeData> price, Func<bool> deed)
    {
        // Each part is told as type, held and needed: "12:3/10" means that 3 of 10 are there.
        Last += $" for {string.Join(' ', price.Select(part => $"{part.SubType}:{game.Count(part.Type, part.SubType)}/{part.Value}"))}";
        // Reserved before anything is provided, so that the goods are already marked while coins
        // are being earned. The first part for which the household achieves something ends the
        // call. The deed follows only when no part gave it work and all are held; if something is
        // lacking and can't be got, the result is false. An empty price leads straight to the
        // deed.
        around.Reserved.UnionWith(price.Where(part => part.Type == ExchangeType.ResourceItem).Select(part => part.SubType));
        // Coins first: customers might want the very goods.
        return price.OrderBy(part => part.Type).Any(part => household.Provide(part)) || (price.All(around.Holds) && deed());
    }
}
