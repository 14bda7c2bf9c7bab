/*
 * Shows a claimable building on the map and answers taps on it. Init has the manager check the
 * building, gets its bubble and listens for signals. A tap goes to MapItemOnClickHandler, which
 * claims only if the bubble with the price is already up, and otherwise shows the rest, the price
 * or a way to what is missing. Claims and rests are kept by the manager; here is only what belongs
 * to the view, such as a guide's arrow or an open question. Signals may concern other buildings,
 * so handlers compare the definition with their own.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Claimables.OnMap;

/// <summary>A building that gives something from time to time: a tap takes it, or says what is in the way.</summary>
public class ClaimableMapItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly IClaimableManager ClaimableManager = null!;
    [Inject] protected readonly IRestorationManager RestorationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly IBuildingInteractionHandler _buildingInteractionHandler = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly TiredPlayer _tiredPlayer = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly ClickQuestion _lastGoodsQuestion = new();
    /// <summary>
    /// Awaited whenever the bubble changes its meaning. While it is due, a tap is swallowed, so a
    /// quick double tap can't pay a price that has only just come up.
    /// </summary>
    private readonly SecondClick _secondClick = new();
    /// <summary>
    /// Set at each refresh if level or quests were still missing, and read by CallIfItWaited.
    /// </summary>
    private bool _waitsForPlayer;

    // Its four looks; those that the template leaves out are never shown.
    public SceneObject? CooldownState { get; set; }
    public SceneObject? ReadyState { get; set; }
    public SceneObject? BoostedCooldownState { get; set; }
    public SceneObject? BoostedReadyState { get; set; }

    public ClaimableMapItemInteractionUI? InteractionUI { get; private set; }

    /// <summary>
    /// Says nothing about the price: it is also true if the player can't pay it.
    /// </summary>
    public override bool IsReadyForPlayer => IsInitialized && IsWhole && CanGive
        && !ClaimableManager.IsClaimLimitReached(MapItem.Definition) && !ClaimableManager.IsTimerExistForMapItem(MapItem.Definition);

    /// <summary>Its price is up. Else a tap would only bring that.</summary>
    public override bool TakesPay =>
        ClaimableManager.HasClaimRequirement(MapItem.Definition) && InteractionUI?.IsAnyClaimStateEnabled() == true;

    public override void Init()
    {
        // Has to come before the refresh below, which shows the claim bubble only if there is a
        // model.
        ClaimableManager.CheckInitial(MapItem.Definition);
        // A second Init keeps the bubble it has; after Dispose a new one is made.
        InteractionUI ??= _buildingInteractionHandler.ShowClaimableMapItemInteractionUI(MapItem);
        InteractionUI.Init(MapItem, OnBubbleClicked);
        SubscribeSignals();
        // Until this is set, RefreshInteractionArrowForMapItem ignores the signals.
        IsInitialized = true;
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        _buildingInteractionHandler.RemoveClaimableUI(MapItem);
        // With no bubble left, later calls through it do nothing and a tap returns false.
        InteractionUI = null;
    }

    public override bool MapItemOnClickHandler()
    {
        if (_secondClick.IsDue) return true;
        var building = MapItem.Definition;
        if (InteractionUI is not { } bubble || !CanGive || ClaimableManager.IsClaimLimitReached(building)) return false;
        if (ClaimableManager.IsTimerExistForMapItem(building))
        {
            // This asks whether content has boosters, not whether one is active, so a building
            // that is already boosted opens the window too.
            if (ClaimableManager.IsBoosterExists(building))
            {
                // The bubble comes back through OnBoostPopupClosed, if the rest still runs by
                // then.
                bubble.HideUI();
                _popupManager.Queue(new BoostClaimablePopupData(MapItem));
            }
            else bubble.ShowCooldownBubble();
            _secondClick.Await(); // the rest may end in between, and a price come up
            return true;
        }

        // The first tap only brings up the price; a later one, with the bubble showing, goes on to
        // pay it.
        if (!bubble.IsAnyClaimStateEnabled())
        {
            bubble.ShowClaimBubble();
            _secondClick.Await();
            return false;
        }

        if (ClaimableManager.IsClaimRequirementReady(building))
        {
            // When the question has just been put, this tap ends here, and the next one can claim.
            if (!AsksForLastGoods(building)) Claim(building);
        }
        else ShowWayTo(ClaimableManager.GetClaimRequirement(building));
        return true;
    }

    public override void SubscribeSignals()
    {
        Listen<ClaimableUIUpdatedSignal>(OnClaimableUIUpdated);
        Listen<ClaimableTimerFinishedSignal>(OnClaimableTimerFinished);
        Listen<BoostClaimablePopupClosedSignal>(OnBoostPopupClosed);
        Listen<ClaimableClaimedSignal>(OnClaimableClaimed);
        Listen<RestorationFinishedSignal>(signal =>
        {
            if (signal.MapItemDefinition != MapItem.Definition) return;
            // A ruin got no model at Init. It has to be made now, before the refresh, or the
            // building would go on looking locked.
            ClaimableManager.CheckInitial(MapItem.Definition);
            RefreshInteractionArrowForMapItem(MapItem.Definition);
        });
        Listen<GroundTouchSuccessSignal>(_ => InteractionUI?.OnGroundTouchSuccess());
        Listen<MapItemGuideStartedSignal>(MakeWayForArrow);
        Listen<GuideResetSignal>(CallAfterArrow);
        Listen<StoryQuestActivatedSignal>(CallIfItWaited);
        Listen<LevelChangedSignal>(CallIfItWaited);
    }

    public override void RefreshView()
    {
        // Two answers choose one of four looks: boosted without a timer, for example, shows only
        // BoostedReadyState.
        var (isBoosted, rests) =
            (ClaimableManager.IsBoosterEnabled(MapItem.Definition), ClaimableManager.IsTimerExistForMapItem(MapItem.Definition));
        Show(BoostedCooldownState, isBoosted && rests);
        Show(BoostedReadyState, isBoosted && !rests);
        Show(CooldownState, !isBoosted && rests);
        Show(ReadyState, !isBoosted && !rests);
    }

    public override void ExecuteRefreshInteractionArrow()
    {
        _waitsForPlayer = !CanGive;
        // During a rest the bubble is left as it is, since ShowRest takes care of it. At the claim
        // limit it is hidden, but the looks are still refreshed.
        if (ClaimableManager.IsModelPresent(MapItem.Definition) && IsWhole && CanGive)
        {
            if (ClaimableManager.IsClaimLimitReached(MapItem.Definition)) InteractionUI?.HideUI();
            else if (!ClaimableManager.IsTimerExistForMapItem(MapItem.Definition) && !IsPointedAt) InteractionUI?.ShowClaimBubble();
            RefreshView();
            return;
        }

        InteractionUI?.HideUI();
        // CooldownState also serves for a building that can't give yet, be it a ruin or held back
        // by level or quests, so it is the one look left on.
        foreach (var look in (SceneObject?[])[BoostedCooldownState, BoostedReadyState, ReadyState]) Show(look, false);
        Show(CooldownState, true);
    }

    /// <summary>The arrow of a guide stands where the bubble would hang.</summary>
    protected bool IsPointedAt { get; private set; }

    protected bool IsWhole => RestorationManager.IsWhole(MapItem.Definition);

    /// <summary>Its bubble hangs elsewhere, and would stay in the air when the story takes the building away.</summary>
    protected override void OnDisable() => InteractionUI.Alive()?.HideUI();

    protected static void Show(SceneObject? look, bool isShown) => look?.SetActive(isShown);

    protected void RefreshInteractionArrowForMapItem(MapItemDefinition? definition)
    {
        // Null, as sent for a rest whose building is gone, matches nobody.
        if (definition == MapItem.Definition && IsInitialized) RefreshInteractionArrow();
    }

    private bool CanGive => IsLevelUnlocked() && ClaimableManager.AreQuestRequirementsReady(MapItem.Definition);

    /// <summary>It counts as a tap on the building: its bubble hangs there even if nobody can get to it yet.</summary>
    private void OnBubbleClicked() => _itemTaps.Tap(MapItem);

    private void OnClaimableUIUpdated(ClaimableUIUpdatedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition) _secondClick.Await(); // nobody has read yet what its bubble says now
        RefreshInteractionArrowForMapItem(signal.MapItemDefinition);
    }

    private void OnClaimableTimerFinished(ClaimableTimerFinishedSignal signal) =>
        RefreshInteractionArrowForMapItem(signal.MapItemDefinition);

    private void OnBoostPopupClosed(BoostClaimablePopupClosedSignal signal) => ShowRest(signal.MapItemDefinition, isAsked: true);

    private void OnClaimableClaimed(ClaimableClaimedSignal signal)
    {
        ShowRest(signal.MapItemDefinition, isAsked: false);
        // The update signal of the same claim came before the rest began and still found the ready
        // look. Now the timer runs, so the looks are chosen again.
        if (signal.MapItemDefinition == MapItem.Definition) RefreshView();
    }

    private void MakeWayForArrow(MapItemGuideStartedSignal signal)
    {
        if (signal.Guide.GetFocusedMapItem() != MapItem) return;
        // While this is set, a refresh doesn't bring up the claim bubble, so it stays out of the
        // arrow's way until the guide is reset.
        IsPointedAt = true;
        InteractionUI?.HideUI();
    }

    private void CallAfterArrow()
    {
        // The reset doesn't say which building was pointed at, so the flag tells whether it was
        // this one.
        if (!IsPointedAt) return;
        // Cleared before the refresh, which would otherwise still hold back the bubble.
        IsPointedAt = false;
        RefreshInteractionArrowForMapItem(MapItem.Definition);
    }

    /// <summary>The player has come as far as it asks for. One that gives already isn't to call anew with each quest.</summary>
    private void CallIfItWaited()
    {
        if (_waitsForPlayer) RefreshInteractionArrowForMapItem(MapItem.Definition);
    }

    /// <summary>Nobody gives away their last ones without knowing: it takes a second click.</summary>
    private bool AsksForLastGoods(MapItemDefinition building)
    {
        var price = ClaimableManager.GetClaimRequirement(building);
        // Asks only if paying would use up the whole stock: with a price of 3, someone who has 3
        // is asked and someone who has 4 isn't. Those with fewer don't get here, as the
        // requirement was checked before.
        if (price.Type != ExchangeType.ResourceItem || _inventoryManager.GetValue(price.Type, price.SubType) > price.Value) return false;
        if (_lastGoodsQuestion.IsRead)
        {
            // Forgotten once answered, so the next claim that takes the last ones asks again.
            // False lets the caller go on to claim.
            _lastGoodsQuestion.Forget();
            TooltipComponent.Hide();
            return false;
        }

        _lastGoodsQuestion.Ask();
        TooltipComponent.ShowAt(
            InteractionUI!.Button.Rect(), _localizationManager.GetLocalizedString("claimable.lastgoods"), ClickQuestion.SecondsToAnswer);
        return true;
    }

    private void Claim(MapItemDefinition building)
    {
        // The manager does the paying; the price is read here only to show it flying, and
        // beforehand, so that it is the one asked for at this claim.
        var price = ClaimableManager.HasClaimRequirement(building) ? ClaimableManager.GetClaimRequirement(building) : null;
        // After a refusal nothing may fly, since nothing was paid.
        if (!ClaimableManager.ClaimFromMapItem(building)) return;
        if (price != null) _flights.Spend<FloatingExchangeTween>(price.Negative(), MapItem.GetUIAnchorPosition());
    }

    private void ShowWayTo(ExchangeData missing)
    {
        // Goods lead to a hint with the amount wanted, energy to advice for a tired player, coins
        // and gems to the bank. For any other type the tap shows nothing.
        if (missing.Type == ExchangeType.ResourceItem)
        {
            _taskHintHelper.ShowResourceItem(missing.SubType, wanted: missing.Value);
            TooltipComponent.AnimateShow("top.tooltip.itemrequired");
        }
        else if (missing is { Type: ExchangeType.Score, SubType: ScoreType.Energy })
            _tiredPlayer.Advise(BankPopupShowSource.ClaimableBuildingClaim);
        else if (missing is { Type: ExchangeType.Score, SubType: ScoreType.Coin or ScoreType.Gem })
            _bankPopupOpener.Open(BankPopupShowSource.ClaimableBuildingClaim, missing.SubType);
    }

    private void ShowRest(MapItemDefinition building, bool isAsked)
    {
        // A claim that reached the limit, made a ruin or removed the building leaves no timer, so
        // no cooldown bubble comes up for it.
        if (building == MapItem.Definition && MapItem.IsThere && ClaimableManager.IsTimerExistForMapItem(building))
            InteractionUI?.ShowCooldownBubble(isAsked);
    }
}
