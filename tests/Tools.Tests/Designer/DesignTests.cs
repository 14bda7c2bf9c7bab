using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.TimerItems;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer;
using BrindleCove.Tools.Designer.Island;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.People;
using BrindleCove.Tools.Designer.Service;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class DesignTests
{
    [Fact]
    public void A_tap_clears_and_a_changed_map_stands_anew_under_the_same_view()
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "TreasureIsland";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design };
        });
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var taps = game.Get<DesignerWalk>();
        var ids = Ids(game);
        for (var i = 0; i < 3; i++)
            foreach (var item in map.MapItemsController.GetAllMapItems().Where(item => item.Definition.ItemType.IsBasicMapItem()))
                taps.Touch(item);
        var cleared = ids.Count - Ids(game).Count;
        Assert.True(cleared > 20, $"{cleared} items cleared");
        var report = game.Get<MapDesignerReportManager>();
        Assert.True(report.GetEnergy(ReportType.Consumed) > 20);
        game.Seconds(2);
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
        looks.AddCustomState("TreasureIsland", "Encounter_Fox_2_0", "VisualState", "1", notify: false);
        Assert.True(looks.CustomStateExists("TreasureIsland", "Encounter_Fox_2_0", "VisualState"));

        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(20, 20), 0.3f);
        var place = camera.CameraPositionController.GetWorldPosition();
        game.Tap("ShowResourceReport"); // it goes with the old island
        game.Seconds(1);
        var maker = game.Get<IslandMaker>();
        maker.Hear("making");
        maker.Hear("made processed_map_treasureisland");
        maker.Hear("done");
        maker.Hear("mistake maps/TreasureIsland/map.json: nobody ever gets there.");
        maker.Hear("checked");
        game.RunUntil(() =>
            game.IsInMainScene && game.Get<MapLoadManager>() is { } loader && loader.GetActiveMap() is { } now && now != map);
        game.Seconds(3);
        Assert.Empty(game.Errors);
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
        var fern = game.PlaceOf("TileBush-Fern");
        maker.Hear("made processed_map_treasureisland");
        maker.Hear("done");
        game.Loop.Finger.Press(Screen.Size / 2);
        game.Frames(5);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap()); // in the middle of a stroke it stays
        game.Loop.Finger.Release();
        game.Frames(3);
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
        var (bus, clouds) = (game.Get<SignalBus>(), game.Get<ICloudManager>());
        Assert.NotEmpty(Hidden());
        for (var before = -1; before != Hidden().Count;)
        {
            before = Hidden().Count;
            for (var stage = 0; stage < 4; stage++)
                foreach (var item in map.MapItemsController.GetAllMapItems().ToList()) bus.Fire(new MapItemTouchSuccessSignal(item));
            game.Seconds(2);
        }

        Assert.Empty(Hidden());
        Assert.Empty(Scenes.All<TimerMapItemInteractionUI>(inactive: true));
        Assert.DoesNotContain(map.MapItemsController.GetAllMapItems(), item => item.Definition.ItemType.IsTimerMapItem());
        var ruins = game.Get<IRestorationManager>();
        Assert.All(map.MapDefinitions.MapItemDefinitions.Where(ruins.IsRestorableMapItem),
            ruin => Assert.True(ruins.IsRestorationFinished(ruin), $"{ruin}"));
        Assert.Empty(game.Errors);

        List<Vector2I> Hidden() =>
            [.. map.MapDefinitions.VisibilityGroups.SelectMany(group => group.GroupedCells).Where(cell => !clouds.IsClearPosition(cell))];
    }

    [Fact]
    public void A_scene_is_played_as_the_files_have_it_now()
    {
        using var game = SitAtDesk();
        AssertPeopleCanWalkAnywhere(game, "TreasureIsland");
        var tables = game.Get<SceneTables>();
        var maker = game.Get<IslandMaker>();
        maker.Hear("making");
        maker.Hear("made collections");
        maker.Hear("made translation_en");
        var (texts, island) = (0, game.Get<MapLoadManager>().GetActiveMap());
        game.Get<SignalBus>().Subscribe<LanguageChangedSignal>(() => texts++);
        game.RunUntil(() => tables.Version == 1 && texts == 1, maxSeconds: 1);
        maker.Hear("done");
        game.Seconds(1);
        Assert.Same(island, game.Get<MapLoadManager>().GetActiveMap());

        // What nobody has written yet is passed over, and its author is told.
        game.Get<SceneDraft>().Scene.Data.Find(step => step.CommandName == "Dialogue")!.Parameters =
            KeyValueParameters.Of(("DialogueName", "dlg_nowhere"));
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
        game.RunUntil(() => game.Get<CutscenePlayer>().GetPlayingCutsceneCommands().Exists(step => step.CommandName == "Dialogue"), 90); // bubbles wait for whoever reads
        game.Seconds(2);
        var places = Places();
        game.Seconds(30);
        Assert.True(game.Get<CutscenePlayer>().IsPlaying());
        Assert.Equal(places, Places());

        game.Get<CutscenePlayer>().Skip();
        game.RunUntil(() => !game.Get<CutscenePlayer>().IsPlaying());
        places = Places();
        game.RunUntil(() => !places.SequenceEqual(Places()), 60); // now they have time again
        Assert.Empty(game.Errors);

        List<Vector2I> Places() => game.Get<ICharacterManager>().GetAllCharacters().ConvertAll(person => person.GetModel().CellPosition);
    }

    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void A_window_with_unsaved_work_asks_each_time_before_it_closes(string tool)
    {
        using var game = SitAtDesk(tool: tool);
        if (tool == DesignerTool.Scenes) game.Tap("NewSceneButton");
        else
        {
            var brush = game.Get<IslandBrush>();
            brush.Tile = new MetaTile(MetaType.NotInteractable);
            Assert.True(brush.Paint(game.Get<OpenIslandLayers>().Root!, new(1, 1)));
        }

        game.Seconds(1);
        for (var i = 0; i < 2; i++)
        {
            Close();
            Scenes.First<ConfirmationPopup>()!.GreenButton.OnSubmit();
            game.Seconds(1);
        }

        Close();
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.RunUntil(() => game.Loop.Loop.IsQuitting);
        Assert.Empty(game.Errors);

        void Close()
        {
            game.Loop.Window.Report(new PlatformEvent.QuitRequested());
            game.Seconds(1);
            Assert.False(game.Loop.Loop.IsQuitting);
        }
    }

    /// <summary>It would vanish with the old island, and the next request to close the window would be obeyed at once.</summary>
    [Fact]
    public void An_island_that_is_made_anew_waits_for_the_answer_to_a_question()
    {
        using var game = SitAtDesk();
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        game.Tap("NewSceneButton");
        game.Seconds(1);
        game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        game.Seconds(1);
        maker.Hear("made processed_map_treasureisland");
        maker.Hear("done");
        game.Seconds(1);
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap());
        Scenes.First<ConfirmationPopup>()!.GreenButton.OnSubmit();
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_writes_over_what_somebody_else_has_changed_in_the_file()
    {
        using var game = SitAtDesk();
        var (draft, maker) = (game.Get<SceneDraft>(), game.Get<IslandMaker>());
        draft.Take(game.Get<SceneTables>().Find("cs_2108_post")!);
        draft.NoteSaved("As it was before somebody else wrote there");
        maker.Hear("made collections");
        game.RunUntil(() => draft.Remark == "Changed in the file", maxSeconds: 1);
        MakeIslandAnew(game);
        game.Tap("SaveSceneButton");
        game.Seconds(1);
        game.Press(Key.Escape); // they look at it once more
        game.Seconds(1);
        Assert.Equal(("Changed in the file", true, false),
            (draft.Remark, draft.IsChanged, game.Get<PopupManager>().IsOpen<ConfirmationPopup>()));
        game.Tap("SaveSceneButton");
        game.Seconds(1);
        Assert.Equal("Changed in the file", ((ConfirmationPopupData)Scenes.First<ConfirmationPopup>()!.Data).Title);

        // As long as that question stands there, the window can't ask its own.
        for (var i = 0; i < 2; i++)
        {
            game.Loop.Window.Report(new PlatformEvent.QuitRequested());
            game.Seconds(0.5f);
        }

        Assert.False(game.Loop.Loop.IsQuitting);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit(); // the file's
        game.Seconds(1);
        Assert.Equal(("", false), (draft.Remark, draft.IsChanged));
        Assert.Empty(game.Errors);
    }

    /// <summary>Tables may be read that were made before the last save.</summary>
    [Fact]
    public void A_change_in_the_file_that_was_none_is_forgotten()
    {
        using var game = SitAtDesk();
        var (draft, maker, inFile) = (game.Get<SceneDraft>(), game.Get<IslandMaker>(), game.Get<SceneTables>().Find("cs_2108_post")!);
        draft.Take(inFile);
        draft.NoteSaved("What the next tables will hold");
        maker.Hear("made collections");
        game.RunUntil(() => draft.Remark == "Changed in the file", maxSeconds: 1);
        draft.NoteSaved(SceneDraft.TextOf(inFile));
        draft.Scene.ComesBeforeRewards ^= true;
        maker.Hear("made collections");
        game.RunUntil(() => draft.Remark == "", maxSeconds: 1);
        Assert.True(draft.IsChanged);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_scene_whose_beginning_is_misspelt_is_shown_to_be_mended()
    {
        using var game = SitAtDesk();
        var (tables, choice) = (game.Get<SceneTables>(), Scenes.First<CutsceneEditorUI>()!.Choice);
        var start = tables.Find("cs_2108_post")!.GetStarterCommandInfo()!;
        start.Parameters = KeyValueParameters.Of((StepKey.CameraX, "12.5"), (StepKey.CameraY, 3), (StepKey.CameraZoom, 0.3));
        choice.Value = choice.Options.IndexOf("cs_2108_post");
        game.Frames(2);
        Assert.Equal("cs_2108_post", game.Get<SceneDraft>().Scene.Name);
        game.Tap("Step1");
        game.Frames(2);
        Assert.Equal("1 Start", Scenes.First<SceneStepFields>()!.NameText.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_writes_on_after_a_change_in_the_file_keeps_it()
    {
        using var game = SitAtDesk();
        var (draft, fields) = (game.Get<SceneDraft>(), Scenes.First<SceneStepFields>()!);
        draft.Take(game.Get<SceneTables>().Find("cs_2102_post")!);
        var former = draft.Chosen = draft.Scene.Data.Find(step => step.CommandName == "MoveCharacter")!;
        var (x, y) = (former.Parameters.Values["CellX"], former.Parameters.Values["CellY"]);
        draft.Write(former.Parameters.Values.Select(pair => (pair.Key, pair.Key == "CellY" ? "3" : pair.Value)).ToList());
        draft.NoteSaved(draft.Text); // it stood there until somebody wrote the other cell
        fields.Show();
        BeginToWrite();
        game.Get<IslandMaker>().Hear("made collections");
        game.RunUntil(() => draft.Chosen != former, maxSeconds: 1);

        BeginToWrite();
        game.Type("5");
        Assert.Equal((x + "5", y), (draft.Chosen!.Parameters.Values["CellX"], draft.Chosen.Parameters.Values["CellY"]));
        Assert.Empty(game.Errors);

        void BeginToWrite()
        {
            game.Frames(2);
            Scenes.All<InputField>().Single(field => field.Object.Name == "FieldCellX").Focus();
            game.Frames(2);
        }
    }

    [Fact]
    public void While_an_island_comes_nobody_chooses_another()
    {
        using var game = SitAtDesk();
        var maps = game.Get<MapLoadManager>();
        game.Tap("UnloadButton");
        game.Frames(2);
        game.Tap("IslandBramsDen");
        Assert.True(maps.IsChangingMap);
        game.Tap("UnloadButton");
        Assert.False(game.IsShown(nameof(IslandChoice)));
        game.RunUntil(() => !maps.IsChangingMap);
        game.Seconds(1);
        Assert.Equal("BramsDen", maps.GetActiveMapIndex());
        game.Tap("UnloadButton");
        Assert.True(game.IsShown(nameof(IslandChoice)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_scene_that_goes_takes_no_other_of_its_name_along()
    {
        using var game = SitAtDesk();
        game.Tap("NewSceneButton");
        game.Frames(2);
        game.Type("cs_2108_post");
        game.Tap("Step1"); // it was chosen, and no longer is
        game.Frames(2);
        game.Tap("RemoveStepButton");
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Seconds(1);
        Assert.Contains("cs_2108_post", Scenes.First<CutsceneEditorUI>()!.Choice.Options);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_says_where_a_step_happens_and_a_pan_changes_nothing()
    {
        using var game = SitAtDesk(island: "Base");
        var (draft, camera, cell) = (game.Get<SceneDraft>(), game.Get<ICameraController>(), new Vector2I(-2, 58)); // beyond the zero
        draft.Take(game.Get<SceneTables>().Find("cs_854_post")!);
        draft.Chosen = draft.Scene.Data.Find(step => step.CommandName == "MoveAndZoomCamera");
        camera.SetPositionAndZoom(cell, 0);
        game.Frames(2);
        var before = draft.Text;
        var middle = camera.GetCamera().WorldToScreen(CellPlaces.CenterOf(cell));
        Press(true, middle);
        Press(false, middle + new Vector2(0, 0.1f * Screen.Size.Y));
        Assert.Equal(before, draft.Text);
        Press(true, middle);
        Press(false, middle);
        Assert.Equal(("-2", "58"), (draft.Chosen!.Parameters.Values["TargetCellX"], draft.Chosen.Parameters.Values["TargetCellY"]));
        Assert.Empty(game.Errors);

        void Press(bool isDown, Vector2 place)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseButton(0, isDown, place));
            game.Frames(2);
        }
    }

    [Fact]
    public void Each_island_offers_the_scenes_of_its_own_quests_first()
    {
        using var game = SitAtDesk();
        var scenes = game.Get<SceneTables>();
        Assert.Equal(["cs_20301_pre", "cs_20303_post", "cs_20305_post"], scenes.NamesFor("Event_KiteHill").Take(3));
        Assert.DoesNotContain("cs_20301_pre", scenes.NamesFor("TreasureIsland"));
    }

    /// <summary>Only the lines of that scene change, and the rest of its row stays.</summary>
    [Fact]
    public void A_scene_written_at_the_desk_comes_back_to_its_file()
    {
        using var scenes = new ServedScenes();
        using var game = SitAtDesk(scenes);
        var draft = game.Get<SceneDraft>();
        draft.Take(game.Get<SceneTables>().Find("cs_3005_post")!);
        draft.Chosen = draft.Scene.Data.Find(step => step is { CommandName: "Wait", NextCommands.Count: 1 })!;
        draft.Write([("Duration", "9")]);
        draft.AddBehindChosen("Dialogue");
        draft.Write([("DialogueName", "dlg_new")]);
        Assert.True(draft.IsChanged);

        var before = scenes.Lines;
        game.Get<IslandMaker>().Hear("scenes " + scenes.Address);
        game.Tap("SaveSceneButton");
        game.RunUntil(() => !draft.IsChanged);
        Assert.StartsWith("Saved ", draft.Remark, StringComparison.Ordinal);
        var changed = scenes.Lines.Except(before).ToList();
        Assert.Equal(3, changed.Count); // the pause, the new step, and the one behind it, which waits for it now
        Assert.Contains(changed, line => line.Contains("\"9\"", StringComparison.Ordinal));
        Assert.Contains(changed, line => line.Contains("dlg_new", StringComparison.Ordinal));

        // What can't be done says why.
        var client = new CmsCutsceneClient(scenes.Address);
        var failures = new List<string>();
        client.Create(new() { Name = "cs_3005_post", Data = draft.Scene.Data }, _ => { }, failures.Add);
        client.Read(9999, _ => { }, failures.Add);
        game.RunUntil(() => failures.Count == 2);
        Assert.Contains(failures, reason => reason.Contains("already", StringComparison.Ordinal));

        var table = File.ReadAllText(scenes.FirstFile);
        var created = 0;
        client.Create(new() { Name = "cs_new", Data = draft.Scene.Data }, scene => created = scene.Id, failures.Add);
        game.RunUntil(() => created > 0);
        Assert.Contains("cs_new", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);
        var isGone = false;
        client.Delete(created, _ => isGone = true, failures.Add);
        game.RunUntil(() => isGone);
        Assert.Equal(2, failures.Count);
        Assert.Equal(table, File.ReadAllText(scenes.FirstFile));

        // What is written before it has gone to its file goes along.
        draft.Write([("DialogueName", "dlg_early")]);
        game.Get<SceneSaver>().Save();
        draft.Write([("DialogueName", "dlg_written_on")]);
        game.RunUntil(() => !draft.IsChanged);
        Assert.Contains(scenes.Lines, line => line.Contains("dlg_written_on", StringComparison.Ordinal));

        // Whoever goes on to another one meanwhile finds that as its file has it.
        draft.Write([("DialogueName", "dlg_late")]);
        game.Get<SceneSaver>().Save();
        Assert.True(draft.IsChanged);
        draft.Take(game.Get<SceneTables>().Find("cs_2102_post")!);
        game.RunUntil(() => scenes.Lines.Exists(line => line.Contains("dlg_late", StringComparison.Ordinal)));
        game.Seconds(1);
        Assert.False(draft.IsChanged);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_scene_with_branches_is_made_saved_and_played_at_the_desk()
    {
        using var scenes = new ServedScenes();
        using var game = SitAtDesk(scenes);
        var (draft, list) = (game.Get<SceneDraft>(), Scenes.First<SceneStepFields>()!.NewCommand);
        game.Tap("NewSceneButton");
        game.Frames(2);
        game.Type("cs_new_by_night"); // in the place of the name that it has
        foreach (var command in (string[])["Wait", "Nightfall", "ShakeCamera"])
        {
            list.Value = list.Options.IndexOf(command);
            game.Frames(2);
        }

        game.Tap("MoveStepButton"); // it shakes while it gets dark
        game.Frames(2);
        Assert.Equal("1>3 3>4 3>5 4>2 5>2", LinksOf(draft.Scene));

        // Nothing moves while a number is typed: 4 is a step, and 45 is none.
        game.Tap("FieldAfter step");
        game.Frames(2);
        foreach (var typed in (string[])[",", "4", "5"]) game.Type(typed);
        game.Press(Key.Enter);
        game.Frames(2);
        Assert.Equal("1>3 3>4 3>5 4>2 5>2", LinksOf(draft.Scene));
        game.Tap("FieldAfter step");
        game.Frames(2);
        game.Press(Key.Backspace);
        game.Type("4");
        game.Press(Key.Enter);
        game.Frames(2);
        Assert.Equal("1>3 3>4 4>5 5>2", LinksOf(draft.Scene));
        game.Tap("MoveStepButton");
        game.Frames(2);

        // People come together, and what comes next waits for all of them.
        var people = new SceneDraft();
        people.Begin("cs_people", default);
        foreach (var command in (string[])["ShowCharacter", "ShowCharacter", "Wait"]) people.AddBehindChosen(command);
        Assert.Equal("1>3 1>4 3>5 4>5 5>2", LinksOf(people.Scene));

        var played = new List<string>();
        game.Get<SignalBus>().Subscribe<CutscenePlayFinishedSignal>(() => played.Add("End"));
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(signal => played.Add(signal.CutsceneCommandInfo.CommandName));
        game.Tap("PlaySceneButton");
        game.RunUntil(() => played.Contains("End"), 20);
        Assert.Equal(["Start", "Wait", "Nightfall", "ShakeCamera", "End"], played);

        game.Seconds(1);
        game.Get<IslandMaker>().Hear("scenes " + scenes.Address);
        game.Tap("SaveSceneButton");
        game.RunUntil(() => !draft.IsChanged);
        Assert.Contains("cs_new_by_night", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);

        foreach (var (step, isOpen, canGo) in ((string, bool, bool)[])
            [("Step1", true, false), ("Step2", false, false), ("Step5", true, true)])
        {
            game.Tap(step);
            game.Frames(2);
            Assert.Equal((isOpen, canGo), (game.IsShown("NewCommand"), game.IsShown("RemoveStepButton")));
        }

        game.Tap("Step5"); // it no longer is chosen
        game.Frames(2);
        game.Tap("RemoveStepButton");
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.RunUntil(() => draft.Scene.Name != "cs_new_by_night");
        Assert.DoesNotContain("cs_new_by_night", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_step_brings_people_ashore_and_offers_what_they_can_say()
    {
        using var game = SitAtDesk();
        var (draft, fields) = (game.Get<SceneDraft>(), Scenes.First<SceneStepFields>()!);
        game.Tap("NewSceneButton");
        var map = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions;
        game.Get<ICameraController>().SetPositionAndZoom(map.MapRect.Position, 0); // there is only sea
        game.Frames(2);
        Add("ShowCharacter");
        var place = new Vector2I(int.Parse(draft.Chosen!.Parameters.Values["CellX"], null),
            int.Parse(draft.Chosen.Parameters.Values["CellY"], null));
        Assert.False(game.Get<MetaManager>().HasMetaType(map.Index, place, MetaType.NavigationBlock), $"{place}");

        Add("Dialogue");
        Assert.Contains("dlg_20101_choir", Scenes.All<Dropdown>().Single(list => list.Object.Name == "FieldDialogueName").Options);
        Assert.Empty(game.Errors);

        void Add(string command)
        {
            fields.NewCommand.Value = fields.NewCommand.Options.IndexOf(command);
            game.Frames(2);
        }
    }

    [Theory]
    [InlineData("cs_992_post")]
    [InlineData("cs_3105_post")]
    public void Each_step_of_a_scene_can_be_read_whole(string scene)
    {
        using var game = SitAtDesk();
        game.Get<SceneDraft>().Take(game.Get<SceneTables>().Find(scene)!);
        Scenes.First<CutsceneEditorUI>()!.ShowSteps();
        game.Frames(2);
        var texts = new List<Label>();
        Scenes.First<SceneSteps>()!.Object.GetAll(texts, below: true);
        Assert.All(texts, text => Assert.True(text.DrawnSize.X <= text.RectTransform.Rect.Width + 1,
            $"{text.PlainText}: {text.DrawnSize} in {text.RectTransform.Rect}"));
    }

    /// <summary>Five steps, one after the other, of which the first is the beginning and the last the end.</summary>
    [Theory]
    [InlineData(4, "2", "1>2 2>3 2>4 3>5 4>5")]     // beside the third
    [InlineData(4, "1", "1>2 1>4 2>3 3>5 4>5")]     // beside both
    [InlineData(3, "1", "1>2 1>3 2>4 3>4 4>5")]     // what came after it waits for both
    [InlineData(2, "3", null)]                      // that comes later
    [InlineData(3, "5", null)]
    [InlineData(3, "7", null)]
    [InlineData(3, "", null)]
    public void A_step_is_moved_and_its_neighbours_keep_their_order(int step, string after, string? links)
    {
        var draft = new SceneDraft();
        draft.Begin("cs", default);
        var end = draft.Scene.Data[1];
        for (var i = 0; i < 3; i++) draft.AddBehindChosen("Wait");
        (end.Id, draft.Scene.Data[1].Id, draft.Scene.Data[2].Id, draft.Scene.Data[3].Id) = (5, 2, 3, 4);
        foreach (var (i, one) in draft.Scene.Data.Index())
            (one.Requirements, one.NextCommands) = (i == 0 ? [] : [i], i == 4 ? [] : [i + 2]);
        var before = LinksOf(draft.Scene);

        draft.Chosen = draft.Scene.Data.Find(one => one.Id == step);
        Assert.Equal(links != null, draft.LetChosenFollow(after));
        Assert.Equal(links ?? before, LinksOf(draft.Scene));
        if (links == null) return;

        // With one click it is behind its neighbours again, and out of the scene with another.
        draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps);
        draft.RemoveChosen();
        Assert.Equal(3, LinksOf(draft.Scene).Split(' ').Length);
    }

    /// <summary>The player takes one of them, so nothing may wait for both.</summary>
    [Fact]
    public void Choices_stand_side_by_side_only_where_each_has_its_own_end()
    {
        var draft = new SceneDraft();
        draft.Begin("cs", default);
        draft.AddBehindChosen("CutsceneChoice");
        draft.AddBehindChosen("CutsceneChoice");
        Assert.Null(draft.NextPlaceOfChosen);
        Assert.False(draft.LetChosenFollow("1"));
        Assert.Equal("1>3 3>4 4>2", LinksOf(draft.Scene));

        // Written in the file. Whichever goes, the other one still comes before the end.
        var (first, second) = (draft.Scene.Data[1], draft.Scene.Data[2]);
        (draft.Scene.Data[0].NextCommands, first.NextCommands, second.Requirements, second.NextCommands) = ([3, 4], [2], [1], [5]);
        draft.Scene.Data[3].Requirements = [3];
        draft.Scene.Data.Add(new() { Id = 5, CommandName = CutsceneCommands.End, Requirements = [4] });
        draft.Chosen = second;
        draft.RemoveChosen();
        Assert.Equal("1>3 3>2", LinksOf(draft.Scene));
        draft.Undo();
        draft.Chosen = draft.Scene.Data.Find(step => step.Id == 4);
        Assert.True(draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps));
        Assert.Equal("1>3 3>4 4>5", LinksOf(draft.Scene));
    }

    [Fact]
    public void Each_change_of_a_scene_can_be_taken_back()
    {
        var draft = new SceneDraft();
        draft.Begin("cs", default);
        var texts = new List<string>();
        foreach (var change in (Action[])
            [
                () => draft.AddBehindChosen("MoveCamera"),
                () => draft.Write([("Duration", "1")]),
                () => draft.Place(new(3, 4), SceneTables.KeysOf("MoveCamera")),
                () => draft.AddBehindChosen("Wait"),
                () => draft.LetChosenFollow("1"),
                draft.RemoveChosen,
            ])
        {
            texts.Add(draft.Text);
            change();
            Assert.NotEqual(texts[^1], draft.Text);
        }

        Assert.False(draft.LetChosenFollow("7")); // nothing has changed
        foreach (var before in texts.AsEnumerable().Reverse())
        {
            Assert.True(draft.Undo());
            Assert.Equal(before, draft.Text);
        }

        Assert.False(draft.Undo());

        // Also one that has been saved, and comes back as the file has it now.
        draft.Chosen = draft.Scene.Data[0];
        draft.AddBehindChosen("Wait");
        draft.NoteSaved(draft.Text);
        var saved = new SceneDraft();
        saved.Take(draft.Scene);
        draft.Remark = "Saved";
        draft.Take(saved.Scene);
        Assert.Equal("Saved", draft.Remark);
        Assert.True(draft.Undo());
        Assert.Equal(texts[0], draft.Text);
        draft.Take(saved.Scene); // somebody has written it anew in its file
        Assert.Equal("", draft.Remark);
        Assert.True(draft.Undo());
        Assert.Equal(texts[0], draft.Text);
    }

    [Fact]
    public void Everybody_is_seen_from_all_sides_while_he_works()
    {
        using var game = TestGame.Start(start =>
        {
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.People };
            start.Enters = false;
        });
        game.RunUntil(() => game.IsShown("ChooseBram"), maxSeconds: 30);
        game.Tap("ChooseBram");
        game.RunUntil(() => game.IsShown("ChooseChop"));
        game.Tap("ChooseChop");
        game.Seconds(1);
        var figures = new List<RigImage>();
        foreach (var root in Scenes.Active.Roots) root.GetAll(figures, below: true);
        Assert.Equal(5, figures.Count);
        Assert.All(figures, figure => Assert.Equal("Chop", figure.Track0.Current?.Name));

        // A goat has no parts, and is shown by his pictures.
        var desk = Scenes.Active.Roots.Select(root => root.GetBelow<PeopleDesk>()).First(found => found != null)!;
        desk.People.NormalizedPosition = Vector2.Zero;
        game.Seconds(0.5f);
        game.Tap("ChooseGoat");
        game.Seconds(1);
        Assert.True(game.IsShown("FlatFigure"));
        game.Tap("ChooseBeGlad");
        game.Seconds(0.5f);
        var (goat, heights) = (desk.Sides[0].Place.Object.GetBelow<StatePlayer>()!, new List<float>());
        for (var frame = 0; frame < 200; frame++)
        {
            game.Frames(1);
            heights.Add(goat.Transform.Children.Single().Position.Y);
        }

        Assert.True(heights.Max() - heights.Min() > 10, "The goat hardly leaps");

        var maker = game.Get<IslandMaker>();
        maker.Hear("making");
        maker.Hear("mistake clips/people/Chop.json: there is no bone \"Tail\".");
        maker.Hear("checked");
        game.Frames(2);
        Assert.True(game.IsShown(nameof(MistakeList)));

        maker.Blame("One", "Two", "Three", "Four");
        game.Frames(2);
        Assert.EndsWith("Three\n1 to 3 of 4. Click for more", Scenes.First<MistakeList>()!.Text.Text, StringComparison.Ordinal);
        game.Tap(nameof(MistakeList));
        game.Frames(2);
        Assert.StartsWith("Four\n", Scenes.First<MistakeList>()!.Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <param name="scenes">None for who only plays them.</param>
    /// <param name="tool">Which desk.</param>
    private static TestGame SitAtDesk(
        ServedScenes? scenes = null, string tool = DesignerTool.Scenes, string island = "TreasureIsland")
    {
        var game = TestGame.Start(start =>
        {
            start.Island = island;
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = tool };
            start.Interceptor = scenes == null ? null : scenes.Answer;
        });
        game.Seconds(2);
        return game;
    }

    private static void MakeIslandAnew(TestGame game)
    {
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        maker.Hear("made processed_map_treasureisland");
        maker.Hear("done");
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        game.Seconds(2);
    }

    /// <summary>A scene may play where nobody has cleared a way.</summary>
    private static void AssertPeopleCanWalkAnywhere(TestGame game, string island)
    {
        var map = game.Get<IMapPlacementDataManager>().GetMapDataModel(island)!;
        var reachable = game.Get<INavigationManager>()
            .GetNavigationPositions(island, NavigationGroupType.Reachable, allowDirtiedMap: false);
        foreach (var cell in map.MapDefinitionsRawData.MapRect)
        {
            if (!map.MapItemDefinitionsByRectPositions.ContainsKey(cell) && !map.CellsWith(MetaType.NavigationBlock).Contains(cell))
                Assert.Contains(cell, reachable);
        }
    }

    /// <summary>Each link stands at both of its ends.</summary>
    private static string LinksOf(CutsceneInfo scene)
    {
        var links = scene.Data.SelectMany(step => step.NextCommands.Select(next => $"{step.Id}>{next}")).Order().ToList();
        Assert.Equal(links, scene.Data.SelectMany(step => step.Requirements.Select(before => $"{before}>{step.Id}")).Order());
        return string.Join(' ', links);
    }

    private static List<string> Ids(TestGame game) =>
        [.. game.Get<IMapPlacementDataManager>().GetMapDataModel("TreasureIsland")!.MapItemDefinitionsByDefinitionId.Keys.Order()];
}
