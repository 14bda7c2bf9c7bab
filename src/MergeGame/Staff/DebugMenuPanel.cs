using System.Globalization;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Panels;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Staff;

public sealed class DebugMenuView : BaseView
{
    // Set by the template.
    public MiniBaseButton SaveButton { get; set; } = null!;
    public MiniBaseButton LoadButton { get; set; } = null!;
    public MiniBaseButton QuestButton { get; set; } = null!;
    public MiniBaseButton ResetButton { get; set; } = null!;
    public MiniBaseButton GenerateButton { get; set; } = null!;
    public InputField XInput { get; set; } = null!;
    public InputField YInput { get; set; } = null!;
    public Toggle AutoGenerationToggle { get; set; } = null!;
    public Dropdown InitialBoardDropdown { get; set; } = null!;
    public Label VersionText { get; set; } = null!;
    public MiniBaseButton CloseButton { get; set; } = null!;
}

/// <summary>Lays out boards of other sizes and beginnings, for those who make them.</summary>
public sealed class DebugMenuPanel : BasePanel<DebugMenuView>
{
    private SavedBoard? _savedBoard;

    /// <summary>The board's scene is there. Hardly anybody ever wants this menu, so it is made when somebody first does.</summary>
    public static void Open()
    {
        var panels = UIManager.Instance;
        if (!panels.HasPanel(UIPanelType.DebugMenu)) panels.AddPanel(UIPanelType.DebugMenu, Create<DebugMenuPanel>(new Data()));
        panels.ShowPanel(UIPanelType.DebugMenu);
    }

    /// <summary>Whatever is tried out from now on, "Load" brings back what lies there, as far as the chosen size has room.</summary>
    public void OnSaveClick()
    {
        MergeGameManager.Instance.SaveGame(false);
        _savedBoard = new(TileMap.Instance);
    }

    protected override void OnInit()
    {
        var map = TileMap.Instance;
        ValidateAndApplyBoardSize();
        View.SaveButton.Clicked.Add(OnSaveClick);
        View.LoadButton.Clicked.Add(OnLoadClick);
        View.ResetButton.Clicked.Add(OnResetClick);
        View.GenerateButton.Clicked.Add(OnGenerateClick);
        View.QuestButton.Clicked.Add(OnQuestClick);
        View.CloseButton.Clicked.Add(() => UIManager.Instance.HidePanel(UIPanelType.DebugMenu));
        View.AutoGenerationToggle.Changed.Add(map.SetActiveAutoGenerator);
        var boards = map.InitialBoards.Keys.ToList();
        View.InitialBoardDropdown.Options = boards;
        View.InitialBoardDropdown.SetQuietly(boards.IndexOf(map.SelectedBoardKey ?? ""));
        View.InitialBoardDropdown.Changed.Add(OnInitialBoardChanged);
        View.VersionText.Text = App.Version;
    }

    /// <summary>A host that shows its quests all the time has no such panel.</summary>
    protected override void OnShow() => View.QuestButton.Object.SetActive(UIManager.Instance.HasPanel(UIPanelType.QuestPanel));

    private static void OnGenerateClick() => TileMap.Instance.CreateNewTile();
    private static void OnQuestClick() => UIManager.Instance.ShowPanel(UIPanelType.QuestPanel);
    private void OnInitialBoardChanged(int index) => TileMap.Instance.SelectedBoardKey = View.InitialBoardDropdown.Options[index];

    private void OnLoadClick()
    {
        ValidateAndApplyBoardSize();
        if (_savedBoard == null) TileMap.Instance.Load(MergeGameDataState.Modified);
        else _savedBoard.LayOutOn(TileMap.Instance);
    }

    /// <summary>The quests of the old board are over.</summary>
    private void OnResetClick()
    {
        ValidateAndApplyBoardSize();
        TileMap.Instance.Reset();
        var panels = UIManager.Instance;
        if (!panels.HasPanel(UIPanelType.QuestPanel)) return;
        panels.HidePanel(UIPanelType.QuestPanel);
        panels.ShowPanel(UIPanelType.QuestPanel);
    }

    /// <summary>
    /// An empty field shows the present size. Anything but two whole numbers above 0 changes nothing, nor do more cells than the window has
    /// room for: nobody could reach the last ones.
    /// </summary>
    private void ValidateAndApplyBoardSize()
    {
        var size = TileMap.Instance.BoardSize;
        if (View.XInput.Text == "") View.XInput.Text = ((int)size.X).ToString(CultureInfo.InvariantCulture);
        if (View.YInput.Text == "") View.YInput.Text = ((int)size.Y).ToString(CultureInfo.InvariantCulture);
        if (int.TryParse(View.XInput.Text, CultureInfo.InvariantCulture, out var x)
            && int.TryParse(View.YInput.Text, CultureInfo.InvariantCulture, out var y) && x > 0 && y > 0
            && HasRoomFor(new(x, y))) SetSize(new(x, y));
    }

    private static bool HasRoomFor(Vector2 size)
    {
        var map = TileMap.Instance;
        var camera = map.Camera.Transform.LocalPosition;
        var farthest = Vector2.Abs(BoardScene.MiddleOf(map) - new Vector2(camera.X, camera.Y)) + (map.TileSize * size / 2);
        var edge = map.Camera.ViewSize / 2;
        return farthest.X <= edge.X && farthest.Y <= edge.Y;
    }

    /// <summary>Camera and table stay where they are, and so does the middle of the board.</summary>
    private static void SetSize(Vector2 size)
    {
        var map = TileMap.Instance;
        map.InitialPosition += new Vector3(map.TileSize * (map.BoardSize - size) / 2, 0);
        map.BoardSize = size;
    }

    private sealed class Data : BasePanelData
    {
        public override string GetResourcePath() => PanelResourcePath.DebugMenu;
        public override string GetHieratchyPath() => PanelHierarchyPaths.DebugMenu;
    }
}
