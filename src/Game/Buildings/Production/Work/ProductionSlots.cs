/*
 * Counts the places of a workshop, prices them and adds new ones. What a workshop has is the
 * number of slots in its model; what it is granted is the initial count plus its AddSlot buffs.
 * RefreshSlots adds places until the first reaches the second, while CompensateGemPurchasedSlots
 * raises the building until the second reaches the first. New places, bought or granted, go
 * through Add, which saves and then tells the others.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>How many places a workshop has, and how it gets more.</summary>
internal sealed class ProductionSlots
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly WorkshopSteps _steps = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ProductionSettings _settings = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _slotsAreGemPurchasable;

    /// <summary>Only the staff can switch it on: players get places by improving the workshop.</summary>
    public void SetSlotsAreGemPurchasable(bool arePurchasable) => _slotsAreGemPurchasable = arePurchasable;

    public int GetInitialSlotCount(MapItemDefinition building) => InfoOf(building).InitialSlotCount;
    public int GetMaxSlotCount(MapItemDefinition building) => InfoOf(building).MaxSlotCount;
    public int GetSlotCountAddedByUpgrades(MapItemDefinition building) => (int)_buffManager.GetBuff(building, BuffType.AddSlot);
    public bool CanAddNewSlot(MapItemDefinition building) => CountOf(building) < GetMaxSlotCount(building);
    public bool CanPurchaseNewSlot(MapItemDefinition building) => CanAddNewSlot(building) && _slotsAreGemPurchasable;

    /// <summary>
    /// Places beyond the initial ones set the exponent, whether bought or granted. With a base of
    /// 10, a factor K of 2 and a multiplier of 1, the first costs 10, the second 20 and the third
    /// 40.
    /// </summary>
    public int GetNewSlotGemAmount(MapItemDefinition building) =>
        _settings.GemsForNewSlot(InfoOf(building).NewSlotGemAmount, CountOf(building) - GetInitialSlotCount(building));

    public bool PurchaseNewSlot(MapItemDefinition building, int price)
    {
        if (_workshops.Find(building) is not { } model || !CanPurchaseNewSlot(building)) return false;
        var gems = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price);
        // Payment comes first, so a failed one leaves the workshop without a new place.
        if (!_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.PRODUCTION_PURCHASE_SLOT, (int)building.ItemType)) return false;
        Add(building, model, LogConstants.PRODUCTION_PURCHASE_SLOT);
        return true;
    }

    public void AddNewSlot(MapItemDefinition building)
    {
        if (_workshops.Find(building) is { } model) Add(building, model, LogConstants.PRODUCTION_ADD_SLOT);
    }

    public void RefreshSlots(MapItemDefinition building)
    {
        // With 2 initial places, 3 from buffs, a maximum of 4 and 3 present, min(5, 4) - 3 gives 1
        // to add. A negative result adds nothing, so surplus places stay. It is worked out once,
        // as the count grows inside the loop.
        var missing = Math.Min(GrantedTo(building), GetMaxSlotCount(building)) - CountOf(building);
        for (var i = 0; i < missing; i++) AddNewSlot(building);
    }

    public void CompensateGemPurchasedSlots(MapItemDefinition building)
    {
        if (_slotsAreGemPurchasable) return;
        // Goes on step by step, since a step may bring no place. It stops when the grant has
        // caught up or the building can't be upgraded further.
        while (GrantedTo(building) < CountOf(building) && _buildingUpgradeManager.CanUpgradeBuilding(building))
        {
            // Must precede the upgrade, because ProductionUpgrades.Upgrade clears the parts along
            // with the step.
            _steps.RefundParts(building);
            _buildingUpgradeManager.UpgradeTheBuilding(building);
        }
    }

    /// <summary>
    /// Gives the index of the next step with an AddSlot buff, or -1 if none is left. At stage 1,
    /// with such buffs in steps 0 and 3, it is 3. The check on the stage is needed because
    /// FindIndex throws when the start lies beyond the end of the list.
    /// </summary>
    public int GetNextAddSlotUnlockLevel(MapItemDefinition building)
    {
        var steps = InfoOf(building).UpgradeInfoList;
        var stage = _steps.GetStage(building);
        return stage >= steps.Count
            ? -1
            : steps.FindIndex(stage, step => step.Buffs.Exists(buff => _buffManager.GetBuffType(buff.BuffName) == BuffType.AddSlot));
    }

    private int GrantedTo(MapItemDefinition building) =>
        GetInitialSlotCount(building) + GetSlotCountAddedByUpgrades(building);
    private int CountOf(MapItemDefinition building) => _workshops.SlotsOf(building).Count;
    private ProductionBuildingInfo InfoOf(MapItemDefinition building) =>
        _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType);

    private void Add(MapItemDefinition building, ProductionModel model, int reason)
    {
        // Ids run from 0, so the fourth place gets 3. They are part of the timer keys, so two
        // places of one workshop must not share one.
        var slot = new ProductionSlotModel(model.Slots.Count);
        model.Slots.Add(slot);
        _workshops.Save();
        LogManager.LogAction(reason, model.Slots.Count, InfoOf(building).ExtraOf(building));
        _signalBus.Fire(new ProductionSlotAddedSignal(building, slot));
    }
}
