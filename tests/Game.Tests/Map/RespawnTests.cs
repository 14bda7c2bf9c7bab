/*
 * Checks what grows back on the islands once it was cleared, and what is left to see where
 * something was taken away. Clear and ClearAll take things off the map in one go, while
 * TryRemoveMapItem sends somebody to do the work, which takes time. Afterwards the respawn
 * manager, the hint handler or the task hints bring things back, and FindSources tells how much of
 * a resource stands on the open map within reach. IsReached asks about Home whatever island is
 * open, so it and the helpers built on it fit only tests that play there. Tests on the other
 * islands use Find and ClearOne instead.
 */
using System.IO.Compression;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Tests.Start;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Map;

public sealed class RespawnTests
{
    /// <summary>
    /// Constant because it also stands in an attribute, where nothing else is allowed.
    /// </summary>
    private const string Home = "Base";
    /// <summary>
    /// The number of the resource, under which FindSources looks up what yields it.
    /// </summary>
    private const int Wood = 30;
    private const int Stone = 10;
    private const int Fibre = 1100;

    /// <summary>Somebody cuts down everything they can reach, every day. They have built beds meanwhile.</summary>
    [Fact]
    public void After_a_month_of_felling_there_is_still_wood_and_nothing_grows_where_it_may_not()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        // The bed goes where a tree has just stood that could grow back. That is the place where a
        // careless respawn would do harm.
        var bed = FreeCellUnder(game, MapItemType.Tree);
        game.Get<IMapPlacementDataManager>()
            .AddPlacement(new(Home, MapItemType.FarmBuilding, "Farmbed",
            new(bed.X, bed.Y, 1, 1))
            { Id = "FarmBuilding_Farmbed_1_900", IsDestroyable = false });
        var days = new List<int>();
        for (var day = 0; day < 30; day++)
        {
            // Clears first and then lets the day pass, so that what was felled has had a whole day
            // when the respawn is asked for.
            ClearAll(game);
            // 86400 seconds are one day.
            game.Loop.Clock.Skip(86400);
            game.Get<IRespawnManager>().RespawnMapItems(Home); // as whenever the island is opened
            var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!;
            // Only noted here and judged after the loop, so that a failure can show the course of
            // the whole month.
            days.Add(Sources(game, Wood));
            Assert.True(Sources(game, Stone) > 0, $"no stone on day {day}");
            Assert.Equal(MapItemType.FarmBuilding, map.MapItemDefinitionsByRectPositions[bed].ItemType);
            // A person's last place counts as taken: were something to grow there, they would come
            // back into the middle of it.
            Assert.All(game.Get<ICharacterLastStateManager>().GetCharacterLastStatesOfMap(Home), person =>
                Assert.False(map.MapItemDefinitionsByRectPositions.ContainsKey(person.LastPosition),
                    $"something grows on {person.TemplateName}"));
        }

