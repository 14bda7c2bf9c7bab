/*
 * Shows one entry in the cheat window and runs it. SetCheat asks CheatServices to fill the entry,
 * then either prepares it and has ArgumentList make its widgets, or hides the buttons and leaves a
 * note. While that note stands, OnUpdate looks in each frame whether the island is there and then
 * sets the same entry again. From OnCreate to OnDestroy the view is also reachable through
 * CheatArgumentHelper.CurrentCheatView.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Tools.Cheats.Overlay.Widgets;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>The chosen entry: what it asks, and the button that does it.</summary>
public sealed class CheatView : Component, ICheatView
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private ArgumentList? _arguments;

    /// <summary>Stands there in the place of arguments until the island does.</summary>
    private SceneObject? _needsIslandNote;

    public BaseCheat? Cheat { get; private set; }
    public Label CheatName { get; set; } = null!; // all of these are set by the template
    public Image Icon { get; set; } = null!;
    public ScrollView ArgumentParent { get; set; } = null!;
    public Button ApplyButton { get; set; } = null!;
    public Button FloatButton { get; set; } = null!;
    public Button CleanBundleCacheButton { get; set; } = null!;

    /// <summary>
    /// Made at first use, because the template sets ArgumentParent only after the component has
    /// been added.
    /// </summary>
    private ArgumentList Arguments => _arguments ??= new(ArgumentParent.Content, ArgumentLook.Paper);

    /// <summary>
    /// The order counts: the entry gets its services before PrepareAnew runs it, and its argument
    /// dictionary is filled before ResetView reads it. Setting the same entry again is allowed, and
    /// OnUpdate relies on it.
    /// </summary>
    public void SetCheat(BaseCheat cheat)
    {
        Cheat = cheat;
        CheatName.Text = cheat.GetCheatName();
        Icon.Sprite = Pictures.Icon(cheat.Icon);
        var isReady = CheatServices.TryFill(cheat);
        ApplyButton.Object.SetActive(isReady);
        FloatButton.Object.SetActive(isReady);
        // Done for an entry that isn't ready too, else the widgets of the one before would stand
        // beside the note.
        Arguments.ClearAllArgumentView();
        _needsIslandNote.Alive()?.Destroy();
        _needsIslandNote = null;
        ArgumentParent.NormalizedPosition = Vector2.One;
        if (isReady)
        {
            cheat.PrepareAnew();
            ResetView();
        }
        else _needsIslandNote = CheatTemplates.NeedsIsland.Create(ArgumentParent.Content).Object;
    }

    public void RefreshView() => Arguments.Refresh();

    /// <summary>
    /// Makes new widgets, for when the set of arguments has changed; RefreshView keeps the widgets
    /// and only updates what they show.
    /// </summary>
    public void ResetView()
    {
        if (Cheat != null) Arguments.PopulateArgumentView(Cheat.argumentDictionary.Values);
    }

    protected override void OnCreate() => CheatArgumentHelper.CurrentCheatView = this;

    protected override void OnStart()
    {
        ApplyButton.Clicked.Add(OnApplyCheatClicked);
        FloatButton.Clicked.Add(OnFloatCheatClicked);
        CleanBundleCacheButton.Clicked.Add(CleanBundleCache);
    }

    /// <summary>Behind the title the island is still being loaded.</summary>
    protected override void OnUpdate()
    {
        // Only SetCheat makes the note, after it has set Cheat, so Cheat can't be null here. Once
        // the entry is filled the note is gone and the check ends.
        if (_needsIslandNote != null && CheatServices.IsIslandThere) SetCheat(Cheat!);
    }

    protected override void OnDestroy()
    {
        // A newer view may have put itself there already; that one must stay.
        if (CheatArgumentHelper.CurrentCheatView == this) CheatArgumentHelper.CurrentCheatView = null;
    }

    private void OnApplyCheatClicked() => Cheat?.ApplyOrTell(_popupManager);

    private void OnFloatCheatClicked()
    {
        // Without a canvas to hang the panel on, nothing happens and the window stays open.
        if (Cheat == null || _popupManager.DefaultCanvas is not { } canvas) return;
        var panel = CheatTemplates.Pinned.Create(canvas);
        panel.SetCheatInstance(Cheat);
        _popupManager.Hide<CheatPopup>();
    }

    private static void CleanBundleCache()
    {
        App.Log(LogKind.Warning, "Cache Cleared");
        BundleStore.Clear();
    }
}
