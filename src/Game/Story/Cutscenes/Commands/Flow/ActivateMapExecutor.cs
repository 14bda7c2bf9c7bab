namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Opens a map. That happened when the scene was queued, so that it doesn't depend on being seen.</summary>
public sealed class ActivateMapExecutor : InstantCommandExecutor, IMapActivationCommandExecutor
{
    protected override void Run() { }
}
