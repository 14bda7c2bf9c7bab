using System.Collections;

namespace BrindleCove.MergeGame.Attacher;

/// <summary>The host's side of a small game: opens and closes it.</summary>
public interface IMiniGameController
{
    void SetData(BaseMiniGameData data);

    /// <summary>Registers the gateways, loads the game and starts it.</summary>
    IEnumerator Initialize();

    /// <summary>Stops the game, ends its gateways and unloads its scene.</summary>
    IEnumerator Dispose(bool ignoreSave);
}
