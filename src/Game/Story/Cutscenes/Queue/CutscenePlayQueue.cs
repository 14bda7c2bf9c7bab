using System.Collections;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Keeps the scenes that quests and deeds bring, each for the map on which it belongs, and plays them one after the other when nothing
/// else is going on there. What goes on with the story follows at once; any other scene comes between two things that the player does.
/// How a scene leaves the people, and which maps it opens, is saved when it is queued: neither depends on somebody watching.
/// </summary>
public sealed class CutscenePlayQueue : Component, ICutscenePlayQueue, IInterruptible, IInitializable, IDisposable
{
    private const float SecondsBetweenScenes = 6;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapDescriptorCinematic _mapDescriptorCinematic = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly CutsceneLocks _locks = null!;
    [Inject] private readonly UnclaimedQuests _unclaimedQuests = null!;
    [Inject] private readonly LastDeed _lastDeed = null!;
    [Inject] private readonly UntoldScenes _untoldScenes = null!;
    [Inject] private readonly NextGoals _nextGoals = null!;
    [Inject] private readonly MomentForScene _moment = null!;

    private readonly Dictionary<string, Queue<CutscenePlayQueueItem>> _cutsceneQueueByMap = new(StringComparer.Ordinal);
    private bool _canPlay;
    private bool _isWaitingPlaying;
    private bool _isPlaying;
    private bool _isPausing;
    private bool _anyPopupVisible;

    /// <summary>A scene has waited for the player on this island, and begins as soon as it can.</summary>
    private bool _isDueOnArrival;

    /// <summary>The player was at something else, and goes on with it afterwards.</summary>
    private bool _keepsView;
    private string _lastPlayed = "";
    private Routine? _wait;
    private Routine? _pause;

    public StringLockBin PlayLockBin { get; } = new();

    public void Initialize()
    {
        Listen<MainSceneVisibleSignal>(OnMainSceneVisible);
        Listen<StoryQuestActivatedSignal>(OnQuestActivated);
        Listen<StoryQuestFinishedSignal>(OnQuestFinished);
        Listen<RestorationStageCompletedSignal>(OnMended);
        Listen<MapAllSideQuestsCompletedSignal>(signal => OnWishesGranted(signal.MapSideQuestsModel.MapSideQuestsInfo));
        Listen<MapSideQuestsChestTakenSignal>(OnChestTaken);
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Listen<ExpeditionChangedSignal>(OnMapChanged);
        Listen<LastWordsToldSignal>(() => _untoldScenes.Forget(_lastPlayed)); // whoever closes the game at the last picture has seen it all
        PlayLockBin.AddLockChangedListener(OnLockChanged);
    }

    public void Dispose() => PlayLockBin.RemoveLockChangedListener(OnLockChanged);

