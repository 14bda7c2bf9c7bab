using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Offers a puzzle, unless the player has done it already. It is shown when the scenes are over.</summary>
public sealed class SkippableJigsawPuzzleExecutor : InstantCommandExecutor
{
    [Inject] private readonly IMiniGamesInfoManager _miniGamesInfoManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private string _puzzleName = "";

    protected override void Run()
    {
        if (!_miniGamesInfoManager.IsDone(_puzzleName)) _popupManager.Queue(_miniGamesInfoManager.GetPopupData(_puzzleName));
    }

    protected override void Read(CutsceneCommandParameters parameters) => _puzzleName = parameters.GetOptionalParam(StepKey.PuzzleName, "");
}
