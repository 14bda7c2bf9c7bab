/*
 * Keeps how much the storage holds, how much of that is filled, and what was already paid towards
 * the next stage. InitializeManager works all three out from the saved record, and signals keep
 * them current afterwards. A change in goods is added as a difference, while a new stage
 * recalculates the capacity and starts the payments afresh. Changes are passed on by signals,
 * which the bar and the popup listen to.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Storage;

public sealed class MainInventoryCapacityController : Manager, IInventoryCapacityController
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly InventoryStageInfoProvider _inventoryStageInfoProvider = null!;
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;
    [Inject] private readonly IInventoryCapacityBoundChecker _inventoryCapacityBoundChecker = null!;
    [Inject] private readonly InventoryUpgradeController _inventoryUpgradeController = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;

    private PartialProgressModel _partialProgressModel = new();
    /// <summary>
    /// The stage that _partialProgressModel was made for. When it differs from the current stage,
    /// the model is out of date.
    /// </summary>
    private int _countedStage;

    public int Capacity { get; private set; }
    public int FilledCapacity { get; private set; }
    public int NextInventoryStageCapacity { get; private set; }

    protected override bool IsUseAssetLoader => false;

    private WispInventoryData Record => _dataManager.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _dataManager, _inventoryStageInfoProvider, _inventoryStageManager, _inventoryCapacityBoundChecker, _inventoryUpgradeController,
        _buffManager,
    ];

    /// <summary>
    /// CapacityOf reads the buff afresh, so a call after a buff has changed brings the capacity up
    /// to date. Before the manager is ready there is nothing to do, as InitializeManager does the
    /// same sum.
    /// </summary>
    public void CheckCapacity()
    {
        if (IsReady()) UpdateCapacity(_inventoryStageManager.CurrentStage);
    }

    /// <summary>Any capacity, for the staff's tools.</summary>
    public void SetCapacity(int capacity)
    {
        if (capacity == Capacity) return;
        var oldCapacity = Capacity;
        Capacity = capacity;
        _signalBus.Fire(new InventoryCapacityUpdatedSignal(oldCapacity, capacity));
    }

    /// <summary>
    /// A new stage replaces the model first; only then is it compared with the requirements as they
    /// stand, and saved if that changed it.
    /// </summary>
    public PartialProgressModel GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        RefreshPartialProgress();
        if (_partialProgressManager.CheckAndFixChangedRequirements(
            _partialProgressModel, _inventoryUpgradeController.GetUpgradeRequirements())) Save();
        return _partialProgressModel;
    }

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(
            GetPartialProgressModel(mapItemDefinition), givenIngredients, LogConstants.INVENTORY_PARTIAL_COMPLETE,
            _inventoryStageManager.CurrentStage);
        Save();
    }

    public void RefreshPartialProgress()
    {
        // Quests hear of a new stage before the signal is sent, and windows may ask at once.
        if (_countedStage == _inventoryStageManager.CurrentStage) return;
        _countedStage = _inventoryStageManager.CurrentStage;
        _partialProgressModel = new PartialProgressModel(_inventoryUpgradeController.GetUpgradeRequirements());
        Save();
    }

    public override void SaveData(bool isImmediate)
    {
        // The record also holds the stage and the goods, so it is fetched and given one new value
        // instead of being built anew.
        var record = Record;
        record.PartialProgress = _partialProgressModel.ConvertToWisp();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        var saved = new PartialProgressModel(Record.PartialProgress);
        // No caps means that no payment plan was saved yet, so one is made from the current
        // requirements.
        _partialProgressModel =
            saved.Caps.Count > 0 ? saved : new PartialProgressModel(_inventoryUpgradeController.GetUpgradeRequirements());
        // Without this the first RefreshPartialProgress would see a new stage and throw away the
        // payments just loaded.
        _countedStage = _inventoryStageManager.CurrentStage;
        Capacity = CapacityOf(_inventoryStageManager.CurrentStage);
        NextInventoryStageCapacity = CapacityOf(_inventoryStageManager.NextStage);
        // The record's keys are item types written as text; a key that is no number is left out of
        // the sum.
        FilledCapacity = Record.ResourceItem
            .Where(entry => int.TryParse(entry.Key, CultureInfo.InvariantCulture, out var item)
                && _inventoryCapacityBoundChecker.IsCapacityBoundExchange(ExchangeType.ResourceItem, item))
            .Sum(entry => entry.Value);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<InventoryUpgradedSignal>(OnInventoryUpgraded);
        SetManagerReady();
        yield break;
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (!_inventoryCapacityBoundChecker.IsCapacityBoundExchange(signal.Type, signal.SubType)) return;
        var oldFilledCapacity = FilledCapacity;
        // Going from 10 pieces to 7 adds -3, so the whole inventory needn't be summed again.
        FilledCapacity += signal.Current - signal.Old;
        _signalBus.Fire(new InventoryFilledCapacityUpdatedSignal(oldFilledCapacity, FilledCapacity));
    }

    private void OnInventoryUpgraded(InventoryUpgradedSignal signal)
    {
        UpdateCapacity(signal.NewStage);
        RefreshPartialProgress();
    }

    private void UpdateCapacity(int stage)
    {
        // This comes before SetCapacity, which fires the signal: a listener that reads the next
        // capacity then gets the new one. At the last stage both are equal.
        NextInventoryStageCapacity = CapacityOf(_inventoryStageManager.NextStage);
        SetCapacity(CapacityOf(stage));
    }

    // Single precision, as the designers' tables are made for it.
    private int CapacityOf(int stage)
    {
        // The buff is a share on top of the table's value: 0.25 on a capacity of 50 gives 62.5,
        // rounded down to 62. A stage without a row gives 0.
        var bonus = _buffManager.GetBuff(BuffType.InventoryCapacity);
        return (int)MathF.Floor((bonus + 1) * (_inventoryStageInfoProvider.GetStageInfo(stage)?.Capacity ?? 0));
    }
}
