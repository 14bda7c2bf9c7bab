/*
 * Runs the life of ports, from their berths to the goods that ships bring. A bought berth is
 * Filling until its last barrel is loaded, Gone until its timer ends or gems end the voyage,
 * ReadyToCollect until the last reward is taken, and then Filling again with new orders.
 * CargoDrawing supplies the cargo, CargoGoods judges the player's stock, and CargoVoyages keeps
 * the timers. CheckInitial and a change of level lead to CheckSlot, which brings a berth into line
 * with level, content and timers. OnCreate must run first, because it makes the voyages.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.CargoPort;

public sealed class MainCargoPortManager
    : SavedByMap<MapCargoPortsModel, WispCargoPortsByMapData, WispCargoPortsOfMapData>, ICargoPortManager, IGoodsSource, ITimerSubscriber,
    IDataResettable
{
    private const string DefaultPort = "CargoPortBuilding_PortBuilding_1_1";
    /// <summary>
    /// Read anew for each drawing of cargo, whereas the reward pools are handed to the building
    /// table once, in InitializeManager.
    /// </summary>
    private const string OrderPoolGroup = "cargo_pool_remote_config";
    private const string RewardPoolGroup = "cargo_order_reward_pools_group";
    /// <summary>
    /// Fifteen minutes, for the first berth of a new port. It lasts until GenerateOrders sets a
    /// drawn duration.
    /// </summary>
    private const int FirstTravelSeconds = 900;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITradeRaceRewards _tradeRaceRewards = null!;
    [Inject] private readonly LevelClosePayout _levelClosePayout = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly CargoDrawing _drawing = null!;
    [Inject] private readonly CargoGoods _goods = null!;
    [Inject] private readonly Container _container = null!;

    private CargoVoyages _voyages = null!; // set by OnCreate

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_CARGOPORTSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _mapPlacementDataManager, _remoteConfig, _configurationManager, _taskNotifyService,
            _buildingInfoManager, _timerManager];

    public void CheckInitial(MapItemDefinition definition)
    {
        _unlockManager.SetMapItemUnlocked(definition);
        var info = InfoOf(definition.ItemSubType);
        // A missing port is created at whatever level the player has, and its berths are then
        // locked one by one. A known port below its unlock level is closed instead of refitted.
        // Otherwise FitBerths comes before CheckSlot, since an added berth starts as LevelLocked
        // and gets its proper state only there.
        if (GetCargoPortModel(definition.MapIndex, definition.Id!) is not { } port) CreatePort(definition, info);
        else if (_levelManager.GetLevel() < info.UnlockLevel) CloseByLevel(port, info);
        else
        {
            FitBerths(port, info);
            foreach (var slot in port.Slots) CheckSlot(port, slot);
        }
    }

    public MapItemDefinition? GetDefaultMapItemDefinition() => GetModel(MapTypeHelper.BaseMapIndex) == null
        ? null
        : _mapPlacementDataManager.FindMapItem(MapTypeHelper.BaseMapIndex, DefaultPort);

    public CargoPortModel? GetCargoPortModel(string mapIndex, string mapItemDefinitionId) => GetModel(mapIndex)?.Find(mapItemDefinitionId);

    public IReadOnlyList<CargoVehicleSlotModel> GetSlotModels(MapItemDefinition? definition) =>
        definition is null ? [] : GetCargoPortModel(definition.MapIndex, definition.Id!)?.Slots ?? [];

    /// <summary>
    /// Stops at the first barrel that can be loaded, so the barrels after it aren't looked at again
    /// and keep the state they remember.
    /// </summary>
    public bool IsAnyOrderAvailable(string mapIndex, string mapItemDefinitionId) =>
        GetCargoPortModel(mapIndex, mapItemDefinitionId) is { } port
        && port.Slots.Exists(slot => IsLevelReached(port, slot) && slot.State == CargoVehicleState.Filling
            && slot.Orders.Exists(IsReadyToComplete));

    /// <summary>
    /// Goes through every barrel of the ships at the quay: two ships with 2 and 1 loadable barrels
    /// give 3. An unknown port gives 0.
    /// </summary>
    public int GetAvailableOrderCount(string mapIndex, string mapItemDefinitionId) =>
        GetCargoPortModel(mapIndex, mapItemDefinitionId)?.Slots.Where(slot => slot.State == CargoVehicleState.Filling)
            .Sum(slot => slot.Orders.Count(IsReadyToComplete)) ?? 0;

    public bool IsAnySlotClaimable(string mapIndex, string mapItemDefinitionId) =>
        GetCargoPortModel(mapIndex, mapItemDefinitionId) is { } port
        && port.Slots.Find(slot => slot.State == CargoVehicleState.ReadyToCollect) is { } back && IsLevelReached(port, back);

    public bool IsReadyToComplete(CargoVehicleOrderModel order) => _goods.AreThereFor(order);
    public int GetMissingRequirementGemAmount(ExchangeData requirement) => _goods.GemPriceOfMissing(requirement);
    public bool BuyMissingIngredients(CargoVehicleOrderModel order, int price) => _goods.BuyMissing(order, price);

    public bool IsSending(CargoPortModel port, CargoVehicleSlotModel slot) => _voyages.IsAway(port, slot);
    public float GetRemainingTime(CargoPortModel port, CargoVehicleSlotModel slot) => _voyages.RemainingSeconds(port, slot);
    public int GetTravelTime(CargoPortModel port, CargoVehicleSlotModel slot) => _voyages.FullSeconds(port, slot);
    public int GetSkipTimeGemAmount(CargoPortModel port, CargoVehicleSlotModel slot) => _voyages.GemPrice(port, slot);

    public bool CompleteOrder(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart)
    {
        // Checks the barrel against this berth as well as the stock, because a window may still
        // show a barrel that has since been replaced or loaded.
        if (slot.State != CargoVehicleState.Filling || !slot.Orders.Contains(order) || !IsReadyToComplete(order)) return false;
        // Payments are exchanges with negative amounts, so a demand for 5 is processed as -5. If
        // the exchange fails, the barrel isn't marked as loaded and the method ends here.
        var goods = order.Requirements.ConvertAll(item => item.Negative());
        if (!_exchangeManagerWrapper.ProcessAtomic(goods, LogConstants.CARGO_BARREL_FILLED, slot.SlotId)) return false;

        order.OrderState = CargoOrderState.Completed;
        LogManager.LogAction(LogConstants.CARGO_BARREL_FILLED, slot.SlotId);
        // Gets the barrel's own list, before the Score rewards are picked from it and before Save,
        // so that whatever is added counts in both and is still there when the ship returns.
        _tradeRaceRewards.AddTokenToOrderRewards(order.Rewards);

        // Experience and the points of a race are paid for the loading, and once more with what comes back.
        _flyingRewards.Give(
            order.Rewards.FindAll(reward => reward.Type == ExchangeType.Score), tweenStart.Position, LogConstants.CARGO_BARREL_FILLED,
            slot.SlotId);
        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.BARREL_FILL_SOUND);
        Report(TaskType.LoadBarrel, port);
        Save();
        _signalBus.Fire(new CargoPortOrderCompletedSignal(port, slot, order));
        // Of three barrels the first two leave the berth as it is, and the third sends the ship
        // off. The barrel's own signal is fired before that of the departure.
        if (slot.Orders.TrueForAll(each => each.OrderState == CargoOrderState.Completed)) SendOff(port, slot);
        return true;
    }

    public void ClaimReward(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart)
    {
        if (order.OrderState != CargoOrderState.RewardReady || !slot.Orders.Contains(order)) return;
        // A barrel without rewards skips the exchange and still counts as claimed, otherwise the
        // ship could never be emptied. If the exchange fails, the barrel stays RewardReady and can
        // be tried again.
        if (order.Rewards.Count > 0 && !_exchangeManagerWrapper.ProcessAtomic(order.Rewards, LogConstants.CARGO_REWARD_COLLECTED)) return;

        order.OrderState = CargoOrderState.RewardClaimed;
        LogManager.LogAction(LogConstants.CARGO_REWARD_COLLECTED);
        // The exchange above has already paid the rewards, so here they are only shown; Give would
        // be wrong at this place.
        _flyingRewards.OnlyShow(order.Rewards, tweenStart.Position);
        Save();
        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.BARREL_COLLECT_SOUND);
        _signalBus.Fire(new CargoPortOrderRewardClaimedSignal(port, slot, order));
        if (!slot.Orders.TrueForAll(each => each.OrderState == CargoOrderState.RewardClaimed)) return;

        // Set before GenerateOrders, whose Save then stores the new state together with the new
        // cargo.
        slot.State = CargoVehicleState.Filling;
        GenerateOrders(port, slot);
        _signalBus.Fire(new CargoVehicleAllRewardsClaimedSignal(port, slot));
    }

    public bool BuyNewVehicle(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        // A berth that content doesn't know can't be bought: GetLevelLimit gives int.MaxValue for
        // it, and SlotInfoOf gives null.
        if (slot.IsVehiclePurchased || !IsLevelReached(port, slot) || SlotInfoOf(port, slot) is not { } info) return false;
        if (!_exchangeManagerWrapper.ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Coin, -info.Price), LogConstants.CARGO_SHIP_BOUGHT, slot.SlotId)) return false;

        (slot.State, slot.VehicleType) = (CargoVehicleState.Filling, info.VehicleType);
        LogManager.LogAction(LogConstants.CARGO_SHIP_BOUGHT, slot.SlotId);
        // The first berth on the home island already holds its first cargo from CreatePort, and
        // drawing here would replace both that and its travel time. GenerateOrders saves by
        // itself, so only the other branch has to.
        if (slot.Orders.Count == 0) GenerateOrders(port, slot);
        else Save();
        _taskNotifyService.NotifyProgress(
            TaskType.BuyShip,
            KeyValueParameters.Of(
                (TaskParameterConstants.MAP_INDEX, port.MapIndex), (TaskParameterConstants.MAP_ITEM_TYPE, MapItemType.CargoPortBuilding),
                (TaskParameterConstants.MAP_ITEM_SUB_TYPE, port.CargoPortBuildingType)),
            1, QuestNotifyStrategy.Adding);
        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.SHIP_ARRIVE_SOUND);
        _signalBus.Fire(new CargoVehiclePurchasedSignal(port.MapItemDefinitionId, slot));
        return true;
    }

    public int GetCargoVehiclePrice(CargoPortModel port, CargoVehicleSlotModel slot) => SlotInfoOf(port, slot)?.Price ?? 0;
    /// <summary>
    /// A bought ship whose berth has gone from content gets 0 and stays usable at any level. An
    /// unsold one gets int.MaxValue and stays closed.
    /// </summary>
    public int GetLevelLimit(CargoPortModel port, CargoVehicleSlotModel slot) =>
        SlotInfoOf(port, slot)?.Level ?? (slot.IsVehiclePurchased ? 0 : int.MaxValue);

    public bool SkipTimeWithGem(CargoPortModel port, CargoVehicleSlotModel slot, int price)
    {
        // Asks about the voyage first, so that the bank doesn't open for a ship that is already
        // back.
        if (!IsSending(port, slot) || _gemPurse.Ask(price, BankPopupShowSource.CargoPortHud) is not { } gems
            || !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.CARGO_SKIP_TIME_WITH_GEM)) return false;
        LogManager.LogAction(LogConstants.CARGO_SKIP_TIME_WITH_GEM);
        // The timer goes first, so that it can't end later for a ship that has already been called
        // back. Since no end is reported, ComeBack is called directly.
        _voyages.BreakOff(port, slot);
        ComeBack(port, slot);
        return true;
    }

    /// <summary>
    /// An unknown port type, or a level for which there is no pool, gives an empty list.
    /// </summary>
    public IReadOnlyList<ExchangeData> GetRewardPool(string cargoPortBuildingType) =>
        _buildingInfoManager.Table<CargoPortBuildingInfoCollection>().Find(cargoPortBuildingType)
            ?.GetRewardPoolByLevel(_levelManager.GetLevel())
            ?.RewardItems.ConvertAll(item => item.RewardItem) ?? [];

    /// <summary>The ship is back, whether or not its island is loaded.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // Read turns a key such as "m;p;2" into map m, port p and berth 2. Timers with other keys,
        // and ports that no longer exist, are passed over.
        if (CargoVoyages.Read(identifier) is not var (mapIndex, id, slotId) || GetCargoPortModel(mapIndex, id) is not { } port) return;
        // Only a ship at sea may come back. ComeBack sets all barrels to RewardReady, so a late
        // timer would otherwise make claimed rewards claimable again.
        if (port.Slots.Find(slot => slot.SlotId == slotId) is { State: CargoVehicleState.Gone } slot) ComeBack(port, slot);
    }

    /// <summary>
    /// The answer changes with the player's level, because it comes from the pool of that level and
    /// not from the barrels now on board.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.CargoPortBuilding && GetRewardPool(building.ItemSubType).HasGoods(goods);

    protected override Dictionary<string, WispCargoPortsOfMapData> MapsIn(WispCargoPortsByMapData record) => record.CargoPortsOfMapDict;
    protected override MapCargoPortsModel Read(string mapIndex, WispCargoPortsOfMapData saved) => new(mapIndex, saved);
    protected override WispCargoPortsOfMapData? Write(MapCargoPortsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override void OnCreate() => _voyages = _container.New<CargoVoyages>(this);

    protected override IEnumerator InitializeManager()
    {
        // The saved ports are loaded before anything listens, so the handlers find them when a
        // signal arrives.
        LoadData();
        _buildingInfoManager.SetCargoPortBuildingOrderRewardPoolsAndRewards(_remoteConfig.GetString(RewardPoolGroup, ""));
        // The delegate takes its target from _voyages at once, which is why OnCreate has to come
        // before this. Timers are let go when a change of expedition starts and bound again when
        // it is done.
        Listen<MainSceneReadySignal>(_voyages.Bind);
        Listen<ExpeditionChangedSignal>(_voyages.Bind);
        Listen<ExpeditionChangeStartedSignal>(_voyages.Unbind);
        Listen<LevelChangedSignal>(OpenBerths);
        Listen<RestorationFinishedSignal>(signal =>
        {
            if (signal.MapItemDefinition.ItemType == MapItemType.MineBuilding) BringTools();
        });
        SetManagerReady();
        yield break;
    }

    // --- berths ---

    private void CreatePort(MapItemDefinition definition, CargoPortBuildingInfo info)
    {
        var port = new CargoPortModel(definition.MapIndex, definition.Id!, definition.Rect.Position, definition.ItemSubType);
        var vehicle = info.SlotInfos.FirstOrDefault()?.VehicleType ?? "";
        // The position in the list becomes the id, 0, 1 and 2 for three berths. GetSlotInfo later
        // looks up the same number, so content has to number its berths in this way. All begin
        // with the first berth's kind of ship, and buying sets the berth's own.
        port.Slots.AddRange(info.SlotInfos.Select((_, index) => new CargoVehicleSlotModel(index, vehicle)));
        if (port.Slots.FirstOrDefault() is { } first)
        {
            first.TravelTime = FirstTravelSeconds;
            // Only the home island begins with prepared cargo. Elsewhere the first berth stays
            // empty, and BuyNewVehicle draws its orders and a new travel time.
            if (MapTypeHelper.IsBaseMap(definition.MapIndex)) first.Orders.AddRange(CargoDrawing.FirstCargo());
        }

        GetOrCreateMapModel(definition.MapIndex).ModelDataById[definition.Id!] = port;
        // None of these berths is bought yet, so this only chooses between LevelLocked and
        // BuyEnabled.
        foreach (var slot in port.Slots) CheckSlot(port, slot);
        Save();
    }

    /// <summary>A new version may have more berths, or fewer. Whoever has bought a ship keeps it, and her berth.</summary>
    private static void FitBerths(CargoPortModel port, CargoPortBuildingInfo info)
    {
        // If content shrinks from three berths to two, berth 2 goes if it is unsold and stays if
        // it holds a ship.
        port.Slots.RemoveAll(slot => !slot.IsVehiclePurchased && info.GetSlotInfo(slot.SlotId) == null);
        foreach (var berth in info.SlotInfos.Where(berth => !port.Slots.Exists(slot => slot.SlotId == berth.SlotId)))
            port.Slots.Add(new(berth.SlotId, berth.VehicleType));
    }

    /// <summary>The player has grown, perhaps with the window open.</summary>
    private void OpenBerths()
    {
        // KnownPorts leaves out types that the building table no longer has, so InfoOf isn't asked
        // for them. CheckSlot may change a berth while the loop runs, but must not add or remove
        // one.
        foreach (var port in KnownPorts)
            foreach (var slot in port.Slots.Where(slot => slot.State == CargoVehicleState.LevelLocked || IsOpenAgain(port, slot)))
                CheckSlot(port, slot);
        Save();
        _signalBus.Fire(new CargoPortBerthsOpenedSignal());
    }

    /// <summary>A new version had closed it, and its ship lies there without cargo.</summary>
    private bool IsOpenAgain(CargoPortModel port, CargoVehicleSlotModel slot) =>
        slot is { State: CargoVehicleState.Filling, Orders.Count: 0 } && IsLevelReached(port, slot);

    private void CheckSlot(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        // Worked out afresh for unsold berths, so one that was for sale is locked again if content
        // raises its level. A ship marked Gone without a timer counts as back, and one that is
        // ReadyToCollect needs nothing.
        if (!slot.IsVehiclePurchased)
            slot.State = IsLevelReached(port, slot) ? CargoVehicleState.BuyEnabled : CargoVehicleState.LevelLocked;
        else if (slot.State == CargoVehicleState.Filling) CheckCargo(port, slot);
        else if (slot.State == CargoVehicleState.Gone && !IsSending(port, slot)) ComeBack(port, slot);
    }

    /// <summary>After a new version goods may need a higher level, or be gone. What is loaded stays on board.</summary>
    private void CheckCargo(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        var level = _levelManager.GetLevel();
        // At level 12 an unloaded barrel that asks for goods of level 15 is dropped. IsKnown comes
        // first, so that the unlock level isn't asked for goods that don't exist.
        var removed = slot.Orders.RemoveAll(order => order.OrderState is CargoOrderState.Empty or CargoOrderState.OrderReady
            && order.Requirements.Exists(item => item.Type == ExchangeType.ResourceItem
                && (!_goods.IsKnown(item.SubType) || _buildingInfoManager.GetUnlockLevelOfResourceItem(item.SubType) > level)));
        // TrueForAll is also true for an empty list, so this test must come before the next one,
        // or a ship without barrels would sail. If only loaded barrels are left after the removal,
        // the ship sails now, since no further loading would send it off. The first two branches
        // save by themselves.
        if (slot.Orders.TrueForAll(order => order.Requirements.Count == 0)) GenerateOrders(port, slot); // she doesn't sail for gems alone
        else if (slot.Orders.TrueForAll(order => order.OrderState == CargoOrderState.Completed)) SendOff(port, slot);
        else if (removed > 0) Save();
    }

    private void GenerateOrders(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        slot.Orders.Clear();
        slot.Orders.AddRange(
            _drawing.Draw(InfoOf(port.CargoPortBuildingType), _levelManager.GetLevel(), _remoteConfig.GetString(OrderPoolGroup, "")));
        // Called for its effect, not its answer: each new barrel remembers whether it can be
        // loaded.
        foreach (var order in slot.Orders) IsReadyToComplete(order);
        // The bare duration; what shortens voyages is taken into account only when one begins.
        slot.TravelTime = _drawing.GetCooldownDuration(_levelManager.GetLevel());
        Save();
    }

    /// <summary>The ships at the quay, for a mine that has just been mended.</summary>
    private void BringTools()
    {
        // Only ships at the quay get new finds; those at sea or back keep what they carry. Each
        // berth's own list of orders is handed over.
        foreach (var port in KnownPorts)
            foreach (var slot in port.Slots.Where(slot => slot.State == CargoVehicleState.Filling))
                _drawing.DrawFindsAnew(InfoOf(port.CargoPortBuildingType), _levelManager.GetLevel(), slot.Orders);
        Save();
    }

    private void SendOff(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        slot.State = CargoVehicleState.Gone;
        // The timer must follow the state, because CheckSlot takes a Gone ship without a timer for
        // one that is back. With a travel time of 900 and a time buff of 0.25 it runs for 675
        // seconds.
        _voyages.Begin(port, slot);
        LogManager.LogAction(LogConstants.CARGO_SHIP_SENT, slot.SlotId);
        Save();
        Report(TaskType.SendShip, port);
        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.SHIP_LEAVE_SOUND);
        _signalBus.Fire(new CargoVehicleAllOrdersCompletedSignal(port, slot));
    }

    private void ComeBack(CargoPortModel port, CargoVehicleSlotModel slot)
    {
        slot.State = CargoVehicleState.ReadyToCollect;
        // Overwrites every barrel, whatever its state, so callers must first make sure that the
        // ship is really at sea.
        foreach (var order in slot.Orders) order.OrderState = CargoOrderState.RewardReady;
        Save();
        // CheckSlot can bring back several ships in one pass, and their arrival shouldn't sound
        // several times over.
        _soundManager.PlaySoundOnceAFrame(CargoPortSoundKeys.SHIP_ARRIVE_SOUND);
        _signalBus.Fire(new CargoPortVehicleTimerFinishedSignal(port, slot));
    }

    /// <summary>
    /// A new version asks for a higher level. The player keeps the ships, and gets for each order what it asks and what it promises,
    /// whether or not it was loaded: that makes up for the closed port.
    /// </summary>
    private void CloseByLevel(CargoPortModel port, CargoPortBuildingInfo info)
    {
        // Looks at the level of each berth, not that of the port, so a berth whose own limit is
        // still reached keeps its cargo and voyage.
        foreach (var slot in port.Slots.Where(slot => slot.IsVehiclePurchased && slot.Orders.Count > 0 && !IsLevelReached(port, slot)))
        {
            LevelClosePayout.Report(info);
            // The list must be built now: the query is lazy, and after the Clear below it would
            // yield nothing.
            var cargo = slot.Orders.SelectMany(order => order.Requirements.Concat(order.Rewards)).ToList();
            // Without this, the timer of a ship at sea would run on after its cargo has been paid
            // out.
            _voyages.BreakOff(port, slot);
            (slot.State, slot.TravelTime) = (CargoVehicleState.Filling, 0);
            // An empty berth fails the filter above, so the next CheckInitial doesn't pay again.
            // Filling without orders is also the mark by which IsOpenAgain finds it once the level
            // is reached.
            slot.Orders.Clear();
            _levelClosePayout.GiveBack(info, cargo);
            Save();
        }
    }

    // --- small questions ---

    private IEnumerable<CargoPortModel> KnownPorts => Models.Values.SelectMany(map => map.ModelDataById.Values)
        .Where(port => _buildingInfoManager.IsCargoPortBuilding(port.CargoPortBuildingType));

    private CargoPortBuildingInfo InfoOf(string type) => _buildingInfoManager.GetCargoPortBuildingInfo(type);

    /// <summary>
    /// Null when content no longer has this berth, which can happen to a bought ship that FitBerths
    /// has kept.
    /// </summary>
    private CargoPortVehicleSlotInfo? SlotInfoOf(CargoPortModel port, CargoVehicleSlotModel slot) =>
        InfoOf(port.CargoPortBuildingType).GetSlotInfo(slot.SlotId);

    /// <summary>
    /// The limit itself is enough: with a limit of 10, level 10 passes and level 9 doesn't.
    /// </summary>
    private bool IsLevelReached(CargoPortModel port, CargoVehicleSlotModel slot) => _levelManager.GetLevel() >= GetLevelLimit(port, slot);

    /// <summary>
    /// Adds one deed to the tasks for loading and sending. Unlike the notice in BuyNewVehicle, it
    /// doesn't say on which map the port stands.
    /// </summary>
    private void Report(TaskType deed, CargoPortModel port) => _taskNotifyService.NotifyProgress(
        deed,
        KeyValueParameters.Of(
            (TaskParameterConstants.MAP_ITEM_TYPE, MapItemType.CargoPortBuilding),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, port.CargoPortBuildingType)),
        1, QuestNotifyStrategy.Adding);
}
