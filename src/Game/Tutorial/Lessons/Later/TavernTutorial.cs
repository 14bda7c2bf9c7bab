/*
 * Teaches cooking the first pots in the tavern, then shows the reward track, the opening timer and
 * the skip for a closed tavern. Next derives the prompt from the tavern model, the popup and the
 * texts already seen, while signal handlers set up in Begin prepare the popup, record that an
 * order was chosen and hand out missing ingredients. The two sides meet in _isOrderChosen, which
 * Next reads and the handlers write.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>
/// Two pots for the first guests bring a gift. Then the tavern closes, and opens again for nothing for whoever wants offers.
/// </summary>
public sealed class TavernTutorial() : GuidedLesson(nameof(TavernTutorial), QUEST_ID), ITavernLesson
{
    private const int QUEST_ID = 356;
    private const int Pots = TavernGifts.LessonPots;
    private const string TAVERN_TUTORIAL_ACTIVATED = "Tavern.Tutorial.Active";
    private const string TRANSLATION_KEY_WELCOME = "tutorial.step.tavern.welcome";
    private const string TRANSLATION_KEY_RECIPE = "tutorial.step.tavern.ingredients";
    private const string TRANSLATION_KEY_COOK = "tutorial.step.tavern.cook";
    private const string TRANSLATION_KEY_MILESTONES = "tutorial.step.tavern.fillbar";
    private const string TRANSLATION_KEY_FREECOOLDOWNSKIP = "tutorial.step.tavern.speedup";
    private const string TRANSLATION_KEY_TIMER = "tutorial.step.tavern.complete";

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    /// <summary>
    /// Matters for the first pot alone: set when an order is selected, cleared when the popup is
    /// shown and when the lesson ends.
    /// </summary>
    private bool _isOrderChosen;

    public override bool CanActivate() =>
        _configurationManager.GetBoolConfiguration(TAVERN_TUTORIAL_ACTIVATED, false) && base.CanActivate();

    protected override Prompt? Next()
    {
        if (Tavern is not { } tavern || IsRuin(tavern) || IsClosedForNow) return null;
        // With no model the comparison is false, so the tavern is still prompted. A count equal to
        // Pots prompts too; one more doesn't.
        if (Window<TavernPopup>() is not { } window)
            return Quest != null && !(Model?.TotalCompleteCount > Pots) ? Prompt.Tap(tavern) : null;
        if (Model is not { } model) return null;
        // Reached with offers on, because IsClosedForNow has already sent the other case away.
        if (model.State == TavernState.Closed)
        {
            var skip = window.ClosedStateView.DownTimeSkipButton;
            return skip.Object.ActiveInHierarchy ? Say(Prompt.Press(skip), TRANSLATION_KEY_FREECOOLDOWNSKIP) : Prompt.Wait(window);
        }

        var (view, order) = (window.OpenStateView, window.OpenStateView.OrdersArea.CurrentSelectedOrderItem);
        if (!view.Object.ActiveInHierarchy) return Prompt.Wait(window);
        // The quest is done, so the timer is the last thing to show. Having seen it lets IsOver
        // end the lesson. It needs no selected order and therefore stands before that check.
        if (Quest == null) return See(view.RemainingUpTimeUI.Root, TRANSLATION_KEY_TIMER);
        if (model.TotalCompleteCount > 0 && !HasSeen(TRANSLATION_KEY_MILESTONES))
            return See(view.RewardTrackItem, TRANSLATION_KEY_MILESTONES);
        if (order == null) return null;
        if (model.TotalCompleteCount == 0)
        {
            // The first pot takes three prompts: select, read the ingredients, cook. Later pots go
            // straight to cooking.
            if (!_isOrderChosen) return Say(Prompt.Press(order.SelectButton).Lit(), TRANSLATION_KEY_WELCOME);
            if (!HasSeen(TRANSLATION_KEY_RECIPE)) return See(view.OrderInfoView.RequirementItemsRoot, TRANSLATION_KEY_RECIPE);
        }

        return view.OrderInfoView.CanCookOrder() ? Say(Prompt.Press(view.OrderInfoView.CookButton).Lit(), TRANSLATION_KEY_COOK) : null;
    }

    protected override bool IsOver => Quest == null
        && (IsClosedForNow || HasSeen(TRANSLATION_KEY_TIMER) || (!Popups.IsAnyPopupOpen() && !IsCelebrated));

    protected override void Begin()
    {
        base.Begin();
        Listen<TavernPopupShownSignal>(Prepare);
        // Sets the flag first, so Next moves on to the recipe even if GiveMissing gives nothing.
        Listen<TavernOrderItemSelectedSignal>(signal =>
        {
            _isOrderChosen = true;
            GiveMissing(signal.TavernOrderItem.SlotModel);
        });
        Listen<TavernClosedStateActivatedSignal>(() => Window<TavernPopup>()?.ClosedStateView.SetFreeGemAmount());
    }

    protected override void OnLearned()
    {
        LogManager.LogAction(LogConstants.TAVERN_TUTORIAL_COMPLETE, 0);
        // A tavern that is closed with offers off keeps its popup on screen; otherwise the popup
        // goes with the lesson.
        if (!IsClosedForNow) Close<TavernPopup>();
    }

    protected override void OnEnded()
    {
        base.OnEnded();
        // The lesson may run again, and a leftover true would skip the select prompt until the
        // popup is next shown.
        _isOrderChosen = false;
    }

    private MapItem? Tavern => Find(MapItemType.TavernBuilding);
    private TavernModel? Model =>
        Tavern is { } tavern ? _tavernManager.GetTavernModel(tavern.Definition.MapIndex, tavern.Definition.Id!) : null;

    /// <summary>And nobody is asked to open it sooner.</summary>
    private bool IsClosedForNow => Model is { State: TavernState.Closed } && !_gemOffers.AreOn;

    /// <summary>A short way to the first gift, and for the first pot an order is still to be chosen.</summary>
    private void Prepare()
    {
        if (Window<TavernPopup>() is not { } window || Model is not { State: not TavernState.Closed } model) return;
        if (model.TotalCompleteCount < Pots) window.OpenStateView.RewardTrackItem.InitTutorial();
        _isOrderChosen = false;
        // Next asks for a selection while the flag is false, so an order that is already selected
        // is let go before the first pot.
        if (model.TotalCompleteCount == 0) window.OpenStateView.OrdersArea.CurrentSelectedOrderItem?.Deselect();
    }

    /// <summary>What a guest of the lesson wants and the player lacks is given, and no more than that goes into the pot.</summary>
    private void GiveMissing(TavernSlotModel order)
    {
        // Without a quest or a model, or once the count has reached Pots, the player pays for the
        // recipe alone.
        if (Quest == null || Model is not { TotalCompleteCount: < Pots }) return;
        var missing = _requiredAmountChecker.GetMissingRequirements(order.Recipe);
        // If the exchange fails, the recipe keeps its amounts; they are lowered only after the
        // gift has gone through.
        if (missing.Count == 0 || !_exchangeManagerWrapper.ProcessAtomic(missing, LogConstants.TAVERN_TUTORIAL_START, 0)) return;
        // Matches gifts to ingredients by type and subtype. An ingredient of 5 with a gift of 2
        // drops to 2, and one without a gift keeps its amount. The change is written into the
        // ingredient itself, so whoever reads that object afterwards sees the lower value.
        foreach (var ingredient in order.Recipe)
            if (missing.Find(gift => (gift.Type, gift.SubType) == (ingredient.Type, ingredient.SubType)) is { } given)
                ingredient.Value = Math.Min(ingredient.Value, given.Value);
    }

    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Chef, text);
    private static Prompt See(Component thing, string text) => Say(Prompt.See(thing), text);
}
