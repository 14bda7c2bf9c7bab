/*
 * Pins down in which frame a waiting routine goes on, and what happens to those who wait when a
 * routine ends, fails or is stopped. Most rules are rows of one table: a row plays a short scene
 * on a fresh stage, and the story noted meanwhile has to match word for word. The number after a
 * name is the frame in which it was noted, and 0 stands for the time before the first frame is
 * run. Errors, silent stops, memory and allocation have tests of their own, as a story can't show
 * them. The small iterators and async methods at the end are the actors.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace BrindleCove.Tests.Engine.Waiting;

public sealed class RoutineTests
{
    /// <summary>
    /// A row is a sentence, a scene and the expected story. The sentence isn't checked, it only
    /// tells the rows apart in the test results.
    /// </summary>
    public static TheoryData<string, Action<Stage>, string> Cases => new()
    {
        {
            "runs to the first wait inside the call; one without waits is over when the call returns",
            stage => stage.Note($"running {Routine.Start(stage.After("done")).IsRunning}"),
            "done 0, running False"
        },
        {
            "stopped from inside its own step, runs on to its next wait and never resumes",
            stage =>
            {
                // The lambda reads the variable, not its value at this time. StopsItself waits a
                // frame before it calls stop, and by then Start has returned and self is set.
                Routine? self = null;
                self = Routine.Start(StopsItself(stage, () => self!.Stop()));
                stage.Game.Frames(3);
            },
            "before, after"
        },
        {
            "a condition that already holds is first tested in the next frame",
            stage =>
            {
                // Both begin in frame 0 and their conditions hold at once, yet they go on in frame
                // 1: a wait isn't tested inside the call that starts the routine.
                Routine.Start(stage.After("until", Wait.Until(() => true)));
                Routine.Start(stage.After("while", Wait.While(() => false)));
                stage.Game.Frames(2);
            },
            "until 1, while 1"
        },
        {
            "that is so, too, for who began earlier in a frame than routines resume",
            stage =>
            {
                var probe = stage.Add("panel");
                // OnStart runs within frame 1, before the routines resume there. Were the new wait
                // tested in that same frame, the story would end with "until 1".
                probe.InOnStart = () => probe.StartRoutine(stage.After("until", Wait.Until(() => true)));
                stage.Game.Frames(2);
            },
            "panel create, panel enable, panel start, until 2"
        },
        {
            "a nested routine loses no frame, neither without a wait nor at its end",
            stage =>
            {
                // The nested routine without waits is over in frame 0, inside Start. The next one
                // waits twice for a frame and ends in frame 2, where the outer one goes on at
                // once.
                Routine.Start(stage.After("outer", stage.After("at once"), stage.After("later", null, null)));
                stage.Game.Frames(3);
            },
            "at once 0, later 2, outer 2"
        },
        {
            "whoever waits for a handle goes on in the frame in which that routine ends",
            stage =>
            {
                // Both stories end in frame 2, so the end of the inner routine is passed on within
                // the frame and not noticed one later.
                var inner = Routine.Start(stage.After("inner", Wait.Frames(2)));
                Routine.Start(stage.After("outer", inner));
                stage.Game.Frames(3);
            },
            "inner 2, outer 2"
        },
        {
            "no time or less means the next frame",
            stage =>
            {
                Routine.Start(stage.After("zero", Wait.Seconds(0)));
                Routine.Start(stage.After("minus", Wait.RealSeconds(-1)));
                stage.Game.Frames(2);
            },
            "zero 1, minus 1"
        },
        {
            "each counts its own time on one shared wait",
            stage =>
            {
                // At 60 frames a second half a second is 30 frames. The second routine begins
                // after frame 10 and so ends in frame 40; if the wait itself kept the start time,
                // both would end together.
                var wait = Wait.Seconds(0.5f);
                Routine.Start(stage.After("first", wait));
                stage.Game.Frames(10);
                Routine.Start(stage.After("second", wait));
                stage.Game.Frames(50);
            },
            "first 30, second 40"
        },
        {
            "a wait of its own kind is asked each frame",
            stage =>
            {
                // Countdown goes from 3 to 2, 1 and 0 as it is asked in frames 1, 2 and 3, and the
                // third answer lets the routine go on.
                Routine.Start(stage.After("done", new Countdown(3)));
                stage.Game.Frames(5);
            },
            "done 3"
        },
        {
            "several that are due in one frame resume in the order in which they were started",
            stage =>
            {
                // Three kinds of wait fall due in frame 2, as 2/60 of a second is two frames. Only
                // the order of the Start calls may decide who comes first, not the kind of wait.
                Routine.Start(stage.After("a", Wait.Frames(2)));
                Routine.Start(stage.After("b", Wait.Seconds(2 / 60f)));
                Routine.Start(stage.After("c", null, null));
                stage.Game.Frames(2);
            },
            "a 2, b 2, c 2"
        },
        {
            "the end of a frame is the only wait that ends in the frame in which it began",
            stage =>
            {
                // The routine starts in OnStart of frame 1 and is through before that frame is
                // over, unlike the condition above that had to wait for frame 2.
                var probe = stage.Add("panel");
                probe.InOnStart = () => probe.StartRoutine(stage.After("opened", Wait.EndOfFrame));
                stage.Game.Frames(1);
            },
            "panel create, panel enable, panel start, opened 1"
        },
        {
            "all waits have to be over, each once",
            stage =>
            {
                // The condition holds only at the second asking. If it were asked again while the
                // four frames still run, the count would be past 2 and the routine would never
                // end.
                var frame = 0;
                Routine.Start(stage.After("all", Wait.All(Wait.Until(() => ++frame == 2), Wait.Frames(4))));
                stage.Game.Frames(5);
            },
            "all 4"
        },
        {
            "whoever waits for one that was stopped ends, also if that was before, or if others are still awaited",
            stage =>
            {
                // One routine waits for the stopped one together with nine frames, another begins
                // to wait only after the stop. Neither may hang: after two frames both have ended
                // without a note.
                var stopped = Routine.Start(stage.After("never", Wait.Frames(9)));
                var all = Routine.Start(stage.After("never", Wait.All(stopped, Wait.Frames(9))));
                stopped.Stop();
                var late = Routine.Start(stage.After("never", stopped));
                stage.Game.Frames(2);
                stage.Note($"running {all.IsRunning} {late.IsRunning}");
            },
            "running False False"
        },
        {
            "switching the object off ends its routines for good; switching the component off doesn't",
            stage =>
            {
                // Four frames are enough for both waits of three. The ended object is active again
                // by then, so its missing note shows that its routine isn't taken up again.
                var (kept, ended) = (new SceneObject("kept").Add<Quiet>(), new SceneObject("ended").Add<Quiet>());
                kept.StartRoutine(stage.After("kept", Wait.Frames(3)));
                ended.StartRoutine(stage.After("ended", Wait.Frames(3)));
                kept.Enabled = false;
                ended.Object.SetActive(false);
                ended.Object.SetActive(true);
                stage.Game.Frames(4);
            },
            "kept 3"
        },
        {
            "so do those beside one that ends because it waited for another",
            stage =>
            {
                // Switching the object off ends first, and that alone already ends waited. The
                // routine started after them must not be passed over because of it, so nothing at
                // all is noted.
                var owner = new SceneObject("ended").Add<Quiet>();
                var first = owner.StartRoutine(stage.After("first", Wait.Frames(3)));
                owner.StartRoutine(stage.After("waited", first));
                owner.StartRoutine(stage.After("beside", Wait.Frames(3)));
                owner.Object.SetActive(false);
                stage.Game.Frames(4);
            },
            ""
        },
        {
            "whoever waits for a call goes on in the frame after it",
            stage =>
            {
                // The callback is called between frames 3 and 4. It only marks the wait as over;
                // the routine itself goes on in frame 4.
                Action? call = null;
                Routine.Start(stage.After("called", new WaitForCallback(done => call = done)));
                stage.Game.Frames(3);
                call!();
                stage.Game.Frames(2);
            },
            "called 4"
        },
        {
            "an unfinished routine still closes what it holds open",
            stage =>
            {
                // The iterator stands at its yield inside the try block. Only disposing it runs
                // the finally block, so Stop has to do that, and "closed" is noted though the
                // routine never resumes.
                Routine.Start(Holds(stage)).Stop();
                stage.Game.Frames(2);
            },
            "opened, closed"
        },
        {
            "a promise calls its handlers inside Resolve, later ones at once, and is kept only once",
            stage =>
            {
                // "first 7" stands before "resolved" because handlers run inside Resolve. The
                // second call with 8 changes nothing, so the late handler still gets 7, while the
                // waiting routine goes on only in frame 1.
                var promise = new Promise<int>();
                promise.Then(value => stage.Note($"first {value}"));
                Routine.Start(stage.After("waited", promise));
                promise.Resolve(7);
                stage.Note("resolved");
                promise.Resolve(8);
                promise.Then(value => stage.Note($"late {value}"));
                stage.Game.Frames(1);
            },
            "first 7, resolved, late 7, waited 1"
        },
        {
            "an async method goes on with the routines, and one that never waits is over when the call returns",
            stage =>
            {
                // AtOnce awaits a promise that is already kept, so its task is complete on return.
                // Later waits two frames and then one more, which makes 3.
                stage.Note($"over {AtOnce().IsCompleted}");
                Later(stage).Forget();
                stage.Game.Frames(4);
            },
            "over True, awaited 3"
        },
    };

    /// <summary>
    /// Runs one row on a stage of its own. A scene that logs an error fails even if its story is
    /// right.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void A_routine(string _, Action<Stage> play, string story)
    {
        using var stage = new Stage();
        play(stage);
        Assert.Equal(story, stage.Story);
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void An_error_ends_all_who_wait_for_it_with_one_line_and_nobody_else()
    {
        using var stage = new Stage();
        // Breaks waits a frame before it throws, so the others are already waiting for it, one
        // directly and one through a nested routine. All three carry the exception, but only one
        // line is logged.
        var broken = Routine.Start(Breaks());
        var waiting = Routine.Start(stage.After("never", broken));
        var nesting = Routine.Start(stage.After("never", stage.After("never", broken)));
        var other = Routine.Start(stage.After("other", Wait.Frames(3)));
        stage.Game.Frames(4);

        Assert.Equal("other 3", stage.Story);
        Assert.Equal((false, false, false, false), (broken.IsRunning, waiting.IsRunning, nesting.IsRunning, other.IsRunning));
        Assert.All([broken, waiting, nesting], routine => Assert.IsType<InvalidOperationException>(routine.Error));
        Assert.Single(stage.Game.Errors);
    }

    [Fact]
    public void A_condition_that_fails_ends_who_waits_for_it_with_its_error()
    {
        using var stage = new Stage();
        // Three conditions fail: the one of asking, the one inside Wait.All and the awaited one.
        // That makes three logged errors, as waiting only takes over the error of asking and adds
        // none.
        var asking = Routine.Start(stage.After("never", Fails()));
        var waiting = Routine.Start(stage.After("never", asking));
        var collecting = Routine.Start(stage.After("never", Wait.All(Wait.Frames(1), Fails())));
        var task = Awaits(Fails());
        stage.Game.Frames(2);

        Assert.Equal("", stage.Story);
        Assert.All([asking, waiting, collecting], routine => Assert.IsType<InvalidOperationException>(routine.Error));
        // An awaiting method sees the failed wait as a cancellation, not as the exception itself.
        Assert.True(task.IsCanceled);
        Assert.Equal(3, stage.Game.Errors.Count());

        static Wait Fails() => Wait.Until(() => throw new InvalidOperationException("nobody knows"));
    }

    [Fact]
    public void Stopping_a_routine_ends_who_waits_for_it_silently()
    {
        using var stage = new Stage();
        var stopped = Routine.Start(stage.After("never", Wait.Frames(5)));
        Routine.Start(stage.After("never", stopped));
        var task = Awaits(stopped);
        stage.Game.Frames(1);
        stopped.Stop();
        // Six frames more are past the five of the stopped wait, so a routine that was merely
        // delayed would show up in the story.
        stage.Game.Frames(6);

        Assert.Equal("", stage.Story);
        Assert.True(task.IsCanceled);
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void None_starts_on_an_inactive_object()
    {
        using var stage = new Stage();
        var quiet = new SceneObject("hidden").Add<Quiet>();
        quiet.Object.SetActive(false);
        // A refused start still returns a handle, so callers need no null check. It isn't running,
        // and the single error names the object.
        var refused = quiet.StartRoutine(stage.After("never"));

        Assert.False(refused.IsRunning);
        Assert.Equal("", stage.Story);
        Assert.Contains("hidden", Assert.Single(stage.Game.Errors));
    }

    /// <summary>So do all timers of the game each time the player comes back to it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Waits_that_always_begin_anew_leave_no_old_ones_behind(bool isReal)
    {
        using var stage = new Stage();
        // This one starts before all the stopped ones and has to survive the clearing of their
        // waits: it still ends in frame 60.
        Routine.Start(stage.After("late", isReal ? Wait.RealSeconds(1) : Wait.Seconds(1)));
        var stopped = new List<WeakReference>();
        // Each stopped routine had an hour to wait. Were its wait kept until due, all 5000 would
        // still be alive after the collection; up to 500 may be, so clearing them in batches is
        // fine.
        for (var i = 0; i < 5000; i++) stopped.Add(StartAndStop(stage, isReal ? Wait.RealSeconds(3600) : Wait.Seconds(3600)));
        GC.Collect();
        Assert.InRange(stopped.Count(routine => routine.IsAlive), 0, 500);
        stage.Game.Frames(61);
        Assert.Equal("late 60", stage.Story);
    }

    [Fact]
    public void A_thousand_sleepers_cost_a_frame_nothing()
    {
        using var stage = new Stage();
        for (var i = 0; i < 1000; i++) Routine.Start(stage.After("", Wait.Seconds(1000)));
        // These frames come before the measurement, so that what is allocated only once doesn't
        // count.
        stage.Game.Frames(10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        stage.Game.Frames(100);

        // 200 bytes a frame are allowed for the whole game. Even one small object per sleeper
        // would be far above that, with a thousand of them.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100 * 200);
    }

    private static IEnumerator StopsItself(Stage stage, Action stop)
    {
        // This wait lets the caller store the handle before stop is called. The second one is
        // where the stopped routine ends, so "never" stays out of the story.
        yield return null;
        stage.Note("before");
        stop();
        stage.Note("after");
        yield return null;
        stage.Note("never");
    }

    private static IEnumerator Holds(Stage stage)
    {
        stage.Note("opened");
        try
        {
            yield return Wait.Seconds(10);
        }
        finally
        {
            stage.Note("closed");
        }
    }

    private static IEnumerator Breaks()
    {
        yield return null;
        throw new InvalidOperationException("broken");
    }

    private static async Task AtOnce() => await Promise.Done;

    private static async Task Later(Stage stage)
    {
        await Wait.Frames(2);
        await Wait.NextFrame;
        stage.NoteFrame("awaited");
    }

    private static async Task Awaits(Wait wait) => await wait;

    /// <summary>
    /// Asking changes the count, so it is right only if it is asked once a frame, and an instance
    /// serves for one wait only.
    /// </summary>
    private sealed class Countdown(int frames) : CustomWait
    {
        private int _left = frames;

        public override bool keepWaiting => --_left > 0;
    }

    private sealed class Quiet : Component;

    /// <summary>
    /// Must not be inlined: otherwise the routine could stay in a local of the calling test and
    /// live through the collection there.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference StartAndStop(Stage stage, Wait wait)
    {
        var routine = Routine.Start(stage.After("never", wait));
        routine.Stop();
        return new(routine);
    }
}
