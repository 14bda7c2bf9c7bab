using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>
/// The palette of the island: whoever takes something from it paints cells with the mouse, and puts it down with a second click. "Save"
/// writes the cells into the island's files, which makes it anew. Control and Z take back the last stroke, and then what was saved.
/// </summary>
public sealed class BrushBoard : Component
{
    private static readonly Color Painted = Color.FromHex("#2f9e44");
    private static readonly Color Erased = new(1, 0, 0, 1);
    private static readonly Color Refused = Color.FromHex("#ffb400");

    /// <summary>Offered on every island. Others are once its author has written them there.</summary>
    private static readonly MetaTile[] PlainRemarks =
        [new(MetaType.AlwaysVisible), new(MetaType.VisibleUnderCloud), new(MetaType.NavigationBlock), new(MetaType.NotInteractable)];

    [Inject] private readonly IslandBrush _brush = null!;
    [Inject] private readonly OpenIslandLayers _layers = null!;
    [Inject] private readonly ItemPortraits _portraits = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IslandMaker _maker = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly ListRows _rows = new();
    private readonly Dictionary<string, Sprite?> _pictures = new(StringComparer.Ordinal);
    private LayerDrawing? _drawing;

    /// <summary>Where the last stroke could paint nothing, and why.</summary>
    private Gizmos.GizmoToDraw? _refusal;

    /// <summary>As long as the hand stays there, nothing more happens.</summary>
    private Vector2I? _touched;

    public VelButton Opener { get; set; } = null!; // all of these are set by the scene
    public Image Board { get; set; } = null!;
    public ScrollView List { get; set; } = null!;
    public VelButton EraserButton { get; set; } = null!;
    public VelButton SaveButton { get; set; } = null!;
    public PaintSurface Surface { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var brush = canvas.Object.Add<BrushBoard>();
        var ground = b.New<Image>(nameof(PaintSurface), canvas.Transform).Filling();
        ground.Color = Color.Clear;
        ground.Transform.MoveToBack(); // whatever else lies on the screen is above it
        brush.Surface = ground.Object.Add<PaintSurface>();
        brush.Opener = b.RoundButton<VelButton>(canvas, "pencil", 88).CenteredAt(Align.UpperRight, -608, -62).Named("BrushButton");
        brush.Board = b.Board(canvas, 392, 700).At(Align.UpperRight, -24, -142).Named(nameof(BrushBoard));
        brush.List = b.ScrollList(brush.Board, 330, 550, spacing: 4).At(Align.UpperLeft, 22, -24);
        b.NarrowThumb(brush.List, closer: 18);
        brush.EraserButton = b.Button(brush.Board, ButtonColor.Wood, "=Erase", 160, 72).At(Align.LowerLeft, 24, 34).Named("EraserButton");
        brush.SaveButton = b.Button(brush.Board, ButtonColor.Green, "=Save", 170, 72).At(Align.LowerRight, -24, 34)
            .Named("SavePaintButton");
        brush.Board.Object.SetActive(false);
        ground.Object.SetActive(false);
    }

    protected override void OnStart()
    {
        Opener.Clicked.Add(() =>
        {
            _brush.PalettePlace = _brush.PalettePlace == null ? 1 : null;
            Board.Object.SetActive(_brush.PalettePlace != null);
            Take(null);
        });
        EraserButton.Clicked.Add(() =>
        {
            _brush.IsErasing = !_brush.IsErasing;
            Refresh();
        });
        SaveButton.Clicked.Add(() =>
        {
            if (_layers.Root is { } root && PaintedFiles.Of(root.Definitions.Index) is { } files) Save(root, files);
        });
        Surface.Pressed.Add(() =>
        {
            _brush.Begin();
            _touched = null;
        });
        Surface.Touched.Add(PaintAt);
        Board.Object.SetActive(_brush.PalettePlace != null);
        Refresh();
        StartRoutine(ScrollBack());
    }

    protected override void OnUpdate()
    {
        if (!Input.KeyWithControl(Key.Z) || _popupManager.IsAnyPopupOpen()) return;
        if (Input.TouchCount == 0) Undo(); // a stroke is taken back as a whole, once it has ended
    }

    /// <summary>To where the list was before the island was made anew.</summary>
    private IEnumerator ScrollBack()
    {
        yield return null; // the rows have no height yet
        if (_brush.PalettePlace is { } place) List.NormalizedPosition = new(0, place);
        List.Changed.Add(now =>
        {
            if (_brush.PalettePlace != null) _brush.PalettePlace = now.Y;
        });
    }

    /// <summary>As if nothing had been painted since it was last saved.</summary>
    public void Forget()
    {
        _brush.Forget();
        ShowStrokes();
    }

    /// <param name="tile">None: the hand is free again.</param>
    public void Take(PaletteTile? tile)
    {
        _brush.Tile = tile;
        Refresh();
    }

    private void PaintAt(Vector2 place)
    {
        if (_layers.Root is not { } root) return;
        var cell = _layers.CellAt(_cameraController.GetCamera().OnGround(place));
        if (cell == _touched) return;
        _touched = cell;
        if (_brush.Paint(root, cell)) _refusal = null;
        else if (_brush.WhyNot(root, cell) is { } reason) _refusal = new(new(cell.X, cell.Y, 1, 1), Refused, reason, IsFrame: true);
        else return;
        ShowStrokes();
    }

