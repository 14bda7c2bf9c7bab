/*
 * Restores a ruin by working through its remaining stages. For each stage JobRoutine checks
 * whether the requirements are met, has FindIngredients collect them if not, and then lets
 * RestoreRoutine press the button in the popup. The partial progress model decides whether a stage
 * can be completed, and the popup has to be shown once for that model to exist. Only the check
 * after the last stage tells whether the job is done or has failed.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Mends a ruin, stage by stage, and finds what each of them takes.</summary>
public sealed class AutoPlayRestoreMapItemJob : AutoPlayJob<AutoPlayRestoreMapItemJobParameters>
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;

    private MapItemDefinition Ruin => Job.MapItem.Definition;

    /// <summary>
    /// Without a progress model this is false, which sends JobRoutine to FindIngredients, where the
    /// popup is opened.
    /// </summary>
    private bool IsCompletable =>
        _restorationManager.GetPartialProgressModel(Ruin) is { } model && _partialProgressManager.IsModelCompletable(model);

    protected override IEnumerator JobRoutine()
    {
        if (IsNeedSatisfied())
        {
            OnJobProcessDone();
            yield break;
        }

        AnimateJobStartToolTip();
        // The amount is read once, so three open stages give three passes, whether or not each of
        // them restores something.
        for (var remaining = _restorationManager.GetRemainingStageAmount(Ruin); remaining > 0; remaining--)
        {
            yield return Wait.Seconds(0.75f);
            if (!IsCompletable) yield return FindIngredients();
            // Asked again because collecting may have fallen short; the pass then restores
            // nothing, and the final check notices.
            if (IsCompletable) yield return JobSpecificProcess(RestoreRoutine());
        }

        if (!IsNeedSatisfied())
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.BuildingIsNotRestored, "Building: " + Ruin.Id);
        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _restorationManager.IsRestorationFinished(Ruin);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.RestoreStart, "Restorable Building: " + Ruin.Id, 1);

    /// <summary>The window makes the list of what is owed.</summary>
    private IEnumerator FindIngredients()
    {
        OpenPopup();
        yield return Wait.Seconds(1.25f);
        // The popup was needed only for its list, and is closed before other jobs use the screen.
        _popupManager.HideActivePopups();
        // The owed list is fetched anew on each pass, so requirements completed meanwhile drop
        // out.
        for (var tries = 0; tries < JOB_TRY_LIMIT && !IsCompletable; tries++)
            foreach (var requirement in GetOwed())
                if (!_autoPlayUtils.IsNeededResourceSatisfied(requirement)) yield return Collect(requirement);
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>
    /// Falls back to the full requirement as long as there is no progress model, and to an empty
    /// list if there is none either.
    /// </summary>
    private List<ExchangeData> GetOwed() => _restorationManager.GetPartialProgressModel(Ruin) is { } model
        ? _partialProgressManager.GetIncompleteRequirements(model)
        : _restorationManager.GetRestorationRequirement(Ruin) ?? [];

    /// <summary>
    /// Reuses an open popup instead of showing a second one.
    /// </summary>
    private RestorationPopup? OpenPopup() =>
        _popupManager.GetActivePopup<RestorationPopup>()
            ?? _autoPlayPopupHandler.ShowPopup<RestorationPopup>(new RestorationPopupData(Job.MapItem));

    private IEnumerator RestoreRoutine()
    {
        OpenPopup();
        yield return Wait.Seconds(1);
        // Looked up again after the wait, as the popup may not be there; the stage is then
        // finished through the manager. A visible blueprint button goes before the restore button.
        if (_popupManager.GetActivePopup<RestorationPopup>() is not { } popup)
            _restorationManager.FinishRestorationStage(Ruin, payRequirementsImmediately: false);
        else if (popup.BlueprintBuyButton.Object.ActiveSelf) popup.BlueprintBuyButtonClick();
        else popup.RestoreButtonClick();
    }
}
