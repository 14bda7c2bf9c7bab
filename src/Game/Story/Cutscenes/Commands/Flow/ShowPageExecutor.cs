using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Holds up a page with names, crosses out more of them on the page that is there, or without a text puts it away.</summary>
public sealed class ShowPageExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly BookPage _bookPage = null!;

    private string _translationKey = "";
    private int _crossedOut;

    public override void Execute()
    {
        if (_translationKey == "") _bookPage.Close(Complete);
        else _bookPage.Show(_translationKey, _crossedOut, Complete);
    }

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _bookPage.Reset();
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => (_translationKey, _crossedOut) = (
        parameters.GetOptionalParam(StepKey.TranslationKey, ""), parameters.GetOptionalIntParam(StepKey.CrossedOut, 0));
}