    public void LockInterrupt() => PlayLockBin.Add(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
    public void UnlockInterrupt() => PlayLockBin.Remove(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);

    public bool IsWaitingPlaying() => _isWaitingPlaying;
    public bool IsPlaying() => _isPlaying;
    public bool IsIdle => IsQueueEmpty() && !_isWaitingPlaying && !_isPlaying;
    public bool IsQueueEmpty() => ActiveQueue is not { Count: > 0 };
    public bool IsQueued(string scene) => _cutsceneQueueByMap.Values.Any(queue => queue.Any(item => item.CutsceneName == scene));
    public bool IsPeekCutscenePreCutscene() => ActiveQueue is { } queue && queue.TryPeek(out var next) && next.IsPreCutscene;

    public bool IsAnyBeforeRewards()
    {
        if (ActiveQueue is not { } queue) return false;
        foreach (var item in queue)
            if (SceneOf(item).ComesBeforeRewards) return true;
        return false;
    }

    /// <summary>A scene that doesn't exist is left out: the quest goes on without it.</summary>
    public void EnqueueCutscene(string cutsceneName, bool isPreCutscene, BaseQuestInfo questInfo) =>
        Enqueue(cutsceneName, isPreCutscene, MapOf(isPreCutscene, questInfo), questInfo);

    /// <summary>Where a scene of this quest is played.</summary>
    public static string MapOf(bool isPreCutscene, BaseQuestInfo quest) => isPreCutscene ? quest.MapIndex : MapAfter(quest);

    /// <summary>What follows a quest that sends the player away is played where they arrive.</summary>
    public static string MapAfter(BaseQuestInfo quest) =>
        quest.Tasks.Find(task => task.IsOf(TaskType.GoToExpedition))?.MapIndex() ?? quest.MapIndex;

    /// <summary>A scene that belongs to no quest.</summary>
    public void Enqueue(string cutsceneName, string map) => Enqueue(cutsceneName, isPreCutscene: false, map, quest: null);

    /// <summary>The same for one that the player has asked for: it begins at once.</summary>
    public void EnqueueWanted(string cutsceneName, string map) => Enqueue(cutsceneName, isPreCutscene: true, map, quest: null);

    private void Enqueue(string cutsceneName, bool isPreCutscene, string map, BaseQuestInfo? quest)
    {
        if (_cutsceneManager.FindCutsceneInfo(cutsceneName) is not { } info)
        {
            Report(cutsceneName, new KeyNotFoundException("There is no such scene"));
            _untoldScenes.Forget(cutsceneName);
            return;
        }

        if (quest != null) _untoldScenes.Note(cutsceneName, quest);
        var commits = _characterLastStateManager.SetFromCutscene(map, info);
        _expeditionManager.CheckMapActivation(map, info);
        EnqueueCutsceneByMap(new(cutsceneName, commits, isPreCutscene) { Quest = quest }, map);
        // At home windows belong to lessons, too.
        if (info.ComesBeforeRewards && map == _mapLoadManager.GetActiveMapIndex() && MapTypeHelper.IsEventMap(map))
        {
            _locks.HoldPopups();
            _anyPopupVisible = _popupManager.IsAnyPopupOpen(); // those that wait come after the scene now
        }

        CheckQueue();
    }

    public void EnqueueCutsceneByMap(CutscenePlayQueueItem item, string mapIndex) =>
        _cutsceneQueueByMap.GetOrCreate(mapIndex).Enqueue(item);

    private Queue<CutscenePlayQueueItem>? ActiveQueue =>
        _mapLoadManager.GetActiveMapIndex() is { } map ? _cutsceneQueueByMap.GetValueOrDefault(map) : null;

    private void OnMainSceneVisible()
    {
        _canPlay = _isDueOnArrival = true;
        foreach (var (scene, isPreCutscene, quest) in _untoldScenes.FindAll())
            if (!IsQueued(scene) && !TryGoOn(scene, isPreCutscene, quest)) EnqueueCutscene(scene, isPreCutscene, quest);
        foreach (var (scene, map) in _untoldScenes.FindOfDeeds())
            if (!IsQueued(scene)) Enqueue(scene, map);
        CheckQueue();
        _isDueOnArrival &= !IsQueueEmpty();
    }

    /// <summary>
    /// The player is where it leads, or on the way there: nobody goes back for its beginning. One that leads away and back may not have
    /// begun.
    /// </summary>
    private bool TryGoOn(string scene, bool isPreCutscene, StoryQuestInfo quest)
    {
        var map = _expeditionManager.GetLastSeenMapIndex();
        if (map == MapOf(isPreCutscene, quest) || _cutsceneManager.FindCutsceneInfo(scene)?.GetRestOn(map) is not { } rest) return false;
        // Nobody moves after a journey
        if (isPreCutscene || _untoldScenes.IsNews(quest))
            EnqueueCutsceneByMap(new(scene, [], isPreCutscene) { Rest = rest, Quest = quest }, map);
        else _untoldScenes.Forget(scene);
        return true;
    }

    private void OnQuestActivated(StoryQuestActivatedSignal signal)
    {
        var quest = signal.StoryQuestModel.QuestInfo;
        if (!string.IsNullOrEmpty(quest.PreCutsceneName)) EnqueueCutscene(quest.PreCutsceneName, true, quest);
    }

    private void OnQuestFinished(StoryQuestFinishedSignal signal)
    {
        var quest = signal.StoryQuestModel.QuestInfo;
        _moment.NoteEnd();
        if (signal.StoryQuestModel.IsPassedOver) return; // it would tell of something that the player never did
        if (!string.IsNullOrEmpty(quest.PostCutsceneName)) EnqueueCutscene(quest.PostCutsceneName, false, quest);
    }

    private void OnMended(RestorationStageCompletedSignal signal)
    {
        var building = signal.MapItemDefinition;
        if (!signal.IsRestorationFinished) return;
        if (_restorationManager.GetRestorableBuildingInfo(building)?.SceneWhenWhole is not { } scene) return;
        _untoldScenes.Note(scene, building.MapIndex);
        Enqueue(scene, building.MapIndex);
    }

    /// <summary>The chest comes first. Whoever closes the game before it opens has what is in it, but nobody has thanked them.</summary>
    private void OnWishesGranted(MapSideQuestsInfo wishes)
    {
        if (wishes.SceneWhenGranted is { } scene) _untoldScenes.Note(scene, wishes.MapIndex);
    }

    private void OnChestTaken(MapSideQuestsChestTakenSignal signal)
    {
        if (signal.MapSideQuestsInfo is not { SceneWhenGranted: { } scene, MapIndex: var map }) return;
        // A chest that the start of the game brings may open after its scene
        if (_untoldScenes.FindOfDeeds().Contains((scene, map)) && !IsQueued(scene)) Enqueue(scene, map);
    }

    /// <summary>The scene that was about to begin waits where it belongs, but windows mustn't wait for it everywhere.</summary>
    private void OnMapChanged()
    {
        if (!_isWaitingPlaying && !_isPlaying) _locks.ReleasePopups();
        _pause?.Stop(); // it was to keep apart what the player has left behind
        _isPausing = false;
        _isDueOnArrival = !IsQueueEmpty();
        CheckQueue();
    }

    private void OnPopupStateChanged(PopupStateChangeSignal signal)
    {
        _anyPopupVisible = signal.PopupData != null || (!_locks.HoldsPopups && !_popupManager.IsQueueEmpty());
        if (!_anyPopupVisible) _moment.NoteEnd();
        CheckQueue();
    }

    private void OnLockChanged(bool isLocked)
    {
        if (!isLocked) _moment.NoteEnd(); // the last one at work is done
        CheckQueue();
    }

    private void CheckQueue()
    {
        if (!CanBegin) return;
        if (IsPeekAwaited || _isDueOnArrival) Begin();
        else if (_moment.IsNow(secondsWaited: 0)) BeginUnasked();
        else Pause(0);
    }

    /// <summary>The end of a story keeps the player.</summary>
    private void BeginUnasked()
    {
        _keepsView = !IsPeekAwaited && ActiveQueue!.Peek().Quest is StoryQuestInfo { DependentQuestIds.Count: > 0 };
        Begin();
    }

    private void Pause(float leastSeconds)
    {
        _isPausing = true;
        _pause = StartRoutine(AwaitRest(leastSeconds));
    }

    private bool CanBegin => !IsQueueEmpty() && _canPlay && !_isWaitingPlaying && !_isPlaying && !_isPausing && !_anyPopupVisible
        && !PlayLockBin.IsLocked();

    private void Begin()
    {
        (_isWaitingPlaying, _isDueOnArrival) = (true, false);
        _wait?.Stop();
        _wait = StartRoutine(Attempt.Run(WaitAnimationsBeforeProcess(), error =>
        {
            Report("", error);
            OnQueuePlayFinished();
        }));
    }

    private IEnumerator WaitAnimationsBeforeProcess()
    {
        _locks.OnAnimationWaitStarted();
        // Whatever goes wrong, its scene leaves the queue: all others of the island wait behind it.
        if (ActiveQueue is { } queue && queue.TryPeek(out var next))
            yield return Attempt.Run(WaitForTheMomentOf(next), error => Report(next.CutsceneName, error));

        OnQueuePlayStarted();
        while (_mapDescriptorCinematic.IsPlaying) yield return null;
        ProcessQueue();
    }

    private void OnQueuePlayStarted()
    {
        if (_keepsView) _nextGoals.KeepView(); // until now it was theirs
        _keepsView = false;
        _locks.HoldEyes();
        (_isWaitingPlaying, _isPlaying) = (false, true);
        _signalBus.Fire<CutsceneQueuePlayStartedSignal>();
    }

    private IEnumerator WaitForTheMomentOf(CutscenePlayQueueItem next)
    {
        if (SceneOf(next).GetStarterCommandInfo() is { } start)
            _mapDescriptorCinematic.ForceStart(start.KeepsView() ? null : start.GetCameraPos(), start.GetCameraZoom());
        if (next.IsPreCutscene) yield break;
        do yield return null; // rewards come after the title, and that begins in this moment
        while (_mapDescriptorCinematic.IsPlaying);
        yield return IsAnyBeforeRewards() ? _lastDeed.WaitUntilSeen() : _unclaimedQuests.WaitForRewards();
        while (_popupManager.IsAnyPopupOpen()) yield return null; // they read what they have just found
    }

    private void ProcessQueue()
    {
        if (ActiveQueue is not { } queue || !queue.TryDequeue(out var item))
        {
            OnQueuePlayFinished();
            return;
        }

        _lastPlayed = item.CutsceneName;
        _characterLastStateManager.Push(item.CharacterLastStateCommits);
        Play(item).Then(() =>
        {
            _untoldScenes.Forget(item.CutsceneName);
            if (ActiveQueue == queue && IsContinued(item) && IsPeekPaidFor) ProcessQueue();
            else StartRoutine(EndOn(item));
        });
    }

    private IEnumerator EndOn(CutscenePlayQueueItem told)
    {
        if (IsContinued(told))
        {
            OnQueuePlayFinished();
            if (CanBegin) Begin(); // rewards are to be seen first, or the name of another island
            yield break;
        }

        yield return Attempt.Run(_nextGoals.Show(told.CutsceneName), error => Report(told.CutsceneName, error));
        if (!IsQueueEmpty()) Pause(SecondsBetweenScenes); // before a listener may queue another, which begins by itself
        OnQueuePlayFinished();
    }

    private bool IsContinued(CutscenePlayQueueItem told) => ActiveQueue is { } queue && queue.TryPeek(out var next) && next.Follows(told);

    /// <summary>Nothing is to be celebrated before the next scene.</summary>
    private bool IsPeekPaidFor => IsPeekAwaited || !_unclaimedQuests.IsAnyListed;

    /// <summary>The player's hand may be on its way to something. Only what is awaited goes on under it.</summary>
    private IEnumerator AwaitRest(float leastSeconds)
    {
        var since = Time.SceneNow;
        while (_anyPopupVisible || PlayLockBin.IsLocked() || Time.SceneNow - since < leastSeconds
            || !(IsPeekAwaited || _moment.IsNow(Time.SceneNow - since))) yield return null;

        _isPausing = false;
        if (CanBegin) BeginUnasked();
    }

    /// <summary>
    /// It opens a quest, was asked for, or belongs to what the player has just done before their eyes. It also hurries if only a later one
    /// does: that one waits behind it.
    /// </summary>
    private bool IsPeekAwaited => IsPeekCutscenePreCutscene() || IsAnyBeforeRewards();

    private CutsceneInfo SceneOf(CutscenePlayQueueItem item) => item.Rest ?? _cutsceneManager.GetCutsceneInfo(item.CutsceneName);

    private Promise Play(CutscenePlayQueueItem item)
    {
        try
        {
            return _cutsceneManager.PlayCutscene(SceneOf(item));
        }
        catch (Exception error)
        {
            Report(item.CutsceneName, error);
            return Promise.Done;
        }
    }

    /// <summary>Also for a pass that played nothing: whoever heard of its start waits for its end.</summary>
    private void OnQueuePlayFinished()
    {
        (_isWaitingPlaying, _isPlaying) = (false, false);
        _locks.RemoveLocks();
        _signalBus.Fire<CutsceneQueuePlayFinishedSignal>();
    }

    private static void Report(string cutscene, Exception error) => LogManager.sendLogErrorEvent(
        "A cutscene can't be played", LogPriority.HIGH, nameof(CutscenePlayQueue), nameof(Play),
        new Dictionary<string, object?>(error.GetExtra()) { ["Cutscene"] = cutscene });
}
