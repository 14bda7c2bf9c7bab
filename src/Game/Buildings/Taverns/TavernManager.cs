/*
 * Runs the taverns of the maps: it creates them, opens and closes them, and serves their orders.
 * CheckInitial makes or mends a tavern; from then on timers come back through TimerFinished and
 * end the opening, the rest or the washing of a pot. CookFood takes the ingredients, pays, lets
 * the guest order anew and moves the reward bar, whose last goal closes the tavern early.
 * TavernGuests chooses the orders and TavernGifts the gifts. The models are kept by map in the
 * base class, and signals tell the rest of the game what has changed.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>
/// State and timers belong together: an open tavern has an up timer, a resting one a down timer,
/// and a pot being washed a slot timer. Who changes one must change the other, or the state lasts
/// until MendLostTimers finds it.
/// </summary>
public sealed class TavernManager
    : SavedByMap<MapTavernsModel, WispTavernsByMapData, WispTavernsOfMapData>, ITavernManager, IGoodsSource, ITimerSubscriber,
    IDataResettable
{
    /// <summary>
    /// The map item looked up on the base map as the default tavern. If the map's data names it
    /// otherwise, there is no default.
    /// </summary>
    private const string DefaultTavern = "TavernBuilding_BaseTavern_1_1";
    /// <summary>
    /// For so long after cooking, CookFood refuses the slot, although the next order is in it
    /// already.
    /// </summary>
    private const float WashSeconds = 1;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly TavernSlotModelFactory _slotFactory = null!;
    [Inject] private readonly TavernGuests _guests = null!;
    [Inject] private readonly TavernGifts _gifts = null!;
    [Inject] private readonly ITradeRaceRewards _tradeRaceRewards = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private MapTimers _mapTimers = null!; // set by InitializeManager

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_TAVERNSBYMAP;

    /// <summary>
    /// What loading itself uses must be listed: InitializeManager reads the player's level and the
    /// building table, and may draw gifts at once, hence their needs too.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapPlacementDataManager, _configurationManager, _taskNotifyService, _buildingInfoManager,
        _timerManager, _levelManager, _slotFactory, .. _gifts.Needs,
    ];

    public void CheckInitial(string mapIndex, string mapItemDefinitionId, string tavernType)
    {
        if (GetTavernModel(mapIndex, mapItemDefinitionId) is { } tavern)
        {
            // Comes before the look at the orders, because mending may open the tavern and so
            // replace them.
            MendLostTimers(mapIndex, tavern);
            foreach (var slot in tavern.Slots)
            {
                // An order that may not stay is replaced. One that stays but came without rewards
                // gets them now. Both change the slot and not the list, so the loop can go on.
                if (!_guests.MayStay(slot)) SetNextFood(tavern, slot);
                else if (slot.Rewards.Count == 0) _slotFactory.InitializeRewards(slot);
            }

            return;
        }

        // Without an old model the count of finished pots begins at 0.
        GetOrCreateMapModel(mapIndex).ModelDataById[mapItemDefinitionId] = GenerateTavernModel(mapItemDefinitionId, tavernType, null);
        StartUpTime(mapIndex, mapItemDefinitionId, GetTavernBuildingInfo(tavernType));
        Save();
        _signalBus.Fire(new TavernOpenedSignal(mapItemDefinitionId));
    }

    /// <summary>
    /// Null if the map has no data or the tavern isn't in it. The methods below take that as
    /// nothing to do.
    /// </summary>
    public TavernModel? GetTavernModel(string mapIndex, string mapItemDefinitionId) => GetModel(mapIndex)?.Find(mapItemDefinitionId);
    public bool IsTavernModelPresent(string mapIndex, string mapItemDefinitionId) => GetTavernModel(mapIndex, mapItemDefinitionId) != null;
    public TavernBuildingInfo GetTavernBuildingInfo(string type) => _buildingInfoManager.GetTavernBuildingInfo(type);

    /// <summary>
    /// Null as long as the base map has no tavern data, even if the building stands there. The next
    /// method looks at the map's placement alone.
    /// </summary>
    public MapItemDefinition? GetDefaultMapItemDefinition() =>
        GetModel(MapTypeHelper.BaseMapIndex) == null ? null : GetDefaultTavernMapItemDefinition();

    public MapItemDefinition? GetDefaultTavernMapItemDefinition() =>
        _mapPlacementDataManager.FindMapItem(MapTypeHelper.BaseMapIndex, DefaultTavern);

    public float GetTavernRemainingDownTime(string mapIndex, string mapItemDefinitionId) =>
        _timerManager.GetSecondsToFinish(TavernTimers.GenerateTavernDownTimeIdentifier(mapIndex, mapItemDefinitionId));

    public float GetTavernRemainingUpTime(string mapIndex, string mapItemDefinitionId) =>
        _timerManager.GetSecondsToFinish(TavernTimers.GenerateTavernUpTimeIdentifier(mapIndex, mapItemDefinitionId));

    public float GetTavernSlotRemainingCooldown(string mapIndex, string mapItemDefinitionId, int slotId) =>
        _timerManager.GetSecondsToFinish(TavernTimers.Slot(mapIndex, mapItemDefinitionId, slotId));

    /// <summary>
    /// Asks about the goods alone, not whether the tavern is open or the pot is being washed;
    /// GetCookableOrderCount asks that too.
    /// </summary>
    public bool IsIngredientsEnoughForOrder(MapItemDefinition definition, int orderSlotId) =>
        GetTavernModel(definition.MapIndex, definition.Id!)?.GetSlot(orderSlotId) is { } slot && _guests.HasIngredients(slot);

    public bool IsAnyOrderCookable(MapItemDefinition definition) => GetCookableOrderCount(definition) > 0;

    /// <summary>
    /// Each order is held against the full stock. With 5 corn and two orders of 4 corn this gives
    /// 2, though after the first pot 1 corn is left.
    /// </summary>
    public int GetCookableOrderCount(MapItemDefinition definition) =>
        GetTavernModel(definition.MapIndex, definition.Id!) is { State: TavernState.Opened } tavern
        ? tavern.Slots.Count(slot => slot.State == TavernSlotState.Ready && _guests.HasIngredients(slot))
        : 0;

    /// <summary>
    /// False, with nothing taken, if the tavern rests, the slot is unknown or being washed, or
    /// goods are missing. The order item is merely passed on with the signal.
    /// </summary>
    public bool CookFood(MapItemDefinition definition, int slotId, TavernOrderItem? orderItem, Transform tweenStart)
    {
        if (GetTavernModel(definition.MapIndex, definition.Id!) is not { State: TavernState.Opened } tavern) return false;
        // The order of the conditions matters: CloseSlot already takes the goods and pays, so it
        // may run only for a slot that is ready.
        if (tavern.GetSlot(slotId) is not { State: TavernSlotState.Ready } slot || !CloseSlot(definition, tavern, slot, tweenStart))
            return false;
        // Must wait until CloseSlot has paid, because the new order overwrites the recipe and the
        // rewards in the slot.
        SetNextFood(tavern, slot);
        AddRewardTrackProgress(definition, tavern);
        Report(TaskType.CompleteAnyTavernOrderXTimes, definition);
        Save();
        _signalBus.Fire(new TavernOrderCompletedSignal(orderItem));
        return true;
    }

    public bool SkipTavernDownTimeWithGem(string mapIndex, string mapItemDefinitionId, int price)
    {
        if (GetTavernModel(mapIndex, mapItemDefinitionId) is not { State: TavernState.Closed }) return false;
        // What is spent is a negative amount: a price of 5 becomes -5. At a price of 0 the
        // exchange is left out and the tavern just opens.
        var gems = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price);
        if (price > 0 && !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.TAVERN_COOLDOWN_SKIP_WITH_GEM)) return false;
        OpenTavern(mapIndex, mapItemDefinitionId);
        return true;
    }

    /// <summary>
    /// Free during the lesson, and for a rest that began while the lesson was open, which
    /// CloseTavern notes in IsRestFree. Otherwise the price follows the seconds that are left.
    /// </summary>
    public int GetTavernDownTimeSkipGemAmount(string mapIndex, string mapItemDefinitionId) =>
        _tutorialManager.IsTutorialActive<ITavernLesson>() || GetTavernModel(mapIndex, mapItemDefinitionId) is { IsRestFree: true }
        ? 0
        : GemSkipPrice.Of(_configurationManager, wrapper: null, "Tavern.Closed")
            .For(GetTavernRemainingDownTime(mapIndex, mapItemDefinitionId));

    public bool IsTavernContainsReward(string tavernBuildingType, int rewardType, int rewardSubType) =>
        _gifts.MayHold(GetTavernBuildingInfo(tavernBuildingType), rewardType, rewardSubType);

    public void ShortenWayToGift(MapItemDefinition definition)
    {
        if (GetTavernModel(definition.MapIndex, definition.Id!) is not { } tavern) return;
        ShortenWay(tavern);
        Save();
    }

    public void RenewOrders(MapItemDefinition definition)
    {
        if (GetTavernModel(definition.MapIndex, definition.Id!) is not { } tavern) return;
        // Empties and refills the same list, so whoever holds it sees the new guests.
        tavern.Slots.Clear();
        tavern.Slots.AddRange(GenerateSlots(GetTavernBuildingInfo(tavern.Type).SlotCount));
    }

    public List<TavernRewardTrackMilestoneModel> GenerateRewardTrackMilestones(TavernBuildingInfo info) => _gifts.Draw(info);
    public List<TavernSlotModel> GenerateSlots(int slotCount) => _guests.Invite(slotCount);
    /// <summary>
    /// Exact equality is enough, since progress grows by one with each pot and can't jump over a
    /// goal.
    /// </summary>
    public TavernRewardTrackMilestoneModel? GetMilestoneModelForProgress(TavernModel tavern, int progress) =>
        tavern.RewardTrackMilestones.Find(milestone => milestone.Target == progress);
    public string GenerateActiveMapTimerGroupName() => TavernTimers.GroupOf(_mapLoadManager.GetActiveMapIndex() ?? "");
    public string GetRandomAvatarId() => _guests.DrawName();
    public MerchantAvatarInfo? GetAvatar(string name) => _guests.Find(name);

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        var (kind, mapIndex, id, slotId) = TavernTimers.Read(identifier);
        // A timer may outlive its tavern; then there is nothing to do.
        if (GetTavernModel(mapIndex, id) is not { } tavern) return;
        switch (kind)
        {
            // The second signal tells that time has run out. A tavern closed by its last goal
            // doesn't send it.
            case TavernTimers.Kind.UpTime:
                CloseTavern(mapIndex, tavern);
                _signalBus.Fire(new TavernUpTimeEndedWithTimeSignal());
                break;
            case TavernTimers.Kind.DownTime:
                OpenTavern(mapIndex, id);
                break;
            case TavernTimers.Kind.SlotCooldown:
                OpenSlot(tavern, slotId);
                break;
        }
    }

    /// <summary>
    /// The item type is checked first, so that subtypes of other buildings aren't looked up among
    /// the taverns.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.TavernBuilding && IsTavernContainsReward(building.ItemSubType, ExchangeType.ResourceItem, goods);

    public override bool RemoveMapData(string mapIndex)
    {
        // Timers aren't part of the map's data, so they have to go separately, or they would run
        // on for taverns that are gone.
        _timerManager.DeleteWholeGroup(TavernTimers.GroupOf(mapIndex));
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispTavernsOfMapData> MapsIn(WispTavernsByMapData record) => record.TavernsOfMapDict;
    protected override MapTavernsModel Read(string mapIndex, WispTavernsOfMapData saved) => new(mapIndex, saved);
    protected override WispTavernsOfMapData? Write(MapTavernsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    /// <summary>
    /// Until this has been read, TavernGuests has an empty collection and nobody to invite.
    /// </summary>
    protected override IEnumerator PreloadAssets() => ReadTable<MerchantAvatarCollection>(avatars => _guests.Avatars = avatars);

    /// <summary>
    /// The order counts: load first, then remove taverns above the player's level, so that no gifts
    /// are drawn for them, and report ready when the models are complete.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        LoadData();
        CloseBuildingsLockedByLevel();
        // Must be set before the listener for Unbind is added: that one takes the object at once,
        // while the two lambdas read the field when they are called.
        _mapTimers = new(_timerManager, _mapLoadManager, this, TavernTimers.GroupOf);
        Listen<MainSceneVisibleSignal>(() => _mapTimers.Bind());
        Listen<ExpeditionVisibleSignal>(() => _mapTimers.Bind());
        Listen<ExpeditionChangeStartedSignal>(_mapTimers.Unbind);
        FillRewardTrackMilestonesIfEmpty();
        SetManagerReady();
        yield break;
    }

    // --- opening and closing ---

    public void OpenTavern(string mapIndex, string mapItemDefinitionId)
    {
        if (GetTavernModel(mapIndex, mapItemDefinitionId) is not { } tavern) return;
        // Copies into the existing object, so that a window holding it goes on with the right one.
        // Goals and orders are drawn anew; the count of finished pots is taken over.
        tavern.Copy(GenerateTavernModel(mapItemDefinitionId, tavern.Type, tavern));
        if (IsLessonOpen && tavern.TotalCompleteCount < TavernGifts.LessonPots) ShortenWay(tavern); // its window may be open already
        // After a rest cut short with gems this timer is still running, and would open the tavern
        // a second time.
        _timerManager.DeleteTimer(TavernTimers.GenerateTavernDownTimeIdentifier(mapIndex, mapItemDefinitionId));
        StartUpTime(mapIndex, mapItemDefinitionId, GetTavernBuildingInfo(tavern.Type));
        LogManager.LogAction(LogConstants.TAVERN_UP_TIME_STARTED);
        Save();
        _signalBus.Fire(new TavernOpenedSignal(mapItemDefinitionId));
    }

    public void CloseTavern(string mapIndex, string mapItemDefinitionId)
    {
        if (GetTavernModel(mapIndex, mapItemDefinitionId) is { } tavern) CloseTavern(mapIndex, tavern);
    }

    private bool IsLessonOpen => _tutorialManager.FindOpenLesson<ITavernLesson>() != null;

    /// <summary>
    /// Sets the goal so that the lesson takes two pots in total, whatever the bar shows. With one
    /// pot done and the bar back at 0, the target is 0 + 2 - 1 = 1; with the bar still at 1 it is
    /// 2. Either way one more pot is needed.
    /// </summary>
    private static void ShortenWay(TavernModel tavern) => tavern.RewardTrackMilestones = TavernGifts.Shorten(
        tavern.RewardTrackMilestones, tavern.RewardTrackProgress + TavernGifts.LessonPots - tavern.TotalCompleteCount);

    private void CloseTavern(string mapIndex, TavernModel tavern)
    {
        (tavern.State, tavern.IsRestFree) = (TavernState.Closed, IsLessonOpen);
        // The bar ends with the opening, reached or not; OpenTavern draws new goals.
        tavern.RewardTrackMilestones = [];
        tavern.RewardTrackProgress = 0;
        // If the last goal closes the tavern, its up timer is still running and would close it
        // once more.
        _timerManager.DeleteTimer(TavernTimers.GenerateTavernUpTimeIdentifier(mapIndex, tavern.MapItemDefinitionId));
        var downTime = TavernTimers.GenerateTavernDownTimeIdentifier(mapIndex, tavern.MapItemDefinitionId);
        _timerManager.StartTimer(this, downTime, GetDownTimeDuration(tavern), false);
        LogManager.LogAction(LogConstants.TAVERN_DOWN_TIME_STARTED);
        Save();
        _signalBus.Fire(new TavernClosedSignal(tavern.MapItemDefinitionId));
    }

    /// <summary>If it should have closed while nobody was there, part of the rest has passed already.</summary>
    private int GetDownTimeDuration(TavernModel tavern)
    {
        var info = GetTavernBuildingInfo(tavern.Type);
        var elapsed = (long)(Timestamp.GetServerDateTime() - tavern.OpenedBeginDate).TotalSeconds;
        // Opened 4200 seconds ago with an up time of 3600, it is 600 late, and of a rest of 1800
        // there remain 1200. Closed early, the difference is negative and counts as 0, so the full
        // rest follows.
        var late = Math.Max(0, elapsed - info.UpTime);
        // At least one second, so that a rest that is long over still ends through its timer. The
        // cast comes after the clamp, when the long value surely fits.
        return (int)Math.Clamp(info.DownTime - late, 1, Math.Max(1, info.DownTime));
    }

    /// <summary>A damaged save may have lost one. No kitchen stays open or closed for ever, and no pot is washed for ever.</summary>
    private void MendLostTimers(string mapIndex, TavernModel tavern)
    {
        var (id, isOpen) = (tavern.MapItemDefinitionId, tavern.State == TavernState.Opened);
        // How long it has rested can't be told without the timer, so it opens at once.
        if (!isOpen && IsLost(TavernTimers.GenerateTavernDownTimeIdentifier(mapIndex, id))) OpenTavern(mapIndex, id);
        else if (isOpen && IsLost(TavernTimers.GenerateTavernUpTimeIdentifier(mapIndex, id)))
        {
            tavern.OpenedBeginDate = Timestamp.GetServerDateTime(); // or the rest after it would seem to be over already
            StartUpTime(mapIndex, id, GetTavernBuildingInfo(tavern.Type));
            Save();
        }

        // Reads the slots after the mending above, so a tavern just opened is judged by its new
        // ones.
        foreach (var slot in tavern.Slots.Where(slot => slot.State == TavernSlotState.OnCooldown))
            if (IsLost(TavernTimers.Slot(mapIndex, id, slot.Id))) OpenSlot(tavern, slot.Id);

        bool IsLost(TimerIdentifier timer) => !_timerManager.IsTimerExist(timer);
    }

    private void StartUpTime(string mapIndex, string id, TavernBuildingInfo info) =>
        _timerManager.StartTimer(this, TavernTimers.GenerateTavernUpTimeIdentifier(mapIndex, id), info.UpTime, false);

    private void DeleteTimers(string mapIndex, TavernModel tavern)
    {
        // Deletes the timers of both states without asking which one the tavern is in.
        var id = tavern.MapItemDefinitionId;
        _timerManager.DeleteTimer(TavernTimers.GenerateTavernUpTimeIdentifier(mapIndex, id));
        _timerManager.DeleteTimer(TavernTimers.GenerateTavernDownTimeIdentifier(mapIndex, id));
        foreach (var slot in tavern.Slots) _timerManager.DeleteTimer(TavernTimers.Slot(mapIndex, id, slot.Id));
    }

    /// <summary>
    /// The old model gives nothing but its count of finished pots. The date set here is what
    /// GetDownTimeDuration later measures from.
    /// </summary>
    private TavernModel GenerateTavernModel(string id, string tavernType, TavernModel? oldModel)
    {
        var info = GetTavernBuildingInfo(tavernType);
        return new(id, tavernType)
        {
            RewardTrackMilestones = GenerateRewardTrackMilestones(info),
            Slots = GenerateSlots(info.SlotCount),
            OpenedBeginDate = Timestamp.GetServerDateTime(),
            TotalCompleteCount = oldModel?.TotalCompleteCount ?? 0,
        };
    }

    private void FillRewardTrackMilestonesIfEmpty()
    {
        // This also meets resting taverns, as CloseTavern has emptied their goals. A type that
        // content doesn't know is left as it is.
        foreach (var tavern in Models.Values.SelectMany(map => map.ModelDataById.Values)
            .Where(tavern => tavern.RewardTrackMilestones.Count == 0))
            if (_buildingInfoManager.Table<TavernBuildingInfoCollection>().Find(tavern.Type) is { } info)
                tavern.RewardTrackMilestones = GenerateRewardTrackMilestones(info);
    }

    /// <summary>A new version may ask for a higher level. The tavern then begins anew once the player has it.</summary>
    private void CloseBuildingsLockedByLevel()
    {
        foreach (var map in Models.Values)
        {
            // Goes over a copy, because the loop removes entries from the dictionary.
            foreach (var tavern in map.ModelDataById.Values.ToList())
            {
                // A tavern whose type content doesn't know is kept, like one whose level the
                // player has reached.
                if (_buildingInfoManager.Table<TavernBuildingInfoCollection>().Find(tavern.Type) is not { } info
                    || _levelManager.GetLevel() >= info.UnlockLevel)
                    continue;
                LevelClosePayout.Report(info);
                // A tavern made later gets the same id, and an old timer would then open or close
                // it at the wrong time.
                DeleteTimers(map.MapIndex, tavern);
                map.ModelDataById.Remove(tavern.MapItemDefinitionId);
            }
        }
    }

    // --- cooking ---

    private void SetNextFood(TavernModel tavern, TavernSlotModel slot)
    {
        // If no dish can be ordered, the slot keeps its old order and nothing needs saving.
        if (_guests.OrderAnew(tavern, slot)) Save();
    }

    /// <summary>Takes the ingredients and pays the guest's thanks. False, and nothing has changed, if something is missing.</summary>
    private bool CloseSlot(MapItemDefinition definition, TavernModel tavern, TavernSlotModel slot, Transform tweenStart)
    {
        // Goes along with the payment and the log entry; 0 if the table doesn't have the dish.
        var food = _buildingInfoManager.Table<TavernFoodInfoCollection>().Find(slot.FoodType)?.Id ?? 0;
        var price = slot.Recipe.ConvertAll(ingredient => ingredient.Negative());
        // The ingredients are taken in one exchange, before anything else changes, so a refusal
        // leaves slot and tavern untouched. An empty recipe costs nothing and skips it.
        if (price.Count > 0 && !_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.TAVERN_ORDER_COMPLETED, food)) return false;

        LogManager.LogAction(LogConstants.TAVERN_ORDER_COMPLETED, food);
        // A reward that the slot doesn't have is null, and OfType leaves it out.
        List<ExchangeData> rewards = [.. new[] { slot.TryGetEnergyReward(), slot.TryGetExperienceReward() }.OfType<ExchangeData>()];
        // Adds to the list, so it must come before the rewards are given.
        _tradeRaceRewards.AddTokenToOrderRewards(rewards);
        _flyingRewards.Give(rewards, tweenStart.Position, LogConstants.TAVERN_ORDER_COMPLETED, food);
        slot.State = TavernSlotState.OnCooldown;
        _timerManager.StartTimer(this, TavernTimers.Slot(definition.MapIndex, definition.Id!, slot.Id), WashSeconds, false);
        // Goes on counting when the tavern closes, unlike the progress of the bar; the lesson
        // relies on that.
        tavern.TotalCompleteCount++;
        Save();
        _signalBus.Fire(new TavernSlotClosedSignal(slot.Id));
        return true;
    }

    private void OpenSlot(TavernModel tavern, int slotId)
    {
        // The orders may have been replaced while the pot was being washed, so the slot is looked
        // up again by its number.
        if (tavern.GetSlot(slotId) is not { } slot) return;
        slot.State = TavernSlotState.Ready;
        Save();
        _signalBus.Fire(new TavernSlotOpenedSignal(slotId));
        _signalBus.Fire(new TavernSlotOpenedWithTimeSignal(slotId));
    }

    private void AddRewardTrackProgress(MapItemDefinition definition, TavernModel tavern)
    {
        var progress = ++tavern.RewardTrackProgress;
        // The gift is paid out here at once. What the exchange returns is kept with the goal in
        // Gifts, from which the bar is filled.
        if (GetMilestoneModelForProgress(tavern, progress) is { } reached)
            tavern.Gifts.Add(reached,
                _exchangeManagerWrapper.HandleConditionalExchange(reached.Rewards, LogConstants.TAVERN_GET_MILESTONE_REWARDS, reached.Id));
        // Drawn goals are sorted by target, so the last is the furthest. With 5, 10 and 20, the
        // tenth pot brings a gift and the twentieth also ends the bar. Without goals this is
        // false.
        var isLast = tavern.RewardTrackMilestones.LastOrDefault()?.Target == progress;
        _signalBus.Fire(new TavernRewardTrackProgressionSignal(definition.Id!, progress));
        if (!isLast) return;

        Report(TaskType.CompleteTavernRewardTrackXTimes, definition);
        _signalBus.Fire(new TavernRewardTrackCompletedSignal(definition.Id!));
        LogManager.LogAction(LogConstants.TAVERN_REWARD_TRACK_COMPLETE);
        // Comes last, since it clears the goals and sets the progress to 0; the signals above go
        // out while the bar is still full.
        CloseTavern(definition.MapIndex, tavern);
    }

    /// <summary>
    /// Adds one to the tasks of this kind, and names the building's type and subtype so that a task
    /// can ask for a particular one.
    /// </summary>
    private void Report(TaskType deed, MapItemDefinition definition) => _taskNotifyService.NotifyProgress(
        deed,
        KeyValueParameters.Of(
            (TaskParameterConstants.MAP_ITEM_TYPE, definition.ItemType),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, definition.ItemSubType)),
        1, QuestNotifyStrategy.Adding);
}
