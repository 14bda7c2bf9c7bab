/*
 * Opens a list of the island's overlays, draws the chosen one and exports the table of zones. The
 * clicks on the opener and on the rows lead to Show, which stores the choice in the shared
 * DesignerView, draws the marks from IslandGizmos and builds the rows anew. As the choice lives in
 * the view, OnStart can open the list with it again. OnUpdate calls Show once more when another
 * root is open, so that the marks don't stay those of the old one.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers.Gizmos;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Kit;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>The list of what can be drawn over the island. One thing at a time is; a second click takes it away.</summary>
public sealed class LayerBoard : Component
{
    [Inject] private readonly OpenIslandLayers _layers = null!;
    [Inject] private readonly DesignerView _view = null!;
    [Inject] private readonly IslandGizmos _gizmos = null!;
    [Inject] private readonly ItemPrices _prices = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    private readonly ListRows _rows = new();
    private LayerDrawing? _drawing;
    /// <summary>
    /// The root from which the marks and rows were last made; OnUpdate compares it with the open
    /// one.
    /// </summary>
    private MapDesignerMainRoot? _shown;

    public VelButton Opener { get; set; } = null!; // all of these are set by the scene
    public Image Board { get; set; } = null!;
    public ScrollView List { get; set; } = null!;
    public VelButton ExportButton { get; set; } = null!;
    public Label ExportText { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var layers = canvas.Object.Add<LayerBoard>();
        layers.Opener = b.RoundButton<VelButton>(canvas, "filter", 88).CenteredAt(Align.UpperRight, -290, -62).Named("LayersButton");
        layers.Board = b.Board(canvas, 392, 640).At(Align.UpperLeft, 24, -142).Named(nameof(LayerBoard));
        layers.List = b.ScrollList(layers.Board, 330, 490, spacing: 4).At(Align.UpperLeft, 22, -24);
        b.NarrowThumb(layers.List, closer: 18);
        layers.ExportButton = b.Button(layers.Board, ButtonColor.Wood, "=Export zones", 300, 72).At(Align.LowerCenter, 0, 46)
            .Named("ExportZonesButton");
        layers.ExportText = b.Label(layers.Board, TextStyle.Small.Sized(15).OneLine, "", 346, 22).At(Align.LowerCenter, 0, 22);
        layers.ExportText.FitFontSize = (9, 15);
        layers.Board.Object.SetActive(false);
    }

    protected override void OnStart()
    {
        Opener.Clicked.Add(() =>
        {
            // The board has to be flipped first, since its new state decides whether Show opens
            // the list or closes it.
            Board.Object.SetActive(!Board.Object.ActiveSelf);
            Show(Board.Object.ActiveSelf ? "" : null);
        });
        ExportButton.Clicked.Add(Export);
        // A null layer means that the list was closed, so the board stays hidden as AddTo left it.
        if (_view.Layer == null) return;
        Board.Object.SetActive(true);
        Show(_view.Layer);
    }

    protected override void OnUpdate()
    {
        // Show stores the new root in _shown, which ends the difference, so a change is drawn once
        // and not on each update.
        if (_view.Layer != null && _layers.Root != _shown) Show(_view.Layer); // the files say something else now
    }

    /// <param name="name">Empty: nothing is chosen. None: the list is closed.</param>
    private void Show(string? name)
    {
        // With no open island it leaves before storing anything, so the view keeps its last
        // choice.
        if (_layers.Root is not { } root) return;
        (_shown, _view.Layer) = (root, name);
        // The drawing has a scene object of its own; it is used again while it is alive and made
        // anew otherwise.
        _drawing = _drawing.Alive() ?? new SceneObject(nameof(LayerDrawing)).Add<LayerDrawing>();
        var gizmos = _gizmos.Of(root);
        // A name that the new root no longer offers, such as that of a missing meta layer, finds
        // nothing, and the empty list takes the old marks away. ToList works the lazy marks out
        // once, here.
        _drawing.Show(gizmos.Find(gizmo => gizmo.Name == name)?.Marks().ToList() ?? []);
        _rows.Clear();
        // The rows are made after the choice is stored, because NewRow reads it to mark the chosen
        // card.
        foreach (var gizmo in gizmos) _rows.Add(List, b => NewRow(b, gizmo.Name));
    }

    private Row NewRow(Builder b, string name)
    {
        var row = b.New<Row>("Layer").Sized(320, 56);
        var card = b.ChoiceCard(row, name == _view.Layer, 320, 54, ToolPieces.FlatBorders).Named("Layer" + name);
        b.Label(card, TextStyle.Number.Sized(24).OneLine, name, 300, 40).At(Align.MiddleCenter);
        // The choice is compared at the click: Energy clicked while Energy is shown leaves nothing
        // chosen, but the list stays open.
        card.Object.Add<Button>().Clicked.Add(() => Show(_view.Layer == name ? "" : name));
        return row;
    }

    private void Export()
    {
        if (_layers.Root is not { } root) return;
        // The zones are summed anew at each click, so the table fits the island that is open now,
        // whichever overlay is drawn.
        var table = ZoneReport.TableOf(ZoneReport.Of(root, _prices), _goodsNames.Of);
        ExportText.Text = ReportFiles.Write(ZoneReport.FileName, table) ?? ReportFiles.PathOf(ZoneReport.FileName);
    }
}
