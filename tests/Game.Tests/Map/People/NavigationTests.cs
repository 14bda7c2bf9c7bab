/*
 * Checks which cells the navigation groups cover and when they are worked out again. Most tests
 * draw a small island, start it with PeopleOnIsland, change something and let a few frames pass,
 * since a change is followed by a calculation that may be spread over frames. INavigationManager
 * answers questions about cells, while MainNavGroupController runs, merges and interrupts the
 * calculations behind them. With allowDirtiedMap true a caller accepts an outdated answer; with
 * false the answer has to be up to date. The last test needs no island and tries Pathfinder on a
 * bare set of cells.
 */
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map.People;

public class NavigationTests
{
    private const NavigationGroupType Reachable = NavigationGroupType.Reachable;

    [Theory]
    [InlineData(Reachable, "ooo.oo..", "ooooo...", "oo......")]
    [InlineData(NavigationGroupType.EnergyAccessible, "oooooo..", "ooooo...", "oo......")]
    [InlineData(NavigationGroupType.BasicItemAccessible, "oooooooo", "ooooo.oo", "oo....oo")]
    [InlineData(NavigationGroupType.Accessible, "oooooooo", "ooooo.oo", "oo.oo.oo")]
    public void Each_area_spreads_over_what_its_rule_lets_it_cross(NavigationGroupType group, params string[] expected)
    {
        // The last row is y = 0, so P is (0, 0). Reachable crosses g but stops at t, k and r;
        // EnergyAccessible also crosses t, BasicItemAccessible k as well, and Accessible even r.
        // None of them crosses #. The two columns on the right thus open up only once k at (6, 2)
        // can be crossed.
        var island = DrawnIsland.Of(
            "...t..k.",
            "...g.#..",
            "P.#rr#..");
        using var game = new PeopleOnIsland(island);

        var cells = game.Get<INavigationManager>().GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false);

