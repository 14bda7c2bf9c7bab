/*
 * Checks how a StatePlayer moves through a StateGraph: when a request takes effect, in which order
 * entering, leaving, clip events and end answers are heard, and what a waiting caller is told when
 * an end cannot come. Most tests share one static graph and a player on the object "Panel", whose
 * Entered and Left handlers write to _heard, as do the PlayOnce callbacks. A request made with
 * Play or PlayOnce takes effect in the next frame, or inside the call to Advance when a test
 * drives the player by hand. Expected lists therefore fix the order between the different kinds of
 * callback.
 */
using BrindleCove.Support;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>When states are entered and left, and who hears of it.</summary>
public sealed class StatePlayerTests : IDisposable
{
    /// <summary>
    /// Marks the errors that tests throw deliberately, so that Dispose can tell them from real
    /// ones.
    /// </summary>
    private const string OnPurpose = "An error of a listener";

    /// <summary>
    /// Shared by all tests of the class, so a test that needs other states builds a graph of its
    /// own instead of adding to this one.
    /// </summary>
    private static readonly StateGraph Graph = CreateGraph();

    private readonly TestLoop _game = TestLoop.Start();
    private readonly List<string> _heard = [];
    private readonly StatePlayer _player;

    public StatePlayerTests()
    {
        _player = new SceneObject("Panel").Add<StatePlayer>();
        _player.Graph = Graph;
        // Subscribed before any frame has run. Tests that ask for a state right away never hear
        // "in Idle", because their request comes before the first state is entered.
        _player.Entered += info => _heard.Add($"in {info.Name}");
        _player.Left += info => _heard.Add($"out {info.Name}");
    }

    public void Dispose()
    {
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        // Passes when there are no errors at all; any error without the marker fails the test.
        Assert.All(errors, error => Assert.Contains(OnPurpose, error, StringComparison.Ordinal));
    }

    [Fact]
    public void What_is_asked_for_counts_from_the_animation_step_on()
    {
        _game.Frames(1);
        _player.Play("Show");
        // Play has only noted the request here. The next frame enters Show at time 0, without
        // moving it on yet.
        Assert.Equal("Idle", _player.Current().Name);

        _game.Frames(1);
        Assert.Equal(("Show", 0.5f, 0f), (_player.Current().Name, _player.Current().Length, _player.Current().NormalizedTime));
    }

    [Fact]
    public void Advancing_by_nothing_enters_it_inside_the_call()
    {
        _player.Play("Show", from: 0);
        _player.Advance(0);
        Assert.Equal(("Show", 0.5f), (_player.Current().Name, _player.Current().Length));
        // The first key of Show sets the scale to 0.5, so the pose is applied inside Advance too.
        Assert.Equal(0.5f, Scale.X);
    }

    [Fact]
    public void A_one_shot_ends_once_after_its_last_event_and_leads_on()
    {
        var listener = _player.Object.Add<Listener>();
        listener.Heard = _heard;
        _player.PlayOnce("Show", end => _heard.Add($"{end}"));
        _game.Seconds(2);

        // The events come by time, though the graph adds "end" before "half". Left is heard before
        // the callback's answer, and the answer before the next state. Shown has no clip, so it is
        // left at once although nothing follows it.
        Assert.Equal(["in Show", "event half", "event end", "out Show", "Finished", "in Shown", "out Shown"], _heard);
        Assert.Equal(1, Scale.X);
    }

    [Fact]
    public void Replaced_the_old_one_is_left_before_the_new_one_is_entered()
    {
        _player.PlayOnce("Show", end => _heard.Add($"{end}"));
        _game.Seconds(0.2f);
        _player.Play("Hide");
        _game.Frames(1);

        Assert.Equal(["in Show", "out Show", "Replaced", "in Hide"], _heard);
    }

    /// <summary>Else a window that is closed while it still comes in would never go.</summary>
    [Fact]
    public void An_error_of_whoever_hears_of_an_end_costs_nobody_else_their_turn()
    {
        // This handler runs after the one from the constructor, so "out" is still written before
        // it throws. Both it and the callback of Show throw while Hide is taking over; Hide must
        // be entered and answer "Finished" all the same.
        _player.Left += _ => throw new InvalidOperationException(OnPurpose);
        _player.PlayOnce("Show", _ => throw new InvalidOperationException(OnPurpose));
        _player.Advance(0);
        _player.PlayOnce("Hide", end => _heard.Add($"{end}"));
        _player.Advance(0);
        _game.Seconds(1);

        Assert.Equal(["in Show", "out Show", "in Hide", "out Hide", "Finished"], _heard);
    }

