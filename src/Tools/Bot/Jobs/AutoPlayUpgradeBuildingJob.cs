/*
 * Raises a building to the wanted stage by pressing the buttons a player would press. JobRoutine
 * ends at once if the stage is reached; otherwise it collects what is missing, checks again and
 * only then upgrades. Collecting and upgrading both go through the production popup to the upgrade
 * popup, and each step reads the popup handler's active popup to learn whether the step before
 * worked. The expected popup type has to be set before the tap or click that opens a window,
 * because the handler clears away windows it doesn't expect.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Builds a workshop on by a step, through its windows.</summary>
public sealed class AutoPlayUpgradeBuildingJob : AutoPlayJob<AutoPlayUpgradeBuildingJobParameters>
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private MapItemDefinition Building => Job.Building.Definition;

    /// <summary>
    /// Worked out anew at each read, so the second check in JobRoutine sees what was collected. No
    /// manager for this item type, or no progress model, gives false.
    /// </summary>
    private bool CanUpgrade =>
        _buildingUpgradeManager.GetIUpgradeableBuildingManager(Building.ItemType)?.GetPartialProgressModel(Building) is { } model
        && _partialProgressManager.IsModelCompletable(model) && _buildingUpgradeManager.CanUpgradeBuilding(Building);

    protected override IEnumerator JobRoutine()
    {
        if (IsNeedSatisfied())
        {
            OnJobProcessDone();
            yield break;
        }

        AnimateJobStartToolTip();
        if (!CanUpgrade)
        {
            yield return FindIngredients();
            yield return Wait.Seconds(0.5f);
        }

        // Missing the upgrade is a failure only while the stage is still below the target; a
        // building that got there meanwhile passes.
        if (CanUpgrade) yield return JobSpecificProcess(UpgradeRoutine());
        else if (!IsNeedSatisfied())
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.BuildingIsNotUpgraded, "Building: " + Building.Id);
        OnJobProcessDone();
    }

    /// <summary>
    /// A later stage counts as well: with a target of 2, stages 2 and 3 satisfy the need and stage
    /// 1 doesn't.
    /// </summary>
    protected override bool IsNeedSatisfied() => _buildingUpgradeManager.GetUpgradeStage(Building) >= Job.TargetStage;
    protected override void AnimateJobStartToolTip() => ToolTips.Animate(AutoPlayToolTipReason.UpgradeMapItemStart, Building.Id ?? "", 1);

    private IEnumerator FindIngredients()
    {
        yield return JobSpecificProcess(OpenBuildingPopupRoutine());
        yield return Wait.Seconds(0.5f);
        if (_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup is not ProductionPopup)
            _autoPlayFailureHandler.ThrowException("Expected Popup is Not Open");
        yield return OpenUpgradePopup();
        if (_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup is not BuildingUpgradePopup popup) yield break;
        var owner = popup.Data.UpgradeableBuildingManager;
        // The present stage is the index of the next step's cost, so at stage 1 entry [1] is read.
        var needed = owner.GetUpgradeInfoList(Building)[owner.GetStage(Building)].RequiredItems;
        _popupManager.HideActivePopups();
        yield return Wait.Seconds(0.5f);
        foreach (var item in needed)
            if (!_autoPlayUtils.IsNeededResourceSatisfied(item)) yield return Collect(item);
    }

    private IEnumerator OpenBuildingPopupRoutine()
    {
        _popupManager.HideActivePopups();
        _autoPlayPopupHandler.SetExpectedPopupType(typeof(ProductionPopup));
        // Taps once a second until the popup is there or the tries are used up. It ends quietly
        // either way, so callers must check the active popup themselves.
        for (var tries = 0; tries < JOB_TRY_LIMIT && !_autoPlayPopupHandler.IsRelatedPopupActive(); tries++)
        {
            _signalBus.Fire(new MapItemTouchSuccessSignal(Job.Building));
            yield return Wait.Seconds(1);
        }
    }

    private IEnumerator OpenUpgradePopup()
    {
        if (_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup is not ProductionPopup popup) yield break;
        // The first window used up the earlier expectation, so the second one needs its own.
        _autoPlayPopupHandler.SetExpectedPopupType(typeof(BuildingUpgradePopup));
        popup.GetUpgradeButton().Clicked.Invoke();
        yield return Wait.Seconds(0.5f);
    }

    private IEnumerator UpgradeRoutine()
    {
        yield return OpenBuildingPopupRoutine();
        yield return OpenUpgradePopup();
        // Without the upgrade popup nothing is clicked, and the job still goes on to its end.
        if (_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup is not BuildingUpgradePopup popup) yield break;
        yield return Wait.Seconds(0.5f);
        popup.GetUpgradeButtonClickedEvent().Invoke();
        yield return Wait.Seconds(1);
        _popupManager.HideActivePopups();
    }
}
