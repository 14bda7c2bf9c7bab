namespace BrindleCove.MergeGame.Attacher;

/// <summary>The small game's own side, which its host drives.</summary>
public interface IMiniGameAdaptor
{
    void SetData(BaseMiniGameData data);
    MiniGameState GetState();
    void StartGame();

    /// <summary>Saves unless told otherwise, and tells the host that it is over.</summary>
    void StopGame(bool ignoreSave);
    void PauseGame();
    void UnPauseGame();
    void QuitGame();
}
