using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// A lesson that only says what comes next. It looks at how things stand, not at what has happened: so it makes no difference
/// where the player begins, what was done already and what was done differently. Its time has come while there is something to
/// do, and once there is nothing left it lets go.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quests">It is given while one of them is open.</param>
public abstract class GuidedLesson(string lockName, params IReadOnlyList<int> quests) : Lesson(lockName, quests)
{
    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>So long there may be nothing to do, while one thing leads to the next.</summary>
    private const float LongestPause = 3;
    private const float SecondsToSee = 0.5f;

    /// <summary>So long a touch may take to change something.</summary>
    private const float SecondsToAnswer = 0.3f;

    /// <summary>So long the view stays with what is marked. Then the player has seen it, and may look round.</summary>
    private const float SecondsToFind = 1.2f;

    /// <summary>So long nothing calls a player who has put off what is marked. After that he is called when he rests.</summary>
    private const float SecondsOfPeace = 60;

    /// <summary>A finger that goes farther moves the view; as a share of the height of the screen.</summary>
    private const float LongestTap = 0.02f;

    /// <summary>Whoever has touched the screen so often without getting on needs no lesson but his freedom.</summary>
    private const int MostTouches = 30;

    /// <summary>The same if he does all that he is told, and his quest doesn't get on.</summary>
    private const int MostVainTouches = 45;

    /// <summary>So often it may end with nothing left to do before its quest is done. Then the player goes on alone.</summary>
    private const int MostVainRuns = 3;

    private const string ThisFirst = "tutorial.first";
    private const string OtherThings = "other things";

    /// <summary>What is marked stands in the middle of the screen, with its price above.</summary>
    private static readonly Vector2 BelowItems = new(0, -450);
    private static readonly Vector2 AboveWords = new(0, -300);

    protected static readonly HudAreaType[] IslandCounters = [HudAreaType.StoryQuest, HudAreaType.Level, HudAreaType.Coin, HudAreaType.Gem, HudAreaType.Energy];

    [Inject] protected readonly IStoryQuestManager Story = null!;
    [Inject] protected readonly MapLoadManager Maps = null!;
    [Inject] protected readonly PopupManager Popups = null!;
    [Inject] protected readonly IBasicMapItemInteractionHandler PriceBubbles = null!;
    [Inject] protected readonly IRestorationManager Ruins = null!;
    [Inject] protected readonly IFarmManager Farms = null!;
    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly LessonPointers _pointers = null!;
    [Inject] private readonly MarkedPlace _markedPlace = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly Detours _detours = null!;
    [Inject] private readonly Workplaces _workplaces = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly LastDeed _deedToSee = null!;
    [Inject] private readonly TweenRootComponent _flights = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    private readonly HashSet<string> _seen = [];
    private Prompt? _shown;
    private double _shownAt;
    private double? _touchedAt;
    private bool _isZoom;
    private Vector2 _touchedPlace;
    private double _lockedTouchedAt;
    private double _lookedAt;
    private double _lastDeed;
    private int _touches;
    private int _vainTouches;
    private (int Quest, int Progress) _reached;
    private int _vainRuns;
    private bool _isGivenUp;
    private double? _quietSince;
    private double _askedAt;

    private bool _isLedBack;
    private bool _hasLeft;
    private bool _isLeftAlone;
    private bool _isPutOff;
    private double _peaceUntil;

    /// <summary>Beside this it was said that something else comes first. Once a lesson is enough: after that hand and arrow speak.</summary>
    private Prompt? _refusedBeside;

    public override bool CanActivate() =>
        !_isGivenUp && !IsLeftAlone && !_levelChangeListener.IsDue && Quest != null && Maps.GetActiveMap() != null && (!ComesAfterCard || HasBeenQuiet()) && (CanHelp || (Next() is { } next && !IsStillRuin(next)));

