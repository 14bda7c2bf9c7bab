/*
 * Checks how scenes are loaded, activated and unloaded, and how templates and their pools hand out
 * objects across them. A test usually defines scenes by name with a builder function, asks for a
 * load or unload, and then plays frames, since the request is carried out only there. Describe
 * puts a probe into a scene under construction, so that its callbacks land in the story of the
 * Stage; Polls watches a load from a routine as game code would.
 */
using System.Collections;

namespace BrindleCove.Tests.Engine.Objects;

public sealed class SceneTests
{
    [Fact]
    public void An_additive_load_waits_at_nine_tenths_and_leaves_the_active_scene_alone()
    {
        using var stage = new Stage();
        Scenes.Define("Map", b => b.New("map"));
        var active = Scenes.Active;
        var load = Scenes.Load("Map", LoadMode.Additive);
        load.AllowActivation = false;
        // However many frames pass, the load stays at 0.9 with nothing of the scene to be seen
        // until activation is allowed. After that, one frame is enough.
        stage.Game.Frames(5);

        Assert.Equal((0.9f, false, false), (load.Progress, load.IsDone, Scenes.IsLoaded("Map")));
        load.AllowActivation = true;
        stage.Game.Frames(1);
        Assert.Equal((1f, true, true), (load.Progress, load.IsDone, Scenes.IsLoaded("Map")));
        Assert.Same(active, Scenes.Active);
        // New objects go into the active scene, so an additive load must not change where they
        // land.
        Assert.Same(active, new SceneObject("new").Scene);
        Assert.Equal("Map", Scenes.Find("map")!.Scene.Name);
    }

    [Fact]
    public void A_load_is_done_once_everything_in_the_scene_has_started()
    {
        using var stage = new Stage();
        Scenes.Define("Preloader", b => b.New("preloader"));
        // The load is additive, so the active scene is still Preloader when main starts.
        Scenes.Define("Main", b => Describe(b, stage, "main").InOnStart = () => stage.NoteFrame($"in {Scenes.Active.Name}"));
        Scenes.Load("Preloader");
        stage.Game.Frames(1);
        Routine.Start(Polls(stage));
        stage.Game.Frames(3);

        // Both notes carry frame 2, with the start first: whoever waits for IsDone can rely on
        // everything in the scene having started, and loses no frame by waiting.
        Assert.Equal("main create, main enable, main start, in Preloader 2, loaded 2", stage.Story);
    }

    [Fact]
    public void What_a_new_scene_loads_begins_in_a_later_frame()
    {
        using var stage = new Stage();
        // Asks for the next scene while this one is still being built. Welcome must be finished
        // first, so it gets its enable and start before Main replaces it.
        Scenes.Define("Welcome", b => Describe(b, stage, "welcome").InOnCreate = _ => Scenes.Load("Main"));
        Scenes.Define("Main", b => Describe(b, stage, "main"));
        Scenes.Load("Welcome");
        stage.Game.Frames(2);

        Assert.Equal("welcome create, welcome enable, welcome start, welcome disable, welcome destroy, main create, main enable, main start",
            stage.Story);
    }

    [Fact]
    public void A_listener_that_fails_keeps_no_scene_from_being_built()
    {
        using var stage = new Stage();
        Scenes.Define("Main", b => Describe(b, stage, "main"));
        // Added first, so that its exception would keep the second listener from running if the
        // listeners were called as one.
        Scenes.ActiveChanged += (_, _) => throw new InvalidOperationException("no report");
        Scenes.ActiveChanged += (_, active) => stage.Note($"in {active.Name}");
        Scenes.Load("Main");
        stage.Game.Frames(1);

        // The change of the active scene is announced before anything in the new scene is created.
        Assert.Equal("in Main, main create, main enable, main start", stage.Story);
        Assert.Contains("no report", Assert.Single(stage.Game.Errors));
    }

    [Fact]
    public void A_scene_that_cant_be_built_is_never_reported_as_loaded()
    {
        using var stage = new Stage();
        Scenes.Define("Broken", _ => throw new InvalidOperationException("no ground"));
        Scenes.Define("Fine", _ => { });
        var (broken, fine) = (Scenes.Load("Broken", LoadMode.Additive), Scenes.Load("Fine", LoadMode.Additive));
        stage.Game.Frames(3);

        // Both loads were requested before a frame was played. The failed one never becomes done,
        // so code that waits on IsDone alone waits forever, while the one behind it goes through.
        Assert.Equal((false, true), (broken.IsDone, fine.IsDone));
        Assert.Contains("no ground", Assert.Single(stage.Game.Errors));
        stage.Add("later"); // and leaves nothing half open
        Assert.Equal("later create, later enable", stage.Story);
    }

