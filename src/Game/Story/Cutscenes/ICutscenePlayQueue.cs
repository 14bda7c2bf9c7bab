using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>The scenes that wait for their turn.</summary>
public interface ICutscenePlayQueue
{
    /// <summary>While it holds a name, no scene begins.</summary>
    StringLockBin PlayLockBin { get; }
}
