using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Lets people talk in front of the map. A dialogue that doesn't exist is passed over.</summary>
public sealed class DialogueExecutor : TalkExecutor
{
    [Inject] private readonly IDialogueManager _dialogueManager = null!;

    private string _dialogueName = "";

    protected override Promise Talk() => _dialogueManager.StartDialog(_dialogueName);
    protected override void Leave() => _dialogueManager.SkipDialogue();
    protected override void Read(CutsceneCommandParameters parameters) =>
        _dialogueName = parameters.GetOptionalParam(StepKey.DialogueName, "");
}