    /// <summary>Called again and again while the lesson runs.</summary>
    public void Follow()
    {
        if (Time.UnscaledNow - _lookedAt < SecondsBetweenLooks) return;
        _lookedAt = Time.UnscaledNow;
        if (IsOver)
        {
            OnLearned();
            End();
            return;
        }

        if (_levelChangeListener.IsDue && !Popups.IsAnyPopupOpen())
        {
            StepAside();
            return;
        }

        if (Quest is { } quest && (quest.QuestInfo.QuestId, quest.TaskModels.Sum(task => task.Progress)) is var reached && reached != _reached)
            (_reached, _vainTouches) = (reached, 0);
        if (_touches > MostTouches || _vainTouches > MostVainTouches)
        {
            App.Log(LogKind.Warning, $"{LockName} leads nowhere");
            _isGivenUp = true;
            End();
            return;
        }

        var isBusy = IsBusy;
        var next = isBusy ? null : Next();
        if (next != null && (IsAnotherWindowOpen(next) || WouldHideRewards(next) || IsStillRuin(next))) (next, isBusy) = (null, true);
        if (next is { Window: null, Items.Count: > 0 } && _hasLeft && !Popups.IsAnyPopupOpen())
        {
            _isLeftAlone = true;
            End();
            return;
        }

        if (next is { Window: null } && IsPutOff) next = next.Unmarked();
        if (next != null || isBusy) _lastDeed = Time.UnscaledNow;
        if (next != null || Time.UnscaledNow - _lastDeed <= LongestPause)
        {
            Show(next);
            return;
        }

        _isGivenUp = ++_vainRuns == MostVainRuns;
        End();
    }

    /// <summary>The player closes the uppermost window with a key.</summary>
    /// <returns>False if it stays open: he is shown what to do there.</returns>
    public bool TryLeave()
    {
        if (_shown?.Window != Popups.CurrentPopup) return true;
        _hasLeft = WayOut != WayOut.None;
        if (!_hasLeft) _pointers.Beckon();
        return _hasLeft;
    }

    /// <summary>The player knows what is marked, and would rather do something else first.</summary>
    protected void PutOff()
    {
        (_isPutOff, _peaceUntil) = (true, Time.UnscaledNow + SecondsOfPeace);
        PriceBubbles.ClearAll(); // or his next click there would pay
    }

    /// <summary>What the player can do now; none: nothing. Called at any time, so it changes nothing.</summary>
    protected abstract Prompt? Next();

    /// <summary>Something keeps the player from going on, and the lesson can take it out of his way.</summary>
    protected virtual bool CanHelp => false;

    /// <summary>Makes things ripe, or gives what is missing.</summary>
    protected virtual void Help() { }

    /// <summary>The player may move the camera all the time, and clear other things at once.</summary>
    protected virtual bool CanLookRound => false;

    /// <summary>Said to whoever touches what must wait, though somebody has told him already what comes next. None: hand and arrow are enough.</summary>
    protected virtual string? ReasonToLeaveRest => null;

    /// <summary>The lesson comes back when the player rests.</summary>
    public virtual WayOut WayOut => WayOut.Any;

    /// <summary>A lesson that comes after the quest's card waits so long for the player. It takes less from the quest's entrance to its card.</summary>
    protected virtual float SecondsOfQuiet => 3;

    /// <summary>The player has learned it.</summary>
    protected virtual bool IsOver => Quest == null && (Popups.IsAnyPopupOpen() || !IsCelebrated);

    /// <summary>Its rewards are still on their way.</summary>
    protected bool IsCelebrated =>
        StoryQuestsArea.IsCompleteAnimationPlaying() || Quests.Any(quest => StoryQuestsArea.GetQuestAreaItem(quest) != null);

    /// <summary>It is over, but holds its locks still: here it may hand some of them over, or close its window.</summary>
    protected virtual void OnLearned() { }

