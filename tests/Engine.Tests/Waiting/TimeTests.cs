/*
 * Checks how the clocks of the game run against each other: scaled time, unscaled time, real time
 * and the time since boot. The tests move a clock of their own by hand, so a minute passes without
 * waiting for it, and then run frames to see what the game made of it. Pauses and tasks from other
 * threads are covered too, as both reach the game only through its frames.
 */
namespace BrindleCove.Tests.Engine.Waiting;

public sealed class TimeTests
{
    [Fact]
    public void A_tween_ends_just_before_a_wait_of_the_same_length()
    {
        using var stage = new Stage();
        // 0.35 seconds are 21 frames, so both fall due in the same frame. The wait was started
        // first, yet the tween has to come before it.
        Routine.Start(stage.After("wait", Wait.Seconds(0.35f)));
        Tween.Delay(0.35f, () => stage.NoteFrame("tween"));
        stage.Game.Seconds(1);

        Assert.Equal("tween 21, wait 21", stage.Story);
    }

    [Fact]
    public void At_scale_zero_only_real_waits_go_on()
    {
        using var stage = new Stage();
        Time.Scale = 0;
        Routine.Start(stage.After("game", Wait.Seconds(0.5f)));
        Routine.Start(stage.After("real", Wait.RealSeconds(0.5f)));
        var (now, unscaled) = (Time.Now, Time.UnscaledNow);
        stage.Game.Seconds(1);
        Assert.Equal("real 30", stage.Story);
        Assert.Equal((now, 0f), (Time.Now, Time.Delta));
        Assert.Equal(unscaled + 1, Time.UnscaledNow, 0.001);
        Assert.Equal(0.15f, Time.Share(0.15f));

        Time.Scale = 2;
        // At scale 2 half a second takes 15 frames. They follow the 60 that ran at scale 0, in
        // which the wait made no progress, hence frame 75.
        stage.Game.Seconds(0.3f);
        Assert.EndsWith("game 75", stage.Story);
    }

    [Fact]
    public void While_minimised_only_the_real_clocks_go_on()
    {
        using var stage = new Stage();
        var listener = new SceneObject("listener").Add<Listener>();
        stage.Game.Frames(1);
        var (now, real, frame) = (Time.Now, Time.RealNow, Time.Frame);
        stage.Game.Window.Minimize();
        stage.Game.Frames(1);
        // The real clock counts the 60 seconds skipped but not the 600 slept, as the range at the
        // end shows.
        stage.Game.Clock.Skip(60);
        stage.Game.Clock.Sleep(600); // that is one pause, not two
        stage.Game.Frames(3);
        Assert.Equal(frame, Time.Frame);
        stage.Game.Window.Restore();
        // Set only now, so that the list shows the end of the pause before the first update.
        listener.InOnUpdate = () => listener.Heard.Add("update");
        stage.Game.Frames(1);

        Assert.Equal(["pause True", "pause False", "update"], listener.Heard);
        // Game time may grow by one frame at most, and 1/60 of a second is just below 0.017.
        Assert.InRange(Time.Now - now, 0, 0.017);
        Assert.InRange(Time.RealNow - real, 60, 60.2);
    }

    [Fact]
    public void After_the_machine_slept_the_game_hears_of_a_pause_and_its_end()
    {
        using var stage = new Stage();
        var listener = new SceneObject("listener").Add<Listener>();
        stage.Game.Frames(1);
        var (real, boot) = (Time.RealNow, Time.BootNow);
        stage.Game.Sleep(600);
        stage.Game.Frames(2);

        Assert.Equal(["pause True", "pause False"], listener.Heard);
        // Sleep moves only the clock that counts from boot; the real clock goes on by no more than
        // the frames run.
        Assert.InRange(Time.RealNow - real, 0, 0.1);
        Assert.InRange(Time.BootNow - boot, 600, 600.1);
    }

    [Fact]
    public void A_player_who_comes_back_may_have_travelled_meanwhile()
    {
        using var stage = new Stage();
        var before = TimeZoneInfo.Local;
        stage.Game.Window.Report(new PlatformEvent.Focused(true));
        stage.Game.Frames(1);
        Assert.NotSame(before, TimeZoneInfo.Local); // it was looked up anew
    }

    [Fact]
    public void A_long_frame_counts_as_a_quarter_of_a_second()
    {
        using var stage = new Stage();
        stage.Game.Clock.Skip(5);
        stage.Game.Frames(1);
        // Five seconds have passed, but a frame's step is cut to 0.25.
        Assert.Equal(0.25f, Time.Delta);
    }

    [Fact]
    public void A_task_that_ends_on_another_thread_goes_on_with_the_arrivals_of_a_later_frame()
    {
        using var stage = new Stage();
        var owner = new SceneObject("owner").Add<Listener>();
        var elsewhere = new TaskCompletionSource();
        var thread = Environment.CurrentManagedThreadId;
        AwaitIt().Forget();
        var worker = new Thread(elsewhere.SetResult);
        worker.Start();
        // After Join the task is complete, and the story is still empty: its continuation was
        // queued for the game and didn't run on the worker.
        worker.Join();
        Assert.Equal("", stage.Story);
        var lifetime = owner.Lifetime;
        // Destroyed before the continuation gets its turn, so code after an await has to ask
        // whether its owner is still alive.
        owner.Object.DestroyNow();
        stage.Game.Frames(1);

        Assert.Equal("Arrivals on the game's thread, owner gone", stage.Story);
        // Both the token taken before and one asked for after the end are cancelled.
        Assert.True(lifetime.IsCancellationRequested && owner.Lifetime.IsCancellationRequested);

        async Task AwaitIt()
        {
            await elsewhere.Task;
            stage.Note($"{stage.Game.Loop.Step} on {(Environment.CurrentManagedThreadId == thread ? "the game's" : "another")} thread");
            stage.Note(owner.IsAlive() ? "owner alive" : "owner gone");
        }
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];
        public Action? InOnUpdate { get; set; }

        protected override void OnUpdate() => InOnUpdate?.Invoke();
        protected override void OnApplicationPause(bool paused) => Heard.Add($"pause {paused}");
    }
}
