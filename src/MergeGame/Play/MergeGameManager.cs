/*
 * Takes the merge game from start to stop and carries its data between storage and the board. Init
 * starts the managers, then StartGame loads the stored model, lays out the board and sets the
 * tutorial going. LoadGame replaces the model in memory, and TryFillModel refreshes it from the
 * live board before it is saved or kept.
 */
using System.Collections;
using BrindleCove.MergeGame.Attacher;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.MergeGame.Play;

/// <summary>
/// The front door of the merge game. Its host gives it the start data, loads the scene of the board, runs <see cref="Init"/>
/// and then <see cref="StartGame"/>.
/// </summary>
public sealed class MergeGameManager : MiniBaseManager<MergeGameManager>, IMiniGameAdaptor
{
    private MergeGameData? _data;
    private MiniGameState _state;

    public MergeGameDataModel MergeGameDataModel { get; private set; } = new();

    /// <summary>
    /// Activity is asked first, so that Instance is not used without an active board, for instance
    /// when the application quits early.
    /// </summary>
    private static bool IsBoardLoaded => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded();

    public override IEnumerator Init()
    {
        // Comes before the first yield, so it already holds while the managers start, which may
        // take several frames.
        ClickManager.Instance.DisableAllButtons();
        yield return TileDefinitionManager.Instance.Init();
        yield return TileMap.Instance.Init();
        yield return UIManager.Instance.Init();
        yield return TileRemoveManager.Instance.Init();
        yield return TileGenerateManager.Instance.Init();
        yield return TileLockManager.Instance.Init();
        yield return InteractionManager.Instance.Init();
        yield return MergeHintManager.Instance.Init();
        SetManagerReady();
        _state = MiniGameState.Ready;
    }

    /// <summary>
    /// Data of another type becomes null, and StopGame then has no callback to call.
    /// </summary>
    public void SetData(BaseMiniGameData data) => _data = data as MergeGameData;
    public MiniGameState GetState() => _state;

    public void StartGame()
    {
        LoadGame();
        MergeHost.Log.LogAction(MiniGameLogConstants.MINI_GAME_START, 0);
        _state = MiniGameState.Started;
        // Runs beside the game, as StartGame does not wait for it. It must follow LoadGame, which
        // tells the tutorial whether it has been completed.
        MergeGameTutorialManager.Instance.StartRoutine(MergeGameTutorialManager.Instance.Init());
    }

    public void LoadGame()
    {
        // With nothing stored, a new model stands in whose IsInitial is Initial, and the board is
        // loaded as a first one.
        MergeGameDataModel = MergeHost.Storage.LoadWispData<MergeGameDataModel>() ?? new();
        TileMap.Instance.Load(MergeGameDataModel.IsInitial);
        MergeGameTutorialManager.Instance.setTutorialDone(MergeGameDataModel.IsTutorialComplete);
    }

    /// <summary>Writes the board down. Before it is laid out there is nothing to write.</summary>
    public void SaveGame(bool isSync)
    {
        if (TryFillModel()) MergeHost.Storage.SaveWispData(MergeGameDataModel, isSync);
    }

    /// <summary>Hands the board over, so that it comes into whatever save is written next.</summary>
    public void KeepGame()
    {
        if (TryFillModel()) MergeHost.Storage.KeepWispData(MergeGameDataModel);
    }

    /// <summary>
    /// The save comes before the callback, because the host may take the board away there. During
    /// the callback GetState still gives the earlier state.
    /// </summary>
    public void StopGame(bool ignoreSave)
    {
        if (!ignoreSave) SaveGame(false);
        MergeHost.Log.LogAction(MiniGameLogConstants.MINI_GAME_QUIT, 0);
        _data?.OnGameFinished?.Invoke(new MergeGameResult());
        _state = MiniGameState.Stopped;
    }

    public void OnGameFinished() => StopGame(false);
    public void PauseGame() => _state = MiniGameState.Paused;
    public void UnPauseGame() => _state = MiniGameState.Started;
    public void QuitGame() => _state = MiniGameState.Quitting;

    protected override void OnApplicationPause(bool paused)
    {
        // A mobile system may end a paused application without a further call, so this can be the
        // last chance to save.
        if (paused) SaveGame(false);
    }

    protected override void OnApplicationQuit() => SaveGame(false);

    /// <summary>
    /// Returns false and leaves the model as it was while no board is loaded, so an early pause
    /// cannot replace a stored board with an empty one.
    /// </summary>
    private bool TryFillModel()
    {
        if (!IsBoardLoaded) return false;
        MergeGameDataModel.Board = TileMap.Instance.GetSave();
        // An empty board leaves the mark alone: a game still Initial stays so and gets its first
        // layout again next time.
        if (MergeGameDataModel.Board.Count > 0) MergeGameDataModel.IsInitial = MergeGameDataState.Modified; // it is the player's own now
        // Copied because GetDiscoveries hands out the live list, which grows as the player goes
        // on.
        MergeGameDataModel.DiscoveredItems = [.. MergeDiscoverManager.Instance.GetDiscoveries()];
        return true;
    }
}