    /// <summary>What alone stays in sight. None: everything but <see cref="HiddenCounters"/>.</summary>
    protected virtual IReadOnlyList<HudAreaType>? Counters => null;
    protected virtual IReadOnlyList<HudAreaType> HiddenCounters =>
        [HudAreaType.Map, HudAreaType.Clan, HudAreaType.Inventory, HudAreaType.Dynamite, HudAreaType.Shortcuts];

    /// <summary>The open one of its quests.</summary>
    protected StoryQuestModel? Quest
    {
        get
        {
            foreach (var quest in Quests) // most lessons are asked again and again without having any
            {
                if (Story.IsActive(quest)) return Story.GetActiveQuests().Find(open => Quests.Contains(open.QuestInfo.QuestId));
            }

            return null;
        }
    }

    /// <summary>While one of them is open, there may be something to teach.</summary>
    protected virtual IReadOnlyList<int> Quests => GetRelatedQuestIds();

    protected bool IsOpen(int quest) => Quest?.QuestInfo.QuestId == quest;

    protected override void Begin()
    {
        (_shown, _lookedAt, _lastDeed, _touches, _vainTouches) = (null, 0, Time.UnscaledNow, 0, 0);
        GuideManager.ResetGuide();
        GuideManager.ClearPreSelectResourceItem(); // or a window would open what he has looked for before, over what the lesson points at
        PriceBubbles.ClearAll(); // they and the panel may lie over what the lesson points at
        if (StoryQuestsArea.Details.Panel.CanBuild) StoryQuestsArea.HideDetails();
        if (Counters is { } counters) HideHudBut(counters);
        else HideHud(HiddenCounters);
        StopQuestScrolling();
        Listen<LockedMapItemTouchedSignal>(() => _lockedTouchedAt = Time.UnscaledNow);
        Listen<AnyScreenInteractionStartedSignal>(OnTouchHeld);
        Listen<AnyScreenInteractionSignal>(OnTouch);
        if (CanHelp) Help();
    }

    protected override void OnEnded()
    {
        _seen.Clear();
        TakeRefusalBack();
        _shown = null;
        _hasLeft = false;
        _isPutOff = false;
        _pointers.Hide();
    }

    /// <summary>The window, unless it is about to close.</summary>
    protected T? Window<T>() where T : BasePopup => Popups.GetActivePopup<T>() is { IsClosing: false } window ? window : null;

    /// <summary>The player has had time to look at that.</summary>
    protected bool HasSeen(string words) => _seen.Contains(words);

    /// <summary>The player has cleared it of his own accord.</summary>
    protected bool IsDetour(MapItem item) => _detours.IsTaken(item);

    protected MapItem? Find(MapItemType type, string? subType = null) => Items.FirstOrDefault(
        item => item.Definition.ItemType == type && (subType == null || item.Definition.ItemSubType == subType));

    protected IEnumerable<MapItem> Items => (IEnumerable<MapItem>?)Maps.GetActiveMap()?.MapItemsController.GetAllMapItems() ?? [];

    /// <summary>What the first open task of the quest is about.</summary>
    protected MapItem? Goal => GoalOf(Quest?.GetFirstUnfinishedTaskModel());
    protected MapItem? GoalOf(QuestTaskModel? task) => task == null ? null : _taskGoals.Find(task);

    protected bool IsRuin(MapItem item) => Ruins.IsRestorableMapItem(item.Definition) && !Ruins.IsRestorationFinished(item.Definition);

    /// <summary>It still stands there, somebody can get there, and the player has the energy.</summary>
    protected bool CanClear(MapItem item) =>
        item.IsAlive() && item.Object.ActiveInHierarchy && _requirementChecker.IsRequirementReady(item.Definition)
        && _navigationManager.IsCellReachable(item.Definition.MapIndex, item.Definition.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false);

    protected Prompt? Clear(MapItem item) => CanClear(item) ? Prompt.Clear(item) : null;

