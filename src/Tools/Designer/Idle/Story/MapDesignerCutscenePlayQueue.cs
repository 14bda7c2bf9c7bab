using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>Scenes come from their author, and from nobody else.</summary>
public sealed class MapDesignerCutscenePlayQueue : Component, ICutscenePlayQueue
{
    public StringLockBin PlayLockBin { get; } = new();

    public bool IsPlaying() => false;
    public bool IsWaitingPlaying() => false;
    public bool IsQueueEmpty() => false; // or lessons and hints would take their chance
    public bool IsPeekCutscenePreCutscene() => false;
    public bool IsPeekBeforeRewards() => false;
}
