/*
 * Keeps the look of one building in step with its stage in the restoration manager. Init shows the
 * present look and subscribes; later stage signals lead to RefreshView, which sets IsRising and
 * swaps the look after a wait, through a transition skeleton, or behind a mender's animation. A
 * change that succeeds ends in OnShowAnimationComplete, which clears IsRising and fires
 * RestorationAnimationFinishedSignal. The same signals, and those of inventory, level and quests,
 * work out anew whether an arrow calls the player.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>
/// A ruin that becomes a building under one's hands: shows how far it is, changes with a shake and a bounce, calls for the
/// player when something can be done, and opens the window in which it is mended.
/// </summary>
public sealed class RestorableItemBehaviour : BuildingMapItemBehaviour, IStageChangeItem
{
    private const float DustSize = 1.5f;
    private const float SecondsBetweenStrokes = 1;

    /// <summary>The new look waits no longer for the player's eyes, the way of its mender included: the story waits for it, too.</summary>
    private const float SecondsToFollow = 5;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly ChangesToSee _changesToSee = null!;

    private RestorableBuildingInfo? _restorableBuildingInfo;
    private bool _hasBlueprintRequirement;
    /// <summary>
    /// Index in StageRoots of the look that is wanted. During a change the screen may still show an
    /// older one.
    /// </summary>
    private int _currentVisualStage;
    private Routine? _work;
    /// <summary>
    /// Scene time at which the wait for the player's eyes runs out.
    /// </summary>
    private double _latestChange;

    /// <summary>Its new look is still to come.</summary>
    public bool IsRising { get; private set; }

    /// <summary>Calls also while the present stage can't be paid yet.</summary>
    public bool ShowRestoreArrow { get; set; }
    public ITemplate? RestoreArrowTemplate { get; set; }

    /// <summary>Calls when the present stage can be finished.</summary>
    public ITemplate? ReadyRestoreArrowTemplate { get; set; }

    /// <summary>One for each look, the ruin first.</summary>
    public List<SceneObject> StageRoots => MapItem.StageRoots;
    public StageSkeletonTransitionController? StageTransitionController { get; set; }
    public RestoreAnimationTriggerController? RestoreAnimationTriggerController { get; set; }

    /// <summary>It was mended, and still looks as before.</summary>
    public static bool IsRisingIn(MapItem? building) => building?.GetMapItemBehaviour<RestorableItemBehaviour>() is { IsRising: true };

    public override void Init()
    {
        // Without info or stages nothing is subscribed and IsInitialized isn't set, so the signal
        // handlers and CallIfRuin stay idle.
        if (!InitRestorationData()) return;
        InitView();
        SubscribeSignals();
        StageTransitionController?.Init();
        IsInitialized = true;
        // Has to follow IsInitialized, without which CallIfRuin returns at once.
        CallIfRuin();
    }

    public override void Dispose()
    {
        base.Dispose();
        RemoveArrow();
    }

    /// <summary>Of a whole building others decide who may enter.</summary>
    public override bool IsEligibleToCheckClickRequirements() => !IsFinished;

    public override bool MapItemOnClickHandler()
    {
        // LandmarkBehaviour has the opposite test and answers when the building is whole.
        if (!_restorationManager.IsRestorableMapItem(MapItem.Definition) || IsFinished) return false;
        MapItem.OnClick();
        // If CheckWay fails, no window is queued, yet the touch still counts as handled.
        if (CheckWay()) _popupManager.Queue(new RestorationPopupData(MapItem));
        return true;
    }

    public override void SubscribeSignals()
    {
        Listen<RestorationStageCompletedSignal>(signal => OnStageChanged(signal.MapItemDefinition));
        // The last stage sends this right after the completed signal. RefreshView then finds the
        // wanted look unchanged and returns, so the change isn't started twice.
        Listen<RestorationFinishedSignal>(signal => OnStageChanged(signal.MapItemDefinition));
        Listen<RestorationResetSignal>(OnRestorationReset);
        Listen<ExpeditionChangeStartedSignal>(RemoveArrow);
        Listen<StoryQuestCheatStartedSignal>(OnStoryQuestCheatStarted);
        SubscribeUnfinishedRestorationSignals();
    }

    public override void RefreshView()
    {
        // A stage may pass without a new look: when the first stage buys the plan, going from
        // stage 0 to 1 gives look 0 both times, and nothing is played.
        var (previous, next) = (_currentVisualStage, VisualStage);
        if (previous == next) return;
        (_currentVisualStage, IsRising) = (next, true);
        _changesToSee.Announce(MapItem);
        // Set before any animation starts, so the time a mender needs is taken from the same five
        // seconds.
        _latestChange = Time.SceneNow + SecondsToFollow;
        // A second step during a change replaces the running hammers instead of adding another
        // set.
        _work?.Stop();
        if (Object.ActiveInHierarchy) _work = StartRoutine(ShowWork());

        if (RestoreAnimationTriggerController is { } trigger)
        {
            // With a mender the swap waits for the animation's callback; without one it begins
            // right away.
            if (StageTransitionController == null) trigger.PlayAnimation(() => ChangeInSight(previous));
            else trigger.PlayAnimationWithSkeleton(() => PlayTransition(previous, next), null);
        }
        else if (StageTransitionController != null) PlayTransition(previous, next);
        else ChangeInSight(previous);
    }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (IsFinished || !CanBeMended()) return;
        // Makes sure that the building has a record before its readiness is asked for.
        _restorationManager.AddMapItemRestorationModelIfNotExists(MapItem.Definition);
        var isReady = _restorationManager.IsReadyToCompleteRestorationRequirement(MapItem.Definition, isBlueprintRequirement: false);
        // Ready wins over ShowRestoreArrow. If neither applies the arrow is null, and the guide is
        // told not to show.
        var arrow = isReady ? ReadyRestoreArrowTemplate : ShowRestoreArrow ? RestoreArrowTemplate : null;
        _stationaryGuideManager.ShowStationaryGuide(MapItem, arrow != null, arrow);
    }

    /// <summary>
    /// Puts a look in place without animation and ends the work on it. With three roots and look 1,
    /// root 1 is switched on and roots 0 and 2 off; PlayerOf gives null for the hidden ones, so
    /// Idle starts on the visible one alone.
    /// </summary>
    public void SetVisualStage(int visualStage)
    {
        IsRising = false;
        _work?.Stop();
        for (var i = 0; i < StageRoots.Count; i++)
        {
            StageRoots[i].SetActive(i == visualStage);
            PlayerOf(StageRoots[i])?.Play(StageChangeClips.Idle, from: 0);
        }
    }

    /// <summary>Buying the plan doesn't change the ruin.</summary>
    public int CalculateVisualStage(int stage) => _hasBlueprintRequirement ? Math.Max(0, stage - 1) : stage;

    public void OnShowAnimationEnter(SceneObject stageRoot) => _mapFxManager.CreateRestoreBuildingFX(MapItem.Definition.Rect.Center, 1);

    public void OnShowAnimationComplete(SceneObject stageRoot)
    {
        if (stageRoot != StageRoots[_currentVisualStage]) return; // another look is about to take its place
        IsRising = false;
        // Each look may bring its own collider, so touches move to the new one as soon as it
        // stands.
        UpdateActiveMapItemCollider();
        _signalBus.Fire(new RestorationAnimationFinishedSignal(MapItem));
    }

    public void OnHideAnimationComplete(SceneObject stageRoot)
    {
        if (!IsInitialized) return; // the island is about to be made anew
        _work?.Stop();
        stageRoot.SetActive(false);
        // Read when the hiding ends, not when it began: if the stage rose from 0 to 2 meanwhile,
        // look 2 follows look 0 directly.
        var next = StageRoots[_currentVisualStage];
        next.SetActive(true);
        // A look without a running player has no Show clip to wait for and is complete at once.
        if (PlayerOf(next) is { } player)
        {
            player.Play(StageChangeClips.Show, from: 0);
            player.Advance(0);
        }
        else OnShowAnimationComplete(next);
    }

    /// <summary>The story may have hidden it while it changed. Then it comes back with its new look.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        // IsRising is read first because SetVisualStage clears it. The unfinished change is then
        // completed without animation, so those who wait for its signal still get it.
        if (!IsRising) return;
        SetVisualStage(_currentVisualStage);
        OnShowAnimationComplete(StageRoots[_currentVisualStage]);
    }

    protected override void OnDestroy()
    {
        // Nothing to undo if Init never got through, or if a story cheat has already cleared the
        // flag.
        if (IsInitialized) Dispose();
    }

    private bool IsFinished => _restorationManager.IsRestorationFinished(MapItem.Definition);

    /// <summary>
    /// Capped at the last root, so more stages than pictures do no harm: with three roots and four
    /// stages done, the first being the plan, it is min(3, 2) = 2. Without roots it is 0.
    /// </summary>
    private int VisualStage =>
        Math.Min(CalculateVisualStage(_restorationManager.GetRestorationStage(MapItem.Definition)), Math.Max(0, StageRoots.Count - 1));

    /// <summary>After any of them a ruin may call for the player.</summary>
    private void SubscribeUnfinishedRestorationSignals()
    {
        Listen<DelayedInventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<LevelChangedSignal>(CallIfRuin);
        Listen<AnyStoryQuestFinishedSignal>(CallIfRuin);
        Listen<AnyStoryQuestActivatedSignal>(CallIfRuin);
        Listen<GuideResetSignal>(CallIfRuin);
        Listen<MapItemDataRemovedPostReachableCalculationsSignal>(CallIfRuin);
        Listen<MapItemSortingsRefreshedSignal>(CallIfRuin);
    }

    private bool InitRestorationData()
    {
        _restorableBuildingInfo = _restorationManager.GetRestorableBuildingInfo(MapItem.Definition);
        if (_restorableBuildingInfo == null) App.Log(LogKind.Error, "Restoration info null for: " + MapItem.Definition.Id);
        // Missing info and an empty list both end here, but only the missing info is logged, since
        // a building without stages is whole from the start.
        if (_restorableBuildingInfo?.RestorationRequirements is not { Count: > 0 } stages) return false;
        _hasBlueprintRequirement = stages[0].IsBlueprintRequirement();
        // Comes before InitView, which reads the stage.
        _restorationManager.CheckStageChanges(MapItem.Definition);
        return true;
    }

    /// <summary>
    /// Info, level, no holding back and a reachable place must all be given; a ruin that fails one
    /// gets no new arrow.
    /// </summary>
    private bool CanBeMended() =>
        _restorableBuildingInfo != null && IsLevelUnlocked() && !MetaManager.IsHeldBack(MapItem.Definition)
        && NavigationManager.IsCellReachable(
            MapItem.Definition.MapIndex, MapItem.Definition.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false);

    /// <summary>
    /// Searches inactive children too. If there is no root at the index, null is set.
    /// </summary>
    private void UpdateActiveMapItemCollider() =>
        MapItem.SetActiveMapItemCollider(StageRoots.ElementAtOrDefault(_currentVisualStage)?.GetBelow<MapItemCollider>(inactive: true));

    /// <summary>
    /// Hammers and dust, from the moment in which the player asks for it until the ruin gives way: its mender may still have a way to go.
    /// </summary>
    private IEnumerator ShowWork()
    {
        // Never ends by itself: whoever changes the look has to stop _work, as SetVisualStage,
        // PlayTransition and OnHideAnimationComplete do.
        while (true)
        {
            _mapFxManager.CreateFX(ClearingEffects.Hammers, MapItem.Definition.Rect.Center, 1, SecondsBetweenStrokes * 2);
            _mapFxManager.CreateClearStoneFX(MapItem.Definition.Rect.Center, DustSize);
            SoundManager.PlaySoundIfExists(ItemWork.DebrisSound);
            yield return Wait.Seconds(SecondsBetweenStrokes);
        }
    }

    private void PlayTransition(int previous, int newVisualStage)
    {
        _work?.Stop();
        // The skeleton stands in for the building while it plays, so no look may show beside it.
        DisableAllStages();
        // Transitions are counted by the look they lead to from the old one: leaving look 0 plays
        // number 1. The callback then puts the new look in place and reports it.
        StageTransitionController!.PlayTransitionSkeleton(previous + 1, () =>
        {
            SetVisualStage(newVisualStage);
            OnShowAnimationComplete(StageRoots[newVisualStage]);
        });
    }

    private void DisableAllStages()
    {
        foreach (var stage in StageRoots) stage.SetActive(false);
    }

    private void ChangeInSight(int previous)
    {
        // A hidden building can't be watched, so it changes without waiting.
        if (Object.ActiveInHierarchy) StartRoutine(AwaitAndChange());
        else AnimateStageChange(previous);

        IEnumerator AwaitAndChange()
        {
            // Waits for what is left of the five seconds: after a mender's animation of three
            // seconds, two remain.
            yield return _changesToSee.Await(MapItem, (float)(_latestChange - Time.SceneNow));
            AnimateStageChange(previous);
        }
    }

    private void AnimateStageChange(int previous)
    {
        // After two quick steps the look between them has never been shown
        var shown = StageRoots.Find(look => look.IsAlive() && look.ActiveSelf) ?? StageRoots.ElementAtOrDefault(previous);
        if (!shown.IsAlive())
        {
            // No look will follow that could stop the hammers, so they are stopped here.
            _work?.Stop();
            LogManager.sendLogErrorEvent(
                "Stage Roots gameObject null", LogPriority.HIGH, nameof(RestorableItemBehaviour), nameof(AnimateStageChange),
                new Dictionary<string, object?> { ["MapItem"] = MapItem.Definition.Id ?? "", ["Index"] = previous });
            return;
        }

        // The wanted look is already up, for instance because OnEnable finished the change during
        // the wait.
        if (shown == StageRoots[_currentVisualStage]) return;
        // Without a player the swap happens directly. A Hide clip that is already running isn't
        // started again, because its end picks up the newest look anyway.
        if (PlayerOf(shown) is not { } player) OnHideAnimationComplete(shown);
        else if (player.Current().Name != StageChangeClips.Hide) player.Play(StageChangeClips.Hide, from: 0);
    }

    /// <summary>
    /// Null for a look that is hidden, has no player or has it switched off; callers then go on
    /// without a clip.
    /// </summary>
    private static StatePlayer? PlayerOf(SceneObject stage) =>
        stage.ActiveInHierarchy && stage.Get<StatePlayer>() is { Enabled: true } player ? player : null;

    private void RemoveArrow() => _stationaryGuideManager.RemoveStationaryGuide(MapItem);

    private void OnStageChanged(MapItemDefinition building)
    {
        // The signals tell of every building, so each ruin picks out its own.
        if (!IsInitialized || building != MapItem.Definition) return;
        RefreshView();
        RemoveArrow(); // the next stage may be higher
        CallIfRuin();
    }

    /// <summary>The island is made anew after it.</summary>
    private void OnStoryQuestCheatStarted() => IsInitialized = false;

    /// <summary>Nobody mends it, so it looks like a ruin at once.</summary>
    private void OnRestorationReset(RestorationResetSignal signal)
    {
        if (!IsInitialized || signal.MapItemDefinition != MapItem.Definition) return;
        // InitView compares nothing and animates nothing, and through SetVisualStage it also
        // breaks off a change that was under way.
        InitView();
        RemoveArrow(); // the ruin may be lower
        CallIfRuin();
    }

    private void InitView()
    {
        // The field is set first, because the collider is looked up by it.
        _currentVisualStage = VisualStage;
        SetVisualStage(_currentVisualStage);
        UpdateActiveMapItemCollider();
    }

    private void CallIfRuin()
    {
        // Guards the many signals that lead here: nothing happens before Init is through, after a
        // story cheat has begun, or once the building is whole.
        if (IsInitialized && !IsFinished) RefreshInteractionArrow();
    }

    private void OnInventoryUpdated(DelayedInventoryUpdatedSignal signal)
    {
        // Other inventory changes don't refresh the arrow.
        if (signal.HasType(ExchangeType.ResourceItem) || signal.HasItem(ExchangeType.Score, ScoreType.Coin)) CallIfRuin();
    }
}
