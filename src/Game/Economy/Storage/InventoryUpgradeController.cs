/*
 * Joins the player's stage with the stage table to tell what the next size costs and whether
 * stage, level and goods allow it. UpgradeInventory takes no payment and checks nothing; it moves
 * the stage and then fires the signal from which the capacity is worked out again.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>What the next size of the storage costs, and the step there once that is paid.</summary>
public sealed class InventoryUpgradeController : Service
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManager = null!;
    [Inject] private readonly InventoryStageInfoProvider _stageInfoProvider = null!;
    [Inject] private readonly IInventoryStageManager _stageManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_exchangeManager, _stageInfoProvider, _stageManager, _requiredAmountChecker];

    public IReadOnlyList<ExchangeData> GetUpgradeRequirements() =>
        _stageInfoProvider.GetStageInfo(_stageManager.CurrentStage)?.UpgradeRequirements ?? [];

    /// <summary>
    /// The first test is needed because at the last stage NextStage is the current stage, whose
    /// level would pass.
    /// </summary>
    public bool CanUpgradeInventory() => !_stageManager.IsMaxStageReached() && _stageManager.IsNextStageLevelReached();

    public bool IsUpgradeRequirementsMet() => _requiredAmountChecker.IsRequirementsMet(GetUpgradeRequirements());

    public bool IsUpgradeRequirementsMet(int requirementExchangeType) =>
        _requiredAmountChecker.IsRequirementsMetByType(GetUpgradeRequirements(), requirementExchangeType);

    /// <summary>Call it only after everything was paid.</summary>
    public void UpgradeInventory()
    {
        // The log gets the stage that is left, so it comes before the increase; the signal reads
        // CurrentStage afterwards and carries the new one.
        LogManager.LogAction(LogConstants.INVENTORY_UPGRADED, _stageManager.CurrentStage);
        _stageManager.IncreaseStage();
        _signalBus.Fire(new InventoryUpgradedSignal(_stageManager.CurrentStage));
    }
}
