/*
 * Pins down when scene objects are created, enabled, started, updated, disabled and destroyed, and
 * how lookup, parenting and transforms behave. The life cycle rows in Cases share one runner,
 * An_object: it plays a row on a new Stage, where probes and the row itself add notes to a single
 * story, and then compares that story as a whole. Order therefore matters as much as content, and
 * a callback too many fails a row just like one too few. The tests after it build small trees by
 * hand and check results directly, with a Stage open around them.
 */
namespace BrindleCove.Tests.Engine.Objects;

public sealed class ObjectTests
{
    /// <summary>
    /// A row holds its title, the play and the expected story, whose notes are joined by commas.
    /// Probes note create, enable, start, disable and destroy by themselves, but not updates, so a
    /// row that cares about updates hooks InOnUpdate. NoteFrame adds the number of the frame,
    /// counted from 1.
    /// </summary>
    public static TheoryData<string, Action<Stage>, string> Cases => new()
    {
        {
            "is created and enabled inside the call that makes it, and starts later with what was set meanwhile",
            stage =>
            {
                var probe = stage.Add("a");
                // The hook is set only after Add has returned, yet it runs, because the start
                // waits for the first frame. That gap lets a caller hand data to a new component.
                probe.InOnStart = () => stage.NoteFrame("data");
                stage.Note("returned");
                stage.Game.Frames(1);
            },
            "a create, a enable, returned, a start, data 1"
        },
        {
            "starts in the frame in which a routine makes it",
            stage =>
            {
                var maker = stage.Add("maker");
                maker.InOnUpdate = () =>
                {
                    // The hook clears itself first, so that one object is made however many frames
                    // are played.
                    maker.InOnUpdate = null;
                    stage.Add("a").InOnStart = () => stage.NoteFrame("at");
                };
                stage.Game.Frames(1);
            },
            "maker create, maker enable, maker start, a create, a enable, a start, at 1"
        },
        {
            "hidden in its creation is neither enabled nor started",
            stage =>
            {
                // The hook has to go in through Add, since creation is over by the time Add
                // returns.
                stage.Add("a", inOnCreate: probe => probe.Object.SetActive(false));
                stage.Game.Frames(2);
            },
            "a create"
        },
        {
            "destroyed in its creation is neither enabled nor started, but told of its end",
            stage =>
            {
                // Add runs while the text is being put together, so "a create" comes before "alive
                // True". Destroy only marks the object, which is why it still counts as alive
                // here. There is no "a disable" in the story because it was never enabled.
                stage.Note($"alive {stage.Add("a", inOnCreate: probe => probe.Object.Destroy()).IsAlive()}");
                stage.Game.Frames(2);
            },
            "a create, alive True, a destroy"
        },
        {
            "inactive at birth is created, and begins when it is switched on",
            stage =>
            {
                var parent = new SceneObject("parent");
                // The child's own switch stays on. It is held back only by its parent, so
                // switching the parent on is enough to enable it.
                parent.SetActive(false);
                stage.Add("a", parent.Transform);
                stage.Game.Frames(1);
                stage.Note("on");
                parent.SetActive(true);
                stage.Game.Frames(1);
            },
            "a create, on, a enable, a start"
        },
        {
            "marked to be destroyed lives on until the end of the frame, then all of it goes, parents first",
            stage =>
            {
                var parent = stage.Add("parent");
                var child = stage.Add("child", parent.Transform);
                parent.InOnUpdate = () =>
                {
                    parent.Object.Destroy();
                    // The second mark must change nothing: the story has each disable and destroy
                    // once.
                    parent.Object.Destroy();
                    // Still alive and still with its one child, although marked twice. The note
                    // appears once in two frames, as the parent is gone before the second.
                    stage.Note($"{parent.IsAlive()} {parent.Transform.Children.Count}");
                };
                stage.Game.Frames(2);
                // Asks in three ways about what has ended: the component, the object of the child,
                // and Alive(), which gives null for a dead component so that callers can chain on
                // it.
                stage.Note($"{parent.IsAlive()} {child.Object.IsAlive()} {child.Alive() == null}");
            },
            "parent create, parent enable, child create, child enable, parent start, child start, True 1, "
                + "parent disable, child disable, parent destroy, child destroy, False False True"
        },
        {
            "hears once of each switch of a parent",
            stage =>
            {
                var parent = new SceneObject("parent");
                var child = stage.Add("a", parent.Transform);
                child.Object.SetActive(false);
                child.Object.SetActive(true);
                parent.SetActive(false);
                // With the parent off, these three switches change only the child's own setting
                // and make no callback. They leave it off, so the parent coming on at the next
                // step is silent as well, and only the last switch enables the child.
                child.Object.SetActive(false);
                child.Object.SetActive(true);
                child.Object.SetActive(false);
                parent.SetActive(true);
                stage.Note("still off");
                child.Object.SetActive(true);
            },
            "a create, a enable, a disable, a enable, a disable, still off, a enable"
        },
        {
            "goes on with the routine that it begins when it is switched on",
            stage =>
            {
                var probe = stage.Add("a");
                probe.Object.SetActive(false);
                // Hooked after the first enable, so only the second one begins the routine. It
                // begins in the middle of SetActive, when the object is just coming on, and must
                // not be lost there.
                probe.InOnEnable = () => probe.StartRoutine(stage.After("routine", [null]));
                probe.Object.SetActive(true);
                stage.Game.Frames(1);
            },
            "a create, a enable, a disable, a enable, a start, routine 1"
        },
        {
            "may end others of its tree in its last words",
            stage =>
            {
                var parent = stage.Add("parent");
                var child = stage.Add("child", parent.Transform);
                // The parent ends its child while the tree is already being destroyed. The child
                // must still have its destroy callback just once, not a second time when its own
                // turn comes.
                parent.InOnDestroy = child.Object.DestroyNow;
                // Making an object during destruction is allowed. It has no parent, so it outlives
                // the tree and can be found afterwards.
                child.InOnDestroy = () => new SceneObject("last word");
                parent.Object.DestroyNow();
                stage.Note($"{Scenes.Find("last word") != null}");
            },
            "parent create, parent enable, child create, child enable, parent disable, child disable, parent destroy, child destroy, True"
        },
        {
            "can't leave its parent in its last words, and those beside it have theirs, too",
            stage =>
            {
                var (parent, elsewhere) = (new SceneObject("parent"), new SceneObject("elsewhere").Transform);
                var child = stage.Add("a", parent.Transform);
                stage.Add("b", parent.Transform);
                // By its own destroy callback it is too late for an object to get away: the move
                // has no effect, and elsewhere ends with 0 children. The attempt also mustn't
                // upset the walk over the siblings, so b is still destroyed after a.
                child.InOnDestroy = () => child.Transform.SetParent(elsewhere);
                parent.DestroyNow();
                stage.Note($"{elsewhere.Children.Count}");
            },
            "a create, a enable, b create, b enable, a disable, b disable, a destroy, b destroy, 0"
        },
        {
            "goes on if whoever had borrowed it gives it back before their end",
            stage =>
            {
                var (window, home) = (stage.Add("window"), new SceneObject("home").Transform);
                var lent = stage.Add("lent", window.Transform);
                // The parent is disabled before its children, so this moves lent out before its
                // own turn. It therefore hears neither disable nor destroy, and starts in the next
                // frame as if nothing had happened.
                window.InOnDisable = () => lent.Transform.SetParent(home);
                window.Object.DestroyNow();
                lent.InOnUpdate = () => stage.NoteFrame("update");
                stage.Game.Frames(1);
            },
            "window create, window enable, lent create, lent enable, window disable, window destroy, lent start, update 1"
        },
        {
            "goes on if it is given back in their last words",
            stage =>
            {
                var window = stage.Add("window");
                var lent = stage.Add("lent", window.Transform);
                // Here lent has already been disabled with the window, but its own destroy hasn't
                // come yet, so it can still be saved. As it is active again at the root, it gets a
                // second enable before its first start.
                window.InOnDestroy = () => lent.Transform.SetParent(null);
                window.Object.DestroyNow();
                stage.Game.Frames(1);
            },
            "window create, window enable, lent create, lent enable, window disable, lent disable, window destroy, lent enable, lent start"
        },
        {
            "made below a parent that is about to leave begins once it has another",
            stage =>
            {
                var parent = new SceneObject("parent");
                parent.Destroy();
                // A parent marked for destruction counts as inactive for what is made below it:
                // the child is created but not enabled until it has moved away.
                var child = stage.Add("a", parent.Transform);
                stage.Note("moved");
                child.Transform.SetParent(null);
                stage.Game.Frames(1);
            },
            "a create, moved, a enable, a start"
        },
        {
            "that hasn't started when its parent is about to leave starts once it has another",
            stage =>
            {
                var mover = stage.Add("mover");
                // Played now so that "mover start" comes before "a create" in the story.
                stage.Game.Frames(1);
                var parent = new SceneObject("parent");
                var child = stage.Add("a", parent.Transform);
                parent.Destroy();
                // The parent goes at the end of the coming frame, so the child has to be moved out
                // during that frame. Until then its start is held back, although it was enabled
                // before the parent was marked.
                mover.InOnUpdate = () => child.Transform.SetParent(null);
                stage.Game.Frames(2);
            },
            "mover create, mover enable, mover start, a create, a enable, a start"
        },
        {
            "ends once, however often it is ended meanwhile",
            stage =>
            {
                var probe = stage.Add("a");
                // Both callbacks try to end the component and its object again while they are
                // already ending. Without a guard against re-entry this would repeat notes or
                // never return.
                probe.InOnDisable = probe.InOnDestroy = () =>
                {
                    probe.DestroyNow();
                    probe.Object.DestroyNow();
                };
                probe.DestroyNow();
            },
            "a create, a enable, a disable, a destroy"
        },
        {
            "leaves after the given time of the game",
            stage =>
            {
                stage.Add("a").Object.Destroy(0.5f);
                // The object must live through 29 frames and leave in the 30th, so 0.5 seconds
                // come to 30 frames, and a frame to about a sixtieth of a second.
                stage.Game.Frames(29);
                stage.Note("not yet");
                stage.Game.Frames(1);
            },
            "a create, a enable, a start, not yet, a disable, a destroy"
        },
        {
            "isn't updated while its component is off",
            stage =>
            {
                var probe = stage.Add("a");
                probe.InOnUpdate = () => stage.NoteFrame("update");
                stage.Game.Frames(1);
                // Switching the component alone gives the same disable and enable as switching its
                // object. Frames 2 and 3 pass without an update, and the next one is in frame 4.
                // There is no second start, since a component starts once.
                probe.Enabled = false;
                stage.Game.Frames(2);
                probe.Enabled = true;
                stage.Game.Frames(1);
            },
            "a create, a enable, a start, update 1, a disable, a enable, update 4"
        },
    };

