/*
 * Feeds one furnace until its prize is complete, then claims the prize and checks that the needed
 * item came with it. Cook opens the popup and uses up the ingredients at hand. If that isn't
 * enough, the routine collects the missing food and cooks a second time. The end is learned from a
 * signal that sets _isFurnaceCompleted, which the feeding loop and the routine both read, so the
 * subscription must stand before the first ingredient goes in.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Feeds a fire or the fish until their prize comes.</summary>
public sealed class AutoPlayCookInFurnaceJob : AutoPlayJob<AutoPlayCookInFurnaceJobParameters>
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Set by the signal and not set back here, so one job stands for one prize.
    /// </summary>
    private bool _isFurnaceCompleted;

    private MapItemDefinition Furnace => Job.Furnace.Definition;

    /// <summary>
    /// A job stopped midway doesn't get to the unsubscribe in its routine, so the signal is let go
    /// here, too.
    /// </summary>
    public override void StopProcess()
    {
        _signalBus.TryUnsubscribe<FurnacePrizeProgressionCompletedSignal>(OnFurnaceCompleted);
        base.StopProcess();
    }

    protected override IEnumerator JobRoutine()
    {
        if (IsNeedSatisfied())
        {
            OnJobProcessDone();
            yield break;
        }

        // Placed after the early exit, which therefore has nothing to unsubscribe.
        _signalBus.Subscribe<FurnacePrizeProgressionCompletedSignal>(OnFurnaceCompleted);
        AnimateJobStartToolTip();
        yield return Reveal(Furnace.MapIndex, Furnace.Rect.Position);
        yield return Wait.Seconds(0.5f);
        // The first pass may pay to end a cooldown and then feeds what is in stock. The second
        // one, below, only feeds.
        yield return JobSpecificProcess(Cook(endsCooldown: true));
        if (!_isFurnaceCompleted)
        {
            _popupManager.HideActivePopups();
            // The amount is worked out here, after the first pass, so the progress made by it is
            // already taken off.
            yield return Collect(GetMissingFood());
            yield return JobSpecificProcess(Cook(endsCooldown: false));
            yield return Wait.Seconds(0.5f);
        }

        if (!_isFurnaceCompleted)
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.FurnaceNotCompleted, "Furnace: " + Furnace.Id);
        yield return JobSpecificProcess(FurnaceCompleteProcess());
        _signalBus.TryUnsubscribe<FurnacePrizeProgressionCompletedSignal>(OnFurnaceCompleted);
        while (_autoPlayUtils.IsOnItsWay(Job.NeededItem)) yield return null;
        if (!IsNeedSatisfied())
        {
            var name = _autoPlayUtils.GetItemName(Job.NeededItem.Type, Job.NeededItem.SubType);
            _autoPlayFailureHandler.ThrowException(
                AutoPlayFailureReasons.FurnaceNeededItemNotCooked, $"Furnace: {Furnace.Id}, Needed Item: {name}");
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _autoPlayUtils.IsNeededResourceSatisfied(Job.NeededItem);

    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.CookInFurnaceStart, $"Furnace: {Furnace.Id}, Item: {Tell(Job.NeededItem)}", 1);

    private void OnFurnaceCompleted() => _isFurnaceCompleted = true;

    private IEnumerator Cook(bool endsCooldown)
    {
        yield return _autoPlayUtils.TryOpenPopupByTouch(Job.Furnace, typeof(BaseFurnacePopup));
        // Without a furnace popup nothing is fed, and the completion flag stays as it was.
        if (_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup is not BaseFurnacePopup popup) yield break;
        if (endsCooldown && popup.IsResting) yield return EndCooldownState(popup);
        // Said before feeding, because the last ingredient can bring the reward popup, which
        // FurnaceCompleteProcess then waits for.
        _autoPlayPopupHandler.SetExpectedPopupType(typeof(FurnaceRewardPopup));
        yield return CookIngredient(popup.HomeScreen.IngredientSelectArea.GetIngredientItems());
    }

    /// <summary>Until they are used up, or the prize comes.</summary>
    private IEnumerator CookIngredient(IReadOnlyList<FurnaceIngredientItem> ingredientItems)
    {
        foreach (var item in ingredientItems)
        {
            // The flag is asked before each click, so feeding stops in the middle of the stock
            // once the prize is complete; the remaining items then fall through their loops at
            // once.
            while (!_isFurnaceCompleted && item.CanUse)
            {
                item.OnIngredientButtonClicked();
                yield return Wait.Seconds(0.25f);
            }
        }
    }

    private IEnumerator EndCooldownState(BaseFurnacePopup popup)
    {
        var gems = _furnaceManager.GetPrizeCooldownSkipGemAmount(Furnace.MapIndex, Furnace.Id!);
        // The gems must be there before the spending is requested on the next line.
        _autoPlayUtils.CheatAddMissingItem(new(ExchangeType.Score, ScoreType.Gem, gems), AutoPlayCheatReasons.FurnaceCooldownComplete);
        popup.HomeScreen.CooldownState.OnGemSpendRequested();
        yield return Wait.Seconds(0.5f);
    }

    private ExchangeData GetMissingFood()
    {
        var (model, food) = (_furnaceManager.GetFurnaceModel(Furnace)!, _furnaceManager.GetIngredients(Furnace)[0]);
        var left = _furnaceManager.GetFurnacePrizeInfo(model.PrizeType).TargetProgress - model.Progress;
        // Rounds down and adds one. With 60 left and 25 for each piece, 60 / 25 is 2, and 3 pieces
        // give 75. With 50 left it also asks for 3, one more than needed.
        return new(ExchangeType.ResourceItem, food.Type, (left / food.ProgressAmount) + 1);
    }

    private IEnumerator FurnaceCompleteProcess()
    {
        while (!_autoPlayPopupHandler.IsRelatedPopupPopupTypeOf(typeof(FurnaceRewardPopup))) yield return null;
        // The wait above ends only when the active popup is the reward popup; the cast below rests
        // on that.
        yield return Wait.Seconds(1);
        ((FurnaceRewardPopup)_autoPlayPopupHandler.ActiveAutoPlayRelatedPopup!).ClaimButton.Clicked.Invoke();
        yield return Wait.Seconds(0.75f);
        _popupManager.HideActivePopups();
    }
}
