/*
 * Keeps the markets of each map supplied with orders, settles orders that are completed or sent
 * away, and counts the customers' coins towards a chest. CheckInitial sets a market up; after that
 * completed orders and watched ads run through ProcessOrderProgress, which ends in GenerateOrders
 * to refill the board. A deleted order only gets a timer, and Replace swaps it out when
 * TimerFinished reports the end or SkipTimeWithGem pays for it. Sending, deleting, the chest's
 * time and the ad pause are not flags in the models: each is a timer in TimerManager. Data must be
 * loaded before timers are bound, because TimerFinished searches the loaded models.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Merchant;

public sealed class MainMerchantManager
    : SavedByMap<MapMerchantsModel, WispMerchantsByMapData, WispMerchantsOfMapData>, IMerchantManager, IGoodsSource, ITimerSubscriber,
    IDataResettable
{
    /// <summary>
    /// Id of the market that GetDefaultMapItemDefinition looks up on the base map.
    /// </summary>
    private const string DefaultMerchant = "MerchantBuilding_Merchant_1_1";

    [Inject] private readonly Acquaintances _acquaintances = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITradeRaceRewards _tradeRaceRewards = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly MerchantOrderDrawing _drawing = null!;
    [Inject] private readonly WaitingCustomers _waitingCustomers = null!;
    [Inject] private readonly MerchantChest _chest = null!;

    /// <summary>
    /// Empty until PreloadAssets swaps in the content table; a lookup before that yields null.
    /// </summary>
    private MerchantAvatarCollection _avatars = new();

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_MERCHANTSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _mapPlacementDataManager, _remoteConfig, _configurationManager, _taskNotifyService,
            _buildingInfoManager, _timerManager];

    /// <summary>
    /// Safe to repeat for a known market: the model is built only if the map has none under this
    /// id, and a chest timer is started only where none exists. The definition must have an id.
    /// </summary>
    public void CheckInitial(MapItemDefinition definition)
    {
        _unlockManager.SetMapItemUnlocked(definition);
        if (GetMerchantModel(definition.MapIndex, definition.Id!) is not { } merchant)
        {
            merchant = new(definition.Id!, definition.Rect.Position, definition.ItemSubType)
            {
                OrderTarget = _chest.FirstTarget(_earlyGameAbTestManager.IsDefaultTutorial()),
            };
            // The model has to be registered before GenerateOrders runs, since that method finds
            // the market by id and returns without drawing if it is missing.
            GetOrCreateMapModel(definition.MapIndex).ModelDataById[definition.Id!] = merchant;
            // Opening orders go in first, so the general draw below only fills the places they
            // leave free.
            if (MapTypeHelper.IsBaseMap(definition.MapIndex)) GenerateTutorialOrders(merchant);
            GenerateOrders(definition.MapIndex, definition.Id!, definition.ItemSubType);
        }
        else if (_waitingCustomers.SendHome(merchant)) GenerateOrders(definition.MapIndex, definition.Id!, definition.ItemSubType);

        if (MapTypeHelper.IsBaseMap(definition.MapIndex)) _waitingCustomers.LetStoryIn(merchant, GetSeenOrderCount());
        if (!_timerManager.IsTimerExist(MerchantTimers.Chest(definition.MapIndex, merchant))) StartChestTime(definition.MapIndex, merchant);
    }

    /// <summary>
    /// Null until the base map has a model.
    /// </summary>
    public MapItemDefinition? GetDefaultMapItemDefinition() => GetModel(MapTypeHelper.BaseMapIndex) == null
        ? null
        : _mapPlacementDataManager.FindMapItem(MapTypeHelper.BaseMapIndex, DefaultMerchant);

    public MerchantModel? GetMerchantModel(string mapIndex, string mapItemDefinitionId) => GetModel(mapIndex)?.Find(mapItemDefinitionId);

    public bool IsReadyToComplete(MerchantOrderModel order) => _requiredAmountChecker.IsRequirementsMet(order.Requirements);

    public bool IsAnyOrderReadyToComplete(string mapIndex, string mapDefinitionId) => GetReadyOrderCount(mapIndex, mapDefinitionId) > 0;

    /// <summary>
    /// An unknown market counts as 0. Orders on their way out, or on the place covered by the ad,
    /// are not counted even if the goods are there.
    /// </summary>
    public int GetReadyOrderCount(string mapIndex, string mapDefinitionId) =>
        GetMerchantModel(mapIndex, mapDefinitionId) is { } merchant ? GetSeenOrders(merchant).Count(IsReadyToComplete) : 0;

    /// <summary>
    /// The cut comes before the filter, so an order being deleted still uses up its place and
    /// nobody further back moves into view. With 4 places, an ad ready and the second order being
    /// deleted, the first three are taken and two are returned.
    /// </summary>
    public IEnumerable<MerchantOrderModel> GetSeenOrders(MerchantModel merchant) =>
        merchant.Orders.Take(GetSeenOrderCount()).Where(order => order.SortOrder > 0 && !IsDeleting(order));

    public int GetMaxOrderCount() => MerchantKeys.Places(_configurationManager, GetClampedLevel());

    /// <summary>
    /// An order being deleted reports the wait for its successor; any other order reports the
    /// packing time, which the whole market shares.
    /// </summary>
    public float GetRemainingTime(MerchantModel merchant, MerchantOrderModel order) => IsDeleting(order)
        ? _timerManager.GetSecondsToFinish(MerchantTimers.NextCustomer(order))
        : _timerManager.GetSecondsToFinish(MerchantTimers.Packing(merchant));

    public float GetRemainingTime(string mapIndex, MerchantModel merchant) =>
        _timerManager.GetSecondsToFinish(MerchantTimers.Chest(mapIndex, merchant));

    /// <summary>
    /// Returns false, with nothing changed by this method, if the market is unknown, the order is
    /// not its own, a delivery is still being packed, the order is being deleted, or the goods
    /// can't be taken.
    /// </summary>
    public bool CompleteOrder(MapItemDefinition definition, MerchantOrderModel order, Transform tweenStart)
    {
        if (GetMerchantModel(definition.MapIndex, definition.Id!) is not { } merchant || !merchant.Orders.Contains(order)) return false;
        // TakeGoods must stay last in this chain: it spends the goods, so a check placed after it
        // could refuse an order already paid for.
        if (IsSending(merchant) || IsDeleting(order) || !TakeGoods(order)) return false;

        merchant.TotalCompletedCount++;
        // Removing the order first frees its place for the GenerateOrders call within
        // ProcessOrderProgress.
        merchant.DeleteOrder(order);
        // Kept for the signal, because a chest earned below replaces OrderTarget with the next
        // goal.
        var oldTarget = merchant.OrderTarget;
        _timerManager.StartTimer(this, MerchantTimers.Packing(merchant), MerchantKeys.PackingSeconds(_configurationManager), false);
        LogManager.LogAction(LogConstants.MERCHANT_ORDER_COMPLETE);
        // Must precede ProcessOrderProgress, which hands out these same rewards.
        _tradeRaceRewards.AddTokenToOrderRewards(order.Rewards);
        var hasChest = ProcessOrderProgress(definition, merchant, order.Rewards, tweenStart.Position, LogConstants.MERCHANT_ORDER_COMPLETE);
        ReportGoods(definition, order);
        _signalBus.Fire(new MerchantOrderCompletedSignal(definition, merchant, order, hasChest, oldTarget));
        return true;
    }

    /// <summary>
    /// Only picks the action by remote setting: 0, also the default, closes the window, 2 closes it
    /// if no order is ready, and other values leave it open. The readiness check runs when the
    /// action is invoked, not when it is chosen; without a definition, choice 2 does nothing.
    /// </summary>
    public Action OrderCompletePopupAction(MapItemDefinition? definition)
    {
        return _remoteConfig.GetInt(MerchantKeys.PopupShowHide, 0) switch
        {
            0 => HideWindow,
            2 => HideIfNobodyCanBeServed,
            _ => Stay,
        };

        void HideIfNobodyCanBeServed()
        {
            if (definition is not null && !IsAnyOrderReadyToComplete(MapTypeHelper.BaseMapIndex, definition.Id!)) HideWindow();
        }

        static void Stay() { }
    }

    /// <summary>
    /// The order stays in the merchant's list until Replace removes it, so its place is not
    /// refilled during the wait. A second call returns early and does not restart the countdown.
    /// </summary>
    public void DeleteOrder(MerchantOrderModel order)
    {
        if (IsDeleting(order)) return;
        LogManager.LogAction(LogConstants.MERCHANT_ORDER_DELETE);
        var seconds = MerchantKeys.DrawWaitSeconds(_configurationManager, GetClampedLevel());
        _timerManager.StartTimer(this, MerchantTimers.NextCustomer(order), seconds, false);
        _signalBus.Fire(new MerchantOrderDeleteStartedSignal(order));
    }

    public float GetUsualWait() => MerchantKeys.UsualWaitSeconds(_configurationManager, GetClampedLevel());
    public bool IsDeleting(MerchantOrderModel order) => _timerManager.IsTimerExist(MerchantTimers.NextCustomer(order));
    public bool IsSending(MerchantModel merchant) => _timerManager.IsTimerExist(MerchantTimers.Packing(merchant));

    /// <summary>
    /// Fills the board up to the number of places for the current level, renumbers the orders,
    /// announces the new ones and saves. Callers that change a merchant beforehand rely on this
    /// save.
    /// </summary>
    public void GenerateOrders(string mapIndex, string mapItemDefinitionId, string merchantType)
    {
        if (GetMerchantModel(mapIndex, mapItemDefinitionId) is not { } merchant) return;
        var places = GetMaxOrderCount();
        var poolGroupKey = _remoteConfig.GetString(MerchantKeys.OrderPoolGroup, "");
        // The first orders in the list, as many as this returns, count as standing on the board;
        // the rest keep waiting behind the newly drawn ones.
        var taken = _waitingCustomers.CallForward(merchant, places);
        var board = new MerchantOrderDrawing.Board(
            _buildingInfoManager.GetMerchantBuildingInfo(merchantType), [.. merchant.Orders.Take(taken)], GetClampedLevel(), places,
            poolGroupKey, merchant.Left, merchant.Orders.FirstOrDefault(order => order.SortOrder > GetSeenOrderCount()));
        var drawn = DrawOrders(merchant, board);
        // Numbers are set before any signal goes out, so listeners see the final order of the
        // board.
        SetSortOrders(merchant);
        // One signal with null is still sent when nobody new came, so listeners hear of each
        // refill.
        if (drawn.Count == 0) _signalBus.Fire(new MerchantOrderAddedSignal(merchant, null));
        foreach (var order in drawn) _signalBus.Fire(new MerchantOrderAddedSignal(merchant, order));
        Save();
    }

    public void SetSortOrders(MerchantModel merchant) => merchant.SetSortOrders(GetMaxOrderCount());

    public MerchantAvatarInfo? GetAvatar(string name) => _avatars.Find(name, paysEnergy: false, _acquaintances.HaveMet);
    public MerchantAvatarInfo? GetEnergyAvatar(string name) => _avatars.Find(name, paysEnergy: true, _acquaintances.HaveMet);

    /// <summary>
    /// Checks come first and payment last, so no gems are spent on an order that isn't being
    /// deleted or a merchant that no map holds. The caller supplies the price; GetSkipTimeGemAmount
    /// derives one from the remaining time.
    /// </summary>
    public bool SkipTimeWithGem(MerchantModel merchant, MerchantOrderModel order, int price)
    {
        if (!IsDeleting(order) || MapOf(merchant) is not { } mapIndex
            || _gemPurse.Ask(price, BankPopupShowSource.MerchantHud) is not { } gems
            || !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.MERCHANT_SKIP_TIME_WITH_GEM)) return false;
        LogManager.LogAction(LogConstants.MERCHANT_SKIP_TIME_WITH_GEM);
        // Otherwise the countdown would go on for an order that Replace has removed.
        _timerManager.DeleteTimer(MerchantTimers.NextCustomer(order));
        Replace(mapIndex, merchant, order);
        return true;
    }

    /// <summary>
    /// Fractions of a second are cut off before pricing: 59.9 seconds are priced as 59.
    /// </summary>
    public int GetSkipTimeGemAmount(MerchantModel merchant, MerchantOrderModel order) =>
        MerchantKeys.NextCustomerPrice.For((int)GetRemainingTime(merchant, order));

    public List<ExchangeData> GetAllProgressRewards(MapItemDefinition definition) =>
        _chest.Draw(_buildingInfoManager.GetMerchantBuildingInfo(definition.ItemSubType).ProgressRewards, GetClampedLevel());

    public bool IsRemoveAdCooldownEnd() => !_timerManager.IsTimerExist(MerchantTimers.AdPause);
    public bool IsAdReadyToWatch() => _adActivationManager.IsAdActivateable(AdKeys.MERCHANT_ORDER_AD) && IsRemoveAdCooldownEnd();

    /// <summary>
    /// Takes the same path as a completed order, including the chest, the quest count and the
    /// refill, but takes no goods, starts no packing time and leaves TotalCompletedCount as it is.
    /// </summary>
    public void PostAdOrderWatchAction(
        MapItemDefinition definition, MerchantModel merchant, IReadOnlyList<ExchangeData> rewards, Transform tweenStart)
    {
        var oldTarget = merchant.OrderTarget;
        var hasChest = ProcessOrderProgress(definition, merchant, rewards, tweenStart.Position, LogConstants.WATCH_FINISHED_MERCHANT);
        _signalBus.Fire(new MerchantAdCompletedSignal(merchant, hasChest, oldTarget));
    }

    /// <summary>
    /// While this pause runs IsAdReadyToWatch is false, so GetSeenOrderCount gives the last place
    /// back to a customer.
    /// </summary>
    public void DeleteAd()
    {
        _timerManager.StartTimer(this, MerchantTimers.AdPause, MerchantKeys.AdPauseSeconds(_configurationManager), false);
        _signalBus.Fire(new MerchantAdDeletedSignal());
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // Chest timers are told apart by group, the ad pause by its whole identifier, and a
        // customer's timer by the order id in its key. A timer whose key matches no order is
        // ignored, because the pattern fails on null.
        if (identifier.GroupName == MerchantTimers.ChestGroup) LoseProgress(identifier);
        else if (identifier.Equals(MerchantTimers.AdPause)) _signalBus.Fire(new MerchantAdRemoveTimerEndSignal());
        else if (identifier.GroupName == MerchantTimers.Group && FindOrder(identifier.KeyName) is var (mapIndex, merchant, order))
            Replace(mapIndex, merchant, order);
    }

    /// <summary>
    /// A market counts as a source of goods through its chest, not its orders. The type is tested
    /// first, so other buildings are never looked up among the markets.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.MerchantBuilding
            && _buildingInfoManager.GetMerchantBuildingInfo(building.ItemSubType).IsResourceItemInRewardPool(goods);

    protected override Dictionary<string, WispMerchantsOfMapData> MapsIn(WispMerchantsByMapData record) => record.MerchantsOfMapDict;
    protected override MapMerchantsModel Read(string mapIndex, WispMerchantsOfMapData saved) => new(mapIndex, saved);
    protected override WispMerchantsOfMapData? Write(MapMerchantsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override IEnumerator PreloadAssets() => ReadTable<MerchantAvatarCollection>(avatars => _avatars = avatars);

    protected override IEnumerator InitializeManager()
    {
        // Comes before the listeners, as a finished timer needs the loaded markets and orders.
        LoadData();
        Listen<MainSceneReadySignal>(BindTimers);
        Listen<ExpeditionChangedSignal>(BindTimers);
        // Timers are let go while the expedition changes and bound again by the signal that it has
        // changed.
        Listen<ExpeditionChangeStartedSignal>(UnbindTimers);
        SetManagerReady();
        yield break;
    }

    /// <summary>How many places show a customer: a film covers the last one.</summary>
    private int GetSeenOrderCount() => GetMaxOrderCount() - (IsAdReadyToWatch() ? 1 : 0);

    /// <summary>
    /// Level tables are read no further than the limit: at level 60 with a limit of 50, places,
    /// waits and rewards are those of 50.
    /// </summary>
    private int GetClampedLevel() => Math.Min(_levelManager.GetLevel(), MerchantKeys.LevelLimit(_configurationManager));

    /// <summary>For all free places of the board. They stand in front of those who can't be served yet.</summary>
    private List<MerchantOrderModel> DrawOrders(MerchantModel merchant, MerchantOrderDrawing.Board board)
    {
        var drawn = new List<MerchantOrderModel>();
        // Ends early when no order can be drawn, so a board may stay short of its places.
        while (board.Orders.Count < board.Places)
        {
            var type = GetNextOrderType(merchant);
            var drawCustomer = type == MerchantOrderType.EnergyRewarded ? (Func<string>)GetEnergyAvatarId : GetRandomAvatarId;
            if (_drawing.Draw(board, type, drawCustomer) is not { } order) break;
            merchant.AddOrder(order);
            // The count is the index of the next free place, so the move must come before the
            // order joins the board. With 3 of 5 places taken, new orders go to index 3 and then
            // 4.
            merchant.MoveOrder(order, board.Orders.Count);
            board.Orders.Add(order);
            drawn.Add(order);
        }

        return drawn;
    }

    private string GetRandomAvatarId() => _avatars.DrawName(paysEnergy: false, _acquaintances.HaveMet);
    private string GetEnergyAvatarId() => _avatars.DrawName(paysEnergy: true, _acquaintances.HaveMet);

    private void GenerateTutorialOrders(MerchantModel merchant)
    {
        foreach (var order in OpeningOrders.Create(_earlyGameAbTestManager.IsDefaultTutorial(), GetRandomAvatarId))
            merchant.AddOrder(order);
        merchant.SetSortOrders(1); // the first lesson is about that one
    }

    /// <summary>
    /// An order that asks for nothing passes without an exchange. Otherwise the requirements are
    /// negated to turn the exchange into a payment.
    /// </summary>
    private bool TakeGoods(MerchantOrderModel order) => order.Requirements.Count == 0 || _exchangeManagerWrapper.ProcessAtomic(
        order.Requirements.ConvertAll(item => item.Negative()),
        LogConstants.MERCHANT_ORDER_COMPLETE);

    /// <summary>Gives the customer's money, which moves the market towards its chest, and calls the next customer.</summary>
    /// <returns>It brought the chest.</returns>
    private bool ProcessOrderProgress(
        MapItemDefinition definition, MerchantModel merchant, IReadOnlyList<ExchangeData> rewards, Vector3 start, int reason)
    {
        _flyingRewards.Give(rewards, start, reason);
        merchant.OrderProgress += MerchantOrderModel.CoinsIn(rewards);
        // Reaching the target exactly is enough.
        var hasChest = merchant.OrderProgress >= merchant.OrderTarget;
        if (hasChest) GiveChest(definition, merchant);

        _taskNotifyService.NotifyProgress(
            TaskType.CompleteOrder, KeyValueParameters.Of((TaskParameterConstants.MERCHANT_TYPE, definition.ItemSubType)), 1,
            QuestNotifyStrategy.Adding);
        // Comes last, so its save also covers the progress and any new chest target.
        GenerateOrders(definition.MapIndex, definition.Id!, definition.ItemSubType);
        return hasChest;
    }

    /// <summary>The story may speak of a customer who wants just this. Quests for any customer have counted already.</summary>
    private void ReportGoods(MapItemDefinition market, MerchantOrderModel order)
    {
        if (order.OnlyGoods is not { } goods) return;
        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.MERCHANT_TYPE, market.ItemSubType), (TaskParameterConstants.RESOURCE_ITEM_TYPE, goods));
        _taskNotifyService.NotifyProgress(TaskType.CompleteOrder, parameters, 1, QuestNotifyStrategy.Adding);
    }

    /// <summary>
    /// Coins beyond the target are not carried over: with a target of 50, going from 48 to 58
    /// leaves 0. The next target is rounded down to a multiple of 5 but is at least 1, so 12
    /// becomes 10 and 4 becomes 1.
    /// </summary>
    private void GiveChest(MapItemDefinition definition, MerchantModel merchant)
    {
        var pool = _buildingInfoManager.GetMerchantBuildingInfo(definition.ItemSubType).ProgressRewards;
        (merchant.OrderProgress, merchant.OrderTarget) = (0, MerchantChest.GetProgressRewardTarget(pool, GetClampedLevel()));
        _chest.Give(GetAllProgressRewards(definition), HideWindow);
        _signalBus.Fire(new MerchantProgressCompletedSignal());
        // The old countdown is dropped so that the next chest gets its full time; with none
        // running, nothing is restarted or announced.
        if (_timerManager.DeleteTimer(MerchantTimers.Chest(definition.MapIndex, merchant))) RestartChestTime(definition.MapIndex, merchant);
    }

    /// <summary>
    /// Only the coins collected so far are lost; the target and the orders remain. An identifier
    /// that can't be read, or an unknown market, is ignored.
    /// </summary>
    private void LoseProgress(TimerIdentifier identifier)
    {
        if (MerchantTimers.ReadChest(identifier) is not var (mapIndex, id) || GetMerchantModel(mapIndex, id) is not { } merchant) return;
        merchant.OrderProgress = 0;
        LogManager.LogAction(LogConstants.MERCHANT_PROGRESS_RESET);
        RestartChestTime(mapIndex, merchant);
        Save();
    }

    private void RestartChestTime(string mapIndex, MerchantModel merchant)
    {
        StartChestTime(mapIndex, merchant);
        _signalBus.Fire(new MerchantRewardTimerRestartedSignal(mapIndex, merchant));
    }

    private void StartChestTime(string mapIndex, MerchantModel merchant) => _timerManager.StartTimer(
        this, MerchantTimers.Chest(mapIndex, merchant), MerchantKeys.ChestSeconds(_configurationManager), false);

    /// <summary>
    /// Counts down normal orders until one that pays energy is due. From a counter of 2 with no
    /// energy order present come two normal ones, then the energy one, and a new counter is drawn.
    /// </summary>
    private MerchantOrderType GetNextOrderType(MerchantModel merchant)
    {
        if (merchant.EnergyCounter < 1)
        {
            merchant.EnergyCounter = MerchantKeys.DrawEnergyCounter(_configurationManager);
            return MerchantOrderType.EnergyRewarded;
        }

        // The counter rests while the merchant still has an energy order, even one waiting behind
        // the board.
        if (merchant.Orders.All(order => order.OrderType != MerchantOrderType.EnergyRewarded)) merchant.EnergyCounter--;
        return MerchantOrderType.Normal;
    }

    /// <summary>The next customer takes the place of one who was sent away.</summary>
    private void Replace(string mapIndex, MerchantModel merchant, MerchantOrderModel order)
    {
        // The order must leave before GenerateOrders, or its place would not be free.
        merchant.DeleteOrder(order);
        GenerateOrders(mapIndex, merchant.MapItemDefinitionId, merchant.MerchantBuildingType);
        _signalBus.Fire(new MerchantOrderDeletedSignal(merchant, order));
    }

    /// <summary>
    /// Ids are looked up per map, so the model found must also equal the given one. Null if no map
    /// holds it.
    /// </summary>
    private string? MapOf(MerchantModel merchant) =>
        Models.Values.FirstOrDefault(map => map.Find(merchant.MapItemDefinitionId) == merchant)?.MapIndex;

    /// <summary>
    /// The timer's key carries only the order id, so all loaded maps are searched and the first
    /// match wins; order ids must therefore differ across maps.
    /// </summary>
    private (string MapIndex, MerchantModel Merchant, MerchantOrderModel Order)? FindOrder(string orderId)
    {
        foreach (var map in Models.Values)
            foreach (var merchant in map.ModelDataById.Values)
                if (merchant.Orders.FirstOrDefault(order => order.OrderId == orderId) is { } order) return (map.MapIndex, merchant, order);
        return null;
    }

    /// <summary>
    /// Also handed out as a callback, so the window may already be closed by the time this runs.
    /// </summary>
    private void HideWindow()
    {
        if (_popupManager.IsOpen<MerchantPopup>()) _popupManager.Hide<MerchantPopup>();
    }

    private void BindTimers()
    {
        foreach (var group in MerchantTimers.Groups) _timerManager.BindAllUnboundedTimers(this, group);
    }

    /// <summary>
    /// Walks the same groups as BindTimers, so a group added to that list is covered by both.
    /// </summary>
    private void UnbindTimers()
    {
        foreach (var group in MerchantTimers.Groups) _timerManager.UnbindGroup(group);
    }
}
