/*
 * Compares the layout of every island with the tables and with the places that game code counts
 * on. Check runs one group of checks after another: the frame of the map, the quests that its
 * pieces and metas name, fog and corridors, sources of raw goods, and the beds and posts. Home and
 * Orchards run only on the base map, which On picks out by name. The groups share no state and
 * don't wait for each other, so a single misplaced item can show up in several of them.
 */
using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>Everything lies on its island, and what code and lessons look for lies where they look.</summary>
public sealed class PlaceRule : IContentRule
{
    /// <summary>
    /// An island with 1 or 2 sources of a good is reported, one with 3 passes, and so does one with
    /// none.
    /// </summary>
    private const int FewestSources = 3;
    private const int CellsOfBed = FarmPlacement.BedSize * FarmPlacement.BedSize;
    /// <summary>
    /// Added to the Id of an event to give the order of its island: the event 3 has the order 103.
    /// </summary>
    private const int FirstOfEvents = 100;

    /// <summary>
    /// Metas gets the content as seen on its island, because an event has a story of its own, and
    /// its quests would be missing from the main one. The other checks take the content as it
    /// comes.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
    [
        .. content.Islands.SelectMany(island => Frame(content, island)),
        .. content.Islands.SelectMany(island => Metas(content.On(island.Source.Name), island)),
        .. content.Islands.SelectMany(Reveals), .. content.Islands.SelectMany(Gates),
        .. content.Islands.SelectMany(island => Sources(content, island)), .. content.Islands.SelectMany(Beds),
        .. content.Islands.SelectMany(Stands),
        .. On(content, MapTypeHelper.BaseMapIndex, island => Home(content, island)),
        .. On(content, MapTypeHelper.BaseMapIndex, island => Orchards(content, island)),
        .. content.Islands.SelectMany(island => TreeBeds(content, island)),
    ];

    private static IEnumerable<Mistake> Frame(GameContent content, MapLayout island)
    {
        var source = island.Source;
        var map = source.Map;
        // The lowest bit of the combined numbers is set as soon as one of them is odd: 4, 6, 8 and
        // 5 give 15, and 15 & 1 is 1.
        if (((map.X | map.Y | map.Width | map.Height) & 1) != 0) yield return island.Wrong(
            "map", "all four numbers must be even, for fog lies on two cells at a time.");
        if (source.Zoom.X > source.Zoom.Y) yield return island.Wrong("zoom", "the nearest view comes first, then the farthest.");
        if (!Holds(map, source.Camera)) yield return island.Wrong("camera", "it must lie inside \"map\".");
        // IslandWalk starts from this cell. If it were taken or off the ground, the walk would
        // reach nothing, and rules that rely on it would find nothing to report.
        if (island.ItemAt(source.Pivot) != null || !island.Ground.Contains(source.Pivot)) yield return island.Wrong(
            "pivot", "it must be a free cell of a zone. Every walk begins there.");
        // Without a row in either table there is no order to compare, so only one of these two
        // mistakes can appear.
        if (OrderOf(content, source.Name) is not { } order) yield return island.Wrong(
            "the whole island", "neither MapInfos nor EventInfoCollection has a row for it.");
        else if (order != source.Order) yield return island.Wrong("order", $"it must be {order}. That is part of the names of all items.");
        foreach (var (name, zone) in source.Zones.Where(zone => !Holds(map, zone.Value.Cells))) yield return island.Wrong(
            $"zone \"{name}\"", $"{zone.Cells} isn't wholly inside \"map\".");
        foreach (var item in island.Items.Where(item => !Holds(map, item.Rect))) yield return island.Wrong(
            item, $"its cells {item.Rect} aren't wholly inside \"map\".");
    }

    /// <summary>Islands of events have a table of their own, and their numbers come after those of the story.</summary>
    private static int? OrderOf(GameContent content, string map) =>
        content.EventOf(map) is { } host ? FirstOfEvents + host.Id : content.Maps.Find(info => info.TemplateName == map)?.Order;

