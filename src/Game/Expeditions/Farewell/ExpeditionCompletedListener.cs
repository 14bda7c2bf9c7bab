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

    /// <summary>Islands that opened in a scene which still plays.</summary>
    private readonly List<string> _waiting = [];

    protected override void OnEnable()
    {
        Listen<ExpeditionActivatedSignal>(OnActivated);
        Listen<CutsceneQueuePlayFinishedSignal>(() =>
        {
            _waiting.ForEach(Celebrate);
            _waiting.Clear();
        });
    }

    private void OnActivated(ExpeditionActivatedSignal signal)
    {
        if (_rewards.FindCompleted(signal.MapIndex) != null) StartRoutine(WaitForScene(signal.MapIndex));
    }

    /// <summary>An island opens when its scene is queued: a frame later one knows whether it will be played.</summary>
    private IEnumerator WaitForScene(string mapIndex)
    {
        yield return null;
        if (_cutscenePlayQueue.IsIdle) Celebrate(mapIndex);
        else _waiting.Add(mapIndex);
    }

    private void Celebrate(string mapIndex) => _festiveWindows.Queue(
        new ExpeditionCompletedPopupData(mapIndex), onMissed: () => _cargo.Bring(_rewards.Take(mapIndex)));
}