    /// <summary>Open the window of a ruin and build, if nothing is missing.</summary>
    protected Prompt? Mend(MapItem ruin)
    {
        if (!CanMend(ruin)) return null;
        return Window<Buildings.Restoration.Popup.RestorationPopup>() is { } window
            ? Prompt.Press(window.RestoreButton).Or(window.GetItems().Select(item => item.Parts.UseButton))
            : Prompt.Tap(ruin);
    }

    protected bool IsInReach(MapItem building) => _navigationManager.IsAnyNeighbourInNavGroup(
        building.Definition.MapIndex, building.Definition.Rect, NavigationGroupType.Reachable, allowDirtiedMap: true);

    private bool CanMend(MapItem ruin) => IsInReach(ruin) && HasAllFor(ruin);

    /// <summary>The level, the goods and the coins. Whether somebody gets there is another question.</summary>
    protected bool HasAllFor(MapItem ruin)
    {
        if (!Ruins.IsUnlocked(ruin.Definition.ItemSubType)) return false;
        if (Ruins.GetPartialProgressModel(ruin.Definition) is { } begun) return _partialProgressManager.IsModelCompletable(begun);
        return Ruins.GetRestorationRequirement(ruin.Definition)?.TrueForAll(price => _inventoryManager.GetValue(price.Type, price.SubType) >= price.Value) == true;
    }

    /// <summary>Nothing new has been shown for a while, no reward is on its way, and the player does nothing.</summary>
    private bool HasBeenQuiet()
    {
        var now = Time.UnscaledNow;
        if (now - _askedAt > 2 * TutorialManager.SecondsBetweenLooks) _quietSince = null; // another lesson or a scene was on
        _askedAt = now;
        _quietSince = IsCardRead && IsNothingGoingOn && _restingPlayer.IsResting ? _quietSince ?? now : null;
        return now - _quietSince > SecondsOfQuiet;
    }

    /// <summary>The quest stands in the list, and neither its card nor the end of the one before it is shown. A card that can build stays.</summary>
    private bool IsCardRead => Quest is { } quest && StoryQuestsArea.GetQuestAreaItem(quest.QuestInfo.QuestId) != null
        && !StoryQuestsArea.IsAnyAnimationPlaying() && !StoryQuestsArea.NewQuests.IsBusy && (StoryQuestsArea.Details.Panel.CanBuild || !StoryQuestsArea.Details.Panel.IsShown());

    private bool IsNothingGoingOn =>
        StoryQuestsArea.IsCompletelyShown() && !IsRewardFlying && !Popups.IsAnyPopupOpen() && _mapItemRemoveManager.IsQueueEmpty();

    /// <summary>He has closed the window of this lesson, and hasn't rested since.</summary>
    private bool IsLeftAlone => _isLeftAlone &= !_restingPlayer.HasLongRested;

    /// <summary>He has had his peace only when he rests.</summary>
    private bool IsPutOff => _isPutOff &= Time.UnscaledNow < _peaceUntil || !_restingPlayer.HasLongRested;

    /// <summary>A new level is celebrated at once. What is left of the lesson comes after that.</summary>
    private void StepAside()
    {
        if (Quest == null) OnLearned();
        End();
    }

    /// <summary>Somebody does what was asked. Nobody waits for what the player clears beside it.</summary>
    private bool IsAtWork => !_mapItemRemoveManager.IsQueueEmpty()
        && !(_shown is { Items: [var marked, ..] } && !MapInteractionManager.GetMapItemInteractionsLockBin().ContainsLockHash(marked));

    private bool IsBusy =>
        IsAtWork || Maps.IsChangingMap || Maps.GetActiveMap() == null || _titleCard is { IsPlaying: true }
        || (Popups.IsAnyPopupOpen() ? Popups.CurrentPopup!.IsClosing : StoryQuestsArea.IsAnyAnimationPlaying());

    /// <summary>The player was told something important, or looks around in the bank: that comes first.</summary>
    private bool IsAnotherWindowOpen(Prompt prompt) => Popups.IsAnyPopupOpen() && Popups.CurrentPopup != prompt.Window;

