using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Common.Merge;

/// <summary>A puzzle that the player may leave out.</summary>
public sealed class SkippablePuzzlePopupData(string puzzleName) : PopupData("SkippablePuzzlePopup")
{
    public string PuzzleName { get; } = puzzleName;
}
