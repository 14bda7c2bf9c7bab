using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Story.Cutscenes.Commands.Flow;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Night;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// Ends the night, the tune, the pause in saving and whatever else a scene has laid over the game, whether it thought of that itself or
/// not.
/// </summary>
public sealed class CutsceneCleanup : IInitializable, IDisposable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly CutsceneFadeComponent _cutsceneFade = null!;
    [Inject] private readonly LastWords _lastWords = null!;
    [Inject] private readonly BookPage _bookPage = null!;
    [Inject] private readonly FoundThing _foundThing = null!;
    [Inject] private readonly CutsceneChoiceManager _cutsceneChoiceManager = null!;
    [Inject] private readonly Nightfall _nightfall = null!;

    public void Initialize() => _signalBus.Subscribe<CutscenePlayFinishedSignal>(CleanUp);

    /// <summary>The game may end in the middle of a scene, and then it saves.</summary>
    public void Dispose() => SaveStateExecutor.Release(_dataManager);

    private void CleanUp(CutscenePlayFinishedSignal signal)
    {
        SaveStateExecutor.Release(_dataManager);
        _cutscenePlayer.SkipLockBin.Remove(CutsceneFadeInExecutor.SkipLock);
        _cameraController.CameraPositionController.StopFollowing();
        _cutsceneFade.Reset();
        _lastWords.Reset();
        _bookPage.Reset();
        _foundThing.Reset();
        _cutsceneChoiceManager.Close();
        if (signal.CutsceneInfo.Data.Exists(command => command.CommandName == CutsceneCommands.PlayMusic))
            _signalBus.Fire(new OtherTuneSignal(null));
        _nightfall.End();
    }
}
