using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The scenes of the island, the steps of the chosen one, and the button that plays it. It fades while it plays.</summary>
public sealed class CutsceneEditorUI : Component
{
    private const float RowWidth = 540;

    [Inject] private readonly SceneTables _tables = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ChosenScene _chosen = null!;

    private readonly List<SceneObject> _rows = [];
    private List<string> _names = [];
    private (string? Island, int Version) _shown;
    private bool _isTransparencySet;

    public CanvasGroup CanvasGroup { get; set; } = null!; // all of these are set by the scene
    public Dropdown Choice { get; set; } = null!;
    public ScrollView Steps { get; set; } = null!;
    public VelButton PlaySceneButton { get; set; } = null!;
    public VelButton ToggleTransparencyButton { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var ui = canvas.Object.Add<CutsceneEditorUI>();
        ui.CanvasGroup = canvas.Object.Add<CanvasGroup>();
        ui.ToggleTransparencyButton = b.RoundButton<VelButton>(canvas, "task-tree", 88).CenteredAt(Align.UpperLeft, 70, -196).Named("ToggleTransparencyButton");
        var board = b.Board(canvas, 646, 1032).At(Align.UpperRight, -24, -24);
        var ground = b.Inset(board, 590, 770).At(Align.UpperLeft, 28, -116);
        ui.Steps = b.ScrollList(ground, RowWidth + 10, 746, spacing: 6).At(Align.UpperLeft, 14, -12);
        b.ScrollThumb(ui.Steps);
        ui.PlaySceneButton = b.Button(board, ButtonColor.Green, "=Play", 374, 80).At(Align.LowerCenter, 0, 34).Named("PlaySceneButton");
        b.AddIcon(ui.PlaySceneButton, "play").Transform.MoveToBack();
        ui.Choice = b.LongDropdown(board, 590, 62, []).At(Align.UpperLeft, 28, -34);
    }

    protected override void OnStart()
    {
        Choice.Changed.Add(place =>
        {
            _chosen.Name = _names[place];
            ShowSteps();
        });
        PlaySceneButton.Clicked.Add(Play);
        ToggleTransparencyButton.Clicked.Add(() => SetTransparency(!_isTransparencySet));
        Listen<CutscenePlayStartedSignal>(() => SetVisible(false));
        Listen<CutscenePlayFinishedSignal>(() => SetVisible(true));
    }

    protected override void OnUpdate()
    {
        var now = (_mapLoadManager.GetActiveMapIndex(), _tables.Version);
        if (now == _shown || now.Item1 == null) return;
        _shown = now;
        _names = _tables.NamesFor(now.Item1);
        if (!_names.Contains(_chosen.Name)) _chosen.Name = _names.FirstOrDefault() ?? "";
        Choice.Options = _names;
        if (_names.Count > 0) Choice.SetQuietly(_names.IndexOf(_chosen.Name));
        ShowSteps();
    }

    private void Play()
    {
        if (_tables.Find(_chosen.Name) is { } scene && scene.GetStarterCommandInfo() != null) _cutsceneManager.PlayCutscene(scene);
    }

    private void SetVisible(bool isVisible) => (CanvasGroup.Alpha, CanvasGroup.BlocksTouches) = (isVisible ? 1 : 0, isVisible);

    /// <summary>To see who stands behind the trees.</summary>
    private void SetTransparency(bool isTransparent)
    {
        _isTransparencySet = isTransparent;
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var parts = new List<SpriteRenderer>();
        foreach (var item in map.MapItemsController.GetAllMapItems()) item.Object.GetAll(parts, below: true, inactive: true);
        foreach (var part in parts) part.Tint = Color.White.WithAlpha(isTransparent ? 0.4f : 1);
    }

    private void ShowSteps()
    {
        foreach (var row in _rows) row.Destroy();
        _rows.Clear();
        if (_tables.Find(_chosen.Name) is not { } scene) return;
        foreach (var step in StepOrder.Of(scene))
        {
            var row = SceneStepRow.Template.Create(Steps.Content);
            row.CommandName.Text = step.CommandName;
            row.Values.Text = string.Join(", ", step.Parameters.Values.Select(parameter => parameter.Value.ReplaceLineEndings(" ")));
            _rows.Add(row.Object);
        }
    }
}

/// <summary>Outlives an island that is loaded anew.</summary>
public sealed class ChosenScene
{
    public string Name { get; set; } = "";
}

/// <summary>One step of a scene.</summary>
public sealed class SceneStepRow : Component
{
    public Label CommandName { get; set; } = null!; // both are set by the template
    public Label Values { get; set; } = null!;

    internal static readonly Template<SceneStepRow> Template = new(nameof(SceneStepRow), b =>
    {
        var card = b.Card(b.New<RectTransform>(nameof(SceneStepRow)).Sized(540, 59), 540, 57).At(Align.MiddleCenter);
        card.TakesTouches = false;
        var row = card.Transform.Parent!.Object.Add<SceneStepRow>();
        row.CommandName = b.Label(card, TextStyle.Number.Sized(23).Aligned(Align.MiddleLeft).OneLine, "", 290, 40).At(Align.MiddleLeft, 18, 0);
        row.Values = b.Label(card, TextStyle.Small.Sized(19).Aligned(Align.MiddleRight).OneLine, "", 210, 40).At(Align.MiddleRight, -16, 0);
        return row;
    });
}
