/*
 * Plays one encounter through its popup until the encounter manager calls it completed. The
 * routine reveals the place, finds the map item, builds the popup's data and lets Help press the
 * buttons. Success is judged by the manager and not by the popup, so a popup that didn't open or
 * closed early ends in the same check. An encounter completed before is done at once, without a
 * popup.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Helps somebody on the island, turn by turn.</summary>
public sealed class AutoPlayCompleteEncounterJob : AutoPlayJob<AutoPlayCompleteEncounterJobParameters>
{
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    protected override IEnumerator JobRoutine()
    {
        if (!IsNeedSatisfied())
        {
            AnimateJobStartToolTip();
            yield return Reveal(Job.MapIndex, Job.EncounterDefinition.Rect.Position);
            // Looked up only after the reveal, and needed for the popup's data. Without it the
            // failure is reported and the routine ends here, before OnJobProcessDone.
            if (_autoPlayUtils.GetMapItemById(Job.EncounterDefinition.Id) is not { } somebody)
            {
                _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
                yield break;
            }

            var info = _encounterManager.GetEncounterInfo(Job.EncounterDefinition.ItemSubType);
            var data = new EncounterPopupData(somebody, info, _encounterManager.GetOrCreateEncounterModel(Job.EncounterDefinition));
            // If no popup comes, Help is left out and the check below reports the encounter as not
            // completed.
            if (_autoPlayPopupHandler.ShowPopup<EncounterPopup>(data) is { } popup) yield return JobSpecificProcess(Help(popup, info));
            if (!IsNeedSatisfied())
                _autoPlayFailureHandler.ThrowException(
                    AutoPlayFailureReasons.EncounterNotCompleted, "Encounter: " + Job.EncounterDefinition.Id);
            if (_popupManager.IsOpen<EncounterPopup>()) _popupManager.Hide<EncounterPopup>();
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _encounterManager.IsEncounterCompleted(Job.EncounterDefinition);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.CompleteEncounterStart, "Encounter: " + Job.EncounterDefinition.Id, 1);

    /// <summary>Each turn takes as long as its wheel spins; only then the next one can be paid.</summary>
    private IEnumerator Help(EncounterPopup popup, EncounterInfo info)
    {
        yield return Wait.Seconds(0.75f);
        if (popup.InfoViewRoot.Object.ActiveSelf) // shown once, with the first who takes several turns
        {
            popup.InfoOkButton.Clicked.Invoke();
            yield return Wait.Seconds(0.75f);
        }

        // Three things end the turns: the try limit, a popup that is gone, or the encounter being
        // completed.
        for (var turns = 0; turns < JOB_TRY_LIMIT && popup.IsAlive() && !IsNeedSatisfied(); turns++)
        {
            // Added anew before each turn, so that the turn can be paid whatever the player holds.
            _autoPlayUtils.CheatAddItem(info.EnergyBasedPlayerActionPool.Requirement, AutoPlayCheatReasons.GetEncounterRequirement);
            popup.EnergySpendButton.Clicked.Invoke();
            // After this pause the turn counts as over when the close button can be used again,
            // the reward is shown or the popup is gone. Without the last two the loop could wait
            // for a button that doesn't come back.
            yield return Wait.Seconds(0.75f);
            while (popup.IsAlive() && !popup.CloseButton.Interactable && !popup.RewardStateRoot.Object.ActiveSelf) yield return null;
        }

        yield return Wait.RealSeconds(0.75f); // sooner it would count as a second click on the button that helped
        // Only a reward on show can be claimed; after a run that hit the limit there may be none.
        if (!popup.IsAlive() || !popup.RewardStateRoot.Object.ActiveSelf) yield break;
        popup.ClaimButton.Clicked.Invoke();
        yield return Wait.Seconds(0.75f);
    }
}
