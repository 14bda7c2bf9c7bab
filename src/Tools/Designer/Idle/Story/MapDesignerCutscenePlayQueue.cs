using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>
/// Scenes come from their author, and from nobody else. While one plays, nobody strolls out of it, and the view is the scene's alone: it
/// waits for a camera that a hand would stop.
/// </summary>
public sealed class MapDesignerCutscenePlayQueue : Component, ICutscenePlayQueue
{
    private const string LockName = nameof(MapDesignerCutscenePlayQueue);

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    private bool _isPlaying;

    public StringLockBin PlayLockBin { get; } = new();

    public bool IsPlaying() => _isPlaying;
    public bool IsWaitingPlaying() => false;
    public bool IsQueued(string scene) => false;

    // Nothing waits, but hints and news would take their chance if these said so.
    public bool IsQueueEmpty() => false;
    public bool IsIdle => false;

    public bool IsPeekCutscenePreCutscene() => false;
    public bool IsAnyBeforeRewards() => false;

    protected override void OnStart()
    {
        Listen<CutscenePlayStartedSignal>(() =>
        {
            _isPlaying = true;
            _cameraController.LockMove(LockName);
            _signalBus.Fire<CutsceneQueuePlayStartedSignal>();
        });
        Listen<CutscenePlayFinishedSignal>(() =>
        {
            _isPlaying = false;
            _cameraController.UnlockMove(LockName);
            _signalBus.Fire<CutsceneQueuePlayFinishedSignal>();
        });
    }
}