    [Fact]
    public void An_unloaded_scene_is_gone_when_its_callback_runs_and_moved_objects_live_on()
    {
        using var stage = new Stage();
        Probe? moved = null;
        Scenes.Define("Map", b =>
        {
            Describe(b, stage, "left");
            moved = Describe(b, stage, "moved");
        });
        Scenes.Load("Map", LoadMode.Additive);
        stage.Game.Frames(1);
        // Takes the object out of Map, so the unload no longer reaches it.
        moved!.Object.KeepAcrossScenes();
        // By the time this runs, the objects of the scene have been destroyed and IsLoaded already
        // says False.
        Scenes.Unload("Map").Completed += () => stage.Note($"unloaded {Scenes.IsLoaded("Map")}");
        Tween.Delay(0.1f, () => stage.Note("tween"));
        stage.Game.Frames(10);

        Assert.EndsWith("left disable, left destroy, unloaded False, tween", stage.Story);
        Assert.True(moved.IsAlive());
    }

    [Fact]
    public void A_scene_that_comes_when_the_last_one_has_gone_is_the_active_one()
    {
        using var stage = new Stage();
        Scenes.Define("Old", _ => { });
        Scenes.Define("New", _ => { });
        Scenes.Load("Old");
        stage.Game.Frames(1);
        // An additive load normally leaves the active scene alone, but here Old goes in the same
        // frame, so New has to take over or new objects would have no scene.
        Scenes.Load("New", LoadMode.Additive);
        Scenes.Unload("Old");
        stage.Game.Frames(1);
        Assert.Equal("New", new SceneObject("something").Scene.Name);
    }

    [Fact]
    public void When_the_active_scene_goes_another_takes_its_place()
    {
        using var stage = new Stage();
        Scenes.Define("Main", _ => { });
        Scenes.Define("Map", _ => { });
        Scenes.Load("Main");
        Scenes.Load("Map", LoadMode.Additive);
        stage.Game.Frames(1);
        // Index 1 is Map, as scenes are listed in the order of loading. With Map made active, its
        // unload has to hand over to Main.
        Scenes.Active = Scenes.AllLoaded[1];
        Scenes.Unload("Map");
        stage.Game.Frames(1);
        Assert.Equal("Main", new SceneObject("something").Scene.Name);
    }

