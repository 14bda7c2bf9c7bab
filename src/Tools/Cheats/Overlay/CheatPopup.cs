using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Tools.Cheats.Access;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>All cheats to choose from, and the chosen one. The island beside it stays in sight, but takes no touches.</summary>
public sealed class CheatPopup : BrcBasePopup
{
    private const string FirstChoice = "StoryQuest";

    private static readonly PerGame<string?> lastOpenedCheat = new();

    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly CheatList _cheatList = null!;

    private readonly List<CheatButtonItem> _cheatButtonItems = [];
    private Transform? _line;

    public InputField SearchField { get; set; } = null!; // all of these are set by the template
    public RectTransform CheatItemRoot { get; set; } = null!;
    public CheatView CheatView { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public IEnumerable<CheatButtonItem> ShownItems => _cheatButtonItems.Where(item => item.Object.ActiveSelf);

    public void OnCloseButtonClicked() => PopupManager.Hide(this);

    /// <summary>Those with a star come first. "PlayerPrefs" stands before "PlayTest".</summary>
    public void GenerateCheatList()
    {
        var cheats = _cheatList.GetCheatList()
            .OrderByDescending(cheat => cheat.IsStarred()).ThenBy(cheat => cheat.GetCheatName(), StringComparer.InvariantCulture).ToList();
        foreach (var cheat in cheats)
        {
            if (_cheatButtonItems.Count > 0 && _cheatButtonItems[^1].Cheat.IsStarred() && !cheat.IsStarred())
                _line = CheatTemplates.ListLine.Create(CheatItemRoot).Transform.Parent;
            var item = CheatTemplates.ListRow.Create(CheatItemRoot);
            item.SetCheat(cheat, OnCheatSelected);
            _cheatButtonItems.Add(item);
        }

        SearchField.Placeholder = $"Search {cheats.Count} entries";
    }

    public void OnSearchTextChanged(string text)
    {
        foreach (var item in _cheatButtonItems) item.Object.SetActive(item.Label.Text.Contains(text, StringComparison.OrdinalIgnoreCase));
        _line?.Object.SetActive(text == "");
        if (ShownItems.FirstOrDefault() is { } first) OnCheatSelected(first);
    }

    protected override void OnStart()
    {
        LogManager.LogAction(LogConstants.CHEAT_POPUP_OPEN, 0, priority: LogPriority.NORMAL);
        CloseButton.Clicked.Add(OnCloseButtonClicked);
        SearchField.Changed.Add(OnSearchTextChanged);
        SearchField.Focus();
        StartRoutine(ShowList());
    }

    private IEnumerator ShowList()
    {
        var wasReady = _cheatManager.IsReady();
        yield return _cheatManager.WaitForActivation();
        GenerateCheatList();
        if (!wasReady) yield break;
        yield return null;
        var last = lastOpenedCheat.Value;
        var first = last == null
            ? _cheatButtonItems.Find(item => item.Cheat.GetCheatName().Contains(FirstChoice, StringComparison.Ordinal))
            : _cheatButtonItems.Find(item => item.Cheat.GetCheatName() == last);
        if (first != null) OnCheatSelected(first);
    }

    private void OnCheatSelected(CheatButtonItem chosen)
    {
        lastOpenedCheat.Value = chosen.Cheat.GetCheatName();
        foreach (var item in _cheatButtonItems) item.ShowChosen(item == chosen);
        CheatView.SetCheat(chosen.Cheat);
    }
}
