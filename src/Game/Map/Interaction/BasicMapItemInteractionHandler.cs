/*
 * Decides what a tap on a clearable item does: show its price, ask a question first, or order the
 * removal. Touches and bubble clicks arrive as signals, heard only once the configuration is
 * ready, and lead to Look, Ask, ChangeFocus or RemoveItem. RemoveItem checks the requirements, and
 * OrderRemoval hands the item to the remove manager, whose signals come back here and bring up the
 * next bubbles. Shared on the way are the focus in Bubbles, whether the player is being led, the
 * targets still waiting and one lifetime timer that closes the bubbles.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// Taps on what can be cleared. The mouse outlines what it points at, and tells the price where that matters (see
/// <see cref="PriceUnderPointer"/>); its click pays it. A finger's first tap shows the price, and the second one pays it.
/// </summary>
public sealed class BasicMapItemInteractionHandler : Component, IBasicMapItemInteractionHandler, IItemMarker, IInterruptible
{
    /// <summary>What lies beside a thing that has just been cleared is only a proposal. Questions wait no longer.</summary>
    private const int LongestProposalSeconds = 10;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly LastOrder _lastOrder = null!;
    [Inject] private readonly ReadPrices _readPrices = null!;
    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly SecondClickHint _secondClickHint = null!;
    [Inject] private readonly ClearingDoubts _doubts = null!;
    [Inject] private readonly ClearingRefusals _refusals = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly List<IClearingQuestion> _questions = [];

    private int _maxRandomInteractionUIs = 3;
    private int _maxTargetInteractionUIs = 3;
    /// <summary>
    /// In seconds; a negative value means that no timer is started and the bubbles stay until
    /// something else removes them.
    /// </summary>
    private int _bubbleLifetime = -1;
    private bool _cameraSlideFeatureEnabled;
    private Routine? _bubbleLifetimeTimer;

    /// <summary>
    /// The item whose removal was ordered last. Only its end brings up further bubbles, so setting
    /// this to null calls off what would have followed.
    /// </summary>
    private MapItemDefinition? _lastRemoveOrderedMapItemDef;
    /// <summary>
    /// Targets that found no place among the bubbles. They come up once the last ordered item is
    /// gone and no bubble is left.
    /// </summary>
    private List<MapItem> _targetItemsQueue = [];

    /// <summary>Whether somebody who leads the player has put up the bubbles, and for which price the player has asked since.</summary>
    private (bool IsLed, MapItem? Asked) _led;

    /// <summary>Something else is played over the island, and its windows come and go, too.</summary>
    private bool _isInterrupted;

    /// <summary>
    /// Needed before the configuration is ready, because ListenWhenReady binds a listener to it and
    /// fills its pool.
    /// </summary>
    public ItemBubbles Bubbles { get; set; } = null!; // set by whoever builds the scene

    public BasicMapItemInteractionUI? ShowFocusedBasicMapItemUI(MapItem? mapItem)
    {
        // This stops the lifetime timer, and nothing below starts it again, so the bubble shown
        // here does not run out by itself. With a null item the call only closes what is open.
        CloseAll();
        if (mapItem == null) return null;
        _led = (true, null);
        var bubble = Bubbles.SpawnInteractionUI(mapItem, isFocused: true);
        if (bubble != null) Bubbles.SetFocus(mapItem, bubble);
        Bubbles.ShowPrices(PriceSight.Hand, _requirementChecker);
        return bubble;
    }

    /// <summary>
    /// The item itself takes one of the places and comes last in the list: with a maximum of 3, up
    /// to two random others are added, and they must be in sight and no ornaments.
    /// </summary>
    public void ShowRandomInteractionUIs(MapItem mapItem) =>
        ShowInteractionUIs(mapItem, [.. _clearableItems.GetRandomInteractableItems(_maxRandomInteractionUIs - 1, item => item != mapItem
            && !_ornaments.Contains(item) && _itemsInSight.Sees(item)), mapItem]);

    public void ShowNearestNeighborInteractionUI(MapItem nearestOf)
    {
        // Locked items count here, too. Nothing changes if the nearest one already has the focus,
        // which would otherwise lose its neighbours to a new random choice.
        if (_clearableItems.FindNearest(nearestOf.Definition, evenIfLocked: true) is { } nearest && nearest != Bubbles.FocusedMapItem)
            ShowRandomInteractionUIs(nearest);
    }

    public void OnRemoveItemClick(MapItem item) => RemoveItem(item);

    public void ClearAll()
    {
        CloseAll();
        ForgetTargets(); // or the next thing that is cleared would bring them back
    }

    public void LetGo()
    {
        ForgetTargets();
        // A price the player asked for while being led outlives the leading, as long as its bubble
        // is still there. Without one, everything goes that was put up for the player; bubbles
        // that came from the player's own taps are left alone.
        if (_led.Asked is { } asked && Bubbles.BubbleOf(asked) != null) Bubbles.RemoveAllBut([asked]);
        else if (_led.IsLed) CloseAll();
    }

    public void FoldChests() => Bubbles.FoldChests();
    public void HideAll() => Bubbles.Show(false);
    public void ShowAll() => Bubbles.Show(true);
    public BasicMapItemInteractionUI? GetFocusedInteractionUI() => Bubbles.FocusedBubble;
    /// <summary>
    /// While a question about the focused item is pending, it counts as open even if no bubble can
    /// be seen.
    /// </summary>
    public bool IsAnyOpen => Bubbles.FocusedMapItem is { } focused && (Bubbles.IsAnySeen || _doubts.IsAskedAbout(focused));

    /// <summary>What nobody has asked for draws no clicks: those beside it are meant for something else.</summary>
    public void AddMarkedItems(List<MapItem> into) => Bubbles.AddMarkedItems(into, except: _readPrices.Proposal);

    public void LockInterrupt()
    {
        // The flag keeps OnPopupStateChange from bringing the bubbles back when a window closes
        // during the interruption.
        _isInterrupted = true;
        HideAll();
    }

    public void UnlockInterrupt()
    {
        _isInterrupted = false;
        ShowAll();
    }

    protected override void OnEnable() => StartRoutine(ListenWhenReady());

    private IEnumerator ListenWhenReady()
    {
        while (!_configurationManager.IsReady()) yield return null;
        ListenWhileEnabled<MapItemTouchSuccessSignal>(OnMapItemTouched);
        ListenWhileEnabled<GroundTouchSuccessSignal>(MinimizeAll);
        ListenWhileEnabled<ScreenInteractionSignal>(Bubbles.RemoveUnseen); // the player has turned to something else
        ListenWhileEnabled<PopupStateChangeSignal>(OnPopupStateChange);
        ListenWhileEnabled<BasicMapItemUIClickedSignal>(OnBubbleClicked);
        ListenWhileEnabled<MapItemRemoveProcessStartedSignal>(OnRemoveProcessStarted);
        ListenWhileEnabled<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);
        ListenWhileEnabled<MapItemCreationsEndedAfterRemoveSignal>(OnCreationsEndedAfterRemove);
        ListenWhileEnabled<PowerUpConfirmedSignal>(CloseAllInteractionUIs);
        ListenWhileEnabled<MapUnloadingStartedSignal>(CloseAllInteractionUIs);
        ListenWhileEnabled<MapItemDataRemovedSignal>(() =>
        {
            // The timer runs only for bubbles that are to expire. Restarting it without this check
            // would give a lifetime to one from ShowFocusedBasicMapItemUI, which has none.
            if (_bubbleLifetimeTimer is { IsRunning: true }) RestartLifetime(); // what a guide shows stays
        });
        ListenWhileEnabled<MapItemShowUISignal>(OnShowUI);
        ListenWhileEnabled<MapLoadingStartedSignal>(ForgetTargets);

        // The remote value goes before the local configuration, and 3 is used if neither is there.
        _maxRandomInteractionUIs =
            _remoteConfig.GetInt("max_bubble_count", _configurationManager.GetIntConfiguration("mapItem.bubble.max.count", 3));
        _cameraSlideFeatureEnabled = _configurationManager.GetBoolConfiguration("mapItem.camera.slide.feature.enabled", false);
        // At least 1, because the focused target takes one of the places in any case.
        _maxTargetInteractionUIs = Math.Max(1, _remoteConfig.GetInt("max_target_bubble_count", 3));
        _bubbleLifetime = _remoteConfig.GetInt("bubble_lifetime", -1);
        Bubbles.PreparePool(_maxRandomInteractionUIs);
    }

    /// <summary>Its bubble came up for a mouse, and a finger has come instead.</summary>
    private bool IsPriceHidden(MapItem item) => !Input.HasMouse && Bubbles.BubbleOf(item) is { Sight: not PriceSight.Price };

    private void OnMapItemTouched(MapItemTouchSuccessSignal signal)
    {
        // Comes before everything else, so that a repeated tap neither counts as a yes nor moves
        // the focus.
        if (_lastOrder.IsRepeated) return;
        var (item, definition) = (signal.MapItem, signal.MapItem.Definition);
        if (!_clearableItems.IsReachableBasicItem(definition))
        {
            // Only basic items are reported as out of reach; other kinds of items are ignored here
            // without a signal.
            if (definition.ItemType.IsBasicMapItem()) _signalBus.Fire(new UnreachableItemTouchedSignal(definition));
            return;
        }

        // A refused tap ends here, before it could be taken as an answer to a price.
        if (_refusals.TryRefuse(item)) return;
        // Remembered because OrderRemoval resets IsAsked, and a chest opened aside has to put it
        // back below.
        var wasAsked = _readPrices.IsAsked;
        // TakeAsYes stands first so that it runs even if the price is hidden; the tap is then
        // noted but does not pay.
        var isYes = _readPrices.TakeAsYes(item, item == Bubbles.FocusedMapItem) && !IsPriceHidden(item);
        if (definition.ItemType is MapItemType.Chest or MapItemType.DynamicChest or MapItemType.SelectableRewardItem
            && !_requirementChecker.HasRequirement(definition))
        {
            // Has to be read before the focus changes and the removal takes the bubble away. True
            // means the chest had no bubble, so whatever is shown belongs to another item.
            var isAside = Bubbles.BubbleOf(item) == null;
            Bubbles.ChangeFocus(item);
            RemoveItem(item, isAside);
            // The price of the other item was not answered by opening this one, so it is still as
            // asked for as before.
            if (isAside) _readPrices.IsAsked = wasAsked;
        }
        else if (_doubts.FindQuestion(item) is { } question) Ask(item, question);
        else if (IsMeant(item) || isYes) RemoveItem(item);
        else Look(item);
    }

    /// <summary>
    /// Who has led the mouse somewhere means what lies there, even if they were quicker than its price: one click does it. Of fingers the
    /// first asks.
    /// </summary>
    private bool IsMeant(MapItem item) => Input.HasMouse
        && !(_lastOrder.IsFresh && (_lastOrder is { IsHere: true, HasViewMoved: false } || _lastOrder.Was(item)));

    private void Ask(MapItem item, string question)
    {
        // Comes before Look, whose new lifetime is to be the brief one that CloseLater gives to
        // items with a pending question.
        _doubts.Ask(item);
        Look(item);
        _secondClickHint.Tell(Bubbles.FocusedBubble, question, ClickQuestion.SecondsToAnswer);
    }

    private void Look(MapItem item)
    {
        // An item that has a bubble only gets the focus, and its neighbours stay. One without a
        // bubble gets a new set around it.
        if (Bubbles.BubbleOf(item) != null) ChangeFocus(item);
        else ShowRandomInteractionUIs(item);
        Bubbles.FocusedBubble?.Answer();
        _secondClickHint.Look(item, Bubbles.FocusedBubble);
    }

    private void OnBubbleClicked(BasicMapItemUIClickedSignal signal)
    {
        if (signal.InteractionUI == Bubbles.BubbleOf(signal.MapItem) && signal.InteractionUI.IsInvitation)
        {
            // Goes the way of a tap on the item itself, so the checks for repeated taps, reach and
            // refusals apply here as well.
            OnMapItemTouched(new(signal.MapItem)); // there is no price to be read first
            return;
        }

        if (_lastOrder.IsRepeated || _settlingMap.IsDeafFor(signal.MapItem)) return; // the finger was meant for something else
        // Only a click on the focused bubble is passed on as one on the price in focus. Even then
        // a question found below goes before the yes, and the removal has to wait for another
        // click.
        var isYes = _readPrices.TakeAsYes(signal.MapItem, signal.InteractionUI == Bubbles.FocusedBubble);
        if (_doubts.FindQuestion(signal.MapItem) is { } question) Ask(signal.MapItem, question);
        else if (isYes) RemoveItem(signal.MapItem);
        else ChangeFocus(signal.MapItem);
    }

    /// <param name="item">What the player wants to be cleared.</param>
    /// <param name="isAside">It had no price, and the one that is shown stays as long as before.</param>
    private void RemoveItem(MapItem item, bool isAside = false)
    {
        // The item may have gone between the tap and this call; then neither an order nor a new
        // lifetime follows.
        if (!item.IsThere) return;
        _screenInteractionHandler.DiscardInteraction();
        var definition = item.Definition;
        // An item without requirements counts as ready. If something is missing, energy is looked
        // at before goods, so a player who lacks both hears only of the energy.
        if (!_requirementChecker.HasRequirement(definition) || _requirementChecker.IsRequirementReady(definition))
        {
            // The questions are tried in turn, and the first that takes the item ends the search.
            // It gets the order as a callback, so the removal then waits for the answer; if none
            // takes it, the removal is ordered at once.
            if (!_questions.Exists(question => question.TryAsk(item, () => OrderRemoval(item)))) OrderRemoval(item);
        }
        else if (!_requirementChecker.IsEnergyRequirementReady(definition))
            _signalBus.Fire(new MapItemEnergyInsufficientSignal("MapInteraction.Remove"));
        else if (!_requirementChecker.IsInventoryItemRequirementReady(definition)) _refusals.ShowMissingGoods(definition);

        if (!isAside) RestartLifetime();
    }

    private void OrderRemoval(MapItem item)
    {
        Bubbles.Remove(item);
        Bubbles.RemoveUnseen();
        // The removed bubble may have had the focus; another one takes it over, so that the
        // remaining prices do not stand there without one.
        if (Bubbles.FocusedMapItem == null) Bubbles.FocusFirst();
        _readPrices.IsAsked = false;
        // Only a removal that had a price shows that the second click has been understood.
        if (_requirementChecker.HasRequirement(item.Definition)) _secondClickHint.Learn();
        // This and the next line come before TryRemoveMapItem, because the handlers of the
        // removal's signals compare with both and would otherwise find the previous order.
        _lastOrder.Begin(item);
        _lastRemoveOrderedMapItemDef = item.Definition;
        _doubts.Settle(item);
        _secondClickHint.TakeBack();
        _mapItemRemoveManager.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
    }

    private void ChangeFocus(MapItem item)
    {
        // Noted only while the player is led: LetGo then keeps this bubble and removes the others.
        if (_led.IsLed) _led.Asked = item;
        Bubbles.ChangeFocus(item);
        Bubbles.FocusedBubble?.Answer();
        RestartLifetime();
    }

    private void ShowInteractionUIs(MapItem focused, List<MapItem> items, bool isLed = false)
    {
        // The scene object can be destroyed while the item is still referred to, for instance
        // during a map change. The bubbles that are up stay untouched then.
        if (!focused.IsValidObj())
        {
            LogManager.sendLogErrorEvent(
                "MapItem gameobject destroyed but script is being used", LogPriority.HIGH, nameof(BasicMapItemInteractionHandler),
                nameof(ShowInteractionUIs), new Dictionary<string, object?> { ["Is Map Changing: "] = _mapLoadManager.IsChangingMap });
            return;
        }

        if (_cameraSlideFeatureEnabled)
        {
            _cameraController.CameraPositionController.GetCloserToPosition(
                focused.GetLocalCenterProjectionOntoMapItemGrid(_cameraController.GetCamera()), 0.5f, null, Ease.Linear);
        }

        // Set before the lifetime starts, since CloseLater reads it to choose between the full and
        // the brief one. It also forgets a price asked for under an earlier lead.
        _led = (isLed, null);
        Bubbles.ClearFocus();
        Bubbles.RemoveAllBut(items);
        foreach (var item in items.Where(item => item.IsValidObj())) Bubbles.SpawnInteractionUI(item, isFocused: false);
        Bubbles.ChangeAll(VisualState.Unfocused);
        // Has to follow ChangeAll, which would take the focused look away again.
        Bubbles.Focus(focused);
        if (Bubbles.FocusedBubble != null) RestartLifetime();
    }

    private void OnShowUI(MapItemShowUISignal signal)
    {
        _readPrices.IsAsked = true;
        ShowTargetInteractionUIs(signal.FocusedItem, signal.VisibleItems);
    }

    private void ShowTargetInteractionUIs(MapItem focused, List<MapItem> targets)
    {
        // The focused target always has a place. With five targets and a maximum of 3, the first
        // two others and the focused one are shown, and the remaining two wait in the queue.
        var shown = targets.Count <= _maxTargetInteractionUIs
            ? targets.ToList()
            : [.. targets.Where(item => item != focused).Take(_maxTargetInteractionUIs - 1), focused];
        _targetItemsQueue = _restingPlayer.IsFinder ? [] : [.. targets.Except(shown)]; // they know by then what they look for
        ShowInteractionUIs(focused, shown, isLed: true);
        Bubbles.ShowPrices(PriceSight.Hand, _requirementChecker);
    }

    /// <summary>It had waited for somebody, and the player asked for its price again.</summary>
    private void OnRemoveProcessStarted(MapItemRemoveProcessStartedSignal signal) => Bubbles.Remove(signal.MapItem);

    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        _lastOrder.End(signal.MapItem);
        // An item that was cleared only in part keeps its bubble, as there is more to pay for.
        if (signal.IsCompletelyRemoved) Bubbles.Remove(signal.MapItem);
    }

    private void ForgetTargets() => _targetItemsQueue = [];

    /// <summary>
    /// The player goes on with what lies nearest. A mouse outlines what it points at, so anything else that is outlined would look like an
    /// answer to "where?": then it is only what a quest asks for, and nothing once they find that by themselves.
    /// </summary>
    private void OnCreationsEndedAfterRemove(MapItemCreationsEndedAfterRemoveSignal signal)
    {
        // A guide that is active or bubbles that are still up already tell the player where to go
        // on.
        if (_guideManager.IsAnyContinuousGuideActive() || Bubbles.IsAny) return;
        // Other removals may end in between. They return here without resetting the field, so the
        // one that was ordered last can still bring up its successor.
        if (_lastRemoveOrderedMapItemDef is not { Id: { } id } removed || id != signal.MapItemId) return;
        _targetItemsQueue.RemoveAll(item => !item.IsThere);
        // The first of the queue gets the focus, and the call builds the queue anew from those
        // that again find no place. Waiting targets go before the nearest item.
        if (_targetItemsQueue.Count > 0) ShowTargetInteractionUIs(_targetItemsQueue[0], _targetItemsQueue);
        else if (_clearableItems.FindNearest(removed) is { } nearest && MayPropose(nearest))
        {
            _readPrices.Propose(nearest);
            if (Input.HasMouse) ShowInteractionUIs(nearest, [nearest]);
            else ShowRandomInteractionUIs(nearest);
            Bubbles.ShowPrices(PriceSight.None, _requirementChecker);
        }

        _lastRemoveOrderedMapItemDef = null;
    }

    private bool MayPropose(MapItem item) => !Input.HasMouse || (!_restingPlayer.IsFinder && _openTasks.AskFor(item));

    private void CloseAll()
    {
        _bubbleLifetimeTimer?.Stop(); // or it would take the bubble that a guide shows next
        CloseAllInteractionUIs();
        _lastRemoveOrderedMapItemDef = null;
    }

    private void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        // A signal without data means that a window has closed. The bubbles return only if no
        // other window is waiting, or they would flash up between two of them.
        if (_isInterrupted || signal.PopupData != null || !_popupManager.IsQueueEmpty()) HideAll();
        else ShowAll();
    }

    private void CloseAllInteractionUIs()
    {
        Bubbles.RemoveAll();
        Bubbles.ClearFocus();
    }

    private void MinimizeAll()
    {
        Bubbles.ChangeAll(VisualState.Minimized);
        Bubbles.ClearFocus();
        _doubts.Forget(); // by then they may have forgotten what it costs
        _secondClickHint.TakeBack();
    }

    private void RestartLifetime()
    {
        _bubbleLifetimeTimer?.Stop();
        _bubbleLifetimeTimer = _bubbleLifetime < 0 ? null : StartRoutine(CloseLater());
    }

    private IEnumerator CloseLater()
    {
        // Decided before the waiting begins, so a later change counts only after RestartLifetime.
        // Brief are bubbles that nobody asked for or led to, and those with a pending question.
        var isBrief = (!_readPrices.IsAsked && !_led.IsLed) || (Bubbles.FocusedMapItem is { } focused && _doubts.IsAskedAbout(focused));
        // With a lifetime of 30 seconds a brief bubble closes after 10, with one of 6 after 6.
        yield return Wait.Seconds(isBrief ? Math.Min(_bubbleLifetime, LongestProposalSeconds) : _bubbleLifetime);
        // Needs the focused item, so it has to come before the bubbles are cleared.
        _readPrices.Fade(Bubbles.FocusedMapItem);
        Bubbles.ClearAllWithHideAnimation();
        _lastRemoveOrderedMapItemDef = null;
    }
}
