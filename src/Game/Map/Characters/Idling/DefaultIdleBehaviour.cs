using System.Collections;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>Nobody needs them: they stroll a few steps, and do there what one does when one has time.</summary>
public sealed class DefaultIdleBehaviour : Component
{
    private const string NotMainScene = "NotMainScene";
    private const string InTutorial = "Tutorial";
    private const string InCutscene = "CutscenePlay";
    private const string AtWork = "MapItemRemoveProcess";
    private const string OnTheirWay = "CharacterMove";
    private const string OnJourney = "MapChange";

    /// <summary>So long somebody stands where nobody would stay.</summary>
    private const float SecondsInWater = 0.5f;

    /// <summary>So much longer if only their face is hidden. So often they also look whether somebody has stepped before them.</summary>
    private const float SecondsUnseen = 2;

    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject(Optional = true)] private readonly MapLoadManager? _mapLoadManager = null;
    [Inject(Optional = true)] private readonly INavigationManager? _navigationManager = null;
    [Inject(Optional = true)] private readonly ITutorialManager? _tutorialManager = null;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly StrollingPlaces? _places = null;
    [Inject] private readonly SignalBus _signalBus = null!;

    private Routine? _idleRoutine;
    private double _idleSince;
    private MapItem? _work;

    public CharacterController CharacterController { get; set; } = null!; // set by the template

    /// <summary>Seconds before they set out, at least and at most.</summary>
    public (float Min, float Max) WaitDurations { get; set; } = (5, 10);

    /// <summary>How far they go, in cells. Whoever stands badly may go less far.</summary>
    public (int Min, int Max) DistanceThresholds { get; set; } = (4, 8);

    /// <summary>They do one of them when they have arrived.</summary>
    public IReadOnlyList<string> IdleAnimationNames { get; set; } = [];

    /// <summary>They never leave the place where the story put them, and do there what they have to do.</summary>
    public bool IsSettled { get; set; }

    /// <summary>Why they don't stroll just now.</summary>
    public StringLockBin LockBin { get; } = new();

    /// <summary>They have stood there for a while, and nothing keeps them.</summary>
    public bool MayStroll => !IsSettled && !LockBin.IsLocked() && Time.SceneNow - _idleSince >= WaitDurations.Min;

    protected override void OnCreate() => LockBin.AddLockChangedListener(Refresh);

    protected override void OnEnable()
    {
        // Whoever was away hasn't heard when these ended.
        foreach (var reason in (string[])[InTutorial, InCutscene, OnJourney, AtWork]) LockBin.Remove(reason);
        if (_navigationManager is MainNavigationManager && _places != null) ListenToWhatMattersMore();
        else LockBin.Add(NotMainScene);
        if (_tutorialManager?.IsAnyTutorialActive() == true) LockBin.Add(InTutorial);
        if (_cutscenePlayQueue != null && (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying()))
            LockBin.Add(InCutscene);
        Refresh(LockBin.IsLocked());
    }

    protected override void OnDisable() => StopIdling();

    private void ListenToWhatMattersMore()
    {
        Listen<CutsceneQueuePlayStartedSignal>(() => LockBin.Add(InCutscene));
        Listen<CutsceneQueuePlayFinishedSignal>(() => LockBin.Remove(InCutscene));
        Listen<TutorialStepStartedSignal>(() => LockBin.Add(InTutorial));
        Listen<TutorialStepEndedSignal>(() => LockBin.Remove(InTutorial));
        Listen<ExpeditionChangeStartedSignal>(() => LockBin.Add(OnJourney));
        Listen<ExpeditionVisibleSignal>(() => LockBin.Remove(OnJourney));
        Listen<MapItemRemoveProcessStartedSignal>(signal =>
        {
            if (signal.CharacterController == CharacterController) BeginWork(signal.MapItem);
        });
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (signal.MapItem == _work) EndWork();
        });
        Listen<CharacterMoveStartedSignal>(signal => NoteMove(signal.CharacterModel, isUnderWay: true));
        Listen<CharacterMoveEndedSignal>(signal => NoteMove(signal.CharacterModel, isUnderWay: false));
        Listen<CharacterMoveCanceledSignal>(signal => NoteMove(signal.CharacterModel, isUnderWay: false));
    }

    private void BeginWork(MapItem item)
    {
        _work = item;
        LockBin.Add(AtWork);
    }

    /// <summary>Whoever has ended it. They may have been sent to the next thing before they hear that the last one has gone.</summary>
    private void EndWork()
    {
        _work = null;
        LockBin.Remove(AtWork);
    }

    private void NoteMove(CharacterModel who, bool isUnderWay)
    {
        if (who != CharacterController.GetModel()) return;
        if (isUnderWay) LockBin.Add(OnTheirWay);
        else LockBin.Remove(OnTheirWay);
    }

    private void Refresh(bool isLocked)
    {
        if (isLocked) StopIdling();
        else if (_idleRoutine is not { IsRunning: true } && Object.ActiveInHierarchy)
        {
            _idleSince = Time.SceneNow;
            _idleRoutine = StartRoutine(Idle());
        }
    }

    private void StopIdling()
    {
        _idleRoutine?.Stop();
        _idleRoutine = null;
    }

    private IEnumerator Idle()
    {
        while (_mapLoadManager!.GetActiveMapIndex() == null) yield return null;
        while (true)
        {
            if (IsSettled)
            {
                yield return Wait.Seconds(Chance.Life.Next(WaitDurations.Min, WaitDurations.Max));
                OnArrived();
                continue;
            }

            yield return Wait.Seconds(SecondsInWater);
            var canStay = _places!.CanStay(CharacterController.GetModel());
            var isSeen = _places.IsSeen(CharacterController.GetModel());
            if (canStay && !isSeen) yield return Wait.Seconds(SecondsUnseen);
            else if (canStay)
            {
                var end = Time.SceneNow + Chance.Life.Next(WaitDurations.Min, WaitDurations.Max) - SecondsInWater;
                while (Time.SceneNow < end && isSeen)
                {
                    yield return Wait.Seconds(Math.Min(SecondsUnseen, (float)(end - Time.SceneNow)));
                    isSeen = !_places.IsBehindSomebody(CharacterController.GetModel());
                }
            }

            while (_mapPlacementDataManager.GetActiveMapDataModel() == null) yield return null;
            yield return _navigationManager!.GetCalculationWaiter(_mapLoadManager.GetActiveMapIndex()!, NavigationGroupType.Reachable);

            if (SetOut(isAtEase: canStay && isSeen)) yield break;
            if (!canStay) continue; // nobody lingers in a creek
            PassTime();
            yield return Wait.Seconds(WaitDurations.Min);
        }
    }

    /// <param name="isAtEase">They could stay as well, and only go where it is worth the way.</param>
    /// <returns>False if all good places are taken just now. Whoever is shut in needn't look for one again.</returns>
    private bool SetOut(bool isAtEase)
    {
        var (model, farthest) = (CharacterController.GetModel(), DistanceThresholds.Max);
        var place = _places!.Find(model, isAtEase ? DistanceThresholds.Min : 1, farthest, mayWade: !isAtEase, out var canGetAway);
        if (place is { } cell) StrollTo(cell);
        else if (canGetAway)
        {
            if (!isAtEase || _places.FindPartner(model, farthest) is not { } partner) return false;
            ChangePlaces(partner);
        }

        return true;
    }

    private void ChangePlaces(DefaultIdleBehaviour partner)
    {
        var (mine, theirs) = (CharacterController.GetModel().CellPosition, partner.CharacterController.GetModel().CellPosition);
        partner.StopIdling(); // or they might choose another place before they set out
        partner.StrollTo(mine);
        StrollTo(theirs);
    }

    private void StrollTo(Vector2I cell)
    {
        _idleSince = Time.SceneNow; // nobody else may count on them now
        _characterMoveManager.MoveCharacter(
            CharacterController, cell, teleport: false, isUserMove: false, run: false, closeBubble: false, () =>
            {
                OnArrived();
                Refresh(LockBin.IsLocked());
            });
    }

    private void OnArrived()
    {
        PassTime();
        _signalBus.Fire(new CharacterIdleMoveEndedSignal(CharacterController.GetModel().TemplateName));
    }

    /// <summary>Whoever is still at it needs nothing else.</summary>
    private void PassTime()
    {
        if (IdleAnimationNames.Count > 0 && CharacterController.AnimationController.Player.Current().Name != CharacterStates.CustomStart)
            _characterAnimationManager.PlayCustomStartAnimation(CharacterController,
                IdleAnimationNames[Chance.Life.Next(0, IdleAnimationNames.Count)], null);
    }
}
