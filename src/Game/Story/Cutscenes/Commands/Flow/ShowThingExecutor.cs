/*
 * Shows a picture through FoundThing, or closes the one that is up, and completes when the
 * callback comes.
 */
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Holds up something that has been found, or without a picture puts it away.</summary>
public sealed class ShowThingExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly FoundThing _foundThing = null!;

    private string _picture = "";

    public override void Execute()
    {
        if (_picture == "") _foundThing.Close(Complete);
        else _foundThing.Show(_picture, Complete);
    }

    public override void Skip() => ExecuteSkipped();

    /// <summary>
    /// Resets even where a picture was due, so a skipped pair of show and close leaves nothing on
    /// the screen.
    /// </summary>
    public override void ExecuteSkipped()
    {
        _foundThing.Reset();
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => _picture = parameters.GetOptionalParam(StepKey.Picture, "");
}