        Assert.Equal(expected, DrawnIsland.Draw(island, cells.Contains));
    }

    [Fact]
    public void What_is_cleared_opens_the_way_and_tells_everybody()
    {
        var island = DrawnIsland.Of("P.tt..");
        using var game = new PeopleOnIsland(island);
        var navigation = game.Get<INavigationManager>();
        // The set is live: it is fetched once, and both the handler below and the last check see
        // it grow without asking again.
        var cells = navigation.GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: true);
        var heard = new List<string>();
        game.Get<SignalBus>().Subscribe<MapItemDataRemovedPostReachableCalculationsSignal>(
            signal => heard.Add($"{signal.MapItemDefinition.Rect.Position} with {cells.Count} cells"));

        // Both trees go before a frame has passed, yet each removal is announced with the area
        // that belongs to it: 3 cells while (3, 0) still stood, then all 6. Handlers can rely on
        // the area already containing the cell they are told about.
        game.Clear(2, 0);
        game.Clear(3, 0); // before the first calculation is over
        game.Loop.Frames(3);

        Assert.Equal(["oooooo"], DrawnIsland.Draw(island, cells.Contains));
        Assert.Equal(["(2, 0) with 3 cells", "(3, 0) with 6 cells"], heard);
    }

    [Theory]
    [InlineData(NavigationGroupType.EnergyAccessible)]
    [InlineData(NavigationGroupType.BasicItemAccessible)]
    [InlineData(NavigationGroupType.Accessible)]
    public void A_new_quest_opens_what_it_had_held_back(NavigationGroupType group)
    {
        // The tree alone would not stop these groups. The quest it requires does, which leaves the
        // 2 cells in front of it.
        var island = DrawnIsland.Of("P.t...").WithMeta(MetaType.QuestRequirement, 2, 0, "7");
        using var game = new PeopleOnIsland(island);
        game.Get<IExpeditionManager>().SetPlayingState(DrawnIsland.Index);
        var navigation = game.Get<INavigationManager>();
        Assert.Equal(2, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);

        // Adding the quest tells nobody. The signal starts the new calculation, so the quest has
        // to be in the list before it is fired.
        game.Game.ActiveQuests.Add(7);
        game.Get<SignalBus>().Fire(new LevelChangedSignal(1, 2)); // quests and levels come together
        game.Loop.Frames(3);
        Assert.Equal(6, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);
    }

    [Theory]
    [InlineData(NavigationGroupType.EnergyAccessible, MapItemType.Encounter, "Fox")]
    [InlineData(NavigationGroupType.BasicItemAccessible, MapItemType.Encounter, "Fox")]
    [InlineData(NavigationGroupType.EnergyAccessible, MapItemType.Tree, "Oak")] // it asks for a key
    [InlineData(NavigationGroupType.EnergyAccessible, MapItemType.Tree, "Pine", false)] // dynamite doesn't ask for the level
    [InlineData(NavigationGroupType.Accessible, MapItemType.Tree, "Pine", false)]
    public void What_leaves_opens_what_it_had_held_back(NavigationGroupType group, MapItemType type, string subType, bool hasLevel = true)
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.....").With(type, subType, 2, 0));
        // Loading the island has already calculated the groups with the former answer. The cache
        // is cleared so that the next question is decided with this one.
        game.Game.IsLevelReady = () => hasLevel;
        game.Get<MainNavGroupController>().ClearAllCache();
        var navigation = game.Get<INavigationManager>();
        Assert.Equal(2, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);

        game.Clear(2, 0);
        game.Loop.Frames(3);
        Assert.Equal(6, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);
    }

    [Theory]
    [InlineData(NavigationGroupType.EnergyAccessible)]
    [InlineData(NavigationGroupType.BasicItemAccessible)]
    public void The_last_of_several_things_on_one_place_opens_what_the_others_had_held_back(NavigationGroupType group)
    {
        // One place holds a Pine and an Oak. The second definition finds its place by Id and has
        // to be there before PeopleOnIsland loads the island.
        var island = DrawnIsland.Of("P.....").With(MapItemType.MultipleItems, "Barricade", 2, 0);
        var place = island.Definitions.MapItemDefinitions[0];
        island.Definitions.MultipleItemDefinitions.Add(
            new(place.Id!) { SubItemTypeTuples = [new(MapItemType.Tree, "Pine"), new(MapItemType.Tree, "Oak")] });
        using var game = new PeopleOnIsland(island);
        var navigation = game.Get<INavigationManager>();
        Assert.Equal(2, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);

        // The place keeps its item and only its progress changes, so the change is announced as
        // something added, not removed. The 6 cells afterwards include (2, 0) itself, which is now
        // crossed although something still stands there.
        game.Get<MapClearDataManager>().ResetPartiallyClearedData(place, 0, 1);
        game.Get<SignalBus>().Fire(new MapItemDataAddedSignal(place));
        game.Loop.Frames(3);
        Assert.Equal(6, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);
    }

    [Fact]
    public void While_a_lock_is_held_only_those_who_ask_get_an_answer()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.tt.."));
        var navigation = game.Get<INavigationManager>();
        var groups = game.Get<MainNavGroupController>();
        var isDone = false;

        // The lock names Accessible, yet it holds back Reachable too, as the check below shows.
        navigation.AddNavGroupCalculationLock("Dynamite", NavigationGroupType.Accessible);
        game.Clear(2, 0);
        game.Clear(3, 0);
        groups.CallAfterCalculationCompleted(DrawnIsland.Index, Reachable, () => isDone = true);
        game.Loop.Frames(3);
        // Whoever accepts an outdated area gets the old 2 cells right away, whereas a callback
        // that waits for a finished calculation stays silent until the lock is gone.
        Assert.Equal((2, false), (navigation.GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: true).Count, isDone));

        // Name and group are the same as when the lock was added. The postponed calculation then
        // runs by itself, without another change on the island.
        navigation.RemoveNavGroupCalculationLock("Dynamite", NavigationGroupType.Accessible);
        game.Loop.Frames(3);
        Assert.Equal((6, true), (navigation.GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: true).Count, isDone));
    }

    [Fact]
    public void A_newer_change_takes_over_what_an_older_calculation_had_to_do()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.tt.."));
        // Makes the calculation slow enough to be caught halfway. The cache has to be cleared
        // afterwards, or the areas from loading would still count as finished.
        game.Game.IsLevelReady = Think;
        var groups = game.Get<MainNavGroupController>();
        groups.ClearAllCache();

        // Three requests in one frame: the second replaces the first and takes over its groups,
        // and the third adds its group to the second and returns at once. The first and second
        // complete when the shared work is done.
        var first = groups.CalculateGroupsAsync(DrawnIsland.Index, NavigationGroupType.Accessible, immediate: false);
        var asked = groups.GetGroupAsync(DrawnIsland.Index, NavigationGroupType.Accessible, allowDirtiedMap: false);
        var second = groups.CalculateGroupsAsync(DrawnIsland.Index, Reachable, immediate: false);
        var third = groups.CalculateGroupsAsync(DrawnIsland.Index, NavigationGroupType.EnergyAccessible, immediate: false);
        Assert.Equal((false, false, true), (first.IsCompleted, second.IsCompleted, third.IsCompleted)); // the second does the work of all
        // Several groups count as dirty together only if that holds for all of them. The three
        // requested ones are; All takes in more than those and is not.
        Assert.True(
            groups.IsMapDirty(DrawnIsland.Index, NavigationGroupType.Accessible | Reachable | NavigationGroupType.EnergyAccessible));
        Assert.False(groups.IsMapDirty(DrawnIsland.Index, NavigationGroupType.All));

        game.Loop.RunUntil(() => asked.IsCompleted);
        Assert.False(groups.IsMapDirty(DrawnIsland.Index, NavigationGroupType.Accessible)); // else it would be half filled
        game.Loop.RunUntil(() => first.IsCompleted && second.IsCompleted);
        Assert.Equal(6, groups.GetGroup(DrawnIsland.Index, NavigationGroupType.Accessible, allowDirtiedMap: true).Count);

        // Between a run that was stopped and the one that takes over there is nothing to be had yet.
        var change = ChangeNextFrame();
        // ChangeNextFrame is already waiting, so this run gets one frame before the change stops
        // it.
        var interrupted = groups.CalculateGroupsAsync(DrawnIsland.Index, NavigationGroupType.Accessible, immediate: false);
        game.Loop.Frames(1);
        // This is the gap between the two runs: nothing is calculating, but a calculation is
        // pending. A caller who looked at the first answer alone would take the area for finished,
        // so GetGroupAsync has to wait here as well.
        Assert.Equal((false, true), (groups.IsMapCalculating(DrawnIsland.Index), groups.IsCalculationPending(DrawnIsland.Index)));
        asked = groups.GetGroupAsync(DrawnIsland.Index, NavigationGroupType.Accessible, allowDirtiedMap: false);
        game.Loop.RunUntil(() => asked.IsCompleted);
        Assert.False(groups.IsMapDirty(DrawnIsland.Index, NavigationGroupType.Accessible));
        game.Loop.RunUntil(() => change.IsCompleted && interrupted.IsCompleted);

        // Whoever needs an area at once stops the calculation in slices; who comes after that has nothing to wait for.
        var stopped = groups.CalculateGroupsAsync(DrawnIsland.Index, NavigationGroupType.Accessible, immediate: false);
        // An up-to-date area is demanded without waiting, so it is calculated on the spot and the
        // run in slices is cut off.
        groups.GetGroup(DrawnIsland.Index, NavigationGroupType.Accessible, allowDirtiedMap: false);
        var isDone = false;
        groups.CallAfterCalculationCompleted(DrawnIsland.Index, NavigationGroupType.Accessible, () => isDone = true);
        // The task of the stopped run is still open at this moment. The callback registered after
        // the cut must nevertheless be called within the next frames and not wait for a run that
        // no longer exists.
        Assert.False(stopped.IsCompleted);
        game.Loop.Frames(3);
        Assert.True(isDone);

        // Starts a second calculation one frame later, while the one begun in the meantime is
        // still under way.
        async Task ChangeNextFrame()
        {
            await Wait.NextFrame;
            await groups.CalculateGroupsAsync(DrawnIsland.Index, Reachable, immediate: false);
        }

        // The answer takes longer than a frame may.
        bool Think()
        {
            // Moves the test clock by 0.1 seconds whenever the level is asked for, which uses up
            // the frame's time and forces the work into slices. Without it a run could finish in
            // one go and leave nothing to interrupt.
            game.Loop.Clock.Skip(0.1);
            return true;
        }
    }

    [Fact]
    public void An_island_that_comes_again_is_measured_anew()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.tt.."));
        var map = game.Get<IMapPlacementDataManager>().GetMapDataModel(DrawnIsland.Index)!;
        // The trees are taken straight from the model, without the steps of Clear, so up to here
        // the navigation has no reason to calculate again. ToList copies them first because the
        // removal changes the collection being walked.
        foreach (var tree in map.MapItemDefinitionsByMainPosition.Values.ToList()) map.RemoveItem(tree); // a newer one has none

        // First the old areas are dropped, then new ones are requested. No frame passes before the
        // check, so the 6 cells must be there when the second signal returns, even for a caller
        // who would accept outdated ones.
        game.Get<SignalBus>().Fire(new MapDataRemovedSignal(DrawnIsland.Index));
        game.Get<SignalBus>().Fire(new MapRecalculateNavGroupsSignal(DrawnIsland.Index));

        Assert.Equal(
            6, game.Get<INavigationManager>().GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: true).Count);
    }

    [Fact]
    public void Places_that_stay_hidden_are_no_way_from_the_first_moment_on()
    {
        // Two marked cells with different effects: the one at (2, 0) can be walked over, while the
        // one at (4, 0) stays hidden and ends the area after 4 cells.
        var island = DrawnIsland.Of("P.t...").WithMeta(MetaType.MapRevealArea, 2, 0, "cave_trigger")
            .WithMeta(MetaType.MapRevealArea, 4, 0, "cave_clear");
        island.Definitions.MapItemDefinitions.Clear(); // nothing but the fog is in the way
        using var game = new PeopleOnIsland(island);

        var cells = game.Get<INavigationManager>().GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: true);

        Assert.Equal(["oooo.."], DrawnIsland.Draw(island, cells.Contains));
        Assert.True(game.Get<ICloudManager>().IsForceHiddenPosition(new(4, 0)));
    }

    [Theory]
    [InlineData(NavigationGroupType.EnergyAccessible)]
    [InlineData(NavigationGroupType.BasicItemAccessible)]
    [InlineData(NavigationGroupType.Accessible)]
    public void A_hidden_place_is_within_reach_as_soon_as_it_opens(NavigationGroupType group)
    {
        // Here the tree at (2, 0) remains, and these groups cross it. What limits them to 4 cells
        // is the hidden place from (4, 0) on.
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.t...").WithMeta(MetaType.MapRevealArea, 2, 0, "cave_trigger")
            .WithMeta(MetaType.MapRevealArea, 4, 0, "cave_clear"));
        var navigation = game.Get<INavigationManager>();
        Assert.Equal(4, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);

        // Removes the tree and waits until the clouds are rebuilt. That opens the hidden place,
        // and the area grows from 4 to 6 cells.
        game.ClearFog(2, 0);
        game.Loop.Frames(3);
        Assert.Equal(6, navigation.GetNavigationPositions(DrawnIsland.Index, group, allowDirtiedMap: false).Count);
    }

    /// <summary>
    /// The pivot belongs to the area whatever lies on it, even outside the map. From (4, 0), under
    /// a tree, the walk gets to (3, 0) but not past the trees at 2 and 5. From (6, 0) it gets
    /// nowhere, and the area is that single cell.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, "oo....")]
    [InlineData(2, 0, "oooo..")] // under a tree
    [InlineData(4, 0, "...oo.")]
    [InlineData(6, 0, "......")] // behind a tree
    public void A_walk_begins_at_the_pivot_wherever_that_lies(int x, int y, string expected)
    {
        var island = DrawnIsland.Of("P.t.tt");
        island.Definitions.GridPivot = new(x, y);
        using var game = new PeopleOnIsland(island);

        var cells = game.Get<INavigationManager>().GetNavigationPositions(DrawnIsland.Index, Reachable, allowDirtiedMap: false);

        AssertExpected();
        // The immediate and the sliced calculation must agree. The check runs again on the same
        // live set, which the second run has filled anew.
        var inSlices = game.Get<MainNavGroupController>().CalculateGroupsAsync(DrawnIsland.Index, Reachable, immediate: false);
        game.Loop.RunUntil(() => inSlices.IsCompleted);
        AssertExpected();

        void AssertExpected()
        {
            Assert.Contains(new(x, y), cells);
            Assert.Equal([expected], DrawnIsland.Draw(island, cells.Contains));
        }
    }

    [Fact]
    public void A_calculation_that_fails_keeps_nobody_waiting()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.tt.."));
        var (groups, isDone) = (game.Get<MainNavGroupController>(), false);

        // Any question about the level now throws in the middle of the calculation. The error ends
        // up in the task, and the callback is called all the same, so nobody waits for a run that
        // has died.
        game.Game.IsLevelReady = () => throw new InvalidOperationException("Nobody knows the level");
        var failed = groups.CalculateGroupsAsync(
            DrawnIsland.Index, NavigationGroupType.Accessible, immediate: false, () => isDone = true);
        game.Loop.RunUntil(() => failed.IsCompleted);
        Assert.Equal((true, true), (failed.IsFaulted, isDone));

        // The failed run must not block the next one: with a working answer the group becomes
        // clean again and covers all 6 cells.
        game.Game.IsLevelReady = () => true;
        var next = groups.CalculateGroupsAsync(DrawnIsland.Index, NavigationGroupType.Accessible, immediate: false);
        game.Loop.RunUntil(() => next.IsCompleted);
        Assert.False(groups.IsMapDirty(DrawnIsland.Index, NavigationGroupType.Accessible));
        Assert.Equal(6, groups.GetGroup(DrawnIsland.Index, NavigationGroupType.Accessible, allowDirtiedMap: true).Count);
    }

    [Fact]
    public void What_stands_near_the_way_is_found_in_a_fixed_order()
    {
        // Five rows, so P is at (0, 3) and the tree next to it at (1, 3). The tree at (0, 0) lies
        // behind walls, with the nearest open cells two steps away.
        using var game = new PeopleOnIsland(DrawnIsland.Of("...", "Pt.", "...", "##.", "t##"));
        var navigation = (NavigationManager)game.Get<INavigationManager>();
        List<Vector2I> Beside(int x, int y) =>
            navigation.GetNeighboursInNavGroup(DrawnIsland.Index, new(x, y, 1, 1), Reachable, allowDirtiedMap: false);
        bool IsNear(int x, int y) =>
            navigation.IsAnyNeighbourNearNavGroup(DrawnIsland.Index, new(x, y, 1, 1), Reachable, allowDirtiedMap: false);

        // The order is left, right, up, down, and callers may depend on it. Diagonal cells are
        // left out although they are reachable.
        Assert.Equal([new(0, 3), new(2, 3), new(1, 4), new(1, 2)], Beside(1, 3));
        Assert.Empty(Beside(0, 0));
        Assert.False(IsNear(0, 0)); // walls are seen no deeper than usual
        // With a depth of 1 the search looks through one wall cell: from (0, 0) past (0, 1) to the
        // open (0, 2).
        Preferences.Set("WallCloudDeepness", 1);
        Assert.True(IsNear(0, 0));
        Preferences.Set("WallCloudDeepness", 25);
        // The setting has an upper limit. A square reaching 25 cells each way would hold 2600
        // without its middle; 80 is what 9 by 9 cells leave without theirs.
        Assert.Equal(80, navigation.GetNearPositions(new(5, 5)).Count);
    }

    /// <summary>
    /// A path contains both its start and its end, so going nowhere yields one cell. It is empty if
    /// the goal cannot be reached, as with (6, 0), whose neighbours are all missing, or if the
    /// start is not among the cells.
    /// </summary>
    [Theory]
    [InlineData("straight on", 0, 0, 3, 0, "(0, 0) (1, 0) (2, 0) (3, 0)")]
    [InlineData("across", 0, 0, 2, 2, "(0, 0) (1, 1) (2, 2)")]
    [InlineData("nowhere", 2, 2, 2, 2, "(2, 2)")]
    [InlineData("round the gap", 4, 0, 4, 3, "(4, 0) (3, 1) (3, 2) (4, 3)")]
    [InlineData("to an island", 0, 0, 6, 0, "")]
    [InlineData("from beyond the map", -1, 0, 0, 0, "")]
    public void Paths_are_short_and_cut_corners(string way, int x, int y, int toX, int toY, string expected)
    {
        _ = way;
        // The top row is y = 3, hence the 3 - cell.Y below. Column 4 has a gap at y = 1 and 2, so
        // the way from (4, 0) to (4, 3) swings through column 3, and its diagonal steps pass the
        // missing cells at their corners.
        string[] rows = ["ooooo..", "oooo...", "oooo...", "ooooo.o"];
        var cells = new HashSet<Vector2I>();
        foreach (var cell in new RectI(0, 0, 7, 4))
        {
            if (rows[3 - cell.Y][cell.X] == 'o') cells.Add(cell);
        }

        var path = new Pathfinder(cells, allowDiagonalMove: true).Find(new(x, y), new(toX, toY));

        Assert.Equal(expected, string.Join(' ', path.Cells));
    }
}
