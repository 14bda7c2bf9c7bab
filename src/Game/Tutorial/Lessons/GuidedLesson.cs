using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// A lesson that only says what comes next. It looks at how things stand, not at what has happened: so it makes no difference
/// where the player begins, what was done already and what was done differently. Its time has come while there is something to
/// do, and once there is nothing left it lets go. It comes to whoever hesitates. On the first island it keeps everything else shut while it
/// is there, but for what can be cleared by the way; from the cove on it only points, and leaves its quest to the player as soon as they
/// turn to something else. Where it teaches nothing new, people with a mouse have long to find the place, and it helps them with one thing
/// at a time; and whoever has played for some levels gets no lesson there, but reads on the quest's card where to go.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quests">It is given while one of them is open.</param>
public abstract class GuidedLesson(string lockName, params IReadOnlyList<int> quests) : IslandLesson(lockName, quests)
{
    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>From this level on the quest's card is enough where nothing new is taught.</summary>
    private const int LevelOfCards = 8;

    [Inject] protected readonly IBasicMapItemInteractionHandler PriceBubbles = null!;
    [Inject] protected readonly IFarmManager Farms = null!;
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly LessonTouches _touches = null!;
    [Inject] private readonly LessonPatience _patience = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly Detours _detours = null!;
    [Inject] private readonly LastDeed _deedToSee = null!;
    [Inject] private readonly TweenRootComponent _flights = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    private RestOfIsland _rest = null!; // a new one each time it begins
    private Prompt? _shown;
    private double _shownAt;
    private double _openSince;
    private bool _isPointing;
    private double _lookedAt;
    private bool _isIgnored;

    public override bool CanActivate()
    {
        if (Quest is not { } quest || _patience.HasGivenUp(quest.QuestInfo.QuestId)) return false;
        _patience.NoteHesitation();
        return !_patience.IsLeftAlone && !IsCardEnough && !_levelChangeListener.IsDue && Maps.GetActiveMap() != null
            && (!ComesWhenQuiet || HasBeenQuiet()) && (ComesAtOnce || _patience.IsHelpDue(IsLeftToFind))
            && (CanHelp || (Next() is { } next && !IsStillRuin(next)));
    }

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

        if (Quest is { } quest) _patience.NoteProgress(quest.QuestInfo.QuestId, quest.TaskModels.Sum(task => task.Progress));
        if (!_patience.IsExhausted)
        {
            Lead();
            return;
        }

