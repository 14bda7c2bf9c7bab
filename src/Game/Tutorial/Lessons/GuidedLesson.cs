using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;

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
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly LessonTouches _touches = null!;
    [Inject] private readonly LessonPatience _patience = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly Detours _detours = null!;
    [Inject] private readonly LastDeed _deedToSee = null!;
    [Inject] private readonly Bustle _bustle = null!;

    private RestOfIsland _rest = null!; // a new one each time it begins, and so is the next
    private ShownPrompt _shown = null!;
    private double _lookedAt;
    private bool _isIgnored;

    public override bool CanActivate()
    {
        if (Quest is not { } quest || _patience.HasGivenUp(quest.QuestInfo.QuestId)) return false;
        _patience.NoteHesitation();
        return !_patience.IsLeftAlone && !IsCardEnough && !_bustle.IsNewLevelDue && Maps.GetActiveMap() != null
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

        if (_bustle.IsNewLevelDue && !Popups.IsAnyPopupOpen())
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
        if (_shown.Prompt is { Window: { } window } && window == Popups.CurrentPopup) _touches.WindowToLeave = window;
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
    /// The player has done the like already, and needs no time to take in what is marked. From the cove on they have long to find it
    /// themselves if they have a mouse, and some levels later their quest's card is enough.
    /// </summary>
    protected virtual bool IsUnderstood => false;

    /// <summary>The very first one, and what must be held back from the beginning. All others wait until the player hesitates.</summary>
    protected virtual bool ComesAtOnce => false;

    /// <summary>How the player leaves its windows. On the first island the lesson comes back when they hesitate.</summary>
    protected virtual WayOut WayOut => WayOut.Any;

    /// <summary>Only the lesson's own things can be touched, and what the <see cref="Detours"/> open.</summary>
    public bool KeepsRestShut => _rest.IsShut;

    /// <summary>A lesson that comes when it is quiet waits so long for the player.</summary>
    protected virtual float SecondsOfQuiet => 3;

    /// <summary>The player has learned it.</summary>
    protected virtual bool IsOver => Quest == null && (Popups.IsAnyPopupOpen() || !IsCelebrated);

    /// <summary>Its rewards are still on their way.</summary>
    protected bool IsCelebrated => _bustle.IsCelebrated(Quests);

    /// <summary>It is over, but holds its locks still: here it may close its window.</summary>
    protected virtual void OnLearned() { }

    protected override void Begin()
    {
        _rest = _container.New<RestOfIsland>(LockName, Trace, !IsLeftToPlayer, () => Goal);
        _shown = _container.New<ShownPrompt>(_rest, _touches, (Action<MapItem>)PlaceSignpost, ComesAtOnce);
        (_lookedAt, _isIgnored) = (0, false);
        _patience.Begin();
        GuideManager.ResetGuide();
        // Or a window would open what they have looked for before, over what the lesson points at
        GuideManager.ClearPreSelectResourceItem();
        PriceBubbles.ClearAll(); // they and the panel may lie over what the lesson points at
        if (StoryQuestsArea.Details.Panel.CanBuild) StoryQuestsArea.HideDetails();
        if (KeepsRestShut) StopQuestScrolling();
        Listen<LockedMapItemTouchedSignal>(_touches.OnLockedItem);
        Listen<AnyScreenInteractionStartedSignal>(() => _touches.OnHeld(_shown.Prompt, _shown.Since, WayOut));
        Listen<AnyScreenInteractionSignal>(OnTouch);
        if (CanHelp) Help();
    }

    protected override void OnEnded()
    {
        _shown.End();
        _touches.End();
    }

    /// <summary>The player has had time to look at that.</summary>
    protected bool HasSeen(string words) => _touches.HasSeen(words);

    /// <inheritdoc cref="Detours.IsTaken"/>
    protected bool IsDetour(MapItem item) => _detours.IsTaken(item);

    /// <summary>Nothing new has been shown for a while, no reward is on its way, and the player does nothing.</summary>
    private bool HasBeenQuiet() =>
        _patience.HasBeenQuiet(Quest is { } quest && _bustle.IsOverAround(quest.QuestInfo.QuestId), SecondsOfQuiet);

    /// <summary>A new level is celebrated at once. What is left of the lesson comes after that.</summary>
    private void StepAside()
    {
        if (Quest == null) OnLearned();
        End();
    }

    /// <summary>Somebody does what was asked. Nobody waits for what the player clears beside it.</summary>
    private bool IsAtWork => _bustle.IsAnybodyAtWork
        && !(KeepsRestShut && _shown.Prompt is { Items: [var marked, ..] }
            && !_mapInteractionManager.GetMapItemInteractionsLockBin().ContainsLockHash(marked));

    private bool IsBusy => IsAtWork || _bustle.IsViewChanging;

    /// <summary>The player was told something important, or looks around in the bank: that comes first.</summary>
    private bool IsAnotherWindowOpen(Prompt prompt) => Popups.IsAnyPopupOpen() && Popups.CurrentPopup != prompt.Window;

    /// <summary>Whoever has left the wreck behind goes where they like.</summary>
    private bool IsLeftToPlayer => !MapTypeHelper.IsTutorialMap(Maps.GetActiveMapIndex());

    /// <summary>The player has opened something else, or clears it, or strolls about.</summary>
    private bool HasTurnedAway(Prompt? next) => !KeepsRestShut
        && (_isIgnored || _detours.IsTakenSince(_shown.Since) || (next is { Window: null } && IsAnotherWindowOpen(next))
            || (_shown.Prompt is { Window: null, Control: not null } && IsAtWork)); // no button beside the map clears anything

    /// <summary>It is mended, but nobody sees that yet.</summary>
    private bool IsStillRuin(Prompt prompt) => _deedToSee.RisingBuilding is { } building && prompt.Items.Contains(building);

    protected bool IsRewardFlying => _bustle.IsRewardFlying;

    private void Show(Prompt? next)
    {
        if (_shown.Keep(next)) return;
        _shown.Change(next, IsUnderstood);
        _patience.NoteStep();
    }

    private void OnTouch()
    {
        _isIgnored |= !KeepsRestShut && _touches.IsForOtherThings(_shown.Prompt, Quest);
        if (_touches.Release(_shown.Prompt, _shown.Since) is not { } touch || _shown.Prompt is not { } shown) return;
        _patience.NoteTouch();
        if (!KeepsRestShut) return;
        Later(LessonTouches.SecondsToAnswer, () =>
        {
            if (_shown.Prompt != shown || touch.IsAnswered) return;
            if (_detours.IsTakenSince(touch.Since)) _patience.ForgiveTouches();
            else _touches.Answer(touch, shown, ReasonToLeaveRest);
        });
    }
}
