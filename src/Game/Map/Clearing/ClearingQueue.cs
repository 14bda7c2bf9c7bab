using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>The items that wait for somebody, and those to which somebody is on their way or on which they work.</summary>
public sealed class ClearingQueue : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly ClearingCrew _crew = null!;
    [Inject] private readonly ClearingLocks _locks = null!;
    [Inject] private readonly ClearingArrival _arrival = null!;
    [Inject] private readonly ClearingPrices _prices = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirements = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;

    private readonly List<MapItem> _mapItemRemoveWithCharacterQueue = [];
    private readonly List<ClearingJob> _workingCharactersForMapItem = [];
    private bool _isLeaving;

    public bool IsEmpty => _mapItemRemoveWithCharacterQueue.Count == 0 && _workingCharactersForMapItem.Count == 0;
    public bool Contains(MapItem mapItem) => _mapItemRemoveWithCharacterQueue.Contains(mapItem);

    /// <summary>Somebody is on their way to it or works on it.</summary>
    public bool HasSent(MapItem mapItem) => _workingCharactersForMapItem.Exists(job => job.MapItem == mapItem);

    /// <summary>They clear something or are on their way to it, or somebody else needs them just now.</summary>
    public bool IsBusy(CharacterController character) =>
        _workingCharactersForMapItem.Exists(job => job.Character == character)
        || _characterMoveManager.HasMoveLock(character.GetModel().TemplateName);

    /// <summary>Those on which somebody works right now; nobody who is still on their way.</summary>
    public List<MapItem> GetItemsAtWork() => [.. _workingCharactersForMapItem.Where(job => job.HasArrived).Select(job => job.MapItem)];

    /// <summary>Somebody works on one of these right now.</summary>
    public bool IsAnyAtWork(IReadOnlyList<MapItem> items)
    {
        for (var i = 0; i < items.Count; i++)
            foreach (var job in _workingCharactersForMapItem)
                if (job.HasArrived && job.MapItem == items[i]) return true;
        return false;
    }

    public void Initialize()
    {
        _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);
        _signalBus.Subscribe<CharacterMoveStartedSignal>(OnMoveStarted);
        _signalBus.Subscribe<CharacterMoveCanceledSignal>(OnMoveCanceled);
        _signalBus.Subscribe<CharacterMoveDroppedSignal>(OnMoveDropped);
        _signalBus.Subscribe<CharacterDespawnedSignal>(OnDespawned);
        _signalBus.Subscribe<CharacterIdleMoveEndedSignal>(Process);
        _signalBus.Subscribe<CharacterRestoreAnimationEndedSignal>(Process);
        _signalBus.Subscribe<CutsceneQueuePlayFinishedSignal>(Process);
        _signalBus.Subscribe<ExpeditionChangeStartedSignal>(OnExpeditionChangeStartedSignal);
        _signalBus.Subscribe<MapLoadingStartedSignal>(() => _isLeaving = false);
    }

    /// <summary>Marks the item and sends somebody as soon as they are free.</summary>
    public void Add(MapItem mapItem)
    {
        Hold(mapItem, _mapItemRemoveWithCharacterQueue.Count);
        Process();
    }

    /// <summary>
    /// Whoever is free sets out. Somebody may be free for a later item and not for the first. What the player can't pay at all any
    /// more doesn't wait.
    /// </summary>
    public void Process() => Process(calledAway: null);

    /// <param name="calledAway">Somebody else has just sent them elsewhere, so they aren't free.</param>
    private void Process(CharacterController? calledAway)
    {
        // The scene would wait for ever for whoever leaves it, and whoever sets out just before it would work in its picture
        if (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying() || IsSceneDue) return;
        foreach (var mapItem in _mapItemRemoveWithCharacterQueue.ToList())
        {
            if (!_mapItemRemoveWithCharacterQueue.Contains(mapItem)) continue; // somebody was sent meanwhile
            if (mapItem.IsThere && CanBePaid(mapItem.Definition)) ProcessMapItem(mapItem, calledAway);
            else Drop(mapItem);
        }
    }

    /// <summary>It waits already, though it may not look like it any more.</summary>
    public void Remind(MapItem mapItem)
    {
        _locks.HoldItem(mapItem);
        mapItem.SetTransparentView();
        Process();
    }

    /// <summary>They still wait, but can be touched.</summary>
    public void MakeInteractableAllQueuedItems()
    {
        foreach (var mapItem in _mapItemRemoveWithCharacterQueue.Where(item => item.IsThere))
        {
            _locks.ReleaseItem(mapItem);
            mapItem.SetNormalView();
        }
    }

    /// <summary>Nothing waits any more. Whoever is on their way goes on.</summary>
    public void Clear()
    {
        foreach (var mapItem in _mapItemRemoveWithCharacterQueue.ToList()) Drop(mapItem);
    }

    private void Hold(MapItem mapItem, int place)
    {
        _locks.HoldItem(mapItem);
        _mapItemRemoveWithCharacterQueue.Insert(place, mapItem);
        _prices.Agree(mapItem.Definition);
        mapItem.SetTransparentView();
    }

    private void Drop(MapItem mapItem)
    {
        _mapItemRemoveWithCharacterQueue.Remove(mapItem);
        _prices.Forget(mapItem.Definition);
        _locks.ReleaseItem(mapItem);
        if (mapItem.IsThere) mapItem.SetNormalView();
    }

    /// <summary>
    /// It tells of what the player has just done, and begins as soon as nobody is at work. Where it has to wait for something else, people
    /// go on: a lesson may want something cleared itself, and a visit to the merge table may be long.
    /// </summary>
    private bool IsSceneDue => _cutscenePlayQueue.IsAnyBeforeRewards()
        && !_cutscenePlayQueue.PlayLockBin.ContainsLockHash(IInterruptible.SCENE_INTERRUPT_LOCK_KEY) && !_tutorialManager.IsAnyTutorialActive();

    /// <summary>Energy will do in part.</summary>
    private bool CanBePaid(MapItemDefinition definition) =>
        _requirements.IsEnergyRequirementReady(definition) && _requirements.IsInventoryItemRequirementReady(definition);

    private void ProcessMapItem(MapItem mapItem, CharacterController? calledAway)
    {
        if (_crew.SelectCharacterForMapItem(mapItem, person => person == calledAway || IsBusy(person)) is not { } character) return;
        var job = new ClearingJob(mapItem, character, _characterMoveManager.SelectPositionForMapItem(mapItem, character));
        _workingCharactersForMapItem.Add(job);
        _mapItemRemoveWithCharacterQueue.Remove(mapItem);
        _locks.HoldItem(mapItem); // a window may have let go of it while it waited
        _locks.HoldWork(mapItem.Definition, character);
        if (mapItem.Definition.IsDestroyable) mapItem.SetRemoveView();
        _signalBus.Fire(new MapItemRemoveProcessStartedSignal(mapItem, character));

        var model = character.GetModel();
        var commit = _characterLastStateManager.CommitSaveState(mapItem.Definition.MapIndex,
            new(model.TemplateName, job.TargetCell, model.TargetRotation));
        _characterMoveManager.MoveCharacter(
            character, job.TargetCell, teleport: true, isUserMove: false, run: true, closeBubble: true, () => Arrive(job, commit));
        job.IsTold = true;
    }

    private void Arrive(ClearingJob job, CharacterLastStateCommit commit)
    {
        if (!_workingCharactersForMapItem.Contains(job)) return;
        if (!job.MapItem.IsThere)
        {
            GiveUp(job, isCalledAway: false);
            return;
        }

        job.HasArrived = true;
        job.Character.MoveController.StopMoveSequence(); // they may only be passing the place on an earlier walk
        _characterLastStateManager.Push(commit);
        _arrival.Begin(job.MapItem, job.Character, () =>
        {
            _workingCharactersForMapItem.Remove(job);
            _prices.Forget(job.MapItem.Definition);
            Process();
        });
    }

    /// <summary>
    /// They won't get there, or one of the two is gone. Nothing was paid yet. What they had to leave waits for them, or for somebody else:
    /// the player has asked for it.
    /// </summary>
    /// <param name="job">What they were to do.</param>
    /// <param name="isCalledAway">Somebody else needs them, and the next thing that waits must not take them back.</param>
    private void GiveUp(ClearingJob job, bool isCalledAway = true)
    {
        if (!_workingCharactersForMapItem.Remove(job)) return;
        var isStillWanted = isCalledAway && !_isLeaving && job.MapItem.IsThere;
        if (!isStillWanted) _prices.Forget(job.MapItem.Definition);
        _locks.ReleaseAll(job.MapItem, job.Character);
        if (job.MapItem.IsThere)
        {
            job.MapItem.SetNormalView();
            job.MapItem.EnableColliders();
        }

        _signalBus.Fire(new MapItemRemoveProcessEndedSignal(job.MapItem, job.Character, IsCompletelyRemoved: false));
        if (isStillWanted && !_mapItemRemoveWithCharacterQueue.Contains(job.MapItem)) Hold(job.MapItem, place: 0);
        Process(isCalledAway ? job.Character : null);
    }

    private ClearingJob? WalkerOf(CharacterModel model) =>
        _workingCharactersForMapItem.Find(job => !job.HasArrived && job.Character.GetModel() == model);

    private void OnMoveStarted(CharacterMoveStartedSignal signal)
    {
        if (WalkerOf(signal.CharacterModel) is not { } job) return;
        if (signal.Path.GetLength() > 0 && signal.Path.GetLastCell() == job.TargetCell) job.Path = signal.Path;
        else GiveUp(job, isCalledAway: signal.Path.GetLength() > 0);
    }

    /// <summary>Whatever they were doing before they set out is no matter.</summary>
    private void OnMoveCanceled(CharacterMoveCanceledSignal signal)
    {
        if (WalkerOf(signal.CharacterModel) is { Path: { } path } job && path == signal.Path) GiveUp(job);
    }

    private void OnMoveDropped(CharacterMoveDroppedSignal signal)
    {
        if (WalkerOf(signal.CharacterModel) is { IsTold: true, Path: null } job && job.TargetCell == signal.Target) GiveUp(job);
    }

    private void OnExpeditionChangeStartedSignal()
    {
        _isLeaving = true;
        Clear();
    }

    private void OnDespawned(CharacterDespawnedSignal signal)
    {
        if (WalkerOf(signal.CharacterModel) is { } job) GiveUp(job);
    }

    /// <summary>Something else may have removed the item on which they work or to which they walk.</summary>
    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        if (_workingCharactersForMapItem.Find(job => job.MapItem == signal.MapItem) is not { } job) return;
        _workingCharactersForMapItem.Remove(job);
        _prices.Forget(job.MapItem.Definition);
        _locks.ReleaseAll(job.MapItem, job.Character);
        Process();
    }
}