        // The game is also closed and opened again after a day, so the bed has to outlast that way
        // of coming back too.
        game.CloseFor(86400);
        Assert.Equal(MapItemType.FarmBuilding, game.Get<IMapPlacementDataManager>()
            .GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions[bed].ItemType);
        // Three sources are the least for any day. Asking just for the last day would miss a
        // shortage in between.
        Assert.All(days, count => Assert.True(count >= 3, $"wood: {string.Join(", ", days)}"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Fog closes over what can't be reached any more, and with it go the decorations that the player has put there.</summary>
    [Theory]
    [InlineData(Home)]
    [InlineData("TreasureIsland")]
    [InlineData("GardensOfGold")]
    [InlineData("BramsDen")]
    [InlineData("GlimmerLake")]
    [InlineData("HiddenLibrary")]
    public void Whatever_comes_back_leaves_a_way_to_all_that_stays(string island)
    {
        using var game = TestGame.Start(options => options.Island = island);
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapDefinitionsRawData;
        // The cells that can be walked on as the island is now. FindWays never leaves them, so
        // what is blocked only takes ways away.
        var land = new HashSet<Vector2I>();
        foreach (var cell in map.MapRect)
            if (game.Get<INavigationManager>().IsPositionNavigatable(island, cell)) land.Add(cell);
        var open = FindWays([]);
        // What stays is whatever isn't a basic item and can be reached from the start. Things that
        // are shut off already are left out, since nothing that comes back could be blamed for
        // that.
        var staying = map.MapItemDefinitions.FindAll(item => !item.ItemType.IsBasicMapItem() && IsBeside(item, open));
        // With an empty list the checks below would pass without having looked at anything.
        Assert.NotEmpty(staying);
        // The pivot is where FindWays begins, and it is taken as found without asking what stands
        // on it. An item on it would therefore not be treated like the others.
        var coming = map.MapItemDefinitions.FindAll(item => item.IsRespawnable && !item.Rect.Contains(map.GridPivot));
        // Each thing is put back alone, and the ways are searched anew with only that one in the
        // way. What several of them block together is tried just for the flowers below.
        Assert.All(coming, back =>
        {
            var left = FindWays([back]);
            Assert.DoesNotContain(staying, item => !IsBeside(item, left));
        });
        var flowers = coming.FindAll(item => item.ItemType == MapItemType.Flower); // who plants a lamp leaves them standing
        // Here the flowers stand all at once, and only the slots for decorations must stay within
        // reach.
        var between = FindWays(flowers);
        Assert.DoesNotContain(staying, item => item.ItemType == MapItemType.DecorationSlot && !IsBeside(item, between));

        HashSet<Vector2I> FindWays(List<MapItemDefinition> blocked)
        {
            // Spreads out from the pivot until no new cell is left.
            var (found, next) = (new HashSet<Vector2I> { map.GridPivot }, new Queue<Vector2I>([map.GridPivot]));
            while (next.TryDequeue(out var cell))
            {
                // Steps go to the four sides only. Add answers false for a cell that is known
                // already, so each one enters the queue once and the search comes to an end.
                foreach (var near in MapConstants.NeighbourOffsetstFour.Select(side => cell + side))
                    if (land.Contains(near) && !blocked.Exists(item => item.Rect.Contains(near)) && found.Add(near)) next.Enqueue(near);
            }

            return found;
        }

        // It is enough to reach a cell at one side of the thing; its own cells needn't be
        // walkable, and corners don't count.
        static bool IsBeside(MapItemDefinition item, HashSet<Vector2I> ways) =>
            new RectIntNeighbourIterator(item.Rect, includeDiagonal: false).Any(ways.Contains);
    }

    [Fact]
    public void A_hint_brings_back_what_is_missing_and_can_be_reached()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        ClearAll(game);
        var hints = game.Get<IHintRespawnHandler>();
        // Makes sure that nothing in reach yields wood any more, so that whatever is counted later
        // was brought back by the hint.
        Assert.Equal(0, Sources(game, Wood));
        Assert.False(hints.RespawnMapItemOfResourceItem("TreasureIsland", Wood)); // nobody is there
        game.Seconds(1);
        Assert.True(hints.RespawnMapItemOfResourceItem(Home, Wood));
        Assert.True(Sources(game, Wood) > 0);
        // Nothing basic may stand on a cell that still counts as reachable. Were the ways not
        // renewed after the respawn, the new things would show up here.
        Assert.DoesNotContain(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition.Values, item =>
            item.ItemType.IsBasicMapItem() && game.Get<INavigationManager>().IsCellInNavGroup(
                Home, item.Rect.Position, NavigationGroupType.Reachable, allowDirtiedMap: false)); // nobody walks through it
        // The last argument lifts the ban on forbidden items, and still the answer is no: a pier
        // isn't something that a hint brings back.
        Assert.False(hints.RespawnMapItem(Home, MapItemType.RestorableBuilding, "Pier", true));
        while (hints.RespawnMapItemOfResourceItem(Home, Wood)) game.Frames(1);
        // By now the hint has been asked until it had nothing more to give. Whatever was cleared
        // for good must not be among the results, even so.
        Assert.All(FindSources(game, Wood), item => Assert.True(item.IsRespawnable, item.Id)); // what the story has cleared is gone
        Assert.Empty(game.Errors);
    }

    /// <summary>What is left stands behind a gate that the story still keeps shut: that is no help to them.</summary>
    [Fact]
    public void Whoever_has_cleared_all_ferns_within_reach_and_asks_for_fibre_is_shown_new_ones()
    {
        // Declared before the game and so disposed after it: the folder has to be there as long as
        // the game may still read or write its save.
        using var device = new DeviceFolder();
        // The save is unpacked into a folder of this test, so playing doesn't change the archive.
        ZipFile.ExtractToDirectory(OldSaveTests.FileOf("first-evening"), device.Path);
        using var game = TestGame.Start(options => options.Save = Path.Combine(device.Path, "player"));
        ClearAll(game);
        // Confirms the case that is meant: sources are still known, but only such as are bound to
        // a quest. A search that counted them as help would bring nothing back.
        Assert.True(game.Get<ResourceItemSearcher>().FindAllMapItemsInMap(Home, Fibre).IsOnlyQuestBounded());
        game.Get<ITaskHintHelper>().ShowResourceItem(Fibre);
        Assert.True(Sources(game, Fibre) > 0);
        Assert.Empty(game.Errors);
    }

    /// <summary>The tides want some three times a week, for ever.</summary>
    [Fact]
    public void Whoever_has_picked_all_flowers_and_looks_for_any_is_shown_new_ones()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        var placements = game.Get<IMapPlacementDataManager>();
        Clear(game, IsFlower);
        // Clear has emptied only the open island. Flowers elsewhere have to go as well, or the
        // search could find one there and see no need for new ones. The list is copied first
        // because the loop removes from what it was read from.
        foreach (var elsewhere in placements.GetAllMapDataModels().Values
            .SelectMany(map => map.MapItemDefinitionsByDefinitionId.Values).Where(IsFlower).ToList()) placements.RemoveMapItem(elsewhere);
        // Null stands for no particular kind, so any flower will do.
        game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.Flower, null);
        // A flower out of reach wouldn't help, so it has to be on the open island and within
        // reach.
        Assert.Contains(placements.GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values,
            item => IsFlower(item) && IsReached(game, item));
        Assert.Empty(game.Errors);