    /// <summary>
    /// The first argument is only the title of the row, which the test runner shows.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void An_object(string _, Action<Stage> play, string story)
    {
        using var stage = new Stage();
        play(stage);
        Assert.Equal(story, stage.Story);
        // Exceptions in callbacks are logged and not thrown, so a row could match its story and
        // still have failed inside.
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void An_error_in_one_callback_is_logged_and_stops_no_other()
    {
        using var stage = new Stage();
        // Added first, so that its exception comes before the update of the other in the same
        // frame.
        stage.Add("broken").InOnUpdate = () => throw new InvalidOperationException("oh");
        stage.Add("fine").InOnUpdate = () => stage.NoteFrame("update");
        stage.Game.Frames(2);

        Assert.EndsWith("update 1, update 2", stage.Story);
        // The error comes twice for two frames: a component that throws isn't switched off but
        // called again in the next frame.
        Assert.Equal(["OnUpdate of Probe on \"broken\": oh", "OnUpdate of Probe on \"broken\": oh"],
            stage.Game.Log.Select(line => line.Text));
        Assert.All(stage.Game.Log, line => Assert.Equal(LogKind.Exception, line.Kind));
    }

    [Fact]
    public void A_component_is_found_by_class_or_interface_depth_first()
    {
        using var stage = new Stage();
        var top = new SceneObject("top");
        var hidden = new SceneObject("hidden", top.Transform);
        // It lies two levels below top, in a branch that comes before second. Depth first finds it
        // before second, which is only one level down; a search level by level would give the
        // opposite order.
        var first = new SceneObject("first", new SceneObject("branch", top.Transform).Transform).Add<Named>();
        var second = new SceneObject("second", top.Transform).Add<Named>();
        // Added last, but to the first child of top. The search goes by place in the tree and not
        // by age, so this is the first hit once inactive objects count.
        var inHidden = hidden.Add<Named>();
        hidden.SetActive(false);

        Assert.Same(first, top.GetBelow<INamed>());
        Assert.Same(inHidden, top.GetBelow<Named>(inactive: true));
        Assert.Null(top.Get<INamed>());
        // GetAbove begins with the object itself, so it returns the transform of first. Two
        // parents up from there, past the branch, is top.
        Assert.Same(top.Transform, first.Object.GetAbove<Transform>()!.Parent!.Parent);
        var all = new List<INamed>();
        top.GetAll(all, below: true);
        Assert.Equal([first, second], all);
    }

    [Fact]
    public void A_child_is_found_by_name_or_path_among_direct_children()
    {
        using var stage = new Stage();
        var top = new SceneObject("top").Transform;
        var a = new SceneObject("A", top).Transform;
        var b = new SceneObject("B", a).Transform;
        // Lookup by name must work for inactive objects too, unlike the search for components,
        // which skips them unless asked.
        a.Object.SetActive(false);

        Assert.Same(a, top.Find("A"));
        Assert.Same(b, top.Find("A/B"));
        Assert.Null(top.Find("B"));
    }

    [Fact]
    public void A_new_child_comes_last_and_keeps_its_local_place_a_moved_one_its_place_in_the_world()
    {
        using var stage = new Stage();
        var parent = new SceneObject("parent").Transform;
        // With the parent at 10 and scaled by 2, a local x of 1 lies at 10 + 2 * 1 = 12 in the
        // world. A world x of 3 becomes a local (3 - 10) / 2 = -3.5.
        parent.Position = new(10, 0, 0);
        parent.LocalScale = new(2, 2, 2);
        _ = new SceneObject("older", parent);
        var made = new Template<Named>("made", b =>
        {
            var named = b.New<Named>("something");
            named.Transform.LocalPosition = new(1, 0, 0);
            return named;
        }).Create(parent);
        var moved = new SceneObject("moved").Transform;
        moved.Position = new(3, 0, 0);
        moved.SetParent(parent);
        Assert.DoesNotContain(moved.Object, Scenes.Active.Roots);

        // The name comes from the template and not from the builder's "something". The index is 1
        // because the older child has 0.
        Assert.Equal(("made", 1), (made.Object.Name, made.Transform.SiblingIndex));
        Assert.Equal(new(12, 0, 0), made.Transform.Position);
        Assert.Equal(new(3, 0, 0), moved.Position);
        // Without keepWorld the local numbers stay, so the -3.5 from below the parent is now its
        // place in the world.
        moved.SetParent(null, keepWorld: false);
        Assert.Contains(moved.Object, Scenes.Active.Roots);
        Assert.Equal(new(-3.5f, 0, 0), moved.Position);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void What_is_mirrored_stays_so_below_another_parent(int side)
    {
        using var stage = new Stage();
        var (small, large) = (new SceneObject("small").Transform, new SceneObject("large").Transform);
        (small.LocalScale, large.LocalScale) = (new(side, 1, 1), new(2, 2, 2));
        var moved = new SceneObject("moved", small).Transform;
        moved.LocalScale = new(-1, 1, 1);
        moved.SetParent(large);
        // The scale in the world is -1 * side, and half of that remains below a parent scaled by
        // 2. For side 1 that is -0.5; for side -1 the two mirrorings cancel out and leave 0.5. The
        // sign has to survive, so lengths alone won't do.
        Assert.Equal(new(-side / 2f, 0.5f, 0.5f), moved.LocalScale);
    }

    [Fact]
    public void Angles_turn_about_z_then_x_then_y()
    {
        using var stage = new Stage();
        var camera = new SceneObject("camera").Transform;
        camera.EulerAngles = new(30, 45, 0);

        var forward = Vector3.Transform(Vector3.UnitZ, camera.Rotation);
        // Turning 30 about x tips forward down to y = -sin 30 = -0.5. The remaining cos 30 = 0.866
        // is split by the 45 about y into 0.866 * 0.707 = 0.612 for both x and z.
        Assert.Equal(0, Vector3.Distance(new(0.612f, -0.5f, 0.612f), forward), 0.001f);
        // Angles are read back from 0 up to 360, so 330 must not return as -30. At x = 90 the
        // turns about y and z share an axis and can't be told apart; the reading must then give z
        // as 0 and leave the whole turn to y.
        foreach (var angles in (Vector3[])[new(30, 45, 10), new(330, 200, 90), new(0, 300, 0), new(90, 45, 0)])
        {
            camera.EulerAngles = angles;
            Assert.Equal(0, Vector3.Distance(angles, camera.EulerAngles), 0.05f);
        }
    }

    [Fact]
    public void Another_kind_of_transform_takes_over_place_parent_and_children()
    {
        using var stage = new Stage();
        var parent = new SceneObject("parent").Transform;
        var middle = new SceneObject("middle", parent);
        var child = new SceneObject("child", middle.Transform).Transform;
        middle.Transform.LocalPosition = new(1, 2, 3);
        // The value is dropped; the read makes the child work out its world place while the old
        // transform is still its parent.
        _ = child.Position;
        var before = middle.Transform;
        var rect = middle.Add<RectTransform>();

        Assert.Same(rect, middle.Transform);
        Assert.Same(rect, child.Parent);
        // The new transform has to replace the old one in the parent's list and not stand beside
        // it.
        Assert.Same(rect, Assert.Single(parent.Children));
        Assert.False(before.IsAlive());
    }

    /// <summary>
    /// Has no members; it lets the search be tried by interface as well as by class.
    /// </summary>
    private interface INamed;

    private sealed class Named : Component, INamed;
}