    /// <summary>
    /// HasQuest looks only through the story of the given content, so this needs the view that On
    /// gives for the island.
    /// </summary>
    private static IEnumerable<Mistake> Metas(GameContent content, MapLayout island)
    {
        foreach (var item in island.Items)
        {
            if (island.Pieces.GetValueOrDefault(item.Id!) is not { } piece) continue;
            // A piece may name a quest for each opening path. 0 means none and is passed over.
            foreach (var id in new[] { piece.Quest, piece.OtherPathQuest }.Where(id => id > 0 && !content.HasQuest(id)))
                yield return island.Wrong(item, $"it waits for the quest {id}, which doesn't exist.");
        }

        // The data must be exactly one entry, a number, and a quest of this story: "12" passes if
        // quest 12 exists, while an empty list, two entries or a word fail.
        foreach (var meta in island.Source.Metas
            .Where(meta => meta.Type is MetaType.QuestRequirement or MetaType.QuestVisibility or MetaType.QuestHide))
            if (meta.Data is not [var id] || !int.TryParse(id, out var quest) || !content.HasQuest(quest))
                yield return island.Wrong($"{meta.Type}", "its \"data\" is the number of one quest.");

        // An item that touches the marked cells with only a part of itself is enough.
        // QuestRequirement is left out here, as it may lie on bare ground.
        foreach (var meta in island.Source.Metas.Where(meta => meta.Type is MetaType.QuestVisibility or MetaType.QuestHide))
            foreach (var cells in meta.Cells.Where(cells => !island.Items.Exists(item => item.Rect.Overlaps(cells))))
                yield return island.Wrong($"{meta.Type} {string.Join(", ", meta.Data)}",
                    $"nothing lies on {cells}. What was moved from there is seen from the beginning.");
    }

    /// <summary>Saves know them without their island, so all are at home.</summary>
    private static IEnumerable<Mistake> Stands(MapLayout island) => MapTypeHelper.IsBaseMap(island.Source.Name) ? []
        : island.Items.Where(item => item.ItemType.IsDecorationSlot()).Select(item => island.Wrong(
            item, "what stands here would be back in the store at each start. Decorations belong on the home island."));

    /// <summary>What is kept under fog comes out of it one day: somebody can clear whatever holds it back.</summary>
    private static IEnumerable<Mistake> Reveals(MapLayout island)
    {
        // Marks are grouped by their first entry of data. Those without any share the empty key
        // instead of failing.
        var marks = island.Source.Metas.Where(meta => meta.Type == MetaType.MapRevealArea)
            .ToLookup(meta => meta.Data.FirstOrDefault() ?? "", meta => meta.Cells);
        foreach (var mark in marks)
        {
            // Taking off either ending gives the place that both marks share, so the names of
            // trigger and area can be built from whichever of the two comes up.
            var place = mark.Key.Replace(RevealAreas.TriggerEnding, "", StringComparison.Ordinal)
                .Replace(RevealAreas.AreaEnding, "", StringComparison.Ordinal);
            var (trigger, area) = (place + RevealAreas.TriggerEnding, place + RevealAreas.AreaEnding);
            if (!marks.Contains(trigger) || !marks.Contains(area))
                yield return island.Wrong(
                    $"{MetaType.MapRevealArea} {mark.Key}", $"it does nothing without both \"{trigger}\" and \"{area}\".");
            // Only the trigger has cells that must hold something, so the mark of the area ends
            // here.
            if (mark.Key != trigger) continue;
            // The item must begin on the cell, not merely cover it: one of 2 by 2 cells at (4, 6)
            // serves a mark on (4, 6), but not one on (5, 6). It must also be among the Pieces, so
            // a filler won't do.
            foreach (var cell in mark.SelectMany(rects => rects).SelectMany(cells => cells.ToIEnumerable()))
                if (island.ItemAt(cell) is not { } item || item.Rect.Position != cell || !CanBeCleared(item.ItemType)
                    || !island.Pieces.ContainsKey(item.Id!))
                    yield return island.Wrong($"{MetaType.MapRevealArea} {trigger}",
                        $"one of the \"items\" that can be cleared must have its lowest corner on {cell}, or the fog of \"{area}\" stays.");
        }
    }

    /// <summary>Bridges, lamps and the like stay where they are, whatever is done to them.</summary>
    private static bool CanBeCleared(MapItemType type) =>
        type.IsBasicMapItem() || type is MapItemType.TimerMapItem or MapItemType.MultipleItems;

    /// <summary>
    /// Only "Quest" counts as closing a corridor; a piece that has nothing but a quest for the
    /// other path doesn't. Each key of Pieces must belong to an item of the island, for the search
    /// relies on finding it.
    /// </summary>
    private static IEnumerable<Mistake> Gates(MapLayout island) =>
        from corridor in island.Source.Corridors
        where !island.Pieces.Any(piece => piece.Value.Quest > 0 && corridor.Overlaps(island.Items.Find(item => item.Id == piece.Key)!.Rect))
        select island.Wrong($"corridor {corridor}", "let an item with a \"quest\" close it, or the zone behind it is open from the start.");