    /// <summary>It is mended, but nobody sees that yet.</summary>
    private bool IsStillRuin(Prompt prompt) => _deedToSee.RisingBuilding is { } building && prompt.Items.Contains(building);

    /// <summary>They still fly, and everything is to lie in the dark.</summary>
    private bool WouldHideRewards(Prompt prompt) => prompt.IsDark && _shown is not { IsDark: true } && IsRewardFlying;

    protected bool IsRewardFlying => _flights.Object.GetBelow<ScreenBaseTween>() != null;

    private void Show(Prompt? next)
    {
        if (Equals(next, _shown))
        {
            if (next is { ShowsPrice: true }) _pointers.KeepPrice(_detours.IsOnOne ? null : next.Items[0]);
            if (next is { Items: [var marked, ..] })
            {
                Loosen();
                LeadBackTo(marked);
            }

            if (next is { Control: not null, Window: null }) Brighten();
            if (next is { Window: not null }) _pointers.KeepWordsBeside(next);
            return;
        }

        if (next is { Window: not null }) _hasLeft = false;
        TakeRefusalBack();

        // Before there is something to do, the player is as free as ever; and while one thing leads to the next, he may look round.
        Free(OtherThings);
        Forbid((_shown?.Items ?? []).Concat(_workplaces.All));
        LockMapItems();
        LockSurroundings();
        if (next == null || CanLookRound) Free(StillCamera);
        else LockCamera();
        if (next is { Items: [var item, ..] })
        {
            AllowOnly(next.Items);
            _workplaces.Note(Items);
            FreeMapItems();
            if (!next.IsUnmarked) LookAt(item);
            StoryQuestsArea.HideDetails();
        }
        else if (next == null) LetHimRoam(); // nobody has to look on while somebody else works

        Free(FrozenCounters);
        if (next?.Control?.Object.GetAbove<HudAreaBaseComponent>() is { } area) FreezeHudBut(area.HudAreaType);
        else FreezeHudBut();
        _pointers.Show(next, _shown, WayOut);
        (_shown, _shownAt, _touches) = (next, Time.UnscaledNow, 0);
    }

    /// <summary>What was said to come first is done, and the button beside which it was said may be gone.</summary>
    private void TakeRefusalBack()
    {
        if (_shown != null && ReferenceEquals(_refusedBeside, _shown)) _tooltip.Hide();
    }

    /// <summary>Nobody who knows what comes next is kept from his work, from a look at the island or from a tree in his way.</summary>
    private void Loosen()
    {
        var isFound = CanLookRound || Time.UnscaledNow - _shownAt > SecondsToFind;
        AllowOnly(isFound ? _workplaces.All : _workplaces.FindRipe());
        if (!isFound) return;
        Free(StillCamera);
        _pointers.LightMap();
        Trace.Do(OtherThings, () => _detours.Open(_shown!.Items), _detours.Close);
        _detours.KeepAffordable();
    }

    /// <summary>The view is the player's. Only when he has looked round and does nothing more, it returns to what is marked.</summary>
    private void LeadBackTo(MapItem marked)
    {
        if (_isPutOff) return;
        if (!_restingPlayer.HasLongRested) _isLedBack = false;
        else if (!_isLedBack && !_detours.IsOnOne && !Trace.Has(StillCamera))
        {
            _isLedBack = true;
            if (!_markedPlace.IsInSight(marked)) LookAt(marked);
        }
    }

    /// <summary>Whoever would rather go straight to the thing than press the button that leads there may do so, and nobody has to leave ripe carrots.</summary>
    private void Brighten()
    {
        if (Time.UnscaledNow - _shownAt <= SecondsToFind || Trace.Has(OtherThings)) return;
        _pointers.LightScreen();
        Free(StillCamera);
        LetHimRoam();
    }

