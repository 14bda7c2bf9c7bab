/*
 * Checks the step fields of the scene designer: what a new step is filled with, what its lists
 * offer, where the camera looks when the island changes, and that people are put only on cells
 * where they can walk. Tests sit at the desk and add steps through the "NewCommand" list with Add,
 * then read the result from draft.Chosen. Add and Choose let two frames pass, since a choice
 * reaches the draft only through the running game. One test needs no game and works on a bare
 * SceneDraft.
 */
using System.Globalization;
using BrindleCove.ContentTools.Serving;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.StoryScenes;
using static BrindleCove.Tools.Tests.Designer.DesignerDesk;

namespace BrindleCove.Tools.Tests.Designer;

/// <summary>What a step says at first, what can be chosen for it, and where people can stand.</summary>
public sealed class SceneStepTests
{
    [Fact]
    public void A_new_step_brings_people_ashore_and_offers_what_they_can_say()
    {
        using var game = SitAtDesk();
        var draft = game.Get<SceneDraft>();
        game.Tap("NewSceneButton");
        var map = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions;
        // A new step would take the cell in view, where nobody can stand, so it has to look for
        // another one.
        game.Get<ICameraController>().SetPositionAndZoom(map.MapRect.Position, 0); // there is only sea
        game.Frames(2);
        Add(game, "ShowCharacter");
        var place = PlaceOf(draft.Chosen!);
        Assert.False(game.Get<MetaManager>().HasMetaType(map.Index, place, MetaType.NavigationBlock), $"{place}");
        // The start has number 1 and the end number 2, so the first step added is number 3.
        Assert.Equal(["Step 3 lacks \"Character\"."], game.Get<SceneTables>().FindMissingWords(draft.Scene)); // or nobody came, unexplained

        Add(game, "Dialogue");
        Assert.Contains("dlg_20101_choir", ListOf("FieldDialogueName").Options);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Another_island_is_seen_where_its_first_scene_begins()
    {
        using var game = SitAtDesk();
        game.Tap("UnloadButton");
        game.Frames(2);
        game.Tap("IslandBramsDen");
        game.RunUntil(() => game.Get<MapLoadManager>() is { IsChangingMap: false } maps && maps.GetActiveMapIndex() == "BramsDen");
        game.Seconds(2);
        // The draft has moved on to a scene of the other island by now, and the camera must stand
        // on the cell that its starting step names.
        var start = game.Get<SceneDraft>().Scene.GetStarterCommandInfo()!.Parameters;
        Assert.Equal(new(start.GetIntParam(StepKey.CameraX), start.GetIntParam(StepKey.CameraY)),
            game.Get<ICameraController>().CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);
    }

    /// <summary>It is loaded anew, and was seen where its author had looked on the other island: perhaps at the sea.</summary>
    [Fact]
    public void An_island_chosen_while_another_was_made_anew_is_seen_where_it_begins()
    {
        using var game = SitAtDesk();
        var (first, maker, tables) = (game.Get<MapLoadManager>(), game.Get<IslandMaker>(), game.Get<SceneTables>());
        // The view doesn't follow a scene that belongs to both.
        game.Get<SceneDraft>().Take(tables.Find(tables.NamesFor("TreasureIsland").Intersect(tables.NamesFor("BramsDen")).First())!);
        game.Tap("UnloadButton");
        maker.Hear($"{ServerWords.Made} processed_map_treasureisland");
        maker.Hear(ServerWords.Done);
        // Only two frames pass, so the loading is still under way when the other island is chosen.
        game.Frames(2);
        game.Tap("IslandBramsDen");
        // Another MapLoadManager shows that the game was loaded anew and didn't merely change its
        // island.
        game.RunUntil(() => game.IsInMainScene && game.Get<MapLoadManager>() is var maps && maps != first
            && maps.GetActiveMapIndex() == "BramsDen");
        game.Seconds(2);
        // The scene belongs to both islands and doesn't lead the view, so the map's own first view
        // has to.
        Assert.Equal(game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!.Cell,
            game.Get<ICameraController>().CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_is_sent_into_a_house()
    {
        using var game = SitAtDesk(island: "Base");
        var (draft, camera) = (game.Get<SceneDraft>(), game.Get<ICameraController>());
        game.Tap("NewSceneButton");
        var house = game.Get<IMapPlacementDataManager>().FindMapItem("Base", "RestorableBuilding_Lighthouse_1_1")!.Rect;
        // One cell in from the corner of the house, so the view and the later click both aim
        // inside it.
        var inside = house.Position + new Vector2I(1, 1);
        camera.SetPositionAndZoom(inside, 0);
        game.Frames(2);
        Add(game, "ShowCharacter");
        Assert.False(house.Contains(PlaceOf(draft.Chosen!)), $"{PlaceOf(draft.Chosen!)}");

        var before = draft.Text;
        var click = camera.GetCamera().WorldToScreen(CellPlaces.CenterOf(inside));
        // Press and release at one spot make a click, which normally places the chosen step.
        // Inside the house it must leave the text as it was.
        foreach (var isDown in (bool[])[true, false])
        {
            game.Loop.Window.Report(new PlatformEvent.MouseButton(0, isDown, click));
            game.Frames(2);
        }

        Assert.Equal(before, draft.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void In_all_scenes_people_stand_where_they_can_walk_on()
    {
        using var game = SitAtDesk(island: "Base");
        var (scenes, navigation) = (game.Get<SceneTables>(), game.Get<INavigationManager>());
        // Distinct drops repeated entries, and only steps whose keys are for people have a cell to
        // check. Each place keeps its scene's own island, because navigation is asked about that
        // one and not about the loaded "Base".
        var places =
            from scene in game.Get<QuestScenes>().All.Distinct()
            from step in scenes.Find(scene.Name)!.Data
            where SceneTables.IsForPeople(SceneTables.KeysOf(step.CommandName))
            select (scene.Island, scene.Name, step.Id, Place: PlaceOf(step));
        // Assert.All goes through all the places before it fails, so one run names each bad step
        // with its island and scene.
        Assert.All(places, place => Assert.True(navigation.IsPositionNavigatable(place.Island, place.Place), $"{place}"));
    }

    [Fact]
    public void Whoever_was_chosen_for_a_fade_can_be_taken_out_again()
    {
        using var game = SitAtDesk();
        var draft = game.Get<SceneDraft>();
        game.Tap("NewSceneButton");
        game.Frames(2);
        Add(game, "CutsceneFade");
        // Somebody is chosen first and then the empty option, which has to take them out of the
        // step again.
        foreach (var somebody in (string[])["Tobo", ""])
        {
            Choose(game, "FieldCharacter", somebody);
            Assert.Equal(somebody, draft.Chosen!.Parameters.GetOptionalParam(StepKey.Character, ""));
        }

        Add(game, "HideCharacter"); // which needs somebody
        Choose(game, "FieldCharacter", "Tobo");
        // A step that can't do without a character has no empty option to go back to.
        Assert.DoesNotContain("", ListOf("FieldCharacter").Options);
    }

    /// <summary>Else it would wait for the beginning, too, and could no longer be put beside the step before it.</summary>
    [Fact]
    public void What_comes_after_a_step_that_was_moved_waits_for_nothing_else()
    {
        var draft = new SceneDraft();
        draft.Begin("cs", default);
        draft.AddBehindChosen("MoveCamera");
        // The numbers are 3 for this step, 4 for "Wait" and 5 for "ShakeCamera". At the end 3
        // stands behind 4, and 5 may wait for 3 alone, without a link to the start that 3 has
        // left.
        var moved = draft.Chosen!;
        draft.AddBehindChosen("Wait");
        Assert.True(draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps)); // beside it
        draft.Chosen = moved;
        draft.AddBehindChosen("ShakeCamera");
        var after = draft.Chosen!;
        draft.Chosen = moved;
        Assert.Equal("Behind Wait", draft.NextPlaceOfChosen!.Value.Text);
        Assert.True(draft.LetChosenFollow(draft.NextPlaceOfChosen!.Value.Steps));
        Assert.Equal([moved.Id], after.Requirements);
    }

    /// <summary>
    /// Reads the cell from the step's raw words and throws if one is missing or no whole number.
    /// The invariant culture keeps the reading independent of the machine's settings.
    /// </summary>
    private static Vector2I PlaceOf(CutsceneCommandInfo step) => new(
        int.Parse(step.Parameters.Values[StepKey.CellX], CultureInfo.InvariantCulture),
        int.Parse(step.Parameters.Values[StepKey.CellY], CultureInfo.InvariantCulture));

    private static void Add(TestGame game, string command) => Choose(game, "NewCommand", command);

    private static void Choose(TestGame game, string list, string option)
    {
        // The list is looked up by name for each use, since the fields shown depend on the chosen
        // step. The frames afterwards let the draft take the choice before the caller reads it.
        ListOf(list).Value = ListOf(list).Options.IndexOf(option);
        game.Frames(2);
    }

    /// <summary>
    /// Single throws when no list or more than one has the name, so a field shown twice ends the
    /// test.
    /// </summary>
    private static Dropdown ListOf(string name) => Scenes.All<Dropdown>().Single(list => list.Object.Name == name);
}
