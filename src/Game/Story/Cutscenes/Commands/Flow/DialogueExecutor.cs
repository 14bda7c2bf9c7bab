using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Lets people talk in front of the map. A dialogue that doesn't exist is passed over.</summary>
public sealed class DialogueExecutor : CutsceneCommandExecutor, IPatientCommandExecutor
{
    [Inject] private readonly IDialogueManager _dialogueManager = null!;

    private string _dialogueName = "";
    private bool _isSkipped;

    public override void Execute() => _dialogueManager.StartDialog(_dialogueName).Then(Complete);

    public override void Skip()
    {
        if (_isSkipped) return;
        _isSkipped = true;
        _dialogueManager.SkipDialogue();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(KeyValueParameters parameters) => _dialogueName = parameters.GetOptionalParam("DialogueName", "");
}
