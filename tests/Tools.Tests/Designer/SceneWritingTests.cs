/*
 * Checks how scenes are written in the designer: placing steps by a click, typing in fields,
 * linking, moving and removing steps, undoing, trying a scene out and saving it through the
 * content tools. Tests of the desk run a whole game, with ServedScenes as the server whose files
 * are read back after a save. Tests of the linking rules use a bare SceneDraft and need no frames.
 * LinksOf writes a scene's links as text such as "1>3 3>2", where 1 is the start and 2 the end of
 * a scene made by Begin, and steps added later count on from 3.
 */
using BrindleCove.ContentTools.Serving;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.Service;
using BrindleCove.Tools.Designer.Start;
using BrindleCove.Tools.Designer.StoryScenes;
using static BrindleCove.Tools.Tests.Designer.DesignerDesk;

namespace BrindleCove.Tools.Tests.Designer;

/// <summary>Scenes are written, joined and taken back at the desk.</summary>
public sealed class SceneWritingTests
{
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
        // A tenth of the screen's height is far enough for the movement to count as a pan.
        var aside = middle + new Vector2(0, 0.1f * Screen.Size.Y);
        Press(true, middle);
        Press(false, aside);
        Assert.Equal(before, draft.Text);
        // This pan ends where it began. Comparing the places of press and release wouldn't tell it
        // from a click, so the movement in between has to count.
        Press(true, middle);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(aside));
        game.Frames(2);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(middle));
        game.Frames(2);
        Press(false, middle); // they have looked at something else in between
        Assert.Equal(before, draft.Text);
        Press(true, middle);
        Press(false, middle);
        // A cell left of the zero keeps its sign when it is written as text.
        Assert.Equal(("-2", "58"), (draft.Chosen!.Parameters.Values["TargetCellX"], draft.Chosen.Parameters.Values["TargetCellY"]));
        Assert.Empty(game.Errors);

        // Two frames pass after each report, so press and release are never taken up in the same
        // frame.
        void Press(bool isDown, Vector2 place)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseButton(0, isDown, place));
            game.Frames(2);
        }
    }

    [Fact]
    public void Nobody_is_led_to_a_quest_in_the_midst_of_a_scene()
    {
        using var game = SitAtDesk(island: "Base");
        // The tooltip may already hold a text, so it is compared with what stood there before and
        // not with an empty one.
        var before = game.Get<TooltipComponent>().Text.Text;
        game.Get<IQuestRequirementSearcher>().HintPreviousQuest(854, "Base");
        // A hint that came late would still show within this second.
        game.Seconds(1);
        Assert.Equal((before, false), (game.Get<TooltipComponent>().Text.Text, game.Get<IGuideManager>().IsAnyGuideActive()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Each_island_offers_the_scenes_of_quests_that_are_played_there_first()
    {
        using var game = SitAtDesk();
        var scenes = game.Get<SceneTables>();
        // The order counts here: the scenes of the island's own quests have to be the first three.
        Assert.Equal(["cs_20301_pre", "cs_20303_post", "cs_20305_post"], scenes.NamesFor("Event_KiteHill").Take(3));
        Assert.DoesNotContain("cs_20301_pre", scenes.NamesFor("TreasureIsland"));
        Assert.Contains("cs_41_post", scenes.NamesFor("TreasureIsland")); // its quest sends the player there from home
        Assert.DoesNotContain("cs_41_post", scenes.NamesFor("Base"));

        // No quest brings them.
        foreach (var (scene, island) in new[] { ("cs_lighthouse", "Base"), ("cs_clear_sky", "Base"), ("cs_wishes_den", "BramsDen") })
        {
            // Each has to appear on its own island and be missing on another, so a scene without a
            // quest isn't simply offered everywhere.
            Assert.Contains(scene, scenes.NamesFor(island));
            Assert.DoesNotContain(scene, scenes.NamesFor("TreasureIsland"));
        }
    }

    [Fact]
    public void A_scene_that_lights_a_lamp_can_be_tried_again()
    {
        using var game = SitAtDesk(island: "Base");
        var player = game.Get<CutscenePlayer>();
        game.Get<SceneDraft>().Take(game.Get<SceneTables>().Find("cs_2007_post")!);
        for (var turn = 0; turn < 2; turn++)
        {
            game.Tap("PlaySceneButton");
            game.RunUntil(player.IsPlaying);
            // In the second turn this shows that playing again puts out what the first turn has
            // lit.
            Assert.False(IsBurning());
            // A skipped scene must leave the island as a scene played to its end would, so the
            // lamp has to burn afterwards.
            player.Skip();
            game.RunUntil(() => !player.IsPlaying());
            game.Seconds(2);
            Assert.True(IsBurning());
        }

        // Changing to the island that is already loaded has to put the lamp out as well, or the
        // trial would leave its mark on the designer's map.
        game.Get<MapDesignerSceneLoader>().Change("Base");
        game.RunUntil(() => !game.Get<MapDesignerSceneLoader>().IsChangingIsland, 30);
        Assert.False(IsBurning());
        Assert.Empty(game.Errors);

        // The lamp counts as burning while the second of the building's visual roots is active.
        // The building is looked up for each call, so the answer also holds after the island was
        // loaded again.
        static bool IsBurning() => Scenes.All<VisualStateItemBehaviour>()
            .Single(item => item.MapItem.Definition.Id == "RestorableBuilding_Lighthouse_1_1").VisualRoots[1].ActiveSelf;
    }

    /// <summary>Only the lines of that scene change, and the rest of its row stays.</summary>
    [Fact]
    public void A_scene_written_at_the_desk_comes_back_to_its_file()
    {
        using var scenes = new ServedScenes();
        using var game = SitAtDesk(scenes);
        var draft = game.Get<SceneDraft>();
        draft.Take(game.Get<SceneTables>().Find("cs_3005_post")!);
        // A pause with exactly one step behind it is wanted, so that the step put in below touches
        // just one neighbour.
        draft.Chosen = draft.Scene.Data.Find(step => step is { CommandName: "Wait", NextCommands.Count: 1 })!;
        draft.Write([("Duration", "9")]);
        draft.AddBehindChosen("Dialogue");
        draft.Write([("DialogueName", "dlg_new")]);
        Assert.True(draft.IsChanged);

        var before = scenes.Lines;
        game.Get<IslandMaker>().Hear($"{ServerWords.Scenes} {scenes.Address}");
        game.Tap("SaveSceneButton");
        game.RunUntil(() => !draft.IsChanged);
        Assert.StartsWith("Saved ", draft.Remark, StringComparison.Ordinal);
        // Except leaves out each line that already stood in the files, wherever it stands now, so
        // only new or altered lines are counted.
        var changed = scenes.Lines.Except(before).ToList();
        Assert.Equal(3, changed.Count); // the pause, the new step, and the one behind it, which waits for it now
        Assert.Contains(changed, line => line.Contains("\"9\"", StringComparison.Ordinal));
        Assert.Contains(changed, line => line.Contains("dlg_new", StringComparison.Ordinal));

        // What can't be done says why.
        var client = new CmsCutsceneClient(scenes.Address);
        var failures = new List<string>();
        // The name is taken, so this one fails with "already". The eight readings of a number that
        // no scene has fail too, which makes the nine awaited below.
        client.Create(new() { Name = "cs_3005_post", Data = draft.Scene.Data }, _ => { }, failures.Add);
        for (var i = 0; i < 8; i++) client.Read(9999, _ => { }, failures.Add); // more than are under way at a time
        game.RunUntil(() => failures.Count == 9);
        Assert.Contains(failures, reason => reason.Contains("already", StringComparison.Ordinal));

        // Kept so that creating a scene and deleting it again can be shown to restore the file to
        // the letter.
        var table = File.ReadAllText(scenes.FirstFile);
        var created = 0;
        client.Create(new() { Name = "cs_new", Data = draft.Scene.Data }, scene => created = scene.Id, failures.Add);
        // The number stays 0 until the server has answered, and it is needed for the deletion.
        game.RunUntil(() => created > 0);
        Assert.Contains("cs_new", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);
        var isGone = false;
        client.Delete(created, _ => isGone = true, failures.Add);
        game.RunUntil(() => isGone);
        // Still the nine from before, so neither the creation nor the deletion has failed.
        Assert.Equal(9, failures.Count);
        Assert.Equal(table, File.ReadAllText(scenes.FirstFile));

        // What is written before it has gone to its file goes along.
        draft.Write([("DialogueName", "dlg_early")]);
        // Save returns before the text has gone out. What is written right after it must be in the
        // same save, or the draft would count as saved without it.
        game.Get<SceneSaver>().Save();
        draft.Write([("DialogueName", "dlg_written_on")]);
        game.RunUntil(() => !draft.IsChanged);
        Assert.Contains(scenes.Lines, line => line.Contains("dlg_written_on", StringComparison.Ordinal));

        // Whoever goes on to another one meanwhile finds that as its file has it.
        draft.Write([("DialogueName", "dlg_late")]);
        game.Get<SceneSaver>().Save();
        // The call to Save alone doesn't make the draft count as saved.
        Assert.True(draft.IsChanged);
        draft.Take(game.Get<SceneTables>().Find("cs_2102_post")!);
        game.RunUntil(() => scenes.Lines.Exists(line => line.Contains("dlg_late", StringComparison.Ordinal)));
        game.Seconds(1);
        // The answer to the late save belongs to the scene that was left. It must not make the one
        // now on the desk count as changed.
        Assert.False(draft.IsChanged);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_is_being_typed_can_be_taken_back()
    {
        using var game = SitAtDesk();
        var draft = game.Get<SceneDraft>();
        draft.Take(game.Get<SceneTables>().Find("cs_3005_post")!);
        draft.Chosen = draft.Scene.Data.Find(step => step.CommandName == "Wait");
        // The step was chosen in the draft directly and not by a tap, so the desk has to be told
        // to show it.
        Scenes.First<CutsceneEditorUI>()!.ShowSteps();
        game.Frames(2);
        var before = draft.Text;
        game.Tap("FieldDuration");
        game.Frames(2);
        game.Type("9");
        var typed = draft.Text;
        Assert.NotEqual(before, typed);
        // This brings up the question about unsaved work, and as long as it is open the undo key
        // must do nothing.
        game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        game.Seconds(1);
        Undo();
        Assert.Equal(typed, draft.Text); // the question lies over it
        game.Press(Key.Escape);
        game.Seconds(1);
        Undo();
        Assert.Equal(before, draft.Text);
        Assert.Empty(game.Errors);

        // Control and Z go down and up again, since a key left down could disturb the second undo.
        void Undo()
        {
            foreach (var isDown in (bool[])[true, false])
                game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Z, isDown, Repeated: false, Control: true));
            game.Frames(2);
        }
    }

    [Fact]
    public void Whoever_begins_a_new_scene_anew_keeps_the_view()
    {
        using var game = SitAtDesk(island: "Base");
        var (draft, camera, cell) = (game.Get<SceneDraft>(), game.Get<ICameraController>(), new Vector2I(12, 60));
        game.Tap("NewSceneButton");
        game.Frames(2);
        // The scene object is kept, because the end of the wait below is told by the draft holding
        // another one.
        var first = draft.Scene;
        camera.SetPositionAndZoom(cell, 0);
        game.Frames(2);
        game.Tap("NewSceneButton");
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit(); // leave it
        game.RunUntil(() => draft.Scene != first);
        var view = draft.Scene.GetStarterCommandInfo()!.Parameters.Values;
        // The starting step of the new scene holds the cell where the camera stood, not the one
        // where the island is first seen.
        Assert.Equal(("12", "60"), (view["CameraPosition.X"], view["CameraPosition.Y"]));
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

        // Before this the steps stand in a row as 1>3 3>4 4>5 5>2. The button takes 5 beside 4, so
        // both wait for 3 and the end waits for both.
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
        // Now the field says 4 alone, which is a step that comes earlier, so 5 goes behind it and
        // the row is restored.
        game.Type("4");
        game.Press(Key.Enter);
        game.Frames(2);
        Assert.Equal("1>3 3>4 4>5 5>2", LinksOf(draft.Scene));
        // The last step goes beside its neighbour again, so that the scene played and saved below
        // has branches.
        game.Tap("MoveStepButton");
        game.Frames(2);

        // People come together, and what comes next waits for all of them.
        var people = new SceneDraft();
        people.Begin("cs_people", default);
        foreach (var command in (string[])["ShowCharacter", "ShowCharacter", "Wait"]) people.AddBehindChosen(command);
        // The second arrival is put beside the first without being moved, so 3 and 4 both follow
        // the start and 5 waits for both.
        Assert.Equal("1>3 1>4 3>5 4>5 5>2", LinksOf(people.Scene));

        var played = new List<string>();
        // The listeners have to be there before the play button is tapped, or the first steps
        // would be missed.
        game.Get<SignalBus>().Subscribe<CutscenePlayFinishedSignal>(() => played.Add("End"));
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(signal => played.Add(signal.CutsceneCommandInfo.CommandName));
        game.Tap("PlaySceneButton");
        game.RunUntil(() => played.Contains("End"), 20);
        // The two steps side by side still start in the order of their numbers, and neither starts
        // before the pause.
        Assert.Equal(["Start", "Wait", "Nightfall", "ShakeCamera", "End"], played);

        game.Seconds(1);
        game.Get<IslandMaker>().Hear($"{ServerWords.Scenes} {scenes.Address}");
        game.Tap("SaveSceneButton");
        game.RunUntil(() => !draft.IsChanged);
        Assert.Contains("cs_new_by_night", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);

        // Behind the start a step can be added, but it can't be removed itself. The end allows
        // neither, and a step in between allows both.
        foreach (var (step, isOpen, canGo) in ((string, bool, bool)[])
            [("Step1", true, false), ("Step2", false, false), ("Step5", true, true)])
        {
            game.Tap(step);
            game.Frames(2);
            Assert.Equal((isOpen, canGo), (game.IsShown("NewCommand"), game.IsShown("RemoveStepButton")));
        }

        game.Seconds(0.5f); // no double click
        game.Tap("Step5"); // it no longer is chosen
        game.Frames(2);
        // No step is chosen any more, so this removes the whole scene. As it was saved, it has to
        // leave its file as well.
        game.Tap("RemoveStepButton");
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.RunUntil(() => draft.Scene.Name != "cs_new_by_night");
        Assert.DoesNotContain("cs_new_by_night", File.ReadAllText(scenes.FirstFile), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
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
        // A text is readable whole if it is drawn no more than one unit wider than its rectangle.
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
        // After Begin there are only the start and the end. The end is picked up now, because the
        // steps added next are put before it in the list.
        var end = draft.Scene.Data[1];
        for (var i = 0; i < 3; i++) draft.AddBehindChosen("Wait");
        (end.Id, draft.Scene.Data[1].Id, draft.Scene.Data[2].Id, draft.Scene.Data[3].Id) = (5, 2, 3, 4);
        // Links the renumbered steps into a plain row. The step at index i has the number i + 1,
        // waits for number i and leads to i + 2: at index 2 stands step 3, which waits for 2 and
        // leads to 4. The first waits for nothing and the last leads nowhere.
        foreach (var (i, one) in draft.Scene.Data.Index())
            (one.Requirements, one.NextCommands) = (i == 0 ? [] : [i], i == 4 ? [] : [i + 2]);
        var before = LinksOf(draft.Scene);

        draft.Chosen = draft.Scene.Data.Find(one => one.Id == step);
        Assert.Equal(links != null, draft.LetChosenFollow(after));
        // A refused move must leave the links exactly as they were.
        Assert.Equal(links ?? before, LinksOf(draft.Scene));
        if (links == null) return;

        // With one click it is behind its neighbours again, and out of the scene with another.
        draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps);
        draft.RemoveChosen();
        // Of five steps one is gone, and the other four make a row again, which has three links.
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
        // The only move on offer would be beside the first choice, and then the end would wait for
        // both. So none is offered, and writing the number by hand is refused as well.
        Assert.Null(draft.NextPlaceOfChosen);
        Assert.False(draft.LetChosenFollow("1"));
        Assert.Equal("1>3 3>4 4>2", LinksOf(draft.Scene));

        // Written in the file. Whichever goes, the other one still comes before the end.
        var (first, second) = (draft.Scene.Data[1], draft.Scene.Data[2]);
        (draft.Scene.Data[0].NextCommands, first.NextCommands, second.Requirements, second.NextCommands) = ([3, 4], [2], [1], [5]);
        // With this and the next line the scene has two branches, 1>3 3>2 and 1>4 4>5, each with
        // an end of its own.
        draft.Scene.Data[3].Requirements = [3];
        draft.Scene.Data.Add(new() { Id = 5, CommandName = CutsceneCommands.End, Requirements = [4] });
        draft.Chosen = second;
        draft.RemoveChosen();
        // The second end goes with the choice that led to it, since nothing else leads there.
        Assert.Equal("1>3 3>2", LinksOf(draft.Scene));
        draft.Undo();
        draft.Chosen = draft.Scene.Data.Find(step => step.Id == 4);
        Assert.True(draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps));
        // Step 4 now follows 3, so the end that 3 had is dropped and only number 5 remains.
        Assert.Equal("1>3 3>4 4>5", LinksOf(draft.Scene));
    }

    [Fact]
    public void A_click_on_the_island_keeps_a_misspelt_word_for_its_author_to_mend()
    {
        var draft = new SceneDraft();
        draft.Begin("cs", default);
        draft.AddBehindChosen("ShowCharacter");
        draft.Write([("CellX", "1"), ("Facng", "Left")]);
        // The click replaces CellX and adds CellY, as the keys of the command allow. "Facng" is
        // none of those keys, and it must be kept so that its author can still see and mend it.
        Assert.True(draft.Place(new(3, 4), SceneTables.KeysOf("ShowCharacter")));
        Assert.Equal(("3", "4", "Left"),
            (draft.Chosen!.Parameters.Values["CellX"], draft.Chosen.Parameters.Values["CellY"], draft.Chosen.Parameters.Values["Facng"]));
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
            // The text from before each change is kept, in order. Each change must really alter
            // it, or the number of undos below wouldn't match.
            texts.Add(draft.Text);
            change();
            Assert.NotEqual(texts[^1], draft.Text);
        }

        // A refused move must not be remembered. Otherwise the first undo below would bring back
        // the same text instead of the one before the last change.
        Assert.False(draft.LetChosenFollow("7")); // nothing has changed
        foreach (var before in texts.AsEnumerable().Reverse())
        {
            Assert.True(draft.Undo());
            Assert.Equal(before, draft.Text);
        }

        // Nothing is left to take back, and that is told by false and not by an error.
        Assert.False(draft.Undo());

        // Also one that has been saved, and comes back as the file has it now.
        draft.Chosen = draft.Scene.Data[0];
        draft.AddBehindChosen("Wait");
        draft.NoteSaved(draft.Text);
        // A second draft stands for the reading from the file and yields the same scene for the
        // first one to take.
        var saved = new SceneDraft();
        saved.Take(draft.Scene);
        draft.Remark = "Saved";
        // The scene taken equals the one that was saved, so the remark stays, and the step added
        // before the save can still be taken back.
        draft.Take(saved.Scene);
        Assert.Equal("Saved", draft.Remark);
        Assert.True(draft.Undo());
        Assert.Equal(texts[0], draft.Text);
        // After the undo the draft differs from this scene, so taking it is a real change: the
        // remark is cleared, and one undo leads back to the text from before.
        draft.Take(saved.Scene); // somebody has written it anew in its file
        Assert.Equal("", draft.Remark);
        Assert.True(draft.Undo());
        Assert.Equal(texts[0], draft.Text);
    }

    /// <summary>Each link stands at both of its ends.</summary>
    private static string LinksOf(CutsceneInfo scene)
    {
        // Links are gathered from the steps' NextCommands and compared with those from their
        // Requirements, so a link that is missing at one end fails here. Both are sorted, so the
        // order of the steps in the scene makes no difference to the result.
        var links = scene.Data.SelectMany(step => step.NextCommands.Select(next => $"{step.Id}>{next}")).Order().ToList();
        Assert.Equal(links, scene.Data.SelectMany(step => step.Requirements.Select(before => $"{before}>{step.Id}")).Order());
        return string.Join(' ', links);
    }
}
