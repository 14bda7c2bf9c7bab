/*
 * Plants the fillers that the zones of an island ask for beyond those already kept. Complete reads
 * the map, checks its zones and kinds, and builds a Scattering, whose constructor marks the cells
 * that are taken or must stay free. FillZones then places one filler at a time: FindPlace picks a
 * cell, and StaysWhole rejects those that would cut a way. Each choice is entered in the shared
 * cell tables before the next, so the order of the steps and of the random draws decides the
 * outcome.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Painting.Ground;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// Finds places for the fillers that a zone still lacks. What stands already stays, for saves know it. None of them cuts off what
/// people could reach.
/// </summary>
public sealed class Scattering
{
    /// <summary>
    /// Limits the cells that pass StaysWhole and are compared by taste, not the cells looked at.
    /// </summary>
    private const int Tries = 40;

    private readonly MapLayout _layout;
    private readonly KeptFillers _kept;
    private readonly GivenNumbers _numbers;
    /// <summary>
    /// The kind on each occupied cell, be it a piece, an old filler or one just planted.
    /// </summary>
    private readonly Dictionary<Vector2I, string> _taken = [];
    /// <summary>
    /// No filler may stand here, but people may walk here: StaysWhole counts these cells as free.
    /// </summary>
    private readonly HashSet<Vector2I> _keptFree = [];
    /// <summary>
    /// Cells of pieces only. Fillers are left out, and FillerTaste gets this set beside the taken
    /// cells.
    /// </summary>
    private readonly HashSet<Vector2I> _seen = [];
    private readonly GroundPlan _ground;
    private readonly Random _random;

    private Scattering(MapLayout layout, KeptFillers kept, GivenNumbers numbers, GroundPlan ground)
    {
        (_layout, _kept, _numbers, _ground) = (layout, kept, numbers, ground);
        var source = layout.Source;
        // All shuffles draw from this one generator, so another draw, or another order of them,
        // moves whatever is planted afterwards.
        _random = new(source.Order + 1); // the same island on every machine
        foreach (var item in layout.Items)
        {
            foreach (var cell in item.Rect)
            {
                _taken[cell] = ItemKind.NameOf(item);
                if (layout.Pieces.ContainsKey(item.Id!)) _seen.Add(cell);
            }

            if (item.ItemType.IsBuilding()) KeepFree(item.Rect.Grown(1));
        }

        // Lengthens the corridor by a cell at every end and side, without the corners: [5, 8, 2,
        // 1] keeps [4, 8, 4, 1] and [5, 7, 2, 3] free.
        foreach (var corridor in source.Corridors)
        {
            KeepFree(new(corridor.X - 1, corridor.Y, corridor.Width + 2, corridor.Height));
            KeepFree(new(corridor.X, corridor.Y - 1, corridor.Width, corridor.Height + 2));
        }

        foreach (var area in source.Zones.Values.SelectMany(zone => zone.Keep)) KeepFree(area);
        _keptFree.UnionWith(layout.BedCells);
        KeepFree(RectI.Around(source.Pivot, 1));
    }

    /// <summary>Adds to the file of the map's fillers whatever its zones ask for and don't have.</summary>
    public static void Complete(ContentFolders folders, string map, Action<string> say)
    {
        var (source, kept) = (MapSource.Read(folders, map), KeptFillers.Read(folders, map));
        if (kept.All.Select(item => item.Zone).FirstOrDefault(zone => !source.Zones.ContainsKey(zone)) is { } former)
            throw new ContentException(
                $"{ContentJson.PlaceOf(kept.File, former)}: {map} has no zone \"{former}\". If it has another name now, write that here, too, or all would be planted twice.");
        var looks = new ItemLooks(folders);
        var layout = new MapLayout(source, looks, kept, MapSource.FileOf(folders, map));
        var kinds = source.Zones.Values.SelectMany(zone => zone.Fillers.Keys);
        // FillZones marks a single cell for each filler, so a larger kind would overlap its
        // neighbours unnoticed.
        if (kinds.FirstOrDefault(kind => looks.SizeOf(kind) != new Vector2I(1, 1)) is { } large)
            throw new ContentException(
                $"{ContentJson.PlaceOf(layout.File, large)}: \"{large}\" takes more than a cell. Give each a place of its own, among the \"items\".");
        var numbers = GivenNumbers.Of(folders, source, kept);
        var added = new Scattering(layout, kept, numbers, MapPainter.PlanOf(folders, map)).FillZones();
        // Reached only when every zone is filled. If one has no room, the exception comes before
        // either save.
        kept.Save();
        numbers.Save();
        say($"{map}: {added} new items in {kept.File}");
    }

    /// <summary>
    /// Counts by zone and kind: with 10 asked for and 7 kept, 3 are missing; with 12 kept, none
    /// are, and none are taken away.
    /// </summary>
    private int FillZones()
    {
        var added = 0;
        foreach (var (name, zone) in _layout.Source.Zones)
        {
            // Kinds take turns, or the last one would get what the others left.
            var missing = zone.Fillers.SelectMany(filler =>
                Enumerable.Repeat(filler.Key, Math.Max(0, filler.Value - _kept.Of(name, filler.Key).Count))).ToArray();
            _random.Shuffle(missing);
            var taste = new FillerTaste(_taken, _seen, _ground, zone, _random);
            foreach (var kind in missing)
            {
                var cell = FindPlace(zone, taste, kind) ?? throw new ContentException(
                    $"{_layout.File}: zone \"{name}\" has no room for another {kind}. Let it hold fewer fillers, or keep less free.");
                // Must happen before the next search, or two fillers could get the same cell and
                // StaysWhole would still see a way through it.
                _taken[cell] = kind;
                _kept.Of(name, kind).Add(_numbers.Next(kind), cell);
                added++;
            }
        }

        return added;
    }

    /// <summary>
    /// Null if no free cell passes StaysWhole.
    /// </summary>
    private Vector2I? FindPlace(MapZone zone, FillerTaste taste, string kind)
    {
        var free = new List<Vector2I>();
        foreach (var cell in zone.Cells)
        {
            if (!_taken.ContainsKey(cell) && !_keptFree.Contains(cell)) free.Add(cell);
        }

        // Shuffled before the limit applies, so that the candidates come from the whole zone and
        // not just from where its cells begin.
        var shuffled = free.ToArray();
        _random.Shuffle(shuffled);
        // Evaluated lazily: the costly check stops as soon as enough cells have passed.
        var good = shuffled.Where(cell => StaysWhole(zone, cell)).Take(Tries).ToList();
        return good.Count == 0 ? null : good.MaxBy(cell => taste.Of(kind, cell));
    }

    /// <summary>
    /// People still get from one free cell beside it to the others, and to each item there. What was cut off before doesn't matter.
    /// </summary>
    private bool StaysWhole(MapZone zone, Vector2I candidate)
    {
        // The zone as it would be with the candidate planted. Ways that lead through other zones
        // don't count.
        var free = new HashSet<Vector2I>();
        foreach (var cell in zone.Cells)
        {
            if (cell != candidate && !_taken.ContainsKey(cell)) free.Add(cell);
        }

        // Floods from just one free neighbour. With no free neighbour nothing is reached, and the
        // candidate is rejected.
        var reached = new HashSet<Vector2I>();
        var next = new Stack<Vector2I>(SidesOf(candidate).Where(free.Contains).Take(1));
        while (next.TryPop(out var cell))
        {
            if (!reached.Add(cell)) continue;
            foreach (var side in SidesOf(cell).Where(free.Contains)) next.Push(side);
        }

        // Each neighbour in the zone, and the candidate itself, must be reached or touch a reached
        // cell; those outside pass. In a zone of five cells in a row, the middle one fails, since
        // the flood stays on one side of it, while an end cell passes.
        return SidesOf(candidate).Append(candidate)
            .All(cell => !zone.Cells.Contains(cell) || SidesOf(cell).Append(cell).Any(reached.Contains));
    }

    private static IEnumerable<Vector2I> SidesOf(Vector2I cell) => MapConstants.NeighbourOffsetstFour.Select(side => cell + side);

    private void KeepFree(RectI area)
    {
        foreach (var cell in area) _keptFree.Add(cell);
    }
}
