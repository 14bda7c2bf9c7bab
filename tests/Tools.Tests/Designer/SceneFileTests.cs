/*
 * Drives the scene designer inside a running game and checks that unsaved scenes and painted tiles
 * survive closing, Escape, foreign edits of the scene file, rebuilt islands and content tools that
 * break off. A test sits down with SitAtDesk, puts a scene into the SceneDraft or begins a new
 * one, and often plays the content tools itself by passing their words to IslandMaker.Hear.
 * Reactions come frames later, so the game has to be advanced with Frames, Seconds or RunUntil
 * before an assertion means something. The outcome is read from the draft's Remark and IsChanged,
 * from the open ConfirmationPopup and from game.Errors.
 */
using BrindleCove.ContentTools.Serving;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.StoryScenes;
using static BrindleCove.Tools.Tests.Designer.DesignerDesk;

namespace BrindleCove.Tools.Tests.Designer;

/// <summary>Nobody loses what they or others have written.</summary>
public sealed class SceneFileTests
{
    /// <summary>Somebody else's file can't be made, and stays so in each round.</summary>
    [Fact]
    public void The_plate_says_that_a_scene_is_saved_whatever_else_cannot_be_made()
    {
        using var game = SitAtDesk();
        var plate = Scenes.First<IslandPlate>()!.StateText;
        // The failure is heard first and never withdrawn, so the remark set below has to show
        // although the failure still stands.
        game.Get<IslandMaker>().Hear(ServerWords.Failed);
        game.Frames(2);
        Assert.Contains("Not made", plate.Text, StringComparison.Ordinal);
        game.Get<SceneDraft>().Remark = "Saved 12:03:10";
        game.Frames(2);
        Assert.Contains("Saved 12:03:10", plate.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// The user stays twice by the green button and leaves the third time by the red one. Both
    /// tools are tried because each keeps its unsaved work elsewhere: a scene in the draft, or a
    /// tile painted on the island.
    /// </summary>
    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void A_window_with_unsaved_work_asks_each_time_before_it_closes(string tool)
    {
        using var game = WorkAtDesk(tool);
        for (var i = 0; i < 2; i++)
        {
            Close();
            Scenes.First<ConfirmationPopup>()!.GreenButton.OnSubmit();
            // The answered question needs this second to go, so that the next round finds a new
            // one.
            game.Seconds(1);
        }

        Close();
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.RunUntil(() => game.Loop.Loop.IsQuitting);
        Assert.Empty(game.Errors);

        // Minimizes the window and then asks twice to close it. After each request the game must
        // still run and the window must be visible again, so a second request while the question
        // is open is no answer to it.
        void Close()
        {
            game.Loop.Window.Minimize();
            for (var click = 0; click < 2; click++) // a double click, out of habit
            {
                game.Loop.Window.Report(new PlatformEvent.QuitRequested());
                game.Seconds(0.5f);
                Assert.Equal((false, false), (game.Loop.Loop.IsQuitting, game.Loop.Window.IsMinimized)); // or nobody saw the question
            }
        }
    }

    /// <summary>
    /// Escape first asks to leave, which brings up the question, and then dismisses that question.
    /// The second round shows that a dismissal isn't remembered as consent.
    /// </summary>
    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void Escape_does_not_call_unsaved_work_saved(string tool)
    {
        using var game = WorkAtDesk(tool);
        for (var i = 0; i < 2; i++)
        {
            game.Press(Key.Escape);
            game.Seconds(1);
            Assert.Equal("Not saved", ((ConfirmationPopupData)Scenes.First<ConfirmationPopup>()!.Data).Title);
            game.Press(Key.Escape); // they stay
            game.Seconds(1);
            Assert.False(game.Get<PopupManager>().IsOpen<ConfirmationPopup>());
        }

        game.Press(Key.Escape);
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.RunUntil(() => game.Loop.Loop.IsQuitting);
        Assert.Empty(game.Errors);
    }

    /// <summary>That comes as two requests at once.</summary>
    [Fact]
    public void Whoever_ends_the_session_is_obeyed_in_spite_of_unsaved_work()
    {
        using var game = SitAtDesk();
        // A scene that was only just begun already counts as unsaved work.
        game.Tap("NewSceneButton");
        game.Seconds(1);
        // No frame passes between the two requests. That sets them apart from the double click
        // above, where half a second lies between them and the question holds the window.
        for (var i = 0; i < 2; i++) game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        game.RunUntil(() => game.Loop.Loop.IsQuitting, 1);
    }

    /// <summary>
    /// A foreign change has to survive a rebuilt island and a dismissed question. Only the red
    /// button gives up the draft for what the file holds.
    /// </summary>
    [Fact]
    public void Nobody_writes_over_what_somebody_else_has_changed_in_the_file()
    {
        using var game = SitAtDesk();
        var (draft, maker) = (game.Get<SceneDraft>(), game.Get<IslandMaker>());
        draft.Take(game.Get<SceneTables>().Find("cs_2108_post")!);
        // This sets what the draft takes for the text in its file. The tables hold another text,
        // so the next reading looks like somebody else's change, and the draft itself counts as
        // changed as well.
        draft.NoteSaved("As it was before somebody else wrote there");
        // Once the collections are reported as made, the tables are compared with the draft in a
        // later frame. Hence the wait for the remark.
        maker.Hear($"{ServerWords.Made} collections");
        game.RunUntil(() => draft.Remark == "Changed in the file", maxSeconds: 1);
        // The draft fetched above is used on after the island has been loaded again, so the same
        // object has to outlive that loading.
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

    /// <summary>Somebody has renamed it there. The next "Save" would write it again beside the renamed one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_that_its_file_has_no_more_leaves_the_desk(bool isChanged)
    {
        using var game = SitAtDesk();
        var (draft, tables) = (game.Get<SceneDraft>(), game.Get<SceneTables>());
        // The steps of a known scene under a name that the tables lack stand for a scene that was
        // renamed in its file.
        draft.Take(new() { Name = "cs_2108_former", Data = tables.Find("cs_2108_post")!.Data });
        // With false the property stays as it is, with true it is flipped, so only the second case
        // has unsaved work.
        draft.Scene.ComesBeforeRewards ^= isChanged;
        game.Get<IslandMaker>().Hear($"{ServerWords.Made} collections");
        // An unchanged draft leaves by itself. A changed one stays with a remark until its author
        // presses "Save" and gives it up.
        if (isChanged)
        {
            game.RunUntil(() => draft.Remark == "Changed in the file", maxSeconds: 1);
            game.Tap("SaveSceneButton");
            game.Seconds(1);
            Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit(); // the file's
        }

        // It is left open which scene follows, as long as the tables know its name.
        game.RunUntil(() => tables.Find(draft.Scene.Name) != null, maxSeconds: 1);
        Assert.Empty(game.Errors);
    }

    /// <summary>Tables may be read that were made before the last save.</summary>
    [Fact]
    public void A_change_in_the_file_that_was_none_is_forgotten()
    {
        using var game = SitAtDesk();
        var (draft, maker, inFile) = (game.Get<SceneDraft>(), game.Get<IslandMaker>(), game.Get<SceneTables>().Find("cs_2108_post")!);
        draft.Take(inFile);
        // The tables lag behind here: they don't hold the noted text yet, so reading them looks
        // like a foreign change.
        draft.NoteSaved("What the next tables will hold");
        maker.Hear($"{ServerWords.Made} collections");
        game.RunUntil(() => draft.Remark == "Changed in the file", maxSeconds: 1);
        // Now the noted text is the one in the tables, so the next reading finds no difference and
        // takes the remark back.
        draft.NoteSaved(SceneDraft.TextOf(inFile));
        // An own change is made before that reading. IsChanged at the end shows that the remark
        // went while the author's work stayed, and that the draft wasn't simply replaced by the
        // file's scene.
        draft.Scene.ComesBeforeRewards ^= true;
        maker.Hear($"{ServerWords.Made} collections");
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
        var rightly = start.Parameters;
        // CameraX is meant to be a whole cell, and "12.5" is none. The scene must still come to
        // the desk and show its first step, or nobody could mend it there.
        start.Parameters = CutsceneCommandParameters.Of((StepKey.CameraX, "12.5"), (StepKey.CameraY, 3), (StepKey.CameraZoom, 0.3));
        choice.Value = choice.Options.IndexOf("cs_2108_post");
        // The misspelt parameters have to stand until the choice has been taken up, so they are
        // put back only after these frames.
        game.Frames(2);
        start.Parameters = rightly; // other tests have the same tables
        Assert.Equal("cs_2108_post", game.Get<SceneDraft>().Scene.Name);
        game.Tap("Step1");
        game.Frames(2);
        Assert.Equal("1 Start", Scenes.First<SceneStepFields>()!.NameText.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The chosen step is exchanged for the file's version while its field has the focus. What is
    /// typed next must reach the new step, and the other cell must come from the file, not from
    /// what the field showed before.
    /// </summary>
    [Fact]
    public void Whoever_writes_on_after_a_change_in_the_file_keeps_it()
    {
        using var game = SitAtDesk();
        var (draft, fields) = (game.Get<SceneDraft>(), Scenes.First<SceneStepFields>()!);
        draft.Take(game.Get<SceneTables>().Find("cs_2102_post")!);
        // The step object is kept so that the wait below can tell when the draft holds another one
        // in its place.
        var former = draft.Chosen = draft.Scene.Data.Find(step => step.CommandName == "MoveCharacter")!;
        var (x, y) = (former.Parameters.Values["CellX"], former.Parameters.Values["CellY"]);
        draft.Write(former.Parameters.Values.Select(pair => (pair.Key, pair.Key == "CellY" ? "3" : pair.Value)).ToList());
        // With its own text noted as saved, the draft has no unsaved work, so the differing tables
        // may replace it without a question.
        draft.NoteSaved(draft.Text); // it stood there until somebody wrote the other cell
        fields.Show();
        BeginToWrite();
        game.Get<IslandMaker>().Hear($"{ServerWords.Made} collections");
        game.RunUntil(() => draft.Chosen != former, maxSeconds: 1);

        BeginToWrite();
        game.Type("5");
        // The 5 is added to the X that the file has, so 12 would become 125. CellY is the file's
        // value again and no longer the "3" written above.
        Assert.Equal((x + "5", y), (draft.Chosen!.Parameters.Values["CellX"], draft.Chosen.Parameters.Values["CellY"]));
        Assert.Empty(game.Errors);

        // The frames before let the fields follow the draft, and those after let the focus settle.
        // Single throws unless exactly one field has this name, so a leftover field would be
        // noticed.
        void BeginToWrite()
        {
            game.Frames(2);
            Scenes.All<InputField>().Single(field => field.Object.Name == "FieldCellX").Focus();
            game.Frames(2);
        }
    }

    /// <summary>The rest of the word would go to nobody.</summary>
    [Fact]
    public void An_island_that_is_made_anew_waits_until_whoever_types_has_done_so()
    {
        using var game = SitAtDesk();
        // The map object is kept because a rebuilt island has the same name but another object.
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        game.Tap("NewSceneButton");
        game.Frames(2);
        game.Loop.Type("cs_2102");
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        // Hearing that the making is done would otherwise load the island again, as in
        // MakeIslandAnew. Here two seconds pass without it, since the name is only half typed.
        game.Seconds(2);
        game.Loop.Type("_bonfire");
        game.Seconds(2);
        Assert.Equal((map, "cs_2102_bonfire"), (game.Get<MapLoadManager>().GetActiveMap(), game.Get<SceneDraft>().Scene.Name));
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map); // still in the field
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The new scene gets the name of one that the tables already have. Removing it must leave that
    /// name among the choices, where it still stands for the other scene.
    /// </summary>
    [Fact]
    public void A_new_scene_that_goes_takes_no_other_of_its_name_along()
    {
        using var game = SitAtDesk();
        game.Tap("NewSceneButton");
        game.Frames(2);
        game.Type("cs_2108_post");
        game.Tap("Step1"); // it was chosen, and no longer is
        game.Frames(2);
        // While no step is chosen, this button offers to remove the scene instead.
        game.Tap("RemoveStepButton");
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Seconds(1);
        Assert.Contains("cs_2108_post", Scenes.First<CutsceneEditorUI>()!.Choice.Options);
        Assert.Empty(game.Errors);
    }

    /// <summary>Long before the tables bring it, or there would be two of them after the next correction.</summary>
    [Fact]
    public void A_new_scene_has_its_name_for_good_as_soon_as_it_is_saved()
    {
        // Declared before the game and therefore disposed after it, so the server outlives the
        // game that calls it.
        using var scenes = new ServedScenes();
        using var game = SitAtDesk(scenes);
        var (draft, choice) = (game.Get<SceneDraft>(), Scenes.First<CutsceneEditorUI>()!.Choice);
        game.Tap("NewSceneButton");
        game.Frames(2);
        game.Type("cs_2102_bot");
        game.Get<IslandMaker>().Hear($"{ServerWords.Scenes} {scenes.Address}");
        game.Get<SceneSaver>().Save();
        // The save is still under way. The name it was sent with wins: the draft returns to it,
        // the list offers it, and the field for the name is gone.
        draft.Scene.Name = "cs_2102_boot"; // its author types on
        game.RunUntil(() => !draft.IsNew);
        game.Frames(2);
        Assert.Equal(("cs_2102_bot", "cs_2102_bot", false),
            (draft.Scene.Name, choice.Options[choice.Value], game.IsShown("SceneName")));
        Assert.False(draft.IsChanged);
        Assert.Empty(game.Errors);
    }

    /// <summary>They come again with the first attempt. Else the work would be lost with the window.</summary>
    [Fact]
    public void A_scene_can_still_be_saved_when_the_content_tools_have_broken_off()
    {
        using var scenes = new ServedScenes();
        using var game = SitAtDesk(scenes);
        var (draft, maker) = (game.Get<SceneDraft>(), game.Get<IslandMaker>());
        game.Tap("NewSceneButton");
        game.Frames(2);
        maker.Hear($"{ServerWords.Scenes} http://127.0.0.1:1");
        // With this word the maker takes the tools for broken off, so the save below reaches
        // nobody and must leave a mistake instead of an error.
        maker.Hear("end");
        game.Get<SceneSaver>().Save();
        // Assert.Single demands exactly one mistake and returns it for the check of its words.
        Assert.Contains("Try again", Assert.Single(maker.Mistakes), StringComparison.Ordinal);
        maker.Hear($"{ServerWords.Scenes} {scenes.Address}");
        game.Get<SceneSaver>().Save();
        game.RunUntil(() => !draft.IsChanged);
        Assert.Empty(game.Errors);
    }

    /// <summary>What breaks off at once would do so for ever, and keep the whole computer busy.</summary>
    [Fact]
    public void Content_tools_come_again_only_if_they_have_lasted()
    {
        using var game = SitAtDesk();
        var maker = game.Get<IslandMaker>();
        // The first end is forgiven although no time has passed. The second comes 5 seconds after
        // it and counts as breaking off again, and the third is forgiven after 61 seconds. Each
        // round builds on the one before, so their order matters.
        foreach (var (seconds, told) in ((int, string)[])[(0, "again in a moment"), (5, "broke off again"), (61, "again in a moment")])
        {
            game.Seconds(seconds);
            maker.Hear("end");
            Assert.Contains(told, Assert.Single(maker.Mistakes), StringComparison.Ordinal);
        }
    }

    /// <summary>Something is in no file yet.</summary>
    private static TestGame WorkAtDesk(string tool)
    {
        // The game isn't disposed here, because it passes to the caller, who holds it with a using
        // declaration.
        var game = SitAtDesk(tool: tool);
        if (tool == DesignerTool.Scenes)
        {
            game.Tap("NewSceneButton");
            game.Frames(2);
            game.Press(Key.Escape); // its name can wait
        }
        else
        {
            var brush = game.Get<IslandBrush>();
            brush.Tile = new MetaTile(MetaType.NotInteractable);
            // If the brush painted nothing, there would be no unsaved work and the callers would
            // test nothing.
            Assert.True(brush.Paint(game.Get<OpenIslandLayers>().Root!, new(1, 1)));
        }

        game.Seconds(1);
        return game;
    }

    /// <summary>
    /// Reports the island as made and waits until the main scene shows a map object other than the
    /// former one. MapLoadManager is fetched again in each check because the loading brings a new
    /// one, and the pattern passes over the time in which no map is active.
    /// </summary>
    private static void MakeIslandAnew(TestGame game)
    {
        var (map, maker) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>());
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>().GetActiveMap() is { } now && now != map);
        game.Seconds(2);
    }
}