    /// <summary>Held down, the key takes back stroke after stroke. What was saved asks for a new press: it doesn't come back.</summary>
    private void Undo()
    {
        _refusal = null;
        if (!_brush.Undo() && Input.KeyDown(Key.Z) && _brush.Saved.TryPeek(out var changes))
        {
            TryWrite(() =>
            {
                if (!PaintedFiles.TakeBack(changes))
                    _maker.Blame("Somebody has written in the island's files since you saved: take it back there.");
                _brush.Saved.Pop(); // a file that another program holds can be taken back in a moment
            });
        }

        ShowStrokes();
    }

    /// <summary>What can't be written stays on the island, to be saved again.</summary>
    internal void Save(MapDesignerMainRoot root, PaintedFiles files)
    {
        TryWrite(() =>
        {
            var stays = files.Save(root, _brush.Strokes);
            if (stays.Count > 0) _maker.Blame(stays);
            if (files.Changes.Count > 0) _maker.TellAgain(stays); // the check of the files finds nothing, and would hush it
            _maker.StartAgain();
            Forget();
        });
        if (files.Changes.Count > 0) _brush.Saved.Push(files.Changes); // also where the disk took only one of the files
    }

    private void TryWrite(Action write)
    {
        try
        {
            write();
        }
        catch (Exception error) when (PaintedFiles.IsOfFile(error))
        {
            _maker.Blame(error.Message);
        }
    }

    private void Refresh()
    {
        _refusal = null;
        Surface.Object.SetActive(_brush.Tile != null);
        EraserButton.Face().Color = _brush.IsErasing ? ButtonColor.Red : ButtonColor.Wood;
        _rows.Clear();
        if (_layers.Root is { } root && Board.Object.ActiveSelf)
            foreach (var tile in Palette(root)) _rows.Add(List, b => NewRow(b, tile));
        ShowStrokes();
    }

    /// <summary>What grows and lies on the island already, then remarks.</summary>
    private static IEnumerable<PaletteTile> Palette(MapDesignerMainRoot root)
    {
        if (PaintedFiles.Of(root.Definitions.Index) is not { } files) return [];
        var sizes = root.Definitions.MapItemDefinitions.DistinctBy(MapDesignerMainRoot.KindOf)
            .ToDictionary(MapDesignerMainRoot.KindOf, item => item.Rect.Size);
        var things = files.ReadKinds().Where(sizes.ContainsKey).Order(StringComparer.Ordinal)
            .Select(kind => new MapDesignerTile(kind, sizes[kind]));
        return things.Concat<PaletteTile>(PlainRemarks.Concat(files.ReadRemarks()).Distinct());
    }

    private Row NewRow(Builder b, PaletteTile tile)
    {
        var row = b.New<Row>("Tile").Sized(320, 56);
        var card = b.ChoiceCard(row, tile == _brush.Tile, 320, 54, ToolPieces.FlatBorders).Named("Tile" + tile.Name);
        b.Label(card, TextStyle.Number.Sized(24).Aligned(Align.MiddleLeft).OneLine, tile.Name, 226, 40)
            .At(Align.MiddleRight, -12, 0).FitFontSize = (12, 24);
        if (tile is MapDesignerTile thing && PictureOf(thing) is { } picture)
            b.Picture(card, picture, Math.Min(46, 60 * picture.Size.Y / picture.Size.X)).CenteredAt(Align.MiddleLeft, 42, 0);
        card.Object.Add<Button>().Clicked.Add(() => Take(_brush.Tile == tile ? null : tile));
        return row;
    }

    /// <summary>Also of what lies in the fog.</summary>
    private Sprite? PictureOf(MapDesignerTile tile)
    {
        if (!_pictures.TryGetValue(tile.Kind, out var picture))
        {
            var item = _layers.Root?.Definitions.MapItemDefinitions.Find(item => MapDesignerMainRoot.KindOf(item) == tile.Kind);
            _pictures.Add(tile.Kind, picture = item == null ? null : _portraits.Find(item));
        }

        return picture;
    }

    private void ShowStrokes()
    {
        if (_layers.Root == null) return;
        SaveButton.Interactable = _brush.Strokes.Count > 0;
        _drawing = _drawing.Alive() ?? new SceneObject("Strokes").Add<LayerDrawing>();
        var marks = _brush.Strokes.Select(stroke => new Gizmos.GizmoToDraw(stroke.Place, stroke.IsErased ? Erased : Painted));
        _drawing.Show(_refusal is { } refusal ? [.. marks, refusal] : [.. marks]);
    }
}

/// <summary>Lies over the island while somebody paints, so that it neither moves nor hears of touches.</summary>
public sealed class PaintSurface : Component, IPointerDown, IDrag
{
    private const float Step = 12;

    public CallList Pressed { get; } = new();

    /// <summary>With each place on the screen, close enough to miss no cell of a quick stroke.</summary>
    public CallList<Vector2> Touched { get; } = new();

    public void OnPointerDown(PointerEvent e)
    {
        Pressed.Invoke();
        Touched.Invoke(e.Position);
    }

    public void OnDrag(PointerEvent e)
    {
        var steps = (int)MathF.Ceiling(e.Delta.Length() / Step);
        for (var i = 1; i <= steps; i++) Touched.Invoke(e.Position - (e.Delta * (steps - i) / steps));
    }
}
