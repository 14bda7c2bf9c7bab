using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>The scenes that wait for their turn.</summary>
public interface ICutscenePlayQueue
{
    /// <summary>While it holds a name, no scene begins.</summary>
    StringLockBin PlayLockBin { get; }

    bool IsPlaying();

    /// <summary>The next one is about to begin.</summary>
    bool IsWaitingPlaying();

    /// <summary>No scene waits on the active map.</summary>
    bool IsQueueEmpty();

    /// <summary>That scene waits, on whatever map: the player hasn't seen it yet.</summary>
    bool IsQueued(string scene);

    /// <summary>No scene is played or will be soon.</summary>
    bool IsIdle { get; }

    /// <summary>The next scene belongs before a quest, or the player has asked for it.</summary>
    bool IsPeekCutscenePreCutscene();

    /// <summary>A scene wants to be seen before the rewards of its quest. What stands before it hurries, too.</summary>
    bool IsAnyBeforeRewards();
}