    /// <summary>As a row of windows does that takes each other's place.</summary>
    [Fact]
    public void Whoever_hears_that_they_are_replaced_may_enter_another_state_at_once()
    {
        var answers = new List<string>();
        // Entering Hide replaces Show, whose callback enters Bob with an Advance nested in the one
        // still running. Hide is thereby replaced in its turn, and the outer call must not put it
        // back over Bob. Bob's clip loops, yet PlayOnce ends it after one pass.
        Enter("Show", () => Enter("Bob", () => { }));
        Enter("Hide", () => { });
        Assert.Equal("Bob", _player.Current().Name);
        _game.Seconds(1);
        Assert.Equal(["Show Replaced", "Hide Replaced", "Bob Finished"], answers);

        void Enter(string state, Action next)
        {
            _player.PlayOnce(state, end =>
            {
                answers.Add($"{state} {end}");
                next();
            });
            _player.Advance(0);
        }
    }

    [Fact]
    public void A_missing_state_still_begins_and_ends_and_warns_once()
    {
        // The second round shows that the callbacks come every time while the log keeps a single
        // line about the state.
        for (var i = 0; i < 2; i++)
        {
            _player.PlayOnce("Dance", end => _heard.Add($"{end}"));
            _player.Advance(0);
            Assert.Equal(("Dance", 0f), (_player.Current().Name, _player.Current().Length));
            _game.Frames(3);
        }

        Assert.Equal(["in Dance", "out Dance", "Missing", "in Dance", "out Dance", "Missing"], _heard);
        Assert.Single(_game.Log, line => line.Text.Contains("Dance", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("off", "Disabled")]
    [InlineData("destroyed", "Destroyed")]
    [InlineData("inactive before", "Disabled")]
    public void Whoever_waits_for_an_end_that_cannot_come_is_told_why(string what, string answer)
    {
        if (what == "inactive before") _player.Object.SetActive(false);
        _player.PlayOnce("Show", end => _heard.Add($"{end}"));
        if (what != "inactive before") _game.Frames(5);
        // Drops "in Show" from the cases that did play. In the "inactive before" case it would
        // also wipe an answer given inside PlayOnce, and the last assertion would then fail.
        _heard.Clear();

        if (what == "off") _player.Object.SetActive(false);
        if (what == "destroyed") _player.Object.Destroy();
        // The answer must not come from within SetActive or Destroy, but in a later frame.
        Assert.Empty(_heard);
        _game.Frames(5);

        Assert.Equal([answer], _heard);
    }

    /// <summary>As a row of animations does, each of which begins when the one before has ended.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_asks_again_for_what_cannot_play_is_told_again(bool isDestroyed)
    {
        if (!isDestroyed) _player.Object.SetActive(false);
        // The second request is made from inside the answer to the first. Only its own answer is
        // recorded, and it is "Disabled" even when the object was destroyed.
        _player.PlayOnce("Show", _ => _player.PlayOnce("Hide", end => _heard.Add($"{end}")));
        if (isDestroyed) _player.Object.DestroyNow();
        _game.Frames(5);

        Assert.Equal(["Disabled"], _heard);
    }

    /// <summary>As a panel does that hides itself at the end, when it is shown again too soon.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_follows_one_that_switches_the_object_off_is_told_too(bool isByHand)
    {
        // Two frames are far less than the 0.25 s of Hide, so it is the request for Show that ends
        // it. Its callback then switches the object off before Show can be entered.
        _player.PlayOnce("Hide", _ => _player.Object.SetActive(false));
        _game.Frames(2);
        _player.PlayOnce("Show", end => _heard.Add($"{end}"));
        if (isByHand) _player.Advance(0);
        _game.Frames(3);
        Assert.Equal("Disabled", _heard[^1]);
        Assert.DoesNotContain("in Show", _heard);

        // The request outlives its "Disabled" answer: once the object wakes, Show is entered after
        // all.
        _player.Object.SetActive(true);
        _game.Frames(1);
        Assert.Equal("in Show", _heard[^1]);
    }

    /// <summary>Else whoever listens from then on would miss it.</summary>
    [Fact]
    public void One_that_is_switched_off_by_an_end_enters_the_first_state_when_it_wakes()
    {
        _player.PlayOnce("Hide", _ => _player.Object.SetActive(false));
        _game.Seconds(1);
        Assert.Equal(["in Hide", "out Hide"], _heard);

        _player.Object.SetActive(true);
        _game.Frames(1);
        // Idle is the first state added to the graph, and it is entered anew with its event rather
        // than Hide being resumed.
        Assert.Equal("in Idle", _heard[^1]);
    }

    [Fact]
    public void A_scene_that_ends_owes_nobody_an_answer()
    {
        // The scene is loaded beside the test's own objects, so unloading it takes away only the
        // player called "Gate".
        Scenes.Define("Map", b => b.New<StatePlayer>("Gate").Graph = Graph);
        Scenes.Load("Map", LoadMode.Additive);
        _game.Frames(1);
        Scenes.Find("Gate")!.Get<StatePlayer>()!.PlayOnce("Show", end => _heard.Add($"{end}"));
        _game.Frames(5);
        Scenes.Unload("Map");
        // Leaves time for answers that would come in a later frame, as they do when a single
        // object is switched off or destroyed.
        _game.Seconds(1);

        Assert.DoesNotContain("Destroyed", _heard);
        Assert.DoesNotContain("Disabled", _heard);
    }

    /// <summary>Whoever waits would answer in a game without services.</summary>
    [Fact]
    public void A_restart_owes_nobody_an_answer()
    {
        Scenes.Define("Map", b => b.New<StatePlayer>("Gate").Graph = Graph);
        Scenes.Load("Map", LoadMode.Additive);
        _game.Frames(1);
        Scenes.Find("Gate")!.Get<StatePlayer>()!.PlayOnce("Show", end => _heard.Add($"{end}"));
        _game.Frames(5);
        // Here everything is torn down at once, not one scene, and the frames after it must bring
        // no answer either.
        Contexts.DestroyAll();
        _game.Frames(3);

        Assert.DoesNotContain("Disabled", _heard);
        Assert.DoesNotContain("Destroyed", _heard);
    }

    [Fact]
    public void What_is_asked_of_an_inactive_object_plays_when_it_wakes()
    {
        _player.Object.SetActive(false);
        // A plain Play is kept while the object sleeps, however long that lasts.
        _player.Play("Hide");
        _game.Seconds(1);
        _player.Object.SetActive(true);
        _game.Frames(1);

        Assert.Equal("Hide", _player.Current().Name);
    }

    [Fact]
    public void A_looping_clip_counts_on_and_ends_nothing()
    {
        _player.Play("Bob");
        _game.Seconds(0.9f);

        // 0.9 s of a clip of 0.2 s are 4.5 rounds, less the frame in which it is entered. The
        // value counts rounds on past 1 instead of wrapping, and no "out Bob" is heard.
        Assert.InRange(_player.Current().NormalizedTime, 4.2f, 4.5f);
        Assert.Equal(["in Bob"], _heard);
    }

    [Fact]
    public void Game_time_at_rest_stops_it_unless_it_ignores_that()
    {
        var menu = new SceneObject("Menu").Add<StatePlayer>();
        (menu.Graph, menu.IgnoresTimeScale) = (Graph, true);
        _player.Play("Show");
        menu.Play("Show");
        // Both players need this frame to enter Show before time stops; after it, 0.25 s of real
        // time take the menu through half of the 0.5 s.
        _game.Frames(1);
        Time.Scale = 0;
        _game.Seconds(0.25f);

        Assert.Equal(0, _player.Current().NormalizedTime);
        Assert.Equal(0.5f, menu.Current().NormalizedTime, 2);
    }

    [Fact]
    public void Parameters_and_triggers_open_the_way()
    {
        _game.Frames(2);
        _player.Set("IsOpen", true);
        _game.Frames(2);
        Assert.Equal("Shown", _player.Current().Name);

        // Shown leads to Hide on "Exit". Hide has no way out, so it stays the current state after
        // its clip has ended, even though IsOpen is still set.
        _player.Trigger("Exit");
        _game.Frames(2);
        Assert.Equal("Hide", _player.Current().Name);
        _game.Seconds(1);
        Assert.Equal("Hide", _player.Current().Name);
    }

    [Fact]
    public void An_event_that_nobody_hears_leaves_one_warning()
    {
        // No Listener is added here, so two plays with two events each go unheard four times, for
        // one warning.
        _player.Play("Show", from: 0);
        _game.Seconds(1);
        _player.Play("Show", from: 0);
        _game.Seconds(1);
        Assert.Single(_game.Log, line => line.Kind == LogKind.Warning && line.Text.Contains("OnClipEvent", StringComparison.Ordinal));
    }

    [Fact]
    public void A_player_can_have_its_own_clip_in_a_state()
    {
        // The state keeps its name while clip and length come from the replacement: 3 s instead of
        // 0.5.
        _player.ReplaceClip("Show", Clip.Build("Slow", 3, _ => { }));
        _player.Play("Show");
        _player.Advance(0);
        Assert.Equal(("Slow", 3f), (_player.Current().Clip, _player.Current().Length));
    }

    [Fact]
    public void An_event_that_leads_elsewhere_is_the_last_of_its_clip()
    {
        var listener = _player.Object.Add<Listener>();
        listener.Heard = _heard;
        // Changes the state while the events of Show are still being delivered. The second event
        // has the same time as the first, but must be dropped because its state has been left.
        listener.Next = () =>
        {
            _player.Play("Hide");
            _player.Advance(0);
        };
        _player.ReplaceClip("Show", Clip.Build("Two", 0.1f, clip => clip
            .Event(0.1f, "OnClipEvent", "first")
            .Event(0.1f, "OnClipEvent", "second")));
        _player.Play("Show");
        _game.Seconds(0.2f);
        Assert.Equal(["in Show", "event first", "out Show", "in Hide"], _heard);
    }

    /// <summary>Fuses burn so long.</summary>
    [Fact]
    public void An_event_comes_at_its_time()
    {
        _player.Object.Add<Listener>().Heard = _heard;
        _player.Play("Show");
        // At 0.2 s the event at 0.25 is still to come; at 0.3 it has been heard, and the one at
        // 0.5 has not.
        _game.Seconds(0.2f);
        Assert.Equal(["in Show"], _heard);
        _game.Seconds(0.1f);
        Assert.Equal(["in Show", "event half"], _heard);
    }

    [Fact]
    public void What_it_is_told_while_time_stands_counts_as_soon_as_time_goes_on()
    {
        _game.Frames(3);
        Time.Scale = 0;
        // Idle stays current while the scale is 0, but the parameter is remembered and opens the
        // way to Shown afterwards.
        _player.Set("IsOpen", true);
        _game.Frames(3);
        Assert.Equal("Idle", _player.Current().Name);
        Time.Scale = 1;
        _game.Frames(2);
        Assert.Equal("Shown", _player.Current().Name);
    }

    [Fact]
    public void Advanced_by_hand_it_moves_in_the_same_call()
    {
        _player.Play("Show");
        // One call both enters Show and moves it on, by 0.25 of its 0.5 s.
        _player.Advance(0.25f);
        Assert.Equal(0.5f, _player.Current().NormalizedTime);
    }

    /// <summary>As people do, whose feet would slide if their steps didn't fit their way.</summary>
    [Fact]
    public void A_state_has_a_pace_of_its_own_on_top_of_that_of_its_player()
    {
        var graph = new StateGraph();
        graph.Add("Walk", Clip.Build("Walk", 1, _ => { }, loops: true)).Speed = 2;
        (_player.Graph, _player.Speed) = (graph, 4);
        // The two speeds multiply: 0.0625 s * 2 * 4 is 0.5 s of a clip of 1 s. Length takes them
        // in as well, 1 / 8 = 0.125. These numbers are exact as floats, so the test can compare
        // without a tolerance.
        _player.Advance(0.0625f);
        Assert.Equal((0.5f, 0.125f), (_player.Current().NormalizedTime, _player.Current().Length));
    }

    [Fact]
    public void Copies_of_one_thing_can_move_out_of_step()
    {
        var graph = new StateGraph();
        graph.Add("Bob", Clip.Build("Bob", 0.2f, _ => { }, loops: true)).StartsAt = "Offset";
        _player.Graph = graph;
        // StartsAt names a parameter that holds a share of the clip and not seconds: 0.75 is 0.15
        // s into the 0.2 s.
        _player.Set("Offset", 0.75f);
        _player.Advance(0);
        Assert.Equal(0.75f, _player.Current().NormalizedTime, tolerance: 0.001f);
    }

    private Vector3 Scale => _player.Transform.LocalScale;

    private static StateGraph CreateGraph()
    {
        // Many expectations rest on these lengths, event times and ways between states, so a
        // change here reaches most tests. Idle has to stay first, as the player begins there.
        var graph = new StateGraph();
        graph.Add("Idle").When("IsOpen", "Shown").When("Exit", "Hide");
        graph.Add("Show", Clip.Build("Show", 0.5f, clip => clip
            .Animate("", Property.Scale, new(0, 0.5f), new(0.5f, 1, Ease.OutBack))
            .Event(0.5f, "OnClipEvent", "end")
            .Event(0.25f, "OnClipEvent", "half"))).Then("Shown");
        graph.Add("Shown").When("Exit", "Hide");
        graph.Add("Hide", Clip.Build("Hide", 0.25f, clip => clip.Animate("", Property.Scale, new(0, 1), new(0.25f, 0))));
        graph.Add("Bob", Clip.Build("Bob", 0.2f, clip => clip.Animate("", Property.Y, new(0, 0), new(0.1f, 5), new(0.2f, 0)), loops: true));
        return graph;
    }

    private sealed class Listener : Component
    {
        public List<string> Heard = [];
        /// <summary>
        /// Runs after each event has been written down, so a test can act in the middle of
        /// delivery.
        /// </summary>
        public Action? Next;

        /// <summary>
        /// Clips call this by the name they give as a string, so it must keep its name and its
        /// string parameter.
        /// </summary>
        private void OnClipEvent(string what)
        {
            Heard.Add($"event {what}");
            Next?.Invoke();
        }
    }
}
