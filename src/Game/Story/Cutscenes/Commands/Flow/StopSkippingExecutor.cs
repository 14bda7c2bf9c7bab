namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>
/// Whoever skips gets no further than here: now comes what the whole story was for. They may skip that, too, but then they know what they
/// skip.
/// </summary>
public sealed class StopSkippingExecutor : InstantCommandExecutor, INonSkippableCommandExecutor
{
    protected override void Run() { }
}
