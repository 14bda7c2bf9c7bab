using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>Celebrates the end of an island when the story has opened the next one, and the scene of it is over.</summary>
public sealed class ExpeditionCompletedListener : Component
{
    [Inject] private readonly FestiveWindows _festiveWindows = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly IslandRewards _rewards = null!;
    [Inject] private readonly ChestsOnBoard _cargo = null!;

    private string _mapIndex = "";
    private bool _waitsForScene;

    protected override void OnEnable()
    {
        Listen<ExpeditionActivatedSignal>(OnActivated);
        Listen<CutsceneQueuePlayFinishedSignal>(() =>
        {
            if (_waitsForScene) Celebrate();
        });
    }

    private void OnActivated(ExpeditionActivatedSignal signal)
    {
        _mapIndex = signal.MapIndex;
        if (_rewards.FindCompleted(signal.MapIndex) != null) StartRoutine(WaitForScene());
    }

    /// <summary>An island opens when its scene is queued: a frame later one knows whether it will be played.</summary>
    private IEnumerator WaitForScene()
    {
        yield return null;
        _waitsForScene = !_cutscenePlayQueue.IsIdle;
        if (!_waitsForScene) Celebrate();
    }

    private void Celebrate()
    {
        _waitsForScene = false;
        var island = _mapIndex;
        _festiveWindows.Queue(new ExpeditionCompletedPopupData(island), onMissed: () => _cargo.Bring(_rewards.Take(island)));
    }
}
