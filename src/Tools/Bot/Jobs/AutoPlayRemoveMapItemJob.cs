/*
 * Clears one map item by tapping it, and learns from a signal when that is done. JobRoutine
 * subscribes, moves the view, gathers what the removal costs and triggers it, then ends while the
 * job is still open. The matching signal leads through End to EndJob, which waits for the cloud
 * calculations, reports the job done and stops the main routine. An item that can't be reached or
 * has gone is reported done by JobRoutine itself. Each way out has to drop the subscriptions, or a
 * late signal could finish the job twice.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>
/// Clears something as a player does who taps it. It is done when somebody has been there and worked; but also, with nothing cleared, if
/// nobody can get there or the thing has gone meanwhile.
/// </summary>
public sealed class AutoPlayRemoveMapItemJob : AutoPlayJob<AutoPlayRemoveMapItemJobParameters>
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _bubbles = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly MainCloudManager _mainCloudManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;

    private MapItem Item => Job.MapItem!;

    public override void StopProcess()
    {
        // Comes first, so that a signal can't start EndJob for a job that is being stopped.
        StopListening();
        base.StopProcess();
    }

    protected override IEnumerator JobRoutine()
    {
        if (Job.MapItem == null) _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        var definition = Item.Definition;
        // Nothing is subscribed yet, so this way out needs no StopListening.
        if (!IsReachableItem(definition))
        {
            OnJobProcessDone();
            yield break;
        }

        // Subscribed before the waits below, so that a removal that ends during them isn't missed.
        // Dynamite is told by another signal than the rest.
        if (definition.ItemType.IsDynamiteMapItem()) _signalBus.Subscribe<PowerUpUseCompleteSignal>(OnPowerUpCompleted);
        else _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(OnMapItemRemoveProcessEnded);
        AnimateJobStartToolTip();
        _autoPlayUtils.MoveAndNormalizedZoom(definition);
        yield return Wait.Seconds(0.5f);
        while (!IsNavigationCalculationsEnded()) yield return null;
        // The item may have vanished during the waits, and then no signal for it can be counted
        // on.
        if (!Item.IsThere)
        {
            StopListening();
            OnJobProcessDone();
            yield break;
        }

        yield return Pay(definition);
        yield return Wait.Seconds(0.5f);
        // Shows the bubble only if this item doesn't have the focus already. The check is repeated
        // below, and if the bubble still belongs to something else, the remove manager is called
        // directly.
        if (_bubbles.GetFocusedInteractionUI()?.MapItem != Item)
        {
            _bubbles.ShowFocusedBasicMapItemUI(Item);
            yield return Wait.Seconds(0.5f);
        }

        if (_bubbles.GetFocusedInteractionUI()?.MapItem == Item) _bubbles.OnRemoveItemClick(Item);
        else _mapItemRemoveManager.TryRemoveMapItem(Item, isApplicationQuiting: false, partialRemovable: true);
    }

    /// <summary>
    /// Has no say here: the signal decides when this job is done.
    /// </summary>
    protected override bool IsNeedSatisfied() => true;
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.RemoveMapItemStart, Item.Definition.Id ?? "", 0.3f);

    /// <summary>
    /// Finds what it takes. Gems are simply there, and so is energy for all of it: a player's last bit would clear only a part.
    /// </summary>
    private Wait Pay(MapItemDefinition definition)
    {
        // In these cases there is nothing to pay, and the caller just waits for the jobs already
        // given.
        if (definition.ItemType.IsInstantRemoveItem() || !_requirementChecker.HasRequirement(definition)
            || _mapItemInfoManager.GetInfo(definition) is not { } info) return AllJobs;
        // With 30 required and 12 there, 18 are added; with 40 there the result is -10 and nothing
        // is added.
        var missing = _mapItemRemoveManager.GetRequiredEnergy(definition) - _energyManager.GetEnergy(ScoreType.Energy);
        if (missing > 0)
            _autoPlayUtils.CheatAddItem(new(ExchangeType.Score, ScoreType.Energy, missing), AutoPlayCheatReasons.RemoveMapItem);
        var gems = new ExchangeData(ExchangeType.Score, ScoreType.Gem, info.GemRequirement);
        _autoPlayUtils.CheatAddMissingItem(gems, AutoPlayCheatReasons.ScoreTypeNeed);
        return _requirementChecker.IsInventoryItemRequirementReady(definition) ? AllJobs : Collect(info.NeededGoods!);
    }

    private bool IsNavigationCalculationsEnded() => !_mainCloudManager.IsAnyCalculationProcessing;

    private void OnMapItemRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        // Other items send this signal too, so only the one with this job's definition counts.
        if (signal.MapItem.Definition == Item.Definition) End();
    }

    private void OnPowerUpCompleted() => End();

    private void End()
    {
        // Unsubscribes before the step starts, so a second signal can't start another.
        StopListening();
        StartStep(EndJob());
    }

    private IEnumerator EndJob()
    {
        while (!IsNavigationCalculationsEnded()) yield return null;
        // StopProcess sets this to null; a job stopped during the wait must not be reported done.
        if (ActiveProcess == null) yield break;
        OnJobProcessDone();
        // The main routine may still be in one of its waits and would go on to tap an item that is
        // gone. EndJob runs in a routine of its own, so this doesn't cut it short.
        ActiveProcess.Stop();
    }

    /// <summary>
    /// Only one of the two is ever subscribed, and none before JobRoutine gets that far, so both
    /// are merely tried.
    /// </summary>
    private void StopListening()
    {
        _signalBus.TryUnsubscribe<PowerUpUseCompleteSignal>(OnPowerUpCompleted);
        _signalBus.TryUnsubscribe<MapItemRemoveProcessEndedSignal>(OnMapItemRemoveProcessEnded);
    }

    private bool IsReachableItem(MapItemDefinition definition) => _navigationManager.CanReach(definition);
}
