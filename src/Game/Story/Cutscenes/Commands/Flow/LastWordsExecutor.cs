using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Shows the last picture of a story, with words. The scene goes on when the player has touched it.</summary>
public sealed class LastWordsExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor, IPatientCommandExecutor
{
    [Inject] private readonly LastWords _lastWords = null!;

    private string _translationKey = "";

    public override void Execute() => _lastWords.Show(_translationKey, Complete);

    public override void Skip()
    {
        _lastWords.Reset();
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) => _translationKey = parameters.GetParam(StepKey.TranslationKey);
}
