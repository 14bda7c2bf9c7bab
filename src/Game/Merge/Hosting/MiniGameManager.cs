using System.Collections;
using BrindleCove.MergeGame.Attacher;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Plays a small game over the island, which stays loaded and lives on in silence.</summary>
public sealed class MiniGameManager : Manager
{
    [Inject] private readonly SceneInterruptManager _sceneInterruptManager = null!;
    [Inject] private readonly MergeGameController _mergeGameController = null!;

    private readonly Dictionary<MiniGameType, IMiniGameController> _controllers = [];
    private Camera? _mainCamera;
    private Routine? _routine;

    protected override bool IsUseAssetLoader => false;

    /// <summary>From the beginning of its start to its stop.</summary>
    public bool IsMiniGameActive { get; private set; }

    /// <summary>Takes the place of an earlier one of that type, but not in the middle of a game.</summary>
    public void AddGame(MiniGameType type, IMiniGameController controller)
    {
        if (!IsMiniGameActive) _controllers[type] = controller;
    }

    /// <summary>Ends when the game runs. Nothing happens while another one does.</summary>
    public IEnumerator StartGame(MiniGameType type, BaseMiniGameData data)
    {
        if (IsMiniGameActive) yield break;
        PauseMainGame();
        IsMiniGameActive = true;
        var controller = _controllers[type];
        controller.SetData(data);
        _routine = StartRoutine(controller.Initialize());
        while (_routine.IsRunning)
        {
            DisableCameraSafely();
            yield return null;
        }

        DisableCameraSafely();
    }

    /// <summary>
    /// The island's camera is on again when this returns, but the game hangs before it until the returned routine has ended: wait for that
    /// before anything is uncovered.
    /// </summary>
    public Routine? StopGame(MiniGameType type, bool ignoreSave)
    {
        if (!IsMiniGameActive || !_controllers.TryGetValue(type, out var controller)) return null;
        IsMiniGameActive = false;
        _routine?.Stop();
        _routine = StartRoutine(controller.Dispose(ignoreSave));
        ResumeMainGame();
        return _routine;
    }

    protected override IEnumerator InitializeManager()
    {
        AddGame(MiniGameType.MergeGame, _mergeGameController);
        SetManagerReady();
        yield break;
    }

    private void PauseMainGame()
    {
        _sceneInterruptManager.LockAll();
        _mainCamera = Camera.Main;
    }

    private void ResumeMainGame()
    {
        if (_mainCamera.IsAlive()) _mainCamera.Object.SetActive(true);
        _sceneInterruptManager.UnlockAll();
    }

    /// <summary>As soon as the game has a camera of its own: before that, nothing would be seen.</summary>
    private void DisableCameraSafely()
    {
        if (IsMiniGameActive && _mainCamera.Alive() is { Object.ActiveSelf: true } island
            && Scenes.All<Camera>().Any(camera => camera != island)) island.Object.SetActive(false);
    }
}

public enum MiniGameType
{
    MergeGame = 1,
}
