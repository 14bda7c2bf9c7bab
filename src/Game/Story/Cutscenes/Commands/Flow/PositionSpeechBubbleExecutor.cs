using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class PositionSpeechBubbleExecutor : CutsceneCommandExecutor, IPatientCommandExecutor
{
    [Inject] private readonly ISpeechBubbleManager _speechBubbleManager = null!;

    private string _name = "";
    private Vector2I _cell;
    private float _duration;
    private bool _isSkipped;

    public override void Execute() => _speechBubbleManager.StartPositionSpeech(_name, _cell, _duration).Then(Complete);

    public override void Skip()
    {
        if (_isSkipped) return;
        _isSkipped = true;
        _speechBubbleManager.SkipPositionSpeech(_cell);
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(KeyValueParameters parameters) => (_name, _cell, _duration) = (
        parameters.GetOptionalParam("SpeechBubbleName", ""), parameters.GetCell(), parameters.GetOptionalFloatParam("Duration", 0.5f));
}