    /// <summary>Whatever is used up again and again has to grow again.</summary>
    private static IEnumerable<Mistake> Sources(GameContent content, MapLayout island)
    {
        // Fillers are the items that have no entry among the Pieces. Pieces are left out of the
        // count even if they yield the good.
        var fillers = island.Items.Where(item => !island.Pieces.ContainsKey(item.Id!)).ToList();
        foreach (var good in content.Goods.Values
            .Where(good => good is { Category: ResourceItemCategory.Raw, IsExpeditionItem: false }))
        {
            var sources = content.MapItems.Where(info => info.HasResourceInBaseRewards(good.Type))
                .Select(info => (info.Type, info.SubType)).ToHashSet();
            // Counts things that stand here, not kinds: three trees of one kind are three sources.
            var count = fillers.Count(item => sources.Contains((item.ItemType, item.ItemSubType)));
            if (count is > 0 and < FewestSources) yield return island.Wrong(
                $"item {good.Type}", $"only {count} things yield it here, and {FewestSources} are needed. Add some to \"fillers\".");
        }
    }

    /// <summary>
    /// Empty cells give null, which OfType drops, and Distinct keeps an item that covers several
    /// bed cells from being reported once for each.
    /// </summary>
    private static IEnumerable<Mistake> Beds(MapLayout island) => island.BedCells.Select(island.ItemAt).OfType<MapItemDefinition>()
        .Where(item => !item.ItemType.IsFarmBuilding() && !item.ItemType.IsTreeFarmBed()).Distinct()
        .Select(item => island.Wrong(item, "players lay beds there. Move it away."));

    private static IEnumerable<Mistake> Home(GameContent content, MapLayout island)
    {
        // Asking a lookup for a missing key gives an empty sequence. A post without a FarmZone
        // therefore has room for 0 cells and is reported below instead of causing an exception.
        var gardens = island.Source.Metas.Where(meta => meta.Type == MetaType.FarmZone)
            .ToLookup(meta => meta.Data.FirstOrDefault(), meta => meta.Cells);
        var garden = gardens[BuildingTypeConstants.MAIN_POST].SelectMany(cells => cells).ToList();
        // Goes cell by cell, so a bed that sticks out of the garden is reported once for each cell
        // outside.
        foreach (var cell in new MapPlacementsDataModel(island.Source.Name).PlacementModelsByMainPosition.Values
            .SelectMany(bed => bed.Rect.ToIEnumerable()))
        {
            if (!garden.Exists(area => area.Contains(cell)))
                yield return island.Wrong("FarmZone", $"{cell} must be marked, for the first beds stand there.");
        }

        foreach (var post in content.Table<FarmPostInfoCollection>().FarmPostInfos)
        {
            var room = gardens[post.Type].SelectMany(cells => cells).Sum(area => area.Width * area.Height);
            // Compares areas only, not shapes. If a bed were 2 cells wide, 5 beds would need 20
            // cells, and a zone of 18 would be too small.
            if (MostBeds(post) is var beds && beds * CellsOfBed > room)
                yield return Mistake.InTable<FarmPostInfoCollection>(
                    post.Row(),
                    $"{beds} beds need {beds * CellsOfBed} cells, and the FarmZone \"{post.Type}\" of \"{island.Source.Name}\" has {room}. "
                        + "Lower \"Limit\", or enlarge it.");
            if (!Stands(island, MapItemType.FarmPost, post.Type)) yield return Mistake.InTable<FarmPostInfoCollection>(
                post.Row(), NoPost(island));
        }

        foreach (var character in content.Table<CharacterInfoCollection>().CharacterInfos
            .Where(character => character.CharacterBaseSpawnInfo.SpawnQuestId > 0))
        {
            // The cell must be ground and empty on the island as laid out, before anything is
            // cleared, even if the character comes much later.
            var cell = new Vector2I(character.CharacterBaseSpawnInfo.X, character.CharacterBaseSpawnInfo.Y);
            if (!island.Ground.Contains(cell) || island.ItemAt(cell) != null) yield return character.Wrong(
                $"{cell} isn't free, and that is where this character turns up.");
        }
    }

    private static bool Stands(MapLayout island, MapItemType type, string subtype) =>
        island.Items.Exists(item => item.ItemType == type && item.ItemSubType == subtype);

