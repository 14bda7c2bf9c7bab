/*
 * Lets a bubble speak at a cell of the map, while TalkExecutor runs it: Talk starts it, and the
 * command completes when its promise resolves.
 */
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class PositionSpeechBubbleExecutor : TalkExecutor
{
    [Inject] private readonly ISpeechBubbleManager _speechBubbleManager = null!;

    private string _name = "";
    private Vector2I _cell;
    private float _duration;

    protected override Promise Talk() => _speechBubbleManager.StartPositionSpeech(_name, _cell, _duration);
    /// <summary>
    /// Finds the bubble by its cell alone. Completion still comes from the promise of Talk.
    /// </summary>
    protected override void Leave() => _speechBubbleManager.SkipPositionSpeech(_cell);
    protected override void Read(CutsceneCommandParameters parameters) => (_name, _cell, _duration) = (
        parameters.GetOptionalParam(StepKey.SpeechBubbleName, ""), parameters.GetCell(),
        parameters.GetOptionalFloatParam(StepKey.Duration, 0.5f));
}
