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
    [Inject] private readonly InventoryStageInfoProvider _stageInfoProvider = null!;
    [Inject] private readonly IInventoryStageManager _stageManager = null!;
    [Inject] private readonly IInventoryCapacityBoundChecker _boundChecker = null!;
    [Inject] private readonly InventoryUpgradeController _upgradeController = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;

    private PartialProgressModel _partialProgressModel = new();
    private int _countedStage;

    public int Capacity { get; private set; }
    public int FilledCapacity { get; private set; }
    public int NextInventoryStageCapacity { get; private set; }

    protected override bool IsUseAssetLoader => false;

    private WispInventoryData Record => _dataManager.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _stageInfoProvider, _stageManager, _boundChecker, _upgradeController, _buffManager];

    public void CheckCapacity()
    {
        if (IsReady()) UpdateCapacity(_stageManager.CurrentStage);
    }

    /// <summary>Any capacity, for the staff's tools.</summary>
    public void SetCapacity(int capacity)
    {
        if (capacity == Capacity) return;
        var oldCapacity = Capacity;
        Capacity = capacity;
        _signalBus.Fire(new InventoryCapacityUpdatedSignal(oldCapacity, capacity));
    }

    public PartialProgressModel GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        CountForPresentStage();
        if (_partialProgressManager.CheckAndFixChangedRequirements(_partialProgressModel, _upgradeController.GetUpgradeRequirements()))
            Save();
        return _partialProgressModel;
    }

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(
            GetPartialProgressModel(mapItemDefinition), givenIngredients, LogConstants.INVENTORY_PARTIAL_COMPLETE,
            _stageManager.CurrentStage);
        Save();
    }

    public override void SaveData(bool isImmediate)
    {
        var record = Record;
        record.PartialProgress = _partialProgressModel.ConvertToWisp();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        var saved = new PartialProgressModel(Record.PartialProgress);
        _partialProgressModel = saved.Caps.Count > 0 ? saved : new PartialProgressModel(_upgradeController.GetUpgradeRequirements());
        _countedStage = _stageManager.CurrentStage;
        Capacity = CapacityOf(_stageManager.CurrentStage);
        NextInventoryStageCapacity = CapacityOf(_stageManager.NextStage);
        FilledCapacity = Record.ResourceItem
            .Where(entry => int.TryParse(entry.Key, CultureInfo.InvariantCulture, out var item)
                && _boundChecker.IsCapacityBoundExchange(ExchangeType.ResourceItem, item))
            .Sum(entry => entry.Value);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<InventoryUpgradedSignal>(OnInventoryUpgraded);
        SetManagerReady();
        yield break;
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (!_boundChecker.IsCapacityBoundExchange(signal.Type, signal.SubType)) return;
        var oldFilledCapacity = FilledCapacity;
        FilledCapacity += signal.Current - signal.Old;
        _signalBus.Fire(new InventoryFilledCapacityUpdatedSignal(oldFilledCapacity, FilledCapacity));
    }

    private void OnInventoryUpgraded(InventoryUpgradedSignal signal)
    {
        UpdateCapacity(signal.NewStage);
        CountForPresentStage();
    }

    /// <summary>
    /// What was given for the last stage is spent. Quests hear of a new one before the signal is sent, and windows may ask at once.
    /// </summary>
    private void CountForPresentStage()
    {
        if (_countedStage == _stageManager.CurrentStage) return;
        _countedStage = _stageManager.CurrentStage;
        _partialProgressModel = new PartialProgressModel(_upgradeController.GetUpgradeRequirements());
        Save();
    }

    private void UpdateCapacity(int stage)
    {
        NextInventoryStageCapacity = CapacityOf(_stageManager.NextStage);
        SetCapacity(CapacityOf(stage));
    }

    // Single precision, as the designers' tables are made for it.
    private int CapacityOf(int stage)
    {
        var bonus = _buffManager.GetBuff(BuffType.InventoryCapacity);
        return (int)MathF.Floor((bonus + 1) * (_stageInfoProvider.GetStageInfo(stage)?.Capacity ?? 0));
    }
}