        App.Log(LogKind.Warning, $"{LockName} leads nowhere");
        _patience.GiveUp();
        End();
    }

    /// <summary>Shows what comes next, or waits for it, or leaves the player alone.</summary>
    private void Lead()
    {
        var isBusy = IsBusy;
        var next = isBusy ? null : Next();
        if (isBusy || (next != null && (IsAnotherWindowOpen(next) || IsStillRuin(next))))
        {
            if (HasTurnedAway(next)) LeaveToPlayer();
            else WaitForThat();
            return;
        }

        if (IsLeftToFind && next is { Window: null, Items: [var place, ..] })
        {
            if (_patience.HasHelpedWithAnother(place))
            {
                End(); // it has helped them on: they look for the next thing themselves
                return;
            }

            _patience.NoteHelp(place);
        }

        if (HasTurnedAway(next) || (next is { Window: null } && _touches.HasLeft && !Popups.IsAnyPopupOpen()))
        {
            LeaveToPlayer();
            return;
        }

        if (next == null && _patience.HasWaitedInVain)
        {
            _patience.NoteVainRun();
            End();
            return;
        }

        if (next != null) _patience.NoteDeed();
        Show(next);
    }

    /// <summary>Something is under way, and nothing is marked until it is over.</summary>
    private void WaitForThat()
    {
        _patience.NoteDeed();
        Show(null);
    }

    private void LeaveToPlayer()
    {
        if (KeepsRestShut) _patience.LeaveAlone();
        else _patience.GiveUp();
        End();
    }

    /// <summary>The player closes the uppermost window with a key.</summary>
    public void NoteLeaving()
    {
        if (_shown is { Window: { } window } && window == Popups.CurrentPopup) _touches.WindowToLeave = window;
    }

    /// <summary>The player knows what is marked, and would rather do something else first. From now on they go on alone.</summary>
    protected void LetGo()
    {
        PriceBubbles.ClearAll(); // or their next click there would pay
        _patience.GiveUp();
        End();
    }

    /// <summary>
    /// What the player can do now; none: nothing. Called again and again, also to see whether the lesson can begin: what it prepares for
    /// that, such as the first orders of the market, it finds there the next time.
    /// </summary>
    protected abstract Prompt? Next();

    /// <summary>Something keeps the player from going on, and the lesson can take it out of their way.</summary>
    protected virtual bool CanHelp => false;

    /// <summary>Makes things ripe, or gives what is missing.</summary>
    protected virtual void Help() { }

    /// <summary>
    /// Said to whoever touches a thing that waits for nothing but this lesson. None: that it has time, and that strength must be saved.
    /// </summary>
    protected virtual string? ReasonToLeaveRest => null;

    /// <summary>
    /// Nothing new is taught, or the player knows their way about: people with a mouse find where it is done by themselves, unless they get
    /// nowhere.
    /// </summary>
    private bool IsLeftToFind => _restingPlayer.IsFinder && (IsUnderstood || _levelManager.GetLevel() >= LevelOfCards);

    private bool IsCardEnough => IsUnderstood && IsLeftToPlayer && _levelManager.GetLevel() >= LevelOfCards;

    /// <summary>
    /// The player has done the like already: they are shown it only if they don't go on by themselves, and nothing else waits for it.
    /// </summary>
    protected virtual bool IsUnderstood => false;

    /// <summary>The very first one, and what must be held back from the beginning. All others wait until the player hesitates.</summary>
    protected virtual bool ComesAtOnce => false;

    /// <summary>How the player leaves its windows. On the first island the lesson comes back when they rest.</summary>
    protected virtual WayOut WayOut => WayOut.Any;

    /// <summary>Only the lesson's own things can be touched, and what the <see cref="Detours"/> open.</summary>
    public bool KeepsRestShut => _rest.IsShut;

    /// <summary>A lesson that comes when it is quiet waits so long for the player.</summary>
    protected virtual float SecondsOfQuiet => 3;

    /// <summary>The player has learned it.</summary>
    protected virtual bool IsOver => Quest == null && (Popups.IsAnyPopupOpen() || !IsCelebrated);

    /// <summary>Its rewards are still on their way.</summary>
    protected bool IsCelebrated =>
        StoryQuestsArea.IsCompleteAnimationPlaying() || Quests.Any(quest => StoryQuestsArea.GetQuestAreaItem(quest) != null);

    /// <summary>It is over, but holds its locks still: here it may close its window.</summary>
    protected virtual void OnLearned() { }

    protected override void Begin()
    {
        _rest = _container.New<RestOfIsland>(LockName, Trace, !IsLeftToPlayer, () => Goal);
        (_shown, _lookedAt, _isIgnored) = (null, 0, false);
        _patience.Begin();
        GuideManager.ResetGuide();
        // Or a window would open what they have looked for before, over what the lesson points at
        GuideManager.ClearPreSelectResourceItem();
        PriceBubbles.ClearAll(); // they and the panel may lie over what the lesson points at
        if (StoryQuestsArea.Details.Panel.CanBuild) StoryQuestsArea.HideDetails();
        if (KeepsRestShut) StopQuestScrolling();
        Listen<LockedMapItemTouchedSignal>(_touches.OnLockedItem);
        Listen<AnyScreenInteractionStartedSignal>(() => _touches.OnHeld(_shown, _shownAt, WayOut));
        Listen<AnyScreenInteractionSignal>(OnTouch);
        if (CanHelp) Help();
    }

    protected override void OnEnded()
    {
        _touches.TakeRefusalBack(_shown);
        _touches.End();
        _shown = null;
    }

    /// <summary>The player has had time to look at that.</summary>
    protected bool HasSeen(string words) => _touches.HasSeen(words);

    /// <inheritdoc cref="Detours.IsTaken"/>
    protected bool IsDetour(MapItem item) => _detours.IsTaken(item);

    /// <summary>Nothing new has been shown for a while, no reward is on its way, and the player does nothing.</summary>
    private bool HasBeenQuiet() => _patience.HasBeenQuiet(IsListed && IsNothingGoingOn, SecondsOfQuiet);

    /// <summary>
    /// The quest stands in the list, and neither its card nor the end of the one before it is shown. A card that can build stays.
    /// </summary>
    private bool IsListed => Quest is { } quest && StoryQuestsArea.GetQuestAreaItem(quest.QuestInfo.QuestId) != null
        && !StoryQuestsArea.IsAnyAnimationPlaying() && !StoryQuestsArea.NewQuests.IsBusy
        && (StoryQuestsArea.Details.Panel.CanBuild || !StoryQuestsArea.Details.Panel.IsShown());

    private bool IsNothingGoingOn =>
        StoryQuestsArea.IsCompletelyShown() && !IsRewardFlying && !Popups.IsAnyPopupOpen() && _mapItemRemoveManager.IsQueueEmpty();

    /// <summary>A new level is celebrated at once. What is left of the lesson comes after that.</summary>
    private void StepAside()
    {
        if (Quest == null) OnLearned();
        End();
    }

    /// <summary>Somebody does what was asked. Nobody waits for what the player clears beside it.</summary>
    private bool IsAtWork => !_mapItemRemoveManager.IsQueueEmpty()
        && !(KeepsRestShut && _shown is { Items: [var marked, ..] }
            && !_mapInteractionManager.GetMapItemInteractionsLockBin().ContainsLockHash(marked));

    private bool IsBusy =>
        IsAtWork || Maps.IsChangingMap || Maps.GetActiveMap() == null || _titleCard.IsPlaying
        || (Popups.IsAnyPopupOpen() ? Popups.CurrentPopup!.IsClosing : StoryQuestsArea.IsAnyAnimationPlaying());

    /// <summary>The player was told something important, or looks around in the bank: that comes first.</summary>
    private bool IsAnotherWindowOpen(Prompt prompt) => Popups.IsAnyPopupOpen() && Popups.CurrentPopup != prompt.Window;

    /// <summary>Whoever has left the wreck behind goes where they like.</summary>
    private bool IsLeftToPlayer => !MapTypeHelper.IsTutorialMap(Maps.GetActiveMapIndex());

    /// <summary>The player has opened something else, or clears it, or strolls about.</summary>
    private bool HasTurnedAway(Prompt? next) => !KeepsRestShut
        && (_isIgnored || _detours.IsTakenSince(_shownAt) || (next is { Window: null } && IsAnotherWindowOpen(next))
            || (_shown is { Window: null, Control: not null } && IsAtWork)); // no button beside the map clears anything

    /// <summary>It is mended, but nobody sees that yet.</summary>
    private bool IsStillRuin(Prompt prompt) => _deedToSee.RisingBuilding is { } building && prompt.Items.Contains(building);

    protected bool IsRewardFlying => _flights.Object.GetBelow<ScreenBaseTween>() != null;

    private void Show(Prompt? next)
    {
        if (Equals(next, _shown))
        {
            if (!_isPointing && MayPointAt(next)) Point(next, null);
            if (_isPointing && next is { ShowsPrice: true }) Pointers.KeepPrice(_detours.IsOnOne ? null : next.Items[0]);
            if (next is { Items: [var marked, ..] })
            {
                _rest.Loosen(next.Items, _shownAt);
                LeadBackTo(marked);
            }
            else _rest.KeepAffordable();

            if (next is { Control: not null, Window: null }) _rest.FreeScreen(_shownAt);
            if (_isPointing && next != null) Pointers.KeepWordsBeside(next);
            return;
        }

        if (next is { Window: not null }) _touches.WindowToLeave = null;
        _touches.TakeRefusalBack(_shown);

        // Nobody gets here before there is something to do: until then the player is as free as ever.
        _rest.BeginAnew(next, _shown);
        if (next is { Items: [var item, ..] })
        {
            PlaceSignpost(item);
            if (KeepsRestShut) StoryQuestsArea.HideDetails();
        }

        _openSince = Time.SceneNow;
        Point(next, _shown);
        if (!IsSamePlace(next, _shown)) _shownAt = Time.UnscaledNow - (IsUnderstood ? LessonTouches.SecondsToFind : 0);
        _shown = next;
        _patience.NoteStep();
        if (next is { Items.Count: > 0 }) _rest.Loosen(next.Items, _shownAt);
    }

    /// <summary>What lies on the island before somebody's eyes is theirs to find first, also while everything else has to wait.</summary>
    private bool MayPointAt(Prompt? next) =>
        next is not { Window: null, Control: null } || !ComesAtOnce || _restingPlayer.SeeksInVain(_openSince);

    private void Point(Prompt? next, Prompt? last)
    {
        _isPointing = MayPointAt(next);
        if (_isPointing) Pointers.Show(next, last, KeepsRestShut);
        else Pointers.Hide();
    }

    /// <summary>Only the words or the hand differ, as soon as the player looks at another price: they have found it all the same.</summary>
    private static bool IsSamePlace(Prompt? next, Prompt? last) =>
        next is { Items.Count: > 0, Window: null } && last is { Window: null } && next.Items.SequenceEqual(last.Items);

    /// <summary>What they have done meanwhile may have taken the signpost away.</summary>
    private void LeadBackTo(MapItem marked)
    {
        if (!_detours.IsOnOne && _restingPlayer.HasLongRested) PlaceSignpost(marked);
    }

    private void OnTouch()
    {
        _isIgnored |= !KeepsRestShut && _touches.IsForOtherThings(_shown, Quest);
        if (_touches.Release(_shown, _shownAt) is not { } touch || _shown is not { } shown) return;
        _patience.NoteTouch();
        if (!KeepsRestShut) return;
        Later(LessonTouches.SecondsToAnswer, () =>
        {
            if (_shown != shown || touch.IsAnswered) return;
            if (_detours.IsTakenSince(touch.Since)) _patience.ForgiveTouches();
            else _touches.Answer(touch, shown, ReasonToLeaveRest);
        });
    }
}
