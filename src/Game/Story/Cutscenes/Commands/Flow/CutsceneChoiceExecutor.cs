using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>One of the things that the player can choose. Those of side branches stand side by side.</summary>
public sealed class CutsceneChoiceExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor, IPatientCommandExecutor
{
    [Inject] private readonly CutsceneChoiceManager _cutsceneChoiceManager = null!;

    private string _choice = "";

    public override void Execute() => _cutsceneChoiceManager.StartCutsceneChoice(_choice).Then(Complete);
    public override void Skip() => Complete();
    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) => _choice = parameters.GetOptionalParam(StepKey.Choice, "");
}