    [Fact]
    public void A_single_load_ends_all_others_before_the_new_scene_is_built()
    {
        using var stage = new Stage();
        Scenes.Define("Old", b => Describe(b, stage, "old"));
        Scenes.Define("New", b => Describe(b, stage, "new"));
        Scenes.Load("Old");
        // One definition can be loaded twice and gives two scenes; the single load later has to
        // end both.
        Scenes.Load("Old", LoadMode.Additive);
        stage.Game.Frames(1);
        stage.Note("-");
        // Added after Old has loaded, so only the change to New is noted. The name of the old
        // scene can still be read although its objects are gone.
        Scenes.ActiveChanged += (before, after) => stage.Note($"{before.Name} to {after.Name}");
        // Lets the scene's clock run on, so that the 0 checked at the end shows that it was set
        // back by the load.
        stage.Game.Seconds(1);
        Scenes.Load("New");
        stage.Game.Frames(1);

        Assert.EndsWith(
            "-, old disable, old destroy, old disable, old destroy, Old to New, new create, new enable, new start", stage.Story);
        Assert.Equal(0, Time.SceneNow);
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void Objects_from_a_pool_are_enabled_and_disabled_but_made_only_once()
    {
        using var stage = new Stage();
        var template = new Template<Probe>("bush", b =>
        {
            var probe = b.New<Probe>("x");
            probe.Stage = stage;
            probe.Transform.LocalScale = new(2);
            return probe;
        });
        template.PreparePool(cullAbove: 1);
        var first = template.Spawn(position: new(5, 0, 0));
        first.Transform.LocalScale = Vector3.Zero;
        first.Object.SetActive(false);
        template.Despawn(first);
        // Giving it back twice must not put it into the pool twice, or the next two spawns would
        // both return first.
        template.Despawn(first);
        var again = template.Spawn();
        var second = template.Spawn();

        Assert.Same(first, again);
        Assert.NotSame(first, second);
        Assert.Equal((Scenes.Active, Scenes.Active), (again.Object.Scene, second.Object.Scene)); // and not the one that the pool lies in
        // Position, scale and name are again those of the template, whatever the last user did to
        // them.
        Assert.Equal((Vector3.Zero, new Vector3(2), "bush"),
            (again.Transform.LocalPosition, again.Transform.LocalScale, again.Object.Name));
        // There is one disable only: first had already been switched off by hand when it was given
        // back.
        Assert.Equal("bush create, bush enable, bush disable, bush enable, bush create, bush enable", stage.Story);

        var third = template.Spawn();
        template.Despawn(first);
        // First already fills the one place that cullAbove allows, so second is destroyed instead
        // of kept.
        template.Despawn(second);
        stage.Game.Frames(1);
        Assert.Equal((true, false), (first.IsAlive(), second.IsAlive()));
        // While at rest, first lies below an object of the pool, and ending that ends first too.
        // The pool must notice the loss, neither counting it against its limit nor handing it out.
        first.Object.Transform.Parent!.Object.DestroyNow();
        template.Despawn(third); // there is room for it again
        stage.Game.Frames(1);
        Assert.Same(third, template.Spawn());
        Assert.NotSame(first, template.Spawn());
    }

    [Fact]
    public void A_pool_that_makes_more_ahead_than_it_may_keep_comes_to_an_end()
    {
        using var stage = new Stage();
        // Asks for three ahead but lets only one be kept. The lower limit wins, and filling up
        // must not go on forever to replace what is culled.
        new Template<Transform>("bush", b => b.New("x").Transform).PreparePool(madeAhead: 3, cullAbove: 1);
        stage.Game.Frames(1);
        Assert.Single(Scenes.All<Transform>(inactive: true), transform => transform.Object.Name == "bush");
    }

    [Fact]
    public void A_rectangle_from_a_pool_is_tied_to_its_new_parent_as_it_was_built()
    {
        using var stage = new Stage();
        var (small, large) = (new SceneObject("small").Add<RectTransform>(), new SceneObject("large").Add<RectTransform>());
        (small.SizeDelta, large.SizeDelta) = (new(100, 100), new(400, 400));
        var template = new Template<Image>("icon", b =>
        {
            var icon = b.New<Image>("x");
            var rect = (RectTransform)icon.Transform;
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (Vector2.One, Vector2.One, new(-10, 0));
            return icon;
        });
        var icon = template.Spawn(small);
        // The anchor at (1, 1) is the upper right corner, 50 from the centre of a square of 100.
        // With the offset of -10 that gives (40, 50); below the square of 400 it is (200 - 10,
        // 200) = (190, 200).
        Assert.Equal(new(40, 50, 0), icon.Transform.LocalPosition);
        icon.Transform.LocalPosition = Vector3.Zero;
        template.Despawn(icon);

        Assert.Same(icon, template.Spawn(large));
        Assert.Equal(new(190, 200, 0), icon.Transform.LocalPosition);
        template.Despawn(icon);
        // A position passed to Spawn takes precedence over the anchored one of the template.
        Assert.Equal(new(50, 60, 0), template.Spawn(large, new(50, 60, 0)).Transform.Position);
    }

    [Fact]
    public void Nothing_comes_to_life_once_the_game_quits()
    {
        // Disposed by hand further down, since the story is read only after the end of the game.
        var stage = new Stage();
        var template = new Template<BoxCollider>("spark", b => b.New<BoxCollider>("x"));
        var spark = template.Spawn();
        // An object made while the game is ending is dead from the start, and its probe notes
        // nothing, not even its creation.
        stage.Add("last").InOnDestroy = () => stage.Note($"late {stage.Add("late").IsAlive()}");
        App.Quit();
        stage.Game.Frames(1);
        template.Despawn(spark); // there was no place to rest yet
        stage.Dispose();

        Assert.Equal("last create, last enable, last start, last disable, last destroy, late False", stage.Story);
        Assert.Empty(stage.Game.Errors);
    }

    /// <summary>
    /// The stage is set after New has returned and yet "create" is noted, because objects in a
    /// builder come to life only once the builder function is done. Callers can therefore still set
    /// any hook on the returned probe, even InOnCreate.
    /// </summary>
    private static Probe Describe(SceneBuilder builder, Stage stage, string name)
    {
        var probe = builder.New<Probe>(name);
        probe.Stage = stage;
        return probe;
    }

    private static IEnumerator Polls(Stage stage)
    {
        var load = Scenes.Load("Main", LoadMode.Additive);
        while (!load.IsDone) yield return null;
        stage.NoteFrame("loaded");
    }
}
