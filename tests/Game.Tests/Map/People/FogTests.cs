/*
 * Checks when fog opens over an island, what it uncovers and who may go there. A test usually
 * draws a small island whose trees shut the way, clears one, has the cloud manager work out the
 * open cells with BuildCloudPositions, and shows the result with RefreshComponents or
 * RefreshComponentsAsync. ClearFog on the test game goes through to the opened fog, while Clear
 * takes the thing away and leaves the fog to the test. Some tests run a real map instead, where
 * drawing order, touch and the shape of the clouds count. A cell may be neither clear nor covered,
 * so IsClearPosition and IsCovered are asked separately.
 */
using System.Text.Json;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Tests.Map.Touch;

namespace BrindleCove.Game.Tests.Map.People;

public class FogTests
{
    [Fact]
    public void Fog_opens_zone_by_zone()
    {
        // The tree at (2, 4) shuts off zone 1, and the one at (5, 2) shuts off zone 2 behind it.
        // Rows are counted from below, starting with 0.
        var island = DrawnIsland.Of(
            "########",
            "P.t111##",
            "..#111##",
            "#####t##",
            "##22222#",
            "########");
        using var game = new PeopleOnIsland(island);
        // The tree in the gate is clear as well, or nobody could find it to cut it down.
        Assert.Equal(["........", "ooo.....", "oo......", "........", "........", "........"], Clear());

        game.ClearFog(2, 4);
        // Zone 1 opens with all six cells at once, along with the next tree that bars the way at
        // (5, 2), but with nothing of zone 2.
        Assert.Equal(["........", "oooooo..", "oo.ooo..", ".....o..", "........", "........"], Clear());
        Assert.Equal(MapItemViewState.Normal, game.Game.ItemAt(5, 2)!.ViewState);

        game.ClearFog(5, 2);
        Assert.Equal(["........", "oooooo..", "oo.ooo..", ".....o..", "..ooooo.", "........"], Clear());
        Assert.Empty(game.Loop.Errors);

        string[] Clear() => DrawnIsland.Draw(island, game.Get<ICloudManager>().IsClearPosition);
    }

    [Fact]
    public void What_designers_keep_open_is_seen_from_the_first()
    {
        var island = DrawnIsland.Of("P.t......t").WithMeta(MetaType.AlwaysVisible, 9, 0);
        using var game = new PeopleOnIsland(island);
        // The fog stays over X 3 to 8, between the first tree and the one marked as visible.
        Assert.Equal(["ooo......o"], DrawnIsland.Draw(island, game.Get<ICloudManager>().IsClearPosition));
        Assert.Equal(MapItemViewState.Normal, game.Game.ItemAt(9, 0)?.ViewState);
    }

