/*
 * Tells on a pane at the lower right what the open island's definitions and meta layers hold for
 * the cell under the mouse. On each update OnUpdate turns the mouse position into a cell and hides
 * the pane if the cell is off the map or other UI lies on top. Tell writes the text anew just when
 * the cell has changed.
 */
using System.Globalization;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>Tells the cell under the mouse and what the files of the island have there, even if it has been cleared.</summary>
public sealed class CellReadout : Component
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly OpenIslandLayers _layers = null!;

    /// <summary>
    /// The cell that the text was last written for. It is kept while the pane is hidden, so coming
    /// back to the same cell just shows the pane again.
    /// </summary>
    private Vector2I? _shown;

    public Glass Ground { get; set; } = null!; // both are set by the scene
    public Label Text { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var readout = canvas.Object.Add<CellReadout>();
        readout.Ground = b.Glass(canvas, 620, 76).At(Align.LowerRight, -24, 24);
        // The pane lies over the map and would otherwise take touches meant for what is below it.
        readout.Ground.TakesTouches = false;
        readout.Text = b.Label(readout.Ground, TextStyle.OnGlass.Sized(21), "", 600, 72).At(Align.MiddleCenter);
        readout.Ground.Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (_layers.Root is not { } root) return;
        var cell = _layers.CellAt(_cameraController.GetCamera().OnGround(Input.MousePosition));
        var isOnMap = root.Definitions.MapRect.Contains(cell) && IsOverIsland;
        Ground.Object.SetActive(isOnMap);
        if (!isOnMap || cell == _shown) return;
        _shown = cell;
        Text.Text = Tell(root, cell);
    }

    /// <summary>What lies over it for painting doesn't count.</summary>
    private static bool IsOverIsland => EventSystem.TopUiAt(Input.MousePosition) is not { } top || top.Get<PaintSurface>() != null;

    private static string Tell(MapDesignerMainRoot root, Vector2I cell)
    {
        // HasTile has to filter first, because First throws on a layer without a record for the
        // cell.
        var metas = root.MetaLayers.Where(layer => layer.HasTile(cell))
            .Select(layer => layer.MetaTileDataList.First(record => record.CellPosition == cell).MetaData);
        return string.Create(CultureInfo.InvariantCulture, $"[{cell.X}, {cell.Y}]   {TellItem(root, cell)}\n")
            + string.Join("   ",
                metas.Select(meta => meta.Data.Count == 0 ? $"{meta.Type}" : $"{meta.Type}: {string.Join(", ", meta.Data)}"));
    }

    /// <summary>With the last number of its kind, for whoever puts another one there.</summary>
    private static string TellItem(MapDesignerMainRoot root, Vector2I cell)
    {
        // Any cell of a larger item finds it, as the whole rectangle is tested. Where rectangles
        // overlap, the first in the list wins.
        if (root.Definitions.MapItemDefinitions.Find(item => item.Rect.Contains(cell)) is not { } item) return "";
        var kind = MapDesignerMainRoot.KindOf(item);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{kind} {MapDesignerMainRoot.NumberOf(item)} of {root.LatestDefinitionIdIndexMap[kind]} at [{item.Rect.X}, {item.Rect.Y}]");
    }
}
