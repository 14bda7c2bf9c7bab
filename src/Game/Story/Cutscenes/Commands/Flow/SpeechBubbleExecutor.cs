/*
 * Lets a character speak in a bubble, while TalkExecutor runs it: Talk starts it, and Leave,
 * called once at most, cuts it short.
 */
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class SpeechBubbleExecutor : TalkExecutor
{
    [Inject] private readonly ISpeechBubbleManager _speechBubbleManager = null!;

    private string _name = "";
    private string _character = "";
    private float _duration;

    protected override Promise Talk() => _speechBubbleManager.StartCharacterSpeech(_name, _character, _duration);
    /// <summary>
    /// Needs the same name and character as Talk. It doesn't complete the command; the promise of
    /// Talk does.
    /// </summary>
    protected override void Leave() => _speechBubbleManager.SkipCharacterSpeech(_name, _character);
    protected override void Read(CutsceneCommandParameters parameters) => (_name, _character, _duration) = (
        parameters.GetOptionalParam(StepKey.SpeechBubbleName, ""), parameters.GetCharacter(),
        parameters.GetOptionalFloatParam(StepKey.Duration, 0.5f));
}