    private static string NoPost(MapLayout island) =>
        $"players buy its beds at this post, and it doesn't stand on \"{island.Source.Name}\". Add it to \"items\" there.";

    /// <summary>Beds for trees are only laid where a cell says so.</summary>
    private static IEnumerable<Mistake> Orchards(GameContent content, MapLayout island)
    {
        foreach (var post in content.Table<TreeFarmPostInfoCollection>().TreeFarmPostInfos)
        {
            // Beds that lie there from the start use up the limit of the post too, so they count
            // beside the places still to be filled.
            var first = island.Items.Count(item => item.ItemType.IsTreeFarmBed() && item.ItemSubType == post.TreeFarmBedType);
            var (taken, later) = (new HashSet<Vector2I>(), 0);
            var places = island.Source.Metas
                .Where(meta => meta.Type == MetaType.TreeFarmBedPivot && meta.Data.FirstOrDefault() == post.Type)
                .SelectMany(meta => meta.Cells).SelectMany(cells => cells.ToIEnumerable());
            // Lays beds one by one in the order of TreeFarmPlacement, so the count depends on that
            // order. With beds 2 cells wide and marks at x = 0, 1 and 2 in one row, taken from the
            // left, the second overlaps the first and is skipped, and the third fits: 2 beds.
            foreach (var place in TreeFarmPlacement.InOrder(places))
            {
                var cells = TreeFarmPlacement.RectOf(place).ToIEnumerable().ToList();
                if (cells.Exists(cell => taken.Contains(cell) || island.ItemAt(cell) != null)) continue;
                // Must come after the test above, or each bed would collide with itself.
                taken.UnionWith(cells);
                later++;
            }

            if (MostBeds(post) is var beds && beds > first + later) yield return Mistake.InTable<TreeFarmPostInfoCollection>(
                post.Row(),
                $"there is room for {first + later} beds, not for {beds}. Lower \"Limit\", or mark more cells as TreeFarmBedPivot: "
                    + $"{TreeFarmPlacement.BedSize} free ones to the right and up from each.");
            if (!Stands(island, MapItemType.TreeFarmPost, post.Type)) yield return Mistake.InTable<TreeFarmPostInfoCollection>(
                post.Row(), NoPost(island));
        }
    }

    /// <summary>
    /// Players buy beds at any post, but those that lie there from the beginning belong to the first one at home, and on other islands to
    /// one that sells such beds.
    /// </summary>
    private static IEnumerable<Mistake> TreeBeds(GameContent content, MapLayout island)
    {
        // FindAll makes a new list, so narrowing it below leaves the island as it is.
        var posts = island.Items.FindAll(item => item.ItemType == MapItemType.TreeFarmPost);
        // Where the default post stands, only its kind of bed is allowed, whatever other posts are
        // there. Elsewhere each post on the island adds its kind, and without a post every tree
        // bed is reported.
        if (posts.Find(post => post.Id == TreeFarmModel.DEFAULT_TREE_POST) is { } usual) posts = [usual];
        var kinds = content.Table<TreeFarmPostInfoCollection>().TreeFarmPostInfos
            .Where(info => posts.Exists(post => post.ItemSubType == info.Type)).Select(info => info.TreeFarmBedType).ToHashSet();
        return island.Items.Where(item => item.ItemType.IsTreeFarmBed() && !kinds.Contains(item.ItemSubType)).Select(bed => island.Wrong(
            bed, "no tree could be planted here, for the bed belongs to no post that sells such ones. Sell it at its own post instead."));
    }

    /// <summary>
    /// The highest limit counts, not the sum: limits of 4, 8 and 12 give 12. A post without limits
    /// gives 0, which fits into any room.
    /// </summary>
    private static int MostBeds(ILimitableInfo post) => post.GetLimitInfoList().Select(limit => limit.Limit).DefaultIfEmpty().Max();

    /// <summary>
    /// If no island has this name, the result is empty and the check doesn't run.
    /// </summary>
    private static IEnumerable<Mistake> On(GameContent content, string map, Func<MapLayout, IEnumerable<Mistake>> check) =>
        content.Islands.Where(island => island.Source.Name == map).SelectMany(check);

    /// <summary>
    /// Shared edges count as inside: with an outer XMax of 10, an inner one of 10 passes and 11
    /// doesn't.
    /// </summary>
    private static bool Holds(RectI outer, RectI inner) =>
        outer.X <= inner.X && outer.Y <= inner.Y && inner.XMax <= outer.XMax && inner.YMax <= outer.YMax;
}
