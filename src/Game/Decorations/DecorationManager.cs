/*
 * Keeps the player's decorations in step with the inventory, the stands and the cooldown timers.
 * Ownership starts in the inventory: buying and island gifts only change its count, and the update
 * signal leads to DecorationItemEarned, which adds to the model. Placing and removing change the
 * slot and the item's PlacedCount together and start or stop its timer. Changes are saved before
 * their signal goes out, so listeners see the finished state. At startup the model is loaded first
 * and then compared with the inventory and the home map.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Decorations;

public sealed class DecorationManager : Manager, IDecorationManager, ITimerSubscriber, IDataResettable
{
    public const string TimerGroup = "Decoration";
    /// <summary>
    /// TimerFinished takes what follows the last one in a timer's key as the item id, so an id must
    /// not contain it.
    /// </summary>
    private const char KeySeparator = '*';

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IDecorationItemTemplateManager _templateManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DecorationGifts _gifts = null!;

    private DecorationItemsCollection _infos = new();
    /// <summary>
    /// Replaced as a whole by LoadData and ResetData; slot and item models handed out before then
    /// no longer belong to it.
    /// </summary>
    private DecorationModel _model = new();

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _dataManager, _timerManager, _exchangeManagerWrapper, _mapLoadManager, _inventoryManager, _templateManager, _taskNotifyService,
        _expeditionManager, _levelManager, _mapPlacementDataManager,
    ];

    public void ReplaceDecorationItemInSlot(MapItem slotMapItem, string decorationItemDefinitionId)
    {
        // Creates the slot's model if there is none yet; PlaceDecorationItemToSlot refuses a slot
        // it can't find.
        var slot = GetSlotModel(slotMapItem.Definition.Id!);
        // The mirroring chosen in the preview is kept; a map item without the slot behaviour
        // counts as not mirrored.
        var isFlipped = GetDecorationSlotItemBehaviour(slotMapItem)?.GetPreviewDecorationItemFlipStatus() ?? false;
        PlaceDecorationItemToSlot(slot.MapItemDefinitionId, decorationItemDefinitionId, isFlipped);
    }

    public void PlaceDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId, bool isFlipped)
    {
        const string Operation = nameof(PlaceDecorationItemToSlot);
        if (!AreNamed(slotDefinitionId, decorationItemDefinitionId, Operation)) return;
        if (_model.FindSlot(slotDefinitionId) is not { } slot)
        {
            Refuse("Decoration Item slot model can not be found by id", Operation, "SlotId", slotDefinitionId);
            return;
        }

        if (FindItem(decorationItemDefinitionId, Operation) is not { } item || GetDecorationItemInfoByType(item.Type) is not { } info)
            return;
        // Tested before the slot is emptied, so a refusal leaves the old occupant standing. With 2
        // of 2 copies placed there is none left to put down.
        if (item.PlacedCount >= item.TotalCount)
        {
            Refuse("All Decoration Items with id already placed!", Operation, "DecorationId", decorationItemDefinitionId);
            return;
        }

        // The old occupant has to go through removal first: Fill alone would overwrite its id,
        // leaving its PlacedCount one too high and its timer running.
        if (slot.State == DecorationItemSlotState.Full) RemoveDecorationItemToSlot(slotDefinitionId, slot.DecorationItemDefinitionId);
        slot.Fill(decorationItemDefinitionId, isFlipped);
        item.PlacedCount++;
        item.Flipped = isFlipped;
        // A rest that was halted in storage goes on from where it stopped: taken away with 40
        // seconds left, it waits 40 seconds from now. At 0 no timer is needed.
        if (item.RemainCooldown > 0) _timerManager.StartTimer(this, CooldownOf(item), item.RemainCooldown, isRepeating: false);
        Save();
        LogPlace(LogConstants.DECORATION_PLACED, item, slot);
        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.DECORATION_SLOT_ID, slotDefinitionId), (TaskParameterConstants.DECORATION_ITEM_TYPE, item.Type));
        _taskNotifyService.NotifyProgress(TaskType.PlaceDecoration, parameters, 1, QuestNotifyStrategy.Adding);
        _signalBus.Fire(new DecorationItemPlacedSignal(slot, item, info));
    }

    public void RemoveDecorationItemToSlot(string slotDefinitionId, string decorationItemDefinitionId)
    {
        const string Operation = nameof(RemoveDecorationItemToSlot);
        if (!AreNamed(slotDefinitionId, decorationItemDefinitionId, Operation)) return;
        var slot = GetSlotModel(slotDefinitionId);
        if (FindItem(decorationItemDefinitionId, Operation) is not { } item) return;
        // Keeps PlacedCount from falling below 0.
        if (item.PlacedCount == 0)
        {
            Refuse("Decoration item is not placed!", Operation, "DecorationId", decorationItemDefinitionId);
            return;
        }

        slot.Clear();
        item.PlacedCount--;
        // Read before the timer is deleted, or the seconds left would be lost. Placing the item
        // again starts a timer with them.
        item.RemainCooldown = GetRemainingCooldownTimeOfDecorationItem(decorationItemDefinitionId);
        _timerManager.DeleteTimer(CooldownOf(item));
        Save();
        LogPlace(LogConstants.DECORATION_REMOVED, item, slot);
        // The slot is already cleared here, so a listener learns from the item, not from the slot,
        // what was taken away.
        _signalBus.Fire(new DecorationItemRemovedSignal(slot, item));
    }

    /// <summary>
    /// Sets the mirroring of the slot and of its item together: the slot's is what this stand
    /// shows, the item's is what loading falls back on when a slot record has none. If the item
    /// isn't found, neither changes.
    /// </summary>
    public void SetFlipped(string slotDefinitionId, bool isFlipped)
    {
        var slot = GetSlotModel(slotDefinitionId);
        if (FindItem(slot.DecorationItemDefinitionId, nameof(SetFlipped)) is not { } item) return;
        (slot.Flipped, item.Flipped) = (isFlipped, isFlipped);
        Save();
    }

    /// <summary>
    /// True with at least one gift left and no cooldown timer for the item; an unknown id gives
    /// false.
    /// </summary>
    public bool CanClaimDecorationItemReward(string decorationItemDefinitionId) =>
        GetDecorationItemModel(decorationItemDefinitionId) is { RemainClaimLimit: > 0 } item
            && !_timerManager.IsTimerExist(CooldownOf(item));

    /// <summary>
    /// The item comes from the id, but rewards and cooldown come from the type passed in, so both
    /// have to belong to the same decoration.
    /// </summary>
    public void ClaimDecorationItemReward(string decorationItemDefinitionId, int type, Vector3 startPosition)
    {
        const string Operation = nameof(ClaimDecorationItemReward);
        if (FindItem(decorationItemDefinitionId, Operation) is not { } item || GetDecorationItemInfoByType(type) is not { } info) return;
        if (!CanClaimDecorationItemReward(decorationItemDefinitionId))
        {
            // A used-up limit is named first, even if a cooldown is running too.
            Refuse(
                item.RemainClaimLimit < 1
                    ? "No decoration claim limit remains for!"
                    : "Cooldown not completed for decoration item", Operation,
                "DecorationId", decorationItemDefinitionId);
            return;
        }

        _gifts.Give(info, startPosition);
        item.RemainClaimLimit--;
        // After the last gift there is nothing to wait for. From 3 gifts it goes to 2 and a timer
        // starts; from 1 it goes to 0 and none does.
        if (item.RemainClaimLimit > 0) _timerManager.StartTimer(this, CooldownOf(item), info.CooldownTime, isRepeating: false);
        Save();
        _signalBus.Fire(new DecorationItemRewardClaimedSignal(item));
    }

    /// <summary>
    /// The limit itself is enough: with a LevelLimit of 5, level 5 can buy.
    /// </summary>
    public bool IsForSaleNow(DecorationItemInfo info) => info.IsForSale && _levelManager.GetLevel() >= info.LevelLimit;

    /// <summary>
    /// Takes the gems and adds the decoration in one exchange. The model isn't touched here; it
    /// follows from the inventory's update signal. False if the type is unknown or not for sale
    /// now, or the gems don't reach the price.
    /// </summary>
    public bool BuyDecorationItemWithGem(int type, int price) =>
        GetDecorationItemInfoByType(type) is { } info && IsForSaleNow(info)
        && _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Gem) >= price
        && _exchangeManagerWrapper.ProcessAtomic(
            [new(ExchangeType.Score, ScoreType.Gem, -price), new(ExchangeType.DecorationItem, type, 1)],
            LogConstants.DECORATION_ITEM_BOUGHT, type);

    /// <summary>
    /// An empty list while no map is active.
    /// </summary>
    public List<MapItem> GetAllDecorationItemSlotsOfCurrentMap() =>
        [.. _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType.IsDecorationSlot()) ?? []];

    public IReadOnlyList<DecorationItemInfo> GetAllDecorationItemInfoList() => _infos.DecorationItems;
    public IReadOnlyList<DecorationItemInfo>? GetDecorationItemsInfoListByCategory(DecorationItemCategory category) =>
        _infos.GetDecorationItemInfosByCategory(category);
    public DecorationItemInfo? GetDecorationItemInfoByType(int type) => _infos.GetDecorationItemInfoByType(type);

    /// <summary>
    /// Adds an empty slot for an id not seen before, so the result is never null. The new slot
    /// isn't saved here; it is written with the next save.
    /// </summary>
    public DecorationItemSlotModel GetSlotModel(string slotDefinitionId)
    {
        if (_model.FindSlot(slotDefinitionId) is { } known) return known;
        var slot = new DecorationItemSlotModel(slotDefinitionId);
        _model.AddSlot(slot);
        return slot;
    }

    /// <summary>
    /// The list is a copy, but the models in it are the live ones.
    /// </summary>
    public List<DecorationItemModel> GetAllDecorationItemModels() => [.. _model.Items];

    /// <summary>
    /// Null instead of an empty list if the player has none of the category. An item whose type is
    /// missing from the table is left out.
    /// </summary>
    public IReadOnlyList<DecorationItemModel>? GetDecorationItemsModelsByCategory(DecorationItemCategory category) =>
        _model.Items.Where(item => GetDecorationItemInfoByType(item.Type)?.DecorationItemCategory == category)
            .ToList() is { Count: > 0 } items ? items : null;

    public DecorationItemModel? GetDecorationItemModel(string? decorationItemDefinitionId) =>
        _model.FindItem(decorationItemDefinitionId ?? "");
    public DecorationItemModel? GetDecorationItemModelByType(int type) => _model.FindItem(type);
    public DecorationSlotItemBehaviour? GetDecorationSlotItemBehaviour(MapItem? mapItem) =>
        mapItem?.Behavivours.OfType<DecorationSlotItemBehaviour>().FirstOrDefault();

    public bool IsDecorationItemBought(int type) => _inventoryManager.GetValue(ExchangeType.DecorationItem, type) > 0;
    public bool IsAnyUnPlacedItemExist(int type) => GetUnPlacedItemCount(type) > 0;
    /// <summary>
    /// With 3 copies and 1 placed it gives 2. It gives 0 if the inventory holds none or no model
    /// exists yet.
    /// </summary>
    public int GetUnPlacedItemCount(int type) =>
        IsDecorationItemBought(type) && GetDecorationItemModelByType(type) is { } item ? item.TotalCount - item.PlacedCount : 0;

    /// <summary>
    /// Fractions of a second are cut off: 12.9 becomes 12.
    /// </summary>
    public int GetRemainingCooldownTimeOfDecorationItem(string decorationItemDefinitionId) =>
        (int)_timerManager.GetSecondsToFinish(CooldownOf(decorationItemDefinitionId));

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // From "Cooldown*DecorationItem_7_2" this leaves "DecorationItem_7_2".
        var id = identifier.KeyName[(identifier.KeyName.LastIndexOf(KeySeparator) + 1)..];
        // Without this, seconds kept from an earlier stay in storage would start a new rest when
        // the item is next placed.
        if (GetDecorationItemModel(id) is { } item) item.RemainCooldown = 0;
        Save();
        _signalBus.Fire(new DecorationItemCooldownFinishedSignal(id));
    }

    public IEnumerator ResetData()
    {
        _model = new();
        Save();
        yield break;
    }

    /// <summary>
    /// Without a record the model starts empty.
    /// </summary>
    public override void LoadData() => _model = new(Record);

    public override void SaveData(bool isImmediate)
    {
        // With no record to fill, nothing is written.
        if (Record is not { } record) return;
        _model.Write(record);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_DECORATION, record, isImmediate);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<DecorationItemsCollection>(infos => _infos = infos);

    /// <summary>
    /// The order matters. The model is loaded before anything compares with it, and the listeners
    /// are in place before island gifts change the inventory. The comparison with the inventory
    /// then makes up for what is still missing, and stands are checked last, when the items are
    /// known.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        LoadData();
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<ExpeditionCompletedSignal>(GiveExpeditionDecorations);
        Listen<ExpeditionFinishedSignal>(GiveExpeditionDecorations);
        GiveExpeditionDecorations();
        CheckAndFixEarnedDecorationItems();
        ClearLostStands();
        yield return _templateManager.CacheTemplates(_infos.DecorationItems);
        SetManagerReady();
        Save();
        // TimerFinished looks items up in the model and saves, so timers are bound only once that
        // is ready.
        _timerManager.BindAllUnboundedTimers(this, TimerGroup);
    }

    private WispDecorationData? Record => _dataManager.GetData<WispDecorationData>(WispDataConstants.WISPDATA_KEYWORD_DECORATION);

    private static TimerIdentifier CooldownOf(DecorationItemModel item) => CooldownOf(item.DecorationItemDefinitionId);
    private static TimerIdentifier CooldownOf(string id) => new(TimerGroup, "Cooldown" + KeySeparator + id);

    /// <summary>Whoever has finished an island takes something home from there. Writing the count makes the model.</summary>
    private void GiveExpeditionDecorations()
    {
        foreach (var gift in GetDecorationItemsInfoListByCategory(DecorationItemCategory.Expedition) ?? [])
        {
            // The test for ownership makes repeated calls harmless: this runs at startup and on
            // both expedition signals, but gives only while the inventory has none.
            if (_expeditionManager.GetExpeditionState(gift.MapIndex) >= ExpeditionState.Completed && !IsDecorationItemBought(gift.Type))
                _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.DecorationItem, gift.Type, 1),
                    LogConstants.EXPEDITION_COMPLETE, gift.Type);
        }
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.DecorationItem) return;
        // Once for each copy gained: from 1 to 3 makes two calls. A falling count makes none, so
        // the model keeps its copies.
        for (var i = signal.Old; i < signal.Current; i++) DecorationItemEarned(signal.SubType);
    }

    /// <summary>The inventory counts what the player owns; what isn't known of here is made up for.</summary>
    private void CheckAndFixEarnedDecorationItems()
    {
        // Walks a copy, since listeners to the signals fired below could change the inventory
        // meanwhile.
        foreach (var (key, count) in _inventoryManager.GetInventoryOfType(ExchangeType.DecorationItem)?.ToList() ?? [])
        {
            if (!int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var type))
            {
                Refuse("Decoration Item Key can not be parsed to int!", nameof(CheckAndFixEarnedDecorationItems), "Type", key);
                continue; // the others still count
            }

            var registered = _model.CountOf(type);
            // Further copies of a gift-giving type live in ChargeConvertCount, not TotalCount.
            // With 5 owned, 1 registered and 2 converted, 2 are missing.
            var missing = count - registered - (GetDecorationItemModelByType(type)?.ChargeConvertCount ?? 0);
            if (missing < 0)
            {
                // Only reported; no copy is taken from the player.
                LogManager.sendLogErrorEvent(
                    "There are more decoration items registered than owned!", LogPriority.HIGH, nameof(DecorationManager),
                    nameof(CheckAndFixEarnedDecorationItems),
                    new Dictionary<string, object?> { ["Type"] = key, ["InventoryCount"] = count, ["RegisteredValue"] = registered });
            }
            else if (missing > 0 && GetDecorationItemInfoByType(type) != null && !IsSurplus(type))
            {
                LogManager.sendLogEvent(
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"Decoration items count of inventory and decoration model is mismatched! {missing} decoration items will be added!"),
                    LogPriority.LOW, nameof(DecorationManager), nameof(CheckAndFixEarnedDecorationItems));
                // Each goes the normal way of a new copy, with signal and task progress. If 2 of a
                // gift-giving type are missing and it has no model, the first creates it and the
                // second becomes more gifts.
                for (var i = 0; i < missing; i++) DecorationItemEarned(type);
            }
        }
    }

    /// <summary>A new version may have taken a stand away. What stood there is in the store again.</summary>
    private void ClearLostStands()
    {
        if (_mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex) is not { } home) return;
        // The list is completed before the loop, because removal changes the very state that is
        // filtered on.
        var lost = _model.Slots.Where(
            slot => slot.State == DecorationItemSlotState.Full && !home.Has(slot.MapItemDefinitionId)).ToList();
        foreach (var slot in lost) RemoveDecorationItemToSlot(slot.MapItemDefinitionId, slot.DecorationItemDefinitionId);
    }

    /// <summary>What an island gives exists only once: a second one counts for nothing.</summary>
    private bool IsSurplus(int type) => _inventoryManager.GetValue(ExchangeType.DecorationItem, type) >= 2
        && GetDecorationItemInfoByType(type)?.DecorationItemCategory == DecorationItemCategory.Expedition;

    /// <summary>
    /// Enters one more copy into the model after the inventory has counted it. An unknown or
    /// surplus type changes nothing and sends no signal.
    /// </summary>
    private void DecorationItemEarned(int type)
    {
        if (GetDecorationItemInfoByType(type) is not { } info || IsSurplus(type)) return;
        var item = GetDecorationItemModelByType(type);
        if (item != null && info.IsClaimable)
        {
            item.ChargeConvertCount++;
            // A second copy of a gift-giving type adds gifts instead of an object: with a Limit of
            // 5 and 2 left, 7 are left now, and TotalCount stays as it is.
            item.RemainClaimLimit += info.Limit;
            _popupManager.Queue(new DecorationChargePopupData(info));
        }
        else
        {
            // The first copy of any type makes a model; later ones without gifts only raise its
            // count.
            item ??= Register(info);
            item.TotalCount++;
        }

        Save();
        _signalBus.Fire(new DecorationItemEarnedSignal(item));
        var parameters = KeyValueParameters.Of((TaskParameterConstants.DECORATION_ITEM_TYPE, type));
        // Reports the whole number owned, not a step of 1 as placing does, hence the Changing
        // strategy.
        _taskNotifyService.NotifyProgress(
            TaskType.HaveDecorationItem, parameters, _inventoryManager.GetValue(ExchangeType.DecorationItem, type),
            QuestNotifyStrategy.Changing);
    }

    private DecorationItemModel Register(DecorationItemInfo info)
    {
        // Gift-giving types take a fresh number, the rest 0: type 7 becomes DecorationItem_7_5 if
        // the last number was 4, otherwise DecorationItem_7_0. TotalCount is still 0 here; the
        // caller raises it.
        var item = new DecorationItemModel(DecorationItemModel.IdOf(info.Type, info.IsClaimable ? _model.TakeNextId() : 0), info.Type);
        if (info.IsClaimable) item.RemainClaimLimit = info.Limit;
        _model.AddItem(item);
        return item;
    }

    /// <summary>
    /// Like GetDecorationItemModel, but a miss is logged under the name of the calling operation.
    /// </summary>
    private DecorationItemModel? FindItem(string id, string operation)
    {
        var item = GetDecorationItemModel(id);
        if (item == null) Refuse("Decoration Item model can not be found by id", operation, "DecorationId", id);
        return item;
    }

    private static bool AreNamed(string slotId, string itemId, string operation)
    {
        if (slotId == "") Refuse("Decoration Item slot id can not be null!", operation);
        else if (itemId == "") Refuse("Decoration Item definition id can not be null!", operation);
        return slotId != "" && itemId != "";
    }

    /// <summary>
    /// Only logs; the caller has to stop by itself.
    /// </summary>
    private static void Refuse(string message, string operation, string key = "", string value = "") => LogManager.sendLogErrorEvent(
        message, LogPriority.HIGH, nameof(DecorationManager), operation, key == ""
            ? null
            : new Dictionary<string, object?> { [key] = value });

    private static void LogPlace(int action, DecorationItemModel item, DecorationItemSlotModel slot) => LogManager.LogAction(
        action, item.Type, new Dictionary<string, object?> { ["ItemType"] = slot.MapItemDefinitionId }, priority: LogPriority.NORMAL);
}
