using System.Globalization;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>All that can be drawn over an island.</summary>
public sealed class IslandGizmos
{
    private const float EnergyOffset = 0.5f; // of the average

    private static readonly Color Blue = new(0, 0, 1, 1);
    private static readonly Color Red = new(1, 0, 0, 1);
    private static readonly Color Amber = Color.FromHex("#ffb400");
    private static readonly Color Green = Color.FromHex("#3c8a2e");

    /// <summary>Neighbouring numbers get different ones.</summary>
    private static readonly Color[] GroupColors =
        [.. new[] { "#e6447a", "#2f9e44", "#3b6fe0", "#f08c00", "#9c36b5", "#0ca5a5", "#8a5a2b", "#c2255c" }.Select(Color.FromHex)];

    [Inject] private readonly ClearingPrices _clearingPrices = null!;
    [Inject] private readonly ItemPrices _prices = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly QuestScenes _questScenes = null!;

    public List<LayerGizmo> Of(MapDesignerMainRoot root) =>
    [
        new("Frames", () => Frames(root)),
        new("Zones", () => Zones(root)),
        new("Fog groups", () => FogGroups(root)),
        new("Energy", () => Energy(root)),
        new("Scenes", () => Scenes(root)),
        new("Numbers", () => root.Definitions.MapItemDefinitions.Select(item =>
            new LayerMark(item.Rect, Amber, $"{item.ItemSubType} {MapDesignerMainRoot.NumberOf(item)}"))),
        new("Order of drawing", Sortings),
        new("Other sizes", () => root.Definitions.MapItemDefinitions.Where(item => item.ScaleOffset != default)
            .Select(item => new LayerMark(item.Rect, Amber, Number(1 + item.ScaleOffset.Y)))),
        .. root.MetaLayers.Select(layer => new LayerGizmo(layer.GetMetaType().ToString(), () => Metas(layer))),
    ];

    private static Color ColorOf(int group) => GroupColors[group % GroupColors.Length];
    private static string Number(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    private static IEnumerable<LayerMark> Frames(MapDesignerMainRoot root)
    {
        var island = root.Definitions;
        yield return new(island.MapRect, Blue, "map", IsFrame: true);
        yield return new(island.CameraRect, Green, "camera", IsFrame: true);
        yield return LayerMark.On(island.GridPivot, Red, "pivot");
        if (island.FirstView is { } view) yield return LayerMark.On(view.Cell, Green, "first view");
    }

    /// <summary>How much there is to clear in each zone, the energy that it takes, and where nothing grows.</summary>
    private IEnumerable<LayerMark> Zones(MapDesignerMainRoot root) =>
        ZoneReport.Of(root, _prices).Zip(root.Zones).Select((zone, place) => new LayerMark(
        zone.Second.Cells, ColorOf(place), $"{zone.First.Zone}: {zone.First.Items} items, {zone.First.Sums.TotalEnergyRequirement} energy"))
        .Concat(root.Zones.SelectMany(zone => zone.Keep).Select(area => new LayerMark(area, Green, IsFrame: true)));

    /// <summary>The groups, and the ground from which each one opens. Whoever stands beside its sights opens nothing.</summary>
    private static IEnumerable<LayerMark> FogGroups(MapDesignerMainRoot root)
    {
        foreach (var group in root.Definitions.VisibilityGroups)
        {
            var color = ColorOf(group.Group);
            var middle = group.GroupedCells[group.GroupedCells.Count / 2];
            foreach (var cell in group.GroupedCells) yield return LayerMark.On(cell, color, cell == middle ? Number(group.Group) : "");
            foreach (var cell in group.BoundaryPositions.Where(cell => !IsBlocked(root, cell)))
                yield return new(new(cell.X, cell.Y, 1, 1), color, IsFrame: true);
        }
    }

    private static bool IsBlocked(MapDesignerMainRoot root, Vector2I cell) =>
        !root.Definitions.MapRect.Contains(cell)
            || root.MetaLayers.Any(layer => layer.GetMetaType() == MetaType.NavigationBlock && layer.HasTile(cell));

    /// <summary>What costs much more than the average is red, what costs much less green.</summary>
    private IEnumerable<LayerMark> Energy(MapDesignerMainRoot root)
    {
        var prices = new MapEnergyData(root.Definitions.MapItemDefinitions
            .Select(item => (item.Rect, Energy: _clearingPrices.GetRequiredEnergy(item)))
            .Where(item => item.Energy > 0).ToDictionary(item => item.Rect, item => item.Energy));
        var average = prices.AverageEnergy;
        return prices.EnergyPerTile.Select(item => new LayerMark(item.Key, ColorOfPrice(item.Value), Number(item.Value)));

        Color ColorOfPrice(int energy) =>
            energy > average * (1 + EnergyOffset) ? Red : energy < average * (1 - EnergyOffset) ? Green : Amber;
    }

    /// <summary>Where the story puts people, their words and boats: nothing should stand in their way.</summary>
    private IEnumerable<LayerMark> Scenes(MapDesignerMainRoot root)
    {
        foreach (var name in _questScenes.Of(root.Definitions.Index))
            foreach (var step in _cutsceneManager.FindCutsceneInfo(name)?.Data ?? [])
            {
                var words = step.Parameters;
                if (!int.TryParse(words.GetOptionalParam(StepKey.CellX, ""), CultureInfo.InvariantCulture, out var x)
                    || !int.TryParse(words.GetOptionalParam(StepKey.CellY, ""), CultureInfo.InvariantCulture, out var y)) continue;
                yield return LayerMark.On(new(x, y), Amber, $"{name} {words.GetOptionalParam(StepKey.Character, step.CommandName)}");
            }
    }

    /// <summary>As the sorter of the game finds it anew.</summary>
    private IEnumerable<LayerMark> Sortings()
    {
        List<MapItem> items = [.. _mapLoadManager.GetActiveMap()!.MapItemsController.GetAllMapItems()];
        var order = new Dictionary<Vector2I, int>();
        new IsometricSorter().CalculateSorting(items, null, order, null, short.MinValue);
        return items.Select(item =>
            new LayerMark(item.Definition.Rect, Blue, Number(order[item.Definition.Rect.Position] - short.MinValue)));
    }

    /// <summary>A text that goes on in the next cell isn't repeated.</summary>
    private static IEnumerable<LayerMark> Metas(MetaTilemapLayer layer)
    {
        var texts = layer.GetAllMetas().ToDictionary(meta => meta.Key, meta => string.Join(", ", meta.Value.Data));
        foreach (var (cell, text) in texts)
        {
            var (left, below) = (cell + new Vector2I(-1, 0), cell + new Vector2I(0, -1));
            var goesOn = texts.GetValueOrDefault(left) == text || texts.GetValueOrDefault(below) == text;
            yield return LayerMark.On(cell, Blue, goesOn ? "" : text);
        }
    }
}