    private void LetHimRoam()
    {
        Trace.Do(OtherThings, () => _detours.Open([]), _detours.Close);
        _workplaces.Note(Items);
        AllowOnly(_workplaces.All);
        if (_detours.AreOpen || _workplaces.All.Any()) FreeMapItems();
    }

    private void OnTouchHeld()
    {
        _isZoom |= _inputWrapper.IsPinching();
        if (_touchedAt != null) return;
        (_touchedAt, _touchedPlace) = (Time.UnscaledNow, _inputWrapper.GetTouchPosition());
    }

    private void OnTouch()
    {
        var touchedAt = _touchedAt ?? Time.UnscaledNow;
        var isZoom = _isZoom;
        (_touchedAt, _isZoom) = (null, false);
        if (isZoom || _shown is not { } shown) return;
        if (shown.Items.Count > 0 && !Trace.Has(StillCamera) && Vector2.Distance(_touchedPlace, _inputWrapper.GetTouchPosition()) > LongestTap * Screen.Size.Y) return;
        var place = _touchedPlace;
        if (shown.Window.Alive() is { } window && !shown.IsOnlyToSee && touchedAt - _shownAt > SecondsToSee && Vector2.Distance(place, _inputWrapper.GetTouchPosition()) <= LongestTap * Screen.Size.Y)
        {
            var isBeside = WayOut == WayOut.Any && _pointers.IsBeside(shown, place);
            _hasLeft |= isBeside || _pointers.IsOnExit(place);
            if (isBeside && !window.IsClosing) window.OnOutsideClick();
            if (_hasLeft) return;
        }

        _touches++;
        _vainTouches++;
        var refused = shown is { Control: null } or { IsDark: true } ? null : _pointers.ControlOutOfTurn(place);
        var isWaitingThing = _lockedTouchedAt > touchedAt - SecondsToAnswer && touchedAt - _shownAt > SecondsToFind;
        var isNew = touchedAt - _shownAt < SecondsToAnswer; // this touch did what was asked before, if only with the end of a long drag
        Later(SecondsToAnswer, () =>
        {
            if (_shown != shown || isNew) return;
            if (_detours.IsTakenSince(touchedAt))
            {
                (_touches, _vainTouches) = (0, 0);
                return;
            }

            _pointers.Beckon();
            var asksQuest = IsOnQuest(place);
            if (isWaitingThing) _detours.End();
            if (asksQuest) _isPutOff = false;
            if (shown.Items is [var marked, ..] && (asksQuest || (isWaitingThing && !_isPutOff && !_markedPlace.IsInSight(marked)))) LookAt(marked);
            if (asksQuest && shown.Items.Count > 0) SayThisFirst(shown.Items[0].Definition.Rect);
            if (asksQuest || _refusedBeside != null) return;
            if (refused.Alive() is { } button) _tooltip.ShowAt(button.Rect(), _localizationManager.GetLocalizedString(ThisFirst));
            else if (shown is { Items.Count: > 0, Words: null } && isWaitingThing) _tooltip.AnimateShow(ThisFirst, BelowItems);
            else if (shown.Items.Count > 0 && isWaitingThing && ReasonToLeaveRest is { } reason) _tooltip.AnimateShow(reason, AboveWords);
            else return;
            _refusedBeside = shown;
        });
        if (shown is { IsOnlyToSee: true, Words: { } words } && Time.UnscaledNow - _shownAt > SecondsToSee) _seen.Add(words);
    }

    /// <summary>Below the thing, since its price hangs above.</summary>
    private void SayThisFirst(RectI thing) =>
        _tooltip.ShowAt(() => CameraController.GetCamera().PlaceOf(thing), _localizationManager.GetLocalizedString(ThisFirst), isBelow: true);

    /// <summary>Whoever clicks a quest wants to know where to go.</summary>
    private static bool IsOnQuest(Vector2 place) => EventSystem.TopUiAt(place)?.GetAbove<QuestAreaItem>() != null;
}