        static bool IsFlower(MapItemDefinition item) => item.ItemType == MapItemType.Flower;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // something only hung on it
    public void A_bush_that_was_only_picked_stays_until_it_bears_again(bool hasFruit)
    {
        // One name for both cases: with fruit it comes from the table of items, without fruit it
        // is set on the bush itself.
        const string Picked = "golden-pear-picked";
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Home, content =>
        {
            // The table is changed while the game starts, before any bush is made from it.
            if (hasFruit) content.ChangeTable("MapItems", LetBushesBePicked);
        }
        ));
        var bush = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition is { IsRespawnable: true, ItemType: MapItemType.Bush } && IsReached(game, item.Definition));
        if (!hasFruit) bush.Remains = Picked;
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(bush, isApplicationQuiting: false, partialRemovable: false);
        // Somebody has to walk there and do the work first, so the picture is waited for, up to a
        // minute.
        game.RunUntil(IsPicked, maxSeconds: 60);

        game.Get<IHintRespawnHandler>()
            .RespawnMapItem(Home, bush.Definition.ItemType, bush.Definition.ItemSubType, ignoreForbiddenItems: false);
        game.Frames(2);
        // The bush must be on the map again and the picked picture gone; either of them alone
        // would leave two pictures or none.
        Assert.True(game.IsOnMap(bush.Definition.Id!));
        Assert.False(IsPicked());
        Assert.Empty(game.Errors);

        static void LetBushesBePicked(JsonNode table)
        {
            foreach (var bush in table["MapItemInfos"]!.AsArray().Where(info => (string?)info!["Type"] == nameof(MapItemType.Bush)))
                bush!["PickedPictures"] = new JsonArray(Picked);
        }

        // The name alone isn't enough, as other things may leave remains too; the place ties the
        // picture to this bush.
        bool IsPicked() => Scenes.All<SpriteRenderer>()
            .Any(picture => picture.Object.Name == "Remains" && picture.Transform.Position == bush.Definition.GetLocalPosition());
    }

    /// <summary>Whoever picks the last one asks for the next while somebody is still at it, or strolls over its place.</summary>
    [Fact]
    public void Nothing_comes_back_under_anybodys_hands_or_feet()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        var bush = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition is { IsRespawnable: true, ItemType: MapItemType.Bush } && IsReached(game, item.Definition));
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(bush, isApplicationQuiting: false, partialRemovable: false);
        var standing = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId;
        // The bush leaves the data before it leaves the scene. The next two lines use the time in
        // between, when the place is free by the data but hands are still at work.
        game.RunUntil(() => !standing.ContainsKey(bush.Definition.Id!), maxSeconds: 60);
        Assert.True(bush.IsThere); // they have only begun
        Assert.False(ComesBack());

        game.RunUntil(() => !bush.IsThere, maxSeconds: 60);
        game.Seconds(1);
        // Anybody who is present will do. Only the cell in their model is changed, and that is
        // what the respawn has to look at.
        var stroller = game.Get<ICharacterManager>().Present[0].GetModel();
        var elsewhere = stroller.CellPosition;
        stroller.CellPosition = bush.Definition.Rect.Position;
        Assert.False(ComesBack());
        stroller.CellPosition = elsewhere;
        // Nothing but the stroller's cell has changed since the refusal, so it was the stroller
        // that stood in the way.
        Assert.True(ComesBack());
        Assert.Empty(game.Errors);

        // This doesn't just ask: when the answer is yes, the bush is back. That is why the one
        // call that may succeed comes last.
        bool ComesBack() => game.Get<IHintRespawnHandler>()
            .RespawnMapItem(Home, bush.Definition.ItemType, bush.Definition.ItemSubType, ignoreForbiddenItems: false);
    }

    [Theory]
    [InlineData("GardensOfGold", "Topiary", false)]
    [InlineData("GardensOfGold", "Topiary", true)]
    [InlineData("GlimmerLake", "Snowdrop", false)]
    public void What_a_quest_has_woken_or_picked_makes_room_for_nothing_smaller(string island, string kind, bool wasClearedBefore)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.TapTitleAway();
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == kind);
        // Measured before the removal, while the thing still has its own picture.
        var before = SizeOf(item.Renderers[0]);
        // The data goes first in both cases. Then either the island is told that its things have
        // been made, as on arrival, or the thing itself is removed in front of the player.
        game.Get<ItemRemoval>().RemoveMapDataOnly(item.Definition);
        if (wasClearedBefore) game.Get<SignalBus>().Fire(new MapItemsCreatedSignal(island)); // as when somebody comes to the island
        else game.Get<ItemRemoval>().RemoveMapItem(item, character: null);
        game.Seconds(1);
        // What is left must cover at least the old area and at most twice as much: a picture of
        // 100 allows 100 to 200.
        Assert.InRange(SizeOf(Scenes.Find("Remains")!.Get<SpriteRenderer>()!), before, before * 2);
        Assert.Empty(game.Errors);

        // Width times height of the sprite's area, so a change of shape passes as long as the size
        // fits.
        static float SizeOf(Renderer picture) => ((SpriteRenderer)picture).Sprite!.Area is var area ? area.Width * area.Height : 0;
    }

    /// <summary>
    /// The flag is also the expected answer: people may stop on flat remains, but not on those that
    /// stand up.
    /// </summary>
    [Theory]
    [InlineData("GardensOfGold", "Topiary", false)]
    [InlineData("HiddenLibrary", "BookStack", false)]
    [InlineData("GlimmerLake", "Snowdrop", true)] // crocuses come up there
    public void Nobody_stops_inside_what_is_left_of_a_thing(string island, string kind, bool isFlat)
    {
        using var game = TestGame.Start(options => options.Island = island);
        // Takes the first of its kind; an island without one ends the test here with an exception.
        var item = Find(game, kind)[0];
        ClearOne(game, item);
        Assert.Equal(isFlat,
            game.Get<MapLoadManager>().GetActiveMap()!.GroundCollidersController.CanStopAt(item.Definition.Rect.Position));
    }

    [Fact]
    public void A_hedge_that_was_woken_still_hides_whoever_is_behind_it()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var hedge = Find(game, "Topiary")[0];
        ClearOne(game, hedge);
        // Counted while the remains still stand, to be compared with the count after they are
        // destroyed.
        var seen = PlacesBehind();
        Scenes.All<SpriteRenderer>().First(picture => picture.Object.Name == "Remains"
            && picture.Transform.Position == hedge.Definition.GetLocalPosition()).Object.Destroy();
        game.Frames(1);
        // More places are seen without the remains, so these did hide some. Equal counts would
        // mean that the picture hides nobody.
        Assert.True(PlacesBehind() > seen);

        // Looks at three by three cells from the corner of the hedge's own area, so the count is
        // at most 9.
        int PlacesBehind() => new RectI(hedge.Definition.Rect.X, hedge.Definition.Rect.Y, 3, 3).ToIEnumerable()
            .Count(game.Get<FacesInSight>().IsSeenAt);
    }

    /// <summary>The quest that asks the player to ring it goes on with a rope for it.</summary>
    [Fact]
    public void A_bell_that_was_rung_still_hangs_there()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3203);
        // Asks only for a picture with these two names, wherever it hangs.
        Assert.Contains(Scenes.All<SpriteRenderer>(),
            picture => picture.Object.Name == "Remains" && picture.Sprite?.Name == "frost-bell-still");
    }

    private static List<MapItem> Find(TestGame game, string kind) =>
        [.. game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemSubType == kind)];

    /// <summary>
    /// Takes one thing away without anybody working on it: first the data, then the thing in the
    /// scene. The second afterwards leaves time for the remains to appear.
    /// </summary>
    private static void ClearOne(TestGame game, MapItem item)
    {
        game.Get<ItemRemoval>().RemoveMapDataOnly(item.Definition);
        game.Get<ItemRemoval>().RemoveMapItem(item, character: null);
        game.Seconds(1);
    }

    private static int Sources(TestGame game, int resource) => FindSources(game, resource).Count();

    /// <summary>
    /// The raw data also lists what has been cleared, so each entry is held against the things that
    /// are on the map now, and then against what can be reached. The result is worked out when it
    /// is read, not when this is called.
    /// </summary>
    private static IEnumerable<MapItemDefinition> FindSources(TestGame game, int resource)
    {
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!;
        return map.MapDefinitionsRawData.AllMapItemRewardDictsOfRewardType[ExchangeType.ResourceItem][resource]
            .Where(item => map.MapItemDefinitionsByDefinitionId.ContainsKey(item.Id!) && IsReached(game, item));
    }

    /// <summary>
    /// Asks for the cells around the thing and not for its own, since whoever works on it stands
    /// beside it.
    /// </summary>
    private static bool IsReached(TestGame game, MapItemDefinition item) =>
        game.Get<INavigationManager>()
            .IsAnyNeighbourInNavGroup(Home, item.Rect, NavigationGroupType.EnergyAccessible, allowDirtiedMap: false);

    /// <summary>The main cell of something that will be felled, and on which nobody stands.</summary>
    private static Vector2I FreeCellUnder(TestGame game, MapItemType type)
    {
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!;
        var tree =
            map.MapItemDefinitionsByMainPosition.Values.First(item => item.ItemType == type && item.IsRespawnable && IsReached(game, item));
        // The tree leaves the data at once, so that the caller can put something else on its cell.
        game.Get<IMapPlacementDataManager>().RemoveMapItem(tree);
        return tree.Rect.Position;
    }

    /// <summary>
    /// Leaves what isn't basic, such as buildings, and whatever is out of reach. As the ways open
    /// up only afterwards, things behind the first row may still stand after one call.
    /// </summary>
    private static void ClearAll(TestGame game) => Clear(game, item => item.ItemType.IsBasicMapItem() && IsReached(game, item));

    private static void Clear(TestGame game, Func<MapItemDefinition, bool> filter)
    {
        var placements = game.Get<IMapPlacementDataManager>();
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        // Copied to a list first, because the loop removes from the collection that it reads.
        foreach (var item in placements.GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values.Where(filter).ToList())
        {
            // Has to come before the item is dropped from the lookup, which is how its object is
            // found. Without it the picture would stay although the data is gone.
            if (items.GetMapItemAtCell(item.Rect.Position) is { } shown) shown.Object.SetActive(false);
            placements.RemoveMapItem(item);
            items.RemoveMapItemFromLookupDictionary(item);
        }
    }
}
