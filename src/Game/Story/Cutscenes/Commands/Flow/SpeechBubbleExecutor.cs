using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class SpeechBubbleExecutor : CutsceneCommandExecutor, IPatientCommandExecutor
{
    [Inject] private readonly ISpeechBubbleManager _speechBubbleManager = null!;

    private string _name = "";
    private string _character = "";
    private float _duration;
    private bool _isSkipped;

    public override void Execute() => _speechBubbleManager.StartCharacterSpeech(_name, _character, _duration).Then(Complete);

    public override void Skip()
    {
        if (_isSkipped) return;
        _isSkipped = true;
        _speechBubbleManager.SkipCharacterSpeech(_name, _character);
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(KeyValueParameters parameters) => (_name, _character, _duration) = (
        parameters.GetOptionalParam("SpeechBubbleName", ""), parameters.GetCharacter(), parameters.GetOptionalFloatParam("Duration", 0.5f));
}
