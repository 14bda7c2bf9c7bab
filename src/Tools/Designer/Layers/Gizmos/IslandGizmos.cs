/*
 * Lists what can be drawn over an island, each entry with a name and a function that yields its
 * coloured cells. Of makes the entries without running the functions, so an overlay costs its work
 * when its marks are asked for and shows the island as it is then. The fixed overlays come first,
 * followed by one for each meta layer of the root. LayerBoard shows the names and draws the marks
 * of the chosen entry.
 */
using System.Globalization;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>All that can be drawn over an island.</summary>
public sealed class IslandGizmos
{
    private const float energyMapGizmoOffset = 0.5f; // of the average

    private static readonly Color Blue = new(0, 0, 1, 1);
    private static readonly Color Red = new(1, 0, 0, 1);
    private static readonly Color Amber = Color.FromHex("#ffb400");
    private static readonly Color Green = Color.FromHex("#3c8a2e");

    [Inject] private readonly ClearingPrices _clearingPrices = null!;
    [Inject] private readonly ItemPrices _prices = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly QuestScenes _questScenes = null!;

    /// <summary>
    /// The names are keys as well as labels: LayerBoard keeps the chosen one and takes the first
    /// entry that matches, so two entries shouldn't share a name.
    /// </summary>
    public List<LayerGizmo> Of(MapDesignerMainRoot root) =>
    [
        new("Frames", () => Frames(root)),
        new("Zones", () => ReportGroupGizmo.Of(root, _prices)),
        new("Fog groups", () => VisibilityGroupGizmo.Of(root)),
        new("Energy", () => Energy(root)),
        new("Scenes", () => Scenes(root)),
        new("Numbers", () => root.Definitions.MapItemDefinitions.Select(item =>
            new GizmoToDraw(item.Rect, Amber, $"{item.ItemSubType} {MapDesignerMainRoot.NumberOf(item)}"))),
        new("Order of drawing", () => new MapDesignerMainRootSortingsGizmo(_mapLoadManager.GetActiveMap()!).Of()),
        new("Other sizes", () => root.Definitions.MapItemDefinitions.Where(item => item.ScaleOffset != default)
            .Select(item => new GizmoToDraw(item.Rect, Amber, Number(1 + item.ScaleOffset.Y)))),
        .. root.MetaLayers.Select(layer => new LayerGizmo(layer.GetMetaType().ToString(), () => MetaDataGizmo.Of(layer))),
    ];

    private static string Number(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    private static IEnumerable<GizmoToDraw> Frames(MapDesignerMainRoot root)
    {
        var island = root.Definitions;
        yield return new(island.MapRect, Blue, "map", IsFrame: true);
        yield return new(island.CameraRect, Green, "camera", IsFrame: true);
        yield return GizmoToDraw.On(island.GridPivot, Red, "pivot");
        if (island.FirstView is { } view) yield return GizmoToDraw.On(view.Cell, Green, "first view");
    }

    /// <summary>What costs much more than the average is red, what costs much less green.</summary>
    private IEnumerable<GizmoToDraw> Energy(MapDesignerMainRoot root)
    {
        // Items that cost nothing are dropped before the average is taken, as they would pull it
        // down. The rectangle becomes the key, so two priced items must not have the same one, or
        // ToDictionary throws.
        var prices = new MapEnergyData(root.Definitions.MapItemDefinitions
            .Select(item => (item.Rect, Energy: _clearingPrices.GetRequiredEnergy(item)))
            .Where(item => item.Energy > 0).ToDictionary(item => item.Rect, item => item.Energy));
        // Kept in a local because AverageEnergy sums all prices anew at each access, and the
        // colour of each item needs it.
        var energyMapGizmoAverage = prices.AverageEnergy;
        return prices.EnergyPerTile.Select(item => new GizmoToDraw(item.Key, ColorOfPrice(item.Value), Number(item.Value)));

        // With an average of 10, more than 15 is red and less than 5 is green; 15 and 5 themselves
        // are still amber.
        Color ColorOfPrice(int energy) =>
            energy > energyMapGizmoAverage * (1 + energyMapGizmoOffset) ? Red
            : energy < energyMapGizmoAverage * (1 - energyMapGizmoOffset) ? Green
            : Amber;
    }

    /// <summary>Where the story puts people, their words and boats: nothing should stand in their way.</summary>
    private IEnumerable<GizmoToDraw> Scenes(MapDesignerMainRoot root)
    {
        // A scene that isn't found counts as one without steps, so the others are still drawn.
        foreach (var name in _questScenes.Of(root.Definitions.Index))
            foreach (var step in _cutsceneManager.FindCutsceneInfo(name)?.Data ?? [])
            {
                var words = step.Parameters;
                // A step gets a mark just when both of its cell values parse as whole numbers; any
                // other is passed over without ending the list.
                if (!int.TryParse(words.GetOptionalParam(StepKey.CellX, ""), CultureInfo.InvariantCulture, out var x)
                    || !int.TryParse(words.GetOptionalParam(StepKey.CellY, ""), CultureInfo.InvariantCulture, out var y)) continue;
                yield return GizmoToDraw.On(new(x, y), Amber, $"{name} {words.GetOptionalParam(StepKey.Character, step.CommandName)}");
            }
    }
}
