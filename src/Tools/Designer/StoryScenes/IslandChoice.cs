/*
 * Covers the screen with a scrolling list of islands and hands the picked one to whoever opened
 * it. AddTo builds the board once and leaves it hidden; each Show fills the rows anew and keeps
 * its callback in the items. Picking an island hides the board and calls back, while the close
 * button only hides it, so a caller may never get an answer.
 */
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>All islands that somebody has drawn, to choose whose scenes one writes.</summary>
public sealed class IslandChoice : Component
{
    private const int Columns = 3;

    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;

    private readonly ListRows _rows = new();

    public ScrollView SelectionItemRoot { get; set; } = null!; // both are set by the scene
    public Button CloseButton { get; set; } = null!;

    internal static IslandChoice AddTo(Builder b, Component canvas)
    {
        var ground = b.New<Image>(nameof(IslandChoice), canvas.Transform).Filling();
        ground.Color = Color.FromHex("#2089b8").WithAlpha(0.9f); // the island behind it takes no touches
        var choice = ground.Object.Add<IslandChoice>();
        var board = b.Board(ground, 1340, 714).At(Align.MiddleCenter, 0, -10);
        choice.SelectionItemRoot = b.ScrollList(board, 1260, 600, spacing: 16).At(Align.UpperCenter, 0, -74);
        b.ScrollThumb(choice.SelectionItemRoot);
        b.Ribbon(board, RibbonColor.Teal, "=Whose scenes?", 480);
        choice.CloseButton = b.CloseButton<Button>(ground, 84).CenteredAt(Align.UpperRight, -66, -60).Named("CloseIslandChoice");
        ground.Object.SetActive(false);
        return choice;
    }

    protected override void OnStart() => CloseButton.Clicked.Add(() => Object.SetActive(false));

    /// <param name="choose">Gets the island.</param>
    public void Show(Action<string> choose)
    {
        Object.SetActive(true);
        // Without this, a second Show would list the islands twice.
        _rows.Clear();
        // Seven drawn islands make rows of 3, 3 and 1. Each chunk is an array of its own, so every
        // row's builder keeps its own islands.
        foreach (var islands in _mapInfoManager.GetAllTemplateNames().Where(IsDrawn).Chunk(Columns))
        {
            _rows.Add(SelectionItemRoot, b =>
            {
                var row = b.New<Row>("Islands").Sized(1260, 292);
                (row.Spacing, row.ChildAlignment) = (16, Align.MiddleLeft);
                foreach (var island in islands)
                {
                    CutsceneEditorMapSelectionItem.AddTo(b, row, _iconManager.GetExpeditionIcon(island)).Init(island, map =>
                    {
                        // Hidden before the callback runs: if that opens the choice again, it
                        // stays open.
                        Object.SetActive(false);
                        choose(map);
                    });
                }

                return row;
            });
        }
    }

    /// <summary>
    /// A template name alone isn't enough: an island without placement data is left out.
    /// </summary>
    private bool IsDrawn(string island) => _mapPlacementDataManager.GetMapDataModel(island) != null;
}