    [Fact]
    public void Fog_that_has_to_open_at_once_waits_for_nothing_that_is_still_worked_out()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.t..t..t"));
        game.Clear(2, 0);
        game.Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: true);
        game.Get<ICloudManager>().RefreshComponents();
        // No frame has run since the tree was cleared. The thing at (5, 0) must be there already,
        // although the build was told that it may wait for the navigation.
        Assert.NotNull(game.Game.ItemAt(5, 0));
    }

    /// <summary>Nobody would see how it opens.</summary>
    [Fact]
    public void The_fog_waits_until_a_window_has_left()
    {
        using var game = new TouchGame(TouchGame.Island());
        var isOpen = false;
        game.Get<PopupManager>().Show(new SettingsPopupData());
        // The callback is the sign that the fog has opened. It is asked for while the window is
        // up, has to hold off for the four seconds, and comes after Escape.
        game.Get<ICloudManager>().RefreshComponents(() => isOpen = true);
        game.Loop.Seconds(4);
        Assert.False(isOpen);
        game.Whole.Press(Key.Escape);
        game.Loop.RunUntil(() => isOpen);
    }

    /// <summary>The fog opens first: what the story wakes later must be there to be seen.</summary>
    [Fact]
    public void What_the_story_still_hides_is_seen_once_it_turns_up()
    {
        // The hidden tree at (4, 1) is not a cell of zone 1 itself, but DrawnIsland adds the
        // neighbours of a zone to its group, so it opens together with the zone.
        var island = DrawnIsland.Of("########", "P.t111##", "..#1t1##", "########").WithMeta(MetaType.QuestVisibility, 4, 1, "9");
        using var game = new PeopleOnIsland(island);
        game.ClearFog(2, 2);
        var tree = game.Game.ItemAt(4, 1)!;
        // The thing has been made, but it is switched off until quest 9 is done.
        Assert.False(tree.Object.ActiveInHierarchy);

        // The quest is entered as finished before the signal goes out, so whoever looks it up on
        // hearing the signal finds it there.
        game.Game.FinishedQuests.Add(9);
        game.Get<SignalBus>().Fire(new StoryQuestFinishedSignal(new(new() { QuestId = 9, MapIndex = island.Definitions.Index })));
        Assert.True(tree.Object.ActiveInHierarchy);
        Assert.Equal(MapItemViewState.Normal, tree.ViewState);
        // Assert.All passes on an empty list, so the renderers have to be shown to exist first.
        Assert.NotEmpty(tree.Renderers);
        Assert.All(tree.Renderers, renderer => Assert.True(renderer.Enabled));
    }

    [Fact]
    public void No_cloud_hangs_over_what_can_be_cleared_nor_right_beside_it()
    {
        using var game = TestGame.Start();
        var clouds = game.Get<ICloudManager>();
        // Things without a definition are passed over. Whether a thing counts as seen is judged by
        // the cell at its rectangle's position alone.
        var seen =
            Scenes.All<MapItem>().Where(item => item.Definition is { } thing && clouds.IsClearPosition(thing.Rect.Position)).ToList();
        Assert.NotEmpty(seen);
        // Looks at the thing's own cells and the ring around them: for a thing of one cell, that
        // is nine cells.
        Assert.DoesNotContain(seen, item => Around(item.Definition.Rect).Any(clouds.IsCovered));

        static IEnumerable<Vector2I> Around(RectI cells)
        {
            foreach (var cell in cells.Grown(1)) yield return cell;
        }
    }

    /// <summary>Whoever taps bare ground wants to go there, and not to hear how fog opens.</summary>
    [Fact]
    public void Fog_is_touched_only_where_it_hangs()
    {
        using var game = TestGame.Start(options => options.Island = "HiddenLibrary");
        game.Seconds(1);
        var (clouds, camera) = (game.Get<ICloudManager>(), game.Get<ICameraController>().GetCamera());
        // Tries the middle of each cell in the cloud rectangle and keeps those where a touch meets
        // fog.
        var touched = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.CloudRect.ToIEnumerable().Where(IsFogTouched).ToList();
        Assert.NotEmpty(touched);
        // Asks one direction only: where fog is touched, it must hang. A covered cell may still
        // answer with something else that lies in front.
        Assert.DoesNotContain(touched, cell => !clouds.IsCovered(cell));

        bool IsFogTouched(Vector2I cell) =>
            camera.TryHit(camera.WorldToScreen(new Vector3(cell.X, 0, cell.Y) + MapConstants.TileCenterMargin), out var hit)
                && hit.Collider.Object.Get<GroundCollider>()?.GroundColliderType == GroundColliderType.Cloud;
    }

    /// <summary>The walls round both places are closed for good.</summary>
    [Fact]
    public void No_lost_cloud_hangs_alone_over_the_meadow()
    {
        // Three rows carry a "P", and the last one read becomes the start. Any of them will do, as
        // they lie side by side in the open meadow.
        var (meadow, hut, bank) =
            ("P.....................................", "......#########.......................", "..................####################");
        // From below: two rows of meadow, nine with the hut, three of meadow and twenty with the
        // bank. That closes X 6 to 14 and Y 2 to 10 for the hut, and X 18 to 37 and Y 14 to 33 for
        // the bank.
        using var game = new PeopleOnIsland(DrawnIsland.Of(
            [.. Enumerable.Repeat(bank, 20), meadow, meadow, meadow, .. Enumerable.Repeat(hut, 9), meadow.Replace('P', '.'),
                meadow.Replace('P', '.')]));
        var clouds = game.Get<ICloudManager>();
        Assert.False(clouds.IsClearPosition(new(10, 6)));
        // The middle of the hut is not clear, yet no cloud hangs there, because open meadow
        // surrounds so small a place. The bank is larger and reaches the edge of the map, so it
        // keeps its clouds.
        Assert.False(clouds.IsCovered(new(10, 6)));
        Assert.True(clouds.IsCovered(new(28, 24)));
    }

    [Fact]
    public void Nobody_strolls_through_a_new_gate_before_the_fog_has_opened()
    {
        using var game = new PeopleOnIsland(DrawnIsland.WithGate());
        var (clouds, places) = (game.Get<ICloudManager>(), game.Get<StrollingPlaces>());
        var maren = game.Spawn("Maren", 5, 5).GetModel();
        game.Clear(6, 5); // somebody has begun to clear it: the fog waits until they are done
        game.Loop.Seconds(1);
        // Makes sure that the case is a real one: the navigation already leads through the gate
        // while the fog still covers the cell. Otherwise the strolls would stay on this side for
        // another reason.
        Assert.Contains(new Vector2I(14, 5), game.Get<INavigationManager>()
            .GetNavigationPositions(DrawnIsland.Index, NavigationGroupType.Reachable, allowDirtiedMap: false));
        Assert.True(clouds.IsCovered(new(14, 5)));
        Assert.All(Strolls(), place => Assert.False(clouds.IsCovered(place), $"{place} lies in the fog"));

        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        clouds.RefreshComponents();
        game.Loop.Seconds(2);
        // The gate is at X 6, so a place beyond 9 shows that people use the new land once the fog
        // is gone.
        Assert.Contains(Strolls(), place => place.X > 9);

        // Asks for sixty places anew at each call and drops the answers without a place. ToList
        // settles them before the fog can change.
        IEnumerable<Vector2I> Strolls() =>
            Enumerable.Range(0, 60).Select(_ => places.Find(maren, 3, 12, mayWade: true, out var _)).OfType<Vector2I>().ToList();
    }

    /// <summary>People near a bed stand before it. The map knows nothing of where the player's beds are drawn.</summary>
    [Fact]
    public void Whoever_has_opened_the_fog_over_beds_stays_behind_what_hides_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(Find("WashedCrate"), isApplicationQuiting: false, partialRemovable: true);
        // Clearing the crate opens the fog, and the beds turn up some time later, so the test
        // waits for the first farm building.
        game.RunUntil(() => items.GetAllMapItems().Exists(item => item.Definition.ItemType.IsFarmBuilding()), maxSeconds: 30);

        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        arlen.GetModel().CellPosition = new(8, 79);
        // The cell was set on the model directly, without a walk, so the view has to be told to
        // work out its drawing order again.
        arlen.View.Refresh();
        // A lower order is drawn first, so Arlen appears behind the crab.
        Assert.True(arlen.AnimationController.View.Body.Order < Find("HungryCrab").Renderers[0].Order);

        MapItem Find(string kind) => items.GetAllMapItems().Single(item => item.Definition.ItemSubType == kind);
    }

    /// <summary>At the upper end of the first beach the clouds hang down to a face or a cap.</summary>
    [Fact]
    public void Nobody_strolls_with_their_head_in_the_clouds()
    {
        using var game = TestGame.Start();
        var (arlen, places) = (new CharacterModel("Arlen", new(9, 23), 180), game.Get<StrollingPlaces>());
        var strolls = Enumerable.Range(0, 100).Select(_ => places.Find(arlen, 1, 12, mayWade: true, out var _)).OfType<Vector2I>().ToList();
        Assert.NotEmpty(strolls);
        // These six cells are free to walk on or not as the map says; what counts is that a head
        // there would reach into the clouds.
        Assert.DoesNotContain(strolls, place => place is { X: 11 or 12 or 13, Y: 24 or 25 });
    }

    /// <summary>Somebody has cleared a thing while the ship was casting off.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)] // it opens already
    public void An_island_left_while_its_fog_opens_leaves_the_next_one_free_to_open(float secondsBefore)
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.t..t..t"));
        var clouds = game.Get<ICloudManager>();
        // wasTold becomes true only if the first callback comes while a map is active, so a call
        // made between two maps does not count.
        var (wasTold, isOpen) = (false, false);
        game.Clear(2, 0);
        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: true);
        clouds.RefreshComponentsAsync(() => wasTold = game.Get<MapLoadManager>().GetActiveMap() != null);
        game.Loop.Seconds(secondsBefore);
        game.Game.Run(game.Get<MapLoadManager>().ChangeMap("Base"));
        // Left at once, the first opening reports nothing on a map; after 0.3 seconds it has done
        // so.
        Assert.Equal(secondsBefore > 0, wasTold);

        // The opening that was cut off must not hold up this one. If it still counted as running,
        // the callback would never come.
        clouds.RefreshComponentsAsync(() => isOpen = true);
        game.Loop.RunUntil(() => isOpen);
        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void A_hidden_place_opens_with_the_last_of_its_triggers()
    {
        var island = DrawnIsland.Of("P.tt......")
            .WithMeta(MetaType.MapRevealArea, 2, 0, "cave_trigger").WithMeta(MetaType.MapRevealArea, 3, 0, "cave_trigger")
            .WithMeta(MetaType.MapRevealArea, 6, 0, "cave_clear").WithMeta(MetaType.MapRevealArea, 7, 0, "cave_clear");
        using var game = new PeopleOnIsland(island);
        var clouds = game.Get<ICloudManager>();
        var revealed = new List<string>();
        game.Get<SignalBus>().Subscribe<AreaForceRevealedSignal>(signal => revealed.Add(signal.MapIndex));

        Open(2);
        // One of the two triggers is gone, which is not enough: the cave stays hidden and no
        // signal is sent.
        Assert.Equal((true, 0), (clouds.IsForceHiddenPosition(new(6, 0)), revealed.Count));

        Open(3);
        game.Loop.Frames(3); // the way leads on now
        // Built once more with the longer way known. The list must still hold a single entry, so
        // the cave is not reported again, and the land behind it at (9, 0) is now clear.
        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        Assert.Equal([DrawnIsland.Index], revealed);
        Assert.True(clouds.IsClearPosition(new(9, 0)));

        void Open(int x)
        {
            game.Clear(x, 0);
            clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        }
    }

    [Fact]
    public void What_comes_out_of_the_fog_appears_and_counts_for_quests()
    {
        var reports = new Reports();
        using var game = new PeopleOnIsland(
            DrawnIsland.Of("P.t..t..t"), bind: container => container.Bind<ITaskNotifyMember>().AsInstance(reports));
        var clouds = game.Get<ICloudManager>();
        // Things under fog are not made at all, so the lookup gives null and not a hidden thing.
        Assert.Null(game.Game.ItemAt(5, 0));
        var order = new List<string>();

        game.Clear(2, 0);
        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: true);
        clouds.RefreshComponentsAsync(() => order.Add("first open"), () => order.Add("first there"));
        // Asked for while the first opening is still under way. The second has to wait its turn
        // and may not be dropped or merged, as the order below shows.
        clouds.RefreshComponentsAsync(() => order.Add("second open"), () => order.Add("second there"));
        var ends = 0;
        // Subscribed after both requests and still told of both ends, so neither opening is
        // finished inside its own call.
        game.Get<SignalBus>().Subscribe<CloudRefreshTransitionEndSignal>(_ => ends++);
        game.Loop.RunUntil(() => order.Count == 4);
        Assert.Equal(2, ends);

        Assert.Equal(["first there", "first open", "second there", "second open"], order);
        Assert.Equal(MapItemViewState.Normal, game.Game.ItemAt(5, 0)!.ViewState);
        // The tree at (5, 0) has come out and now bars the way, so the one at (8, 0) stays in the
        // fog.
        Assert.Null(game.Game.ItemAt(8, 0));
        // Two openings ran, but the tree is reported once, or a quest would count it twice.
        Assert.Single(reports.Heard, "RevealMapItem MapIndex:TreasureIsland_MapItemType:Tree_MapItemSubType:Pine_");
        Assert.Contains("RevealPosition MapIndex:TreasureIsland_X:4_Y:0_", reports.Heard);
        Assert.DoesNotContain("RevealPosition MapIndex:TreasureIsland_X:7_Y:0_", reports.Heard);
    }

    /// <summary>The player has laid it with a newer version on another machine.</summary>
    [Fact]
    public void A_thing_that_nobody_knows_any_more_keeps_no_fog_from_opening()
    {
        var island = DrawnIsland.Of("P.t..t", "..####");
        using var game = new PeopleOnIsland(island);
        // Placed on open ground before the fog opens, with no type, so that the map meets it while
        // it makes its things.
        game.Get<IMapPlacementDataManager>().AddPlacement(new(island.Definitions.Index, MapItemType.None, "Pavilion", new(1, 0, 1, 1))
        {
            Id = "Pavilion",
        });
        game.ClearFog(2, 1);
        Assert.Equal(MapItemViewState.Normal, game.Game.ItemAt(5, 1)!.ViewState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thing_that_cannot_be_made_keeps_no_fog_from_opening(bool atOnce)
    {
        // The tree at (4, 1) gets a template that fails when it is made. The plain tree at (5, 1)
        // and the one at (2, 1) keep theirs.
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.t.kt", "..####"), content: content =>
            content.AddRow("generated-map-items", new("Tree-Oak", BundleRowKind.Template)
            {
                Use = MapTemplates.SpriteItem,
                Arguments = new() { ["bits"] = JsonSerializer.SerializeToElement("leaves") }, // no such bits fly about
            }));
        // Both ways of opening are tried: at once, with no frame in between, and the usual one
        // that takes its time.
        if (atOnce)
        {
            game.Clear(2, 1);
            game.Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: false);
            game.Get<ICloudManager>().RefreshComponents();
        }
        else game.ClearFog(2, 1);

        Assert.Null(game.Game.ItemAt(4, 1));
        Assert.NotEmpty(game.Loop.Errors);
        // The failure has to be logged as an error for somebody to see, but not as an exception.
        Assert.DoesNotContain(game.Loop.Log, line => line.Kind == LogKind.Exception); // that would end the game
    }

    /// <summary>Keeps what quests would hear.</summary>
    private sealed class Reports : ITaskNotifyMember
    {
        public List<string> Heard { get; } = [];
        public ServiceState ServiceState => ServiceState.Ready;

        public bool IsReady() => true;
        /// <summary>
        /// Says yes to every kind of task, so that no report is held back before it reaches the
        /// list.
        /// </summary>
        public bool IsCounting(TaskType taskType) => true;

        public void NotifyProgress(
            string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount,
            QuestNotifyStrategy notifyStrategy) =>
            Heard.Add($"{taskType} {taskParameters}");
    }
}
