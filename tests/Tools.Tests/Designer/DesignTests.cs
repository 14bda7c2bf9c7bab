/*
 * Tests the designer's desk, where an island is walked, painted and given scenes while its files
 * are made anew. They play the server by handing its words to IslandMaker.Hear: Made names what is
 * ready and Done closes the round. If a map was among it, the loader puts a new map object in
 * place of the old, and waiting for that object is how most tests notice it. Several tests hold
 * the change up with a stroke, a question, an open choice or a playing scene, and check that it
 * comes once that has ended. TapEverything, Hidden and Ids measure what has been cleared.
 */
using BrindleCove.ContentTools.Serving;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.TimerItems;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Night;
using BrindleCove.Tools.Designer.Island;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.StoryScenes;
using static BrindleCove.Tools.Tests.Designer.DesignerDesk;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class DesignTests
{
    [Fact]
    public void A_tap_clears_and_a_changed_map_stands_anew_under_the_same_view()
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "TreasureIsland";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = "TreasureIsland" };
        });
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var taps = game.Get<DesignerWalk>();
        var ids = Ids(game);
        var barred = map.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType.IsBasicMapItem() && taps.Reaches(item.Definition));
        // The item's level is set to one that isn't released, so the touch must leave the island
        // unchanged. The old level is read in the same assignment that overwrites it, and is put
        // back before the real clearing begins.
        var row = game.Get<MapItemInfoManager>().GetInfo(barred.Definition)!;
        (var level, row.LevelRequirement) = (row.LevelRequirement, IQuestRequirementSearcher.NotReleasedLevel);
        taps.Touch(barred);
        Assert.Equal(ids, Ids(game));
        row.LevelRequirement = level;

        // Three rounds, because clearing the items in front lets taps reach those behind them.
        for (var i = 0; i < 3; i++)
            foreach (var item in map.MapItemsController.GetAllMapItems().Where(item => item.Definition.ItemType.IsBasicMapItem()))
                taps.Touch(item);
        var cleared = ids.Count - Ids(game).Count;
        Assert.True(cleared > 20, $"{cleared} items cleared");
        var report = game.Get<MapDesignerReportManager>();
        Assert.True(report.GetEnergy(ReportType.Consumed) > 20);
        game.Seconds(2);
        // The place is noted while the button can be seen, since the second way to close the
        // report is a tap on that spot while the report is open.
        var reportButton = game.PlaceOf("ShowResourceReport");
        foreach (var close in (Action[])[() => game.Press(Key.Escape), () => game.Loop.Finger.Tap(reportButton)])
        {
            game.Tap("ShowResourceReport");
            game.Seconds(1);
            Assert.True(game.IsShown("ExportButton"));
            close();
            game.Seconds(1);
            Assert.False(game.IsShown("ExportButton"));
        }

        var looks = game.Get<IMapItemCustomStateDataManager>();
        // A look left over from playing, set by hand. The new island must not inherit it, which is
        // checked after the change.
        looks.AddCustomState("TreasureIsland", "Encounter_Fox_2_0", "VisualState", "1", notify: false);
        Assert.True(looks.CustomStateExists("TreasureIsland", "Encounter_Fox_2_0", "VisualState"));

        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(20, 20), 0.3f);
        // Read back from the controller and not taken from the numbers above, so the comparison at
        // the end uses the view that the camera really took.
        var place = camera.CameraPositionController.GetWorldPosition();
        game.Tap("ShowResourceReport"); // it goes with the old island
        game.Seconds(1);
        var maker = game.Get<IslandMaker>();
        // A whole round as the server tells it. The mistake comes after Done: it must not keep the
        // new island away, and it mustn't count as an error of the game either.
        maker.Hear(ServerWords.Making);
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        maker.Hear($"{ServerWords.Mistake} maps/TreasureIsland/map.json: nobody ever gets there.");
        maker.Hear(ServerWords.Checked);
        // While the scene changes there may be no loader or no map for a while, hence the patterns
        // that let null pass as not yet. A map counts as new when it is another object than the
        // old one.
        game.RunUntil(() =>
            game.IsInMainScene && game.Get<MapLoadManager>() is { } loader && loader.GetActiveMap() is { } now && now != map);
        game.Seconds(3);
        Assert.Empty(game.Errors);
        // The ids are those from before the first tap, so all that was cleared stands there again.
        Assert.Equal(ids, Ids(game));
        Assert.False(game.Get<IMapItemCustomStateDataManager>().CustomStateExists("TreasureIsland", "Encounter_Fox_2_0", "VisualState"));
        Assert.Equal(0, game.Get<MapDesignerReportManager>().GetEnergy(ReportType.Consumed));
        Assert.Equal(place, game.Get<ICameraController>().CameraPositionController.GetWorldPosition());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Clicks_on_an_island_that_is_made_anew_reach_the_new_one()
    {
        using var game = SitAtDesk(tool: DesignerTool.Design);
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap()!, game.Get<IslandMaker>());
        game.Tap("BrushButton");
        game.Frames(2);
        // The tile's place is noted beforehand, because the tap comes at a moment when the island
        // is about to be replaced.
        var fern = game.PlaceOf("TileBush-Fern");
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        game.Loop.Finger.Press(Screen.Size / 2);
        game.Frames(5);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap()); // in the middle of a stroke it stays
        game.Loop.Finger.Release();
        game.Frames(3);
        // Tapped three frames after the finger is lifted, before the test has waited for the new
        // map. The click must not be lost with the old island: the brush that is fetched after the
        // change has to hold Bush-Fern.
        game.Loop.Finger.Tap(fern);
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        game.RunUntil(() => game.Get<IslandBrush>().Tile?.Name == "Bush-Fern");
        Assert.Empty(game.Errors);
    }

    /// <summary>Neither lamps nor ice nor the calendar hold a designer up, and no chest leaves before they get there.</summary>
    [Theory]
    [InlineData("BramsDen")]
    [InlineData("GlimmerLake")]
    [InlineData("Event_KiteHill")]
    public void Taps_alone_open_a_whole_island(string island)
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "Base";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = island };
        });
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        Assert.Equal(island, map.MapDefinitions.Index);
        // There must be clouds to begin with, or an empty list after the taps would say nothing.
        Assert.NotEmpty(Hidden(game));
        TapEverything(game);
        Assert.Empty(Hidden(game));
        // Inactive ones are searched as well, so a timer's window that was merely hidden would
        // also be found.
        Assert.Empty(Scenes.All<TimerMapItemInteractionUI>(inactive: true));
        Assert.DoesNotContain(map.MapItemsController.GetAllMapItems(), item => item.Definition.ItemType.IsTimerMapItem());
        var ruins = game.Get<IRestorationManager>();
        Assert.All(map.MapDefinitions.MapItemDefinitions.Where(ruins.IsRestorableMapItem),
            ruin => Assert.True(ruins.IsRestorationFinished(ruin), $"{ruin}"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody has been there, however often it was cleared before.</summary>
    [Fact]
    public void An_island_that_is_made_anew_gives_and_costs_the_same_again()
    {
        using var game = SitAtDesk(tool: DesignerTool.Design, island: "BramsDen");
        // The map is taken before Clear runs, as the parts of a tuple are worked out from left to
        // right. The second clearing must give the very same table, so nothing may be remembered
        // from the first.
        var (map, sums) = (game.Get<MapLoadManager>().GetActiveMap(), Clear());
        Assert.Equal(5, game.Get<MapDesignerReportManager>().GetGem(ReportType.Consumed)); // for the powder keg
        Assert.Contains(game.Get<MapDesignerReportManager>().GetList(ReportType.Collected),
            row => row is { Type: ExchangeType.DecorationItem, SubType: 2004, Value: 1 }); // out of the den, when it is mended
        var maker = game.Get<IslandMaker>();
        maker.Hear($"{ServerWords.Made} processed_map_bramsden");
        maker.Hear(ServerWords.Done);
        game.RunUntil(() =>
            game.IsInMainScene && game.Get<MapLoadManager>() is { } loader && loader.GetActiveMap() is { } now && now != map);
        game.Seconds(3);
        Assert.Equal(sums, Clear());
        Assert.Empty(game.Errors);

        string Clear()
        {
            // Single expects the animal to be there at the start of each clearing, so the new
            // island must bring it back after the first one has sent it away.
            game.Get<SignalBus>().Fire(new WildLifeTouchSuccessSignal(game.Get<WildLifeManager>().Animals.Single()));
            TapEverything(game);
            return game.Get<MapDesignerReportManager>().CreateTable();
        }
    }

    /// <summary>
    /// Touches all items in rounds until a round opens no further cell. The -1 makes sure of a
    /// first round. If 40 hidden cells become 10, then 0, a third round finds 0 again and ends it.
    /// Four passes in a round serve items that need several touches, and ToList guards the loop
    /// against items that vanish on the way.
    /// </summary>
    private static void TapEverything(TestGame game)
    {
        var (bus, items) = (game.Get<SignalBus>(), game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        for (var before = -1; before != Hidden(game).Count;)
        {
            before = Hidden(game).Count;
            for (var stage = 0; stage < 4; stage++)
                foreach (var item in items.GetAllMapItems().ToList()) bus.Fire(new MapItemTouchSuccessSignal(item));
            game.Seconds(2);
        }
    }

    /// <summary>
    /// The cells of all cloud groups that aren't clear yet. The count drives the rounds of
    /// TapEverything, and an empty list means that the whole island lies open.
    /// </summary>
    private static List<Vector2I> Hidden(TestGame game)
    {
        var clouds = game.Get<ICloudManager>();
        return [.. game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.VisibilityGroups.SelectMany(group => group.GroupedCells)
            .Where(cell => !clouds.IsClearPosition(cell))];
    }

    [Fact]
    public void A_scene_is_played_as_the_files_have_it_now()
    {
        using var game = SitAtDesk();
        AssertPeopleCanWalkAnywhere(game, "TreasureIsland");
        var tables = game.Get<SceneTables>();
        var maker = game.Get<IslandMaker>();
        maker.Hear(ServerWords.Making);
        maker.Hear($"{ServerWords.Made} collections");
        maker.Hear($"{ServerWords.Made} translation_en");
        var (texts, island) = (0, game.Get<MapLoadManager>().GetActiveMap());
        game.Get<SignalBus>().Subscribe<LanguageChangedSignal>(() => texts++);
        // Tables and texts must be taken over before Done is heard, and the language may be
        // announced just once for it.
        game.RunUntil(() => tables.Version == 1 && texts == 1, maxSeconds: 1);
        maker.Hear(ServerWords.Done);
        game.Seconds(1);
        // No map was among what was made, so the island must stay the same object.
        Assert.Same(island, game.Get<MapLoadManager>().GetActiveMap());

        // What nobody has written yet is passed over, and its author is told.
        game.Get<SceneDraft>().Scene.Data.Find(step => step.CommandName == "Dialogue")!.Parameters =
            CutsceneCommandParameters.Of(("DialogueName", "dlg_nowhere"));
        // Counts starts from here on. The scene must begin despite the missing dialogue, and the
        // one mistake on the list has to name it.
        var started = 0;
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(() => started++);
        game.Tap("PlaySceneButton");
        game.Seconds(1);
        Assert.Equal(1, started);
        Assert.Contains("dlg_nowhere", Assert.Single(maker.Mistakes), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_strolls_out_of_a_scene()
    {
        using var game = SitAtDesk();
        game.Get<SceneDraft>().Take(game.Get<SceneTables>().Find("cs_2108_post")!);
        game.Tap("PlaySceneButton");
        // A dialogue waits for its reader, so the scene stands still from here and people have no
        // reason of their own to move. Two more seconds let those arrive who are still walking.
        game.RunUntil(() => game.Get<CutscenePlayer>().GetPlayingCutsceneCommands()
            .Exists(step => step.CommandName == "Dialogue"), 90); // bubbles wait for whoever reads
        game.Seconds(2);
        var places = Places();
        game.Seconds(30);
        Assert.True(game.Get<CutscenePlayer>().IsPlaying());
        Assert.Equal(places, Places());

        game.Get<CutscenePlayer>().Skip();
        game.RunUntil(() => !game.Get<CutscenePlayer>().IsPlaying());
        places = Places();
        // Proves that the stillness came from the scene: once it has been skipped, somebody must
        // move within a minute.
        game.RunUntil(() => !places.SequenceEqual(Places()), 60); // now they have time again
        Assert.Empty(game.Errors);

        List<Vector2I> Places() => game.Get<ICharacterManager>().GetAllCharacters().ConvertAll(person => person.GetModel().CellPosition);
    }

    /// <summary>No quest is done at the desk, not even the one that they come with.</summary>
    [Fact]
    public void Boats_that_stay_sail_on_to_their_berths_at_the_desk()
    {
        using var game = SitAtDesk(island: "Base");
        // Eleven boats are sent off and told to stay, in a scene that ends while they are still
        // under way.
        game.Get<SceneDraft>().Take(SmallStory.Scene(["Nightfall"],
            ["SendBoats", "CellX", "-14", "CellY", "100", "TargetCellX", "-14", "TargetCellY", "75", "Count", "11", "Stay", "true"]));
        game.Tap("PlaySceneButton");
        game.RunUntil(game.Get<CutscenePlayer>().IsPlaying);
        game.RunUntil(() => !game.Get<CutscenePlayer>().IsPlaying(), 30);
        // The scene is over, but the boats need time to reach their berths. The comparison then
        // asks for one boat at the middle of each berth, in the same order.
        game.Seconds(20);
        Assert.Equal(game.Get<MapInfoManager>().GetMapInfo("Base")!.Fleet!.Berths.Select(CellPlaces.CenterOf),
            Scenes.All<NightBoat>().Select(boat => boat.Transform.Position));
        Assert.Empty(game.Errors);
    }

    /// <summary>It would vanish with the old island.</summary>
    [Fact]
    public void An_island_that_is_made_anew_waits_for_the_answer_to_a_question()
    {
        using var game = SitAtDesk();
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        game.Tap("NewSceneButton");
        game.Seconds(1);
        // Asking to quit after a new scene was begun brings up the question. The island is made
        // while it stands open, and the map must stay until the green button has answered it.
        game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        game.Seconds(1);
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        game.Seconds(1);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap());
        Scenes.First<ConfirmationPopup>()!.GreenButton.OnSubmit();
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        Assert.Empty(game.Errors);
    }

    /// <summary>The next click would fall onto the island behind it.</summary>
    [Theory]
    [InlineData("UnloadButton", "CloseIslandChoice")]
    [InlineData("SceneChoice", "SceneChoice")]
    public void An_island_that_is_made_anew_waits_for_a_choice(string open, string close)
    {
        using var game = SitAtDesk();
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        // The choice is opened before the server reports, so the new island is ready while it is
        // open. In the second row the same button opens and closes it.
        game.Tap(open);
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        game.Seconds(1);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap());
        game.Tap(close);
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_island_that_is_made_anew_waits_for_the_end_of_a_scene()
    {
        using var game = SitAtDesk();
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        game.Get<SceneDraft>().Take(SmallStory.Scene(["Wait", "Duration", "4"]));
        game.Tap("PlaySceneButton");
        game.RunUntil(game.Get<CutscenePlayer>().IsPlaying);
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        // Two of the scene's four seconds, so it is still playing when the map is checked.
        // Afterwards the new island must come without a further word from the server.
        game.Seconds(2);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap());
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_an_island_comes_nobody_chooses_another()
    {
        using var game = SitAtDesk();
        var maps = game.Get<MapLoadManager>();
        // Without the atlas the plate has no picture for the next island and must fall back to the
        // icon "map", which is checked after the change.
        game.Get<ExpeditionIconManager>().UnloadAtlas(); // as if nobody had drawn the next one yet
        game.Tap("UnloadButton");
        game.Frames(2);
        game.Tap("IslandBramsDen");
        Assert.True(maps.IsChangingMap);
        // The same button is tapped during the change and after it. The first tap must open
        // nothing, and the last one shows that the button works again.
        game.Tap("UnloadButton");
        Assert.False(game.IsShown(nameof(IslandChoice)));
        game.RunUntil(() => !maps.IsChangingMap);
        game.Seconds(1);
        Assert.Equal(("BramsDen", Pictures.Icon("map")), (maps.GetActiveMapIndex(), Scenes.First<IslandPlate>()!.Icon.Sprite));
        game.Tap("UnloadButton");
        Assert.True(game.IsShown(nameof(IslandChoice)));
        Assert.Empty(game.Errors);
    }

    /// <summary>A scene may play where nobody has cleared a way.</summary>
    private static void AssertPeopleCanWalkAnywhere(TestGame game, string island)
    {
        var map = game.Get<IMapPlacementDataManager>().GetMapDataModel(island)!;
        var reachable = game.Get<INavigationManager>()
            .GetNavigationPositions(island, NavigationGroupType.Reachable, allowDirtiedMap: false);
        // Goes through the map's whole rectangle. A cell is left out if an item stands on it or if
        // it is marked as blocked, and all others must be reachable though nothing has been
        // cleared yet.
        foreach (var cell in map.MapDefinitionsRawData.MapRect)
        {
            if (!map.MapItemDefinitionsByRectPositions.ContainsKey(cell) && !map.CellsWith(MetaType.NavigationBlock).Contains(cell))
                Assert.Contains(cell, reachable);
        }
    }

    /// <summary>
    /// Sorted, so that two lists are equal whenever they hold the same ids, in whatever order the
    /// map keeps them. The island is fixed, so this serves tests on TreasureIsland.
    /// </summary>
    private static List<string> Ids(TestGame game) =>
        [.. game.Get<IMapPlacementDataManager>().GetMapDataModel("TreasureIsland")!.MapItemDefinitionsByDefinitionId.Keys.Order()];
}
