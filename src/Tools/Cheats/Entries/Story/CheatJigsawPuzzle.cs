/*
 * Opens a jigsaw puzzle chosen by name from a dropdown. ApplyCheat looks the name up again and
 * leaves the cheats open if there is no such puzzle.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>A jigsaw puzzle of the story.</summary>
public sealed class CheatJigsawPuzzle : BaseCheat
{
    private const string Puzzles = "Puzzles";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MiniGamesInfoManager _miniGamesInfoManager = null!;

    public override string Icon => "family-picture";

    /// <summary>
    /// Puzzles are looked up by name alone, so entries that share one couldn't be told apart in the
    /// list.
    /// </summary>
    public override void Prepare() =>
        this.SetDropdownArgument(Puzzles, [.. _miniGamesInfoManager.GetAllMiniGameInfos().Select(info => info.Name).Distinct()]);

    public override void ApplyCheat()
    {
        if (_miniGamesInfoManager.GetMiniGameInfo(this.GetDropdownArgument(Puzzles) ?? "") is not { } puzzle) return;
        _popupManager.Show(new SkippablePuzzlePopupData(puzzle));
        _popupManager.CloseCheats();
    }
}
