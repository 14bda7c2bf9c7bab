using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>A jigsaw puzzle of the story.</summary>
public sealed class CheatJigsawPuzzle : BaseCheat
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MiniGamesInfoManager _miniGamesInfoManager = null!;

    private MiniGamesInfo? _miniGamesInfo;

    public override string Icon => "family-picture";

    public override void Prepare()
    {
        var names = _miniGamesInfoManager.GetAllMiniGameInfos().Select(info => info.Name).Distinct().ToList();
        this.SetDropdownArgument("Puzzles", names, 0, UpdateSelectedPuzzle);
        if (names.Count > 0) UpdateSelectedPuzzle(names[0]);
    }

    public override void ApplyCheat()
    {
        if (_miniGamesInfo == null) return;
        _popupManager.Show(new SkippablePuzzlePopupData(_miniGamesInfo));
        if (_popupManager.IsOpen<CheatPopup>()) _popupManager.Hide<CheatPopup>();
    }

    private void UpdateSelectedPuzzle(string name) => _miniGamesInfo = _miniGamesInfoManager.GetMiniGameInfo(name);
}
