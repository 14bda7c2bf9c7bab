/*
 * Keeps the number of energy stages the player has bought and what is already paid towards the
 * next, both in _stageModel, which LoadData fills from the record and SaveData writes back. The
 * maximum itself is not held here: it is read from the EnergyHandler and changed through the
 * exchange or the inventory. PartialGiveIngredients collects the price, and UpgradeEnergyCapacity
 * then raises the stage, starts a new payment and grants the increase. PrepareForPlay adds up what
 * the maximum should be and corrects the counter if it differs.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Player;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Energy;

public sealed class MainEnergyCapacityManager : Manager, IEnergyCapacityManager, INeededForPlay, IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManager = null!;
    [Inject] private readonly ExchangeManager _promises = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly EnergyCapacityStageInfoProvider _stageInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly EnergyHandler _energyHandler = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;

    /// <summary>
    /// Stands at stage 0 until LoadData replaces it, so the stage means nothing before then.
    /// </summary>
    private EnergyCapacityStageModel _stageModel = new(0);

    public int Stage => _stageModel.Stage;
    public int NextStage => Stage + 1;
    public int MaxStage => _stageInfoProvider.GetMaxStage();
    public bool IsNextStageLevelReached => _levelManager.GetLevel() >= GetNextStageUnlockLevel;
    /// <summary>
    /// With no stage left this is int.MaxValue, so the level check above fails instead of needing a
    /// case of its own.
    /// </summary>
    public int GetNextStageUnlockLevel => NextStageInfo?.UnlockLevel ?? int.MaxValue;

    protected override bool IsUseAssetLoader => false;

    /// <summary>The period in it belongs to the <see cref="EnergyHandler"/>.</summary>
    private WispEnergyCapacityData? Record =>
        _dataManager.GetData<WispEnergyCapacityData>(WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY);

    /// <summary>
    /// Null at the last stage. The members that read it then fall back: an increase of 0, no
    /// requirements, an unlock level out of reach.
    /// </summary>
    private EnergyCapacityStageInfo? NextStageInfo => IsMaxStageReached() ? null : _stageInfoProvider.GetStageInfo(NextStage);

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _stageInfoProvider, _dataManager, _exchangeManager, _requiredAmountChecker, _inventoryManager, _experienceManager,
        _taskNotifyService, _configurationManager, _partialProgressManager,
    ];

    public int GetEnergyCapacity() => _energyHandler.MaxAmount;
    public int GetNextStageEnergyCapacity() => GetEnergyCapacity() + GetNextStageEnergyCapacityIncrease();
    public bool IsMaxStageReached() => Stage >= MaxStage;
    public int GetNextStageEnergyCapacityIncrease() => NextStageInfo?.CapacityIncrease ?? 0;
    public IReadOnlyList<ExchangeData>? GetNextStageUpgradeRequirements() => NextStageInfo?.UpgradeRequirements;
    public bool CanUpgradeEnergyCapacity() => !IsMaxStageReached() && IsNextStageLevelReached;

    /// <summary>
    /// Though it reads like a plain question, it goes through GetPartialProgressModel, which saves
    /// if the requirements have changed.
    /// </summary>
    public bool IsUpgradeRequirementsMet() =>
        !IsMaxStageReached() && _partialProgressManager.IsModelCompletable(GetPartialProgressModel(null));

    public bool IsUpgradeRequirementsMet(int exchangeType) =>
        GetNextStageUpgradeRequirements() is { } requirements && _requiredAmountChecker.IsRequirementsMetByType(requirements, exchangeType);

    /// <summary>
    /// Call it once the level is reached and the price is paid, as it takes no payment itself.
    /// </summary>
    public void UpgradeEnergyCapacity()
    {
        // Has to be read before the stage goes up. At stage 2 this is the increase of stage 3;
        // after Stage++ the same call would give that of stage 4.
        var increase = GetNextStageEnergyCapacityIncrease();
        LogManager.LogAction(LogConstants.ENERGY_CAPACITY_UPGRADED, NextStage);

        // The stage is saved first, and with it that nothing is paid for the next one: whoever hears of the new maximum may ask.
        _stageModel.Stage++;
        RefreshPartialProgressModel();
        _exchangeManager.ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.MaxEnergy, increase), LogConstants.ENERGY_CAPACITY_UPGRADED, increase);
        _taskNotifyService.NotifyProgress(TaskType.EnergyCapacityUpgrade, new KeyValueParameters(), 1, QuestNotifyStrategy.Adding);
        _signalBus.Fire(new EnergyCapacityUpgradedSignal(Stage, increase));
    }

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(GetPartialProgressModel(mapItemDefinition), givenIngredients,
            LogConstants.ENERGY_PARTIAL_COMPLETE, 0);
        Save();
    }

    /// <summary>
    /// Brings the stored payment in line with the present requirements before anyone uses it, and
    /// saves only if that changed something.
    /// </summary>
    public PartialProgressModel GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        var model = _stageModel.PartialProgressModel;
        if (_partialProgressManager.CheckAndFixChangedRequirements(model, GetNextStageUpgradeRequirements())) Save();
        return model;
    }

    public int GetEnergyAddPeriod() => _energyHandler.EnergyAddPeriod;
    public void SetEnergyAddPeriod(int period) => _energyHandler.SetAddPeriod(period);

    public void PrepareForPlay() => FixMaxEnergy(_buffManager);

    /// <summary>
    /// Works out the maximum from its sources, not from the counter, so running it twice changes
    /// nothing more. Without a buff manager the buffs count as 0.
    /// </summary>
    public void FixMaxEnergy(IBuffManager? buffManager)
    {
        var maxEnergyBaseValue = EnergyKeys.BaseMaximum(_configurationManager);
        // With a base of 50, 10 from levels, 15 from stages and 5 from a buff, this is 80. If 10
        // of that is still promised, the counter should show 70 for now, and the promise brings
        // the rest.
        var expected = maxEnergyBaseValue
            + _experienceManager.GetTotalEnergyIncrease(_levelManager.GetLevel())
            + _stageInfoProvider.GetTotalEnergyIncrease(Stage)
            + (buffManager?.GetTotalBuffValue<IncreaseEnergyCapBuffHandler>() ?? 0);
        var current = GetEnergyCapacity();

        // A level may have been reached whose rewards are still on their way to the counter.
        expected -= _promises.GetPromised(ExchangeType.Score, ScoreType.MaxEnergy);
        if (current == expected) return;
        LogManager.sendLogWarningEvent(
            "Max energy is incorrect.", LogPriority.HIGH, nameof(MainEnergyCapacityManager), nameof(FixMaxEnergy),
            new Dictionary<string, object?> { ["Old Energy"] = current, ["New Energy"] = expected });
        // Sets the whole value instead of adding the difference, so it mends a counter that is too
        // high as well as one too low.
        _inventoryManager.SetValue(ExchangeType.Score, ScoreType.MaxEnergy, expected);
    }

    /// <summary>
    /// The stage goes to 0 first, because the new payment model takes its requirements from the
    /// stage after the current one.
    /// </summary>
    public IEnumerator ResetData()
    {
        _stageModel.Stage = 0;
        RefreshPartialProgressModel();
        SetEnergyAddPeriod(0);
        yield break;
    }

    /// <summary>
    /// Starts from the existing record, since the period in it is not this class's own and a blank
    /// record would lose it.
    /// </summary>
    public override void SaveData(bool isImmediate)
    {
        var record = Record ?? new();
        _stageModel.WriteTo(record);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY, record, isImmediate);
    }

    /// <summary>
    /// The stage must be in place before the payment model is made, as it decides the requirements.
    /// A record without caps gets a fresh model.
    /// </summary>
    public override void LoadData()
    {
        _stageModel = new(Record ?? new());
        if (_stageModel.PartialProgressModel.Caps.Count == 0)
            _stageModel.SetPartialProgressData(new PartialProgressModel(GetNextStageUpgradeRequirements()));
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Drops whatever was paid so far and starts on the price of NextStage, so call it only after
    /// Stage has its new value.
    /// </summary>
    private void RefreshPartialProgressModel()
    {
        _stageModel.SetPartialProgressData(new PartialProgressModel(GetNextStageUpgradeRequirements()));
        Save();
    }
}
