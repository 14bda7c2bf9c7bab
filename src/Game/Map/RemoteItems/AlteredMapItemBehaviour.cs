/*
 * Shows the one of an item's scene roots that fits the stage kept by IRemoteMapItemsManager. Init
 * lets the manager bring the stage up to date and shows it without animation. Later changes come
 * by signal to Refresh, which switches at once or starts ShowChange; that waits for the player and
 * then plays the skeleton transition or swaps the roots. Meanwhile _currentVisualStage may lag
 * behind the manager's stage.
 */
using System.Collections;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Map.RemoteItems;

/// <summary>
/// Looks as its stage says. When that changes out of sight, it waits for the player to come and see what they have done, a minute at most.
/// </summary>
public sealed class AlteredMapItemBehaviour : MapItemBehaviour, IStageChangeItem
{
    /// <summary>
    /// The pause between the end of the waiting and the change; SkeletonTransitionDelay is added to
    /// it.
    /// </summary>
    private const float SecondsBefore = 1.5f;

    private const float SecondsToFollow = 60;

    [Inject] private readonly IRemoteMapItemsManager _remoteMapItemsManager = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly ChangesToSee _changesToSee = null!;

    private int _currentVisualStage;

    /// <summary>One for each stage.</summary>
    public List<SceneObject> VisualStates => MapItem.StageRoots;
    public StageSkeletonTransitionController? SkeletonTransitionController { get; set; }

    /// <summary>It changes at once, and nobody looks there.</summary>
    public bool SkipAnimation { get; set; }
    public float SkeletonTransitionDelay { get; set; }

    public override void Init()
    {
        // Has to come before InitView, since it may raise the stage that is shown there. Signals
        // it causes are ignored, as IsInitialized is still false.
        _remoteMapItemsManager.CheckInitialAlteredMapItem(MapItem);
        InitView();
        SkeletonTransitionController?.Init();
        IsInitialized = true;
    }

    /// <summary>A stage that has no look changes nothing.</summary>
    public void SetVisualStage(int stage)
    {
        // Noted even if the stage has no look, so the number may lie beyond the end of
        // VisualStates.
        _currentVisualStage = stage;
        if (stage >= VisualStates.Count) return;
        for (var i = 0; i < VisualStates.Count; i++) VisualStates[i].SetActive(i == stage);
        UpdateCollider();
    }

    public void Refresh()
    {
        if (Stage >= VisualStates.Count) return;
        if (SkipAnimation) SetVisualStage(Stage);
        else StartRoutine(ShowChange(Stage));
    }

    public void OnShowAnimationEnter(SceneObject stageRoot) =>
        _mapFxManager.CreateRestoreBuildingFX(MapItem.Definition.Rect.Center, 1);

    public void OnShowAnimationComplete(SceneObject stageRoot) { }

    public void OnHideAnimationComplete(SceneObject stageRoot)
    {
        if (!IsInitialized) return;
        stageRoot.SetActive(false);
        // The next root comes from _currentVisualStage, which must already hold the new stage when
        // this is called.
        var next = VisualStates[_currentVisualStage];
        next.SetActive(true);
        UpdateCollider();
        if (next.Get<StatePlayer>() is not { Enabled: true } player) return;
        player.Play(StageChangeClips.Show, from: 0);
        player.Advance(0);
    }

    /// <summary>The story may hide the item and show it later. What has changed meanwhile is seen then.</summary>
    protected override void OnEnable()
    {
        Listen<AlteredMapItemStateChangedSignal>(OnStateChanged);
        if (IsInitialized) InitView();
    }

    private int Stage => _remoteMapItemsManager.GetAlteredMapItemStage(MapItem.Definition.MapIndex, MapItem.Definition.Id!);

    private void InitView() => SetVisualStage(Stage);

    private void OnStateChanged(AlteredMapItemStateChangedSignal signal)
    {
        // The id alone isn't enough, the map has to match as well.
        if (IsInitialized && signal.Id == MapItem.Definition.Id && signal.MapIndex == MapItem.Definition.MapIndex) Refresh();
    }

    private IEnumerator ShowChange(int stage)
    {
        yield return _changesToSee.Await(MapItem, SecondsToFollow);
        yield return Wait.Seconds(SecondsBefore + SkeletonTransitionDelay);
        if (SkeletonTransitionController is { } skeleton)
        {
            // No root may show beside the skeleton; the callback brings back the one that belongs
            // to the stage.
            foreach (var state in VisualStates) state.SetActive(false);
            skeleton.PlayTransitionSkeleton(stage, () => SetVisualStage(stage));
            yield break;
        }

        // Kept within the list, because the noted stage may have no look: with three looks and
        // stage 4, index 2 is hidden.
        var old = VisualStates[Math.Min(_currentVisualStage, VisualStates.Count - 1)];
        _currentVisualStage = stage;
        OnHideAnimationComplete(old);
    }

    /// <summary>
    /// Searches inactive objects too, and needs a current stage that has a look.
    /// </summary>
    private void UpdateCollider() =>
        MapItem.SetActiveMapItemCollider(VisualStates[_currentVisualStage].GetBelow<MapItemCollider>(inactive: true));
}
