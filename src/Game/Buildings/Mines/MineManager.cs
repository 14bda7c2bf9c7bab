/*
 * Keeps the finds that wait in each mine, saved by map, and carries out mining and claiming.
 * CheckInitial has to give a mine its model first; without one TryStartMining and the claims
 * return false. Starting takes the tool, draws the finds at once, saves them and fires
 * MineStartedSignal, so the digging on the map adds nothing to the result. Claiming pays out a
 * find through the exchange, and only then removes it, saves and fires MineClaimedSignal.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Mines;

public sealed class MineManager
    : SavedByMap<MapMinesModel, WispMinesByMapData, WispMinesOfMapData>, IMineManager, IGoodsSource, IDataResettable
{
    private const float SecondsBetweenFinds = 0.1f;

    private static readonly ExchangeSource Source = new(ExchangeSourceTypes.MINE, ExchangeSourceSubTypes.COLLECT_MINE);

    [Inject] private readonly IInventoryCapacityController _inventoryCapacityController = null!;
    [Inject] private readonly InventoryCapacityCheckerManager _capacityCheckerManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LevelClosePayout _levelClosePayout = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_MINESBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _inventoryCapacityController, _buildingInfoManager, _levelManager, _popupManager, _resourceItemManager,
        _exchangeManagerWrapper,
    ];

    /// <summary>
    /// May be called again for the same mine: an existing model is kept, and is touched only if the
    /// level no longer opens the mine while finds wait there.
    /// </summary>
    public void CheckInitial(MapItemDefinition mapItemDefinition)
    {
        var mines = GetOrCreateMapModel(mapItemDefinition.MapIndex);
        if (mines.Find(mapItemDefinition.Id) is not { } mine)
        {
            // The Id is the key under which GetMineModel looks the mine up later, so the
            // definition must have one.
            mines.ModelDataById[mapItemDefinition.Id!] =
                new(mapItemDefinition.Id!, mapItemDefinition.Rect.Position, mapItemDefinition.ItemSubType);
            Save();
        }
        else if (GetMineBuildingInfo(mapItemDefinition) is var info && !_levelClosePayout.IsOpen(info))
            CloseBuildingLockedByLevel(mine, info);
    }

    public int GetMissingEquipmentGemValue(MineEquipmentInfo equipment) =>
        _resourceItemManager.IsResourceItemBuyableWithGem(equipment.Type)
            ? _resourceItemManager.GetGemPrice(new(ExchangeType.ResourceItem, equipment.Type, 1))
            : 0;

    public MineBuildingInfo GetMineBuildingInfo(MapItemDefinition mapItemDefinition) =>
        _buildingInfoManager.GetMineBuildingInfo(mapItemDefinition.ItemSubType);

    /// <summary>
    /// Null if the map has no model or the mine isn't in it. Unlike CheckInitial this creates
    /// nothing.
    /// </summary>
    public MineModel? GetMineModel(MapItemDefinition mapItemDefinition) => GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id);

    public bool BuyMissingEquipmentInfo(MineEquipmentInfo equipment, MapItemDefinition mapItemDefinition, int price)
    {
        const int reason = LogConstants.MINE_BUY_MISSING_INGREDIENTS;
        // Payment and tool go into one deal, so that neither happens without the other: a price of
        // 30 makes -30 gems and +1 tool. The price is used as it was passed in, not worked out
        // anew.
        ExchangeData[] deal = [new(ExchangeType.Score, ScoreType.Gem, -price), new(ExchangeType.ResourceItem, equipment.Type, 1)];
        if (!_exchangeManagerWrapper.ProcessAtomic(deal, reason, GetMineBuildingInfo(mapItemDefinition).Id)) return false;
        LogManager.LogAction(reason, equipment.Type, ExtraOf(equipment));
        return true;
    }

    public bool TryStartMining(MapItemDefinition mapItemDefinition, MineEquipmentInfo equipment, out StartMineFailReason failReason)
    {
        // The reason covers just level and stock. It stays None when the model is missing or the
        // exchange refuses the tool, so callers must go by the returned bool.
        failReason = CheckStart(equipment);
        if (failReason != StartMineFailReason.None || GetMineModel(mapItemDefinition) is not { } mine) return false;
        var tool = new ExchangeData(ExchangeType.ResourceItem, equipment.Type, -1);
        // The tool is paid before anything is drawn; if that fails, the mine gets no finds.
        if (!_exchangeManagerWrapper.ProcessAtomic(tool, LogConstants.MINE_STARTED, equipment.Type)) return false;

        LogManager.LogAction(LogConstants.MINE_STARTED, equipment.Type);
        // Added to what is there, so finds that were not fetched yet are kept.
        mine.WaitingClaimsRewards.AddRange(GenerateMineRewards(equipment));
        LogManager.LogAction(LogConstants.MINE_COMPLETED, GetMineBuildingInfo(mapItemDefinition).Id, ExtraOf(equipment));
        // Saved before the signal, so that its listeners meet a model that already holds the new
        // finds.
        Save();
        _signalBus.Fire(new MineStartedSignal(mapItemDefinition));
        return true;
    }

    public bool CanClaimSlotReward(MineModel mineModel, MineSlotReward slotReward, out ClaimMineRewardFailReason failReason)
    {
        // Whether the find is still there is asked first, so that one already fetched isn't put to
        // the capacity check at all.
        failReason = !mineModel.WaitingClaimsRewards.Contains(slotReward) ? ClaimMineRewardFailReason.SlotNotExist
            : !_capacityCheckerManager.CanCommit(slotReward.Rewards, Source, notifyFails: true) ? ClaimMineRewardFailReason.CannotCommit
            : ClaimMineRewardFailReason.None;
        return failReason == ClaimMineRewardFailReason.None;
    }

    public bool TryClaimSlotRewards(MapItemDefinition mapItemDefinition, MineSlotReward slotReward,
        out ClaimMineRewardFailReason failReason)
    {
        // Holds for a mine without a model, where CanClaimSlotReward isn't reached to set a
        // reason.
        failReason = ClaimMineRewardFailReason.SlotNotExist;
        if (GetMineModel(mapItemDefinition) is not { } mine || !CanClaimSlotReward(mine, slotReward, out failReason)) return false;
        // The exchange can still refuse after the check. The find then stays in the mine and can
        // be claimed later.
        if (!_exchangeManagerWrapper.ProcessAtomic(slotReward.Rewards, LogConstants.MINE_CLAIMED,
            slotReward.Rewards.FirstOrDefault()?.SubType ?? 0))
        {
            failReason = ClaimMineRewardFailReason.CannotCommit;
            return false;
        }
        foreach (var reward in slotReward.Rewards) LogManager.LogAction(LogConstants.MINE_CLAIMED, reward.SubType);
        mine.WaitingClaimsRewards.Remove(slotReward);
        Save();
        // The count is taken after the removal, so it says how many finds are left; 0 means that
        // the mine is empty.
        _signalBus.Fire(new MineClaimedSignal(mapItemDefinition, slotReward, mine.WaitingClaimsRewards.Count));
        return true;
    }

    public bool TryClaimAllRewards(MapItem mapItem, out ClaimMineRewardFailReason failReason, Action<MineSlotReward> onClaimed)
    {
        failReason = ClaimMineRewardFailReason.None;
        // A copy, because each successful claim removes its find from the model's own list.
        // Without a model or finds the loop doesn't run, and the result is true.
        var finds = GetMineModel(mapItem.Definition)?.WaitingClaimsRewards.ToList() ?? [];
        for (var i = finds.Count - 1; i >= 0; i--)
        {
            if (!TryClaimSlotRewards(mapItem.Definition, finds[i], out failReason)) return false;
            // The claim itself is done by now; only the callback waits. Three finds are claimed as
            // 2, 1, 0 with delays of 0.2, 0.1 and 0 seconds, so the callbacks come in slot order.
            // If a later claim fails, the callbacks of those already claimed still come.
            StartRoutine(CallLater(i * SecondsBetweenFinds, finds[i], onClaimed));
        }
        return true;
    }

    public List<MineSlotReward> GenerateMineRewards(MineEquipmentInfo equipment)
    {
        var finds = new List<MineSlotReward>();
        // The order is the index of the slot, not of the find: if the second of three slots yields
        // nothing, the finds have 0 and 2. The rewards are cloned so that a find doesn't hold the
        // list that belongs to the content.
        foreach (var (order, slot) in equipment.MineEquipmentSlots.Index())
            if (slot.RandomRewards.GetWeightedRandom()?.Rewards is { Count: > 0 } drawn) finds.Add(new(order, drawn.CloneExchangeList()));
        return finds;
    }

    /// <summary>
    /// A tool that several kinds of mine use appears more than once in the list.
    /// </summary>
    public List<int>? GetMineEquipmentsSubTypes() =>
        IsMineAvailable() ? null : [.. MineInfos.SelectMany(info => info.MineEquipmentInfos).Select(equipment => equipment.Type)];

    /// <summary>
    /// The type is checked first, so that only the subtype of a mine is looked up in the mine
    /// table.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.MineBuilding
            && _buildingInfoManager.GetMineBuildingInfo(building.ItemSubType).GetRewards().HasGoods(goods);

    protected override Dictionary<string, WispMinesOfMapData> MapsIn(WispMinesByMapData record) => record.MinesOfMapDict;
    protected override MapMinesModel Read(string mapIndex, WispMinesOfMapData saved) => new(mapIndex, saved);
    protected override WispMinesOfMapData? Write(MapMinesModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    /// <summary>
    /// Where several entries share a Type, the first stands for all of them.
    /// </summary>
    private IEnumerable<MineBuildingInfo> MineInfos =>
        _buildingInfoManager.GetMineBuildingInfoCollection().MineBuildings.DistinctBy(info => info.Type);

    private static Dictionary<string, object?> ExtraOf(MineEquipmentInfo equipment) =>
        new() { ["mine.equipment"] = equipment.Type };

    private static IEnumerator CallLater(float seconds, MineSlotReward find, Action<MineSlotReward> onClaimed)
    {
        if (seconds > 0) yield return Wait.Seconds(seconds);
        onClaimed(find);
    }

    private StartMineFailReason CheckStart(MineEquipmentInfo equipment)
    {
        // The level goes before the stock: a player who lacks both the level and the tool is told
        // of the lock.
        if (_levelManager.GetLevel() < equipment.UnlockLevel) return StartMineFailReason.MineEquipmentLock;
        return _inventoryManager.GetValue(ExchangeType.ResourceItem, equipment.Type) > 0
            ? StartMineFailReason.None
            : StartMineFailReason.NotEnoughMineEquipment;
    }

    private void CloseBuildingLockedByLevel(MineModel mine, MineBuildingInfo info)
    {
        // Keeps repeated calls of CheckInitial from reporting and saving when there is nothing to
        // give back.
        if (mine.WaitingClaimsRewards.Count == 0) return;
        LevelClosePayout.Report(info);
        // SelectMany is lazy and reads the list only while it is gone through, so clearing the
        // list first would leave nothing to give back.
        _levelClosePayout.GiveBack(info, mine.WaitingClaimsRewards.SelectMany(find => find.Rewards));
        mine.WaitingClaimsRewards.Clear();
        Save();
    }

    /// <summary>
    /// Only the home island counts, while the player is there. A mine that their level doesn't open yet is no reason to hold
    /// back tools; one that they could mend and haven't is.
    /// </summary>
    private bool IsMineAvailable()
    {
        if (!_mapLoadManager.IsActiveMapBase()) return false;
        var items = _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapItemDefinitionsByDefinitionId ?? [];
        // Ids in the saved model that have no definition on the map become null here, and OfType
        // drops them.
        var mines = GetModel(MapTypeHelper.BaseMapIndex)?.ModelDataById.Keys.Select(id => items.GetValueOrDefault(id))
            .OfType<MapItemDefinition>().ToList() ?? [];
        // One mine that is open but not mended makes this false, even if another is ready. If the
        // level opens none of them, it is true as long as there is at least one mine.
        return mines.Count > 0 && !mines.Exists(mine =>
            _levelClosePayout.IsOpen(GetMineBuildingInfo(mine)) && !_restorationManager.IsRestorationFinished(mine));
    }
}
