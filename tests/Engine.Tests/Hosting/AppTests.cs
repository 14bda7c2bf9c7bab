/*
 * Runs the engine without a real window and checks what App and GameLoop promise the game: how a
 * request to quit is handled, when preferences are written, which addresses are opened, who hears
 * the log, and how systems are created, ordered and run. Window events are reported first and take
 * effect in the next frame, so the tests run frames before they look. Small systems, a clock and a
 * surface of their own count calls, so that one run too many or too few shows up.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Hosting;

public sealed class AppTests
{
    [Fact]
    public void The_game_may_take_its_own_way_out_but_a_second_request_ends_it()
    {
        using var stage = new Stage();
        var asked = 0;
        // Counts the question and refuses in one go: asked never falls below 0, so the answer is
        // always false.
        App.QuitRequested += () => ++asked < 0;
        var last = new SceneObject("last").Add<LastWords>();
        stage.Game.Window.Minimize();
        stage.Game.Frames(1);
        var frame = Time.Frame;
        stage.Game.Window.Report(new PlatformEvent.QuitRequested());
        stage.Game.Frames(3);
        Assert.Equal((1, false, false), (asked, stage.Game.Loop.IsQuitting, last.HasSpoken));
        Assert.Equal(frame + 3, Time.Frame); // also a minimised game needs frames to find its way out

        // The handler is asked again and refuses again, but this time its answer no longer counts.
        stage.Game.Window.Report(new PlatformEvent.QuitRequested());
        // Set only after the request, so the frame that ends the game must itself write the
        // preferences.
        Preferences.Set("kept", 1);
        stage.Game.Frames(1);
        Assert.Equal((2, true, true), (asked, stage.Game.Loop.IsQuitting, last.HasSpoken));
        Assert.Contains("kept", Files.ReadText("preferences.json"));
    }

    [Theory]
    [InlineData(false)] // the player stays
    [InlineData(true)] // the question has gone with the game that asked it
    public void After_a_question_that_came_to_nothing_the_next_request_is_the_first_again(bool beginsAnew)
    {
        using var stage = new Stage();
        App.QuitRequested += () => false;
        stage.Game.Window.Report(new PlatformEvent.QuitRequested());
        stage.Game.Frames(1);
        // Either way has to forget the first request. If it were remembered, the next one would
        // count as the second and end the game, as in the test above.
        if (beginsAnew) Contexts.DestroyAll();
        else App.StayOpen();

        stage.Game.Window.Report(new PlatformEvent.QuitRequested());
        stage.Game.Frames(1);
        Assert.False(stage.Game.Loop.IsQuitting);
    }

    [Theory]
    [InlineData(false)] // the player is asked something
    [InlineData(true)]
    public void A_minimised_window_that_is_to_be_closed_comes_back_unless_the_game_ends_already(bool isLeaving)
    {
        using var stage = new Stage();
        App.QuitRequested += () => false;
        stage.Game.Window.Minimize();
        stage.Game.Frames(1);
        // Once the game is leaving there is nothing to ask the player, and the window stays down.
        // Otherwise the refused request brings it back, so that the question can be seen.
        if (isLeaving) App.BeginToLeave();
        stage.Game.Window.Report(new PlatformEvent.QuitRequested());
        stage.Game.Frames(1);
        Assert.Equal(isLeaving, stage.Game.Window.IsMinimized);
    }

    /// <summary>Nobody says when a game that lies there is killed.</summary>
    [Fact]
    public void Preferences_are_on_the_disk_as_soon_as_the_window_is_minimised()
    {
        using var stage = new Stage();
        Preferences.Set("kept", 1);
        stage.Game.Window.Minimize();
        // The window is only minimised and no one asks to quit: this one frame has to write the
        // file.
        stage.Game.Frames(1);
        Assert.Contains("kept", Files.ReadText("preferences.json"));
    }

    [Theory]
    [InlineData("https://example.org/help", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calculator.exe", false)]
    [InlineData("javascript:alert(1)", false)]
    public void Only_web_pages_are_opened(string url, bool isOpened)
    {
        using var stage = new Stage();
        App.OpenUrl(url);
        // An address is judged by its scheme. A refused one reaches neither the window nor an
        // exception, but leaves an error in the log.
        Assert.Equal(isOpened ? [url] : [], stage.Game.Window.OpenedUrls);
        Assert.Equal(!isOpened, stage.Game.Errors.Any());
    }

    [Fact]
    public void What_is_logged_is_printed_whoever_else_hears_it()
    {
        var printed = new List<string>();
        using var game = TestLoop.Start(new HeadlessOptions { Print = printed.Add });
        App.Log(LogKind.Info, "a line");
        App.Log(new InvalidOperationException("a fault"), "a frame");
        Assert.Equal("a line", printed[0]);
        Assert.Contains("InvalidOperationException: a fault", printed[1]);
        // Listeners get the short text, the context and the message; the printed line names the
        // type of the exception as well.
        Assert.Equal(["a line", "a frame: a fault"], game.Log.Select(line => line.Text));
    }

    [Theory]
    [InlineData(false)] // the disk is full
    [InlineData(true)]
    public void What_is_logged_is_heard_also_if_it_cant_be_printed(bool isTerminalClosed)
    {
        using var game = TestLoop.Start(new HeadlessOptions
        {
            Print = _ => throw (isTerminalClosed ? new UnauthorizedAccessException() : new IOException("No space left on device")),
        });
        var heardLater = new List<LogLine>();
        // Comes before the good listener on purpose: its exception must not keep the line from
        // those that follow.
        App.LogMessage += _ => throw new InvalidOperationException("a faulty listener");
        App.LogMessage += heardLater.Add;
        App.Log(LogKind.Info, "a line");
        // Exactly one line: neither the failed print nor the faulty listener adds a line of its
        // own, which could fail and be logged in turn.
        Assert.Equal("a line", Assert.Single(game.Log).Text);
        Assert.Equal(game.Log, heardLater);
    }

    [Fact]
    public void An_hour_of_an_idle_game_makes_next_to_no_garbage()
    {
        using var stage = new Stage();
        // A static lambda captures nothing, so the items themselves allocate nothing and whatever
        // is measured comes from the loop.
        for (var i = 0; i < 500; i++) stage.Add("item").InOnUpdate = static () => { };
        // Lets lists and caches grow to their size before the measuring begins.
        stage.Game.Frames(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        stage.Game.Frames(1000);

        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 1000, 0, 100);
    }

    [Fact]
    public void A_system_runs_once_a_step_also_when_another_joins_before_it()
    {
        using var stage = new Stage();
        // Late stands at 10, and in its first run it creates Early at -1000. Early moves in before
        // it and shifts its place in the order while the step is under way, yet Late must not run
        // a second time in that frame. Early itself first runs in the next one.
        var late = stage.Game.Loop.Get<Late>();
        stage.Game.Frames(1);
        Assert.Equal(1, late.Runs);
        stage.Game.Frames(1);
        Assert.Equal((2, 1), (late.Runs, stage.Game.Loop.Get<Early>().Runs));
    }

    [Fact]
    public void There_may_be_any_number_of_systems_and_each_is_there_once()
    {
        using var stage = new Stage();
        // Get is generic and the kinds are known only at run time, hence reflection. Looking it up
        // by name alone needs Get to have no overloads, or GetMethod throws.
        var get = typeof(GameLoop).GetMethod(nameof(GameLoop.Get))!;
        // Enums of the runtime library serve merely as type arguments: each makes SystemOf another
        // closed type, and so another system, up to 200 of them.
        var kinds = typeof(DayOfWeek).Assembly.GetTypes().Where(type => type is { IsEnum: true, IsPublic: true }).Take(200)
            .Select(type => typeof(SystemOf<>).MakeGenericType(type)).ToList();
        var systems = kinds.ConvertAll(Get);
        Assert.Equal(kinds, systems.Select(system => system.GetType()));
        // Asking a second time must give the same objects in the same order, not new ones.
        Assert.Equal(systems, kinds.ConvertAll(Get));

        object Get(Type kind) => get.MakeGenericMethod(kind).Invoke(stage.Game.Loop, null)!;
    }

    /// <summary>
    /// In a hurry a frame takes 1/500 second. Pictures are due every 16.7 ms, but frames end only
    /// at every 2 ms, so each picture comes after 18 ms: 1000 / 18 gives 55 whole ones. Without
    /// hurry both go at 60.
    /// </summary>
    [Theory]
    [InlineData(false, 60, 60)]
    [InlineData(true, 500, 55)] // each picture comes with the first frame after its time
    public void In_a_hurry_more_frames_run_but_no_more_are_drawn(bool isInHurry, int frames, int pictures)
    {
        using var machine = new HeadlessHost();
        var surface = new CountedSurface();
        using var loop = new GameLoop(machine.With(surface, new PromptClock()));
        loop.Get<ScreenCanvas>();
        App.IsInHurry = isInHurry;
        // The first frame sets things up and isn't counted.
        loop.RunFrame();
        var (start, first) = (Time.RealNow, surface.Pictures);
        var count = 0;
        // Stops a little short of a full second. Sixty times 1.0 / 60 may add up to slightly less
        // than 1, and one frame too many would run.
        for (; Time.RealNow - start < 0.9999; count++) loop.RunFrame();
        Assert.Equal(frames, count);
        Assert.Equal(pictures, surface.Pictures - first);
    }

    private sealed class SystemOf<T> : EngineSystem;

    /// <summary>Every frame comes when it is due.</summary>
    private sealed class PromptClock : IClock
    {
        public double Real { get; private set; }
        public double Boot => Real;
        public DateTime UtcNow => DateTime.UnixEpoch.AddSeconds(Real);
        public TimeZoneInfo LocalZone => TimeZoneInfo.Utc;
        /// <summary>
        /// Doesn't wait but moves the time on by exactly one frame, so the counts don't depend on
        /// the speed of the machine.
        /// </summary>
        public void WaitForFrame(int targetFrameRate) => Real += 1.0 / targetFrameRate;
    }

    private sealed class CountedSurface : ISurface
    {
        /// <summary>
        /// Takes all drawing and throws it away; only Present is counted.
        /// </summary>
        private readonly SKNoDrawCanvas _canvas = new(8, 8);

        public int Pictures { get; private set; }
        public Vector2I Size => new(8, 8);
        public GRContext? Graphics => null;
        public SKCanvas Begin() => _canvas;
        public void Present() => Pictures++;
    }

    [Fact]
    public void A_system_that_cannot_begin_is_asked_anew_and_keeps_no_other_from_its_turn()
    {
        using var stage = new Stage();
        // Asking runs before Next and asks for Broken in every frame. Broken throws while it is
        // created, so it must not be kept: each frame tries anew and is refused anew, and Next
        // still has its turn.
        var (asking, next) = (stage.Game.Loop.Get<Asking>(), stage.Game.Loop.Get<Next>());
        stage.Game.Frames(3);
        Assert.Equal((3, 3, 3), (asking.Runs, asking.Refusals, next.Runs));
    }

    private sealed class Asking : EngineSystem
    {
        public int Runs { get; private set; }
        public int Refusals { get; private set; }
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];
        public override int Order => 20;

        public override void Run(FrameStep step)
        {
            Runs++;
            try
            {
                Loop.Get<Broken>();
            }
            catch (IOException)
            {
                Refusals++;
            }
        }
    }

    private sealed class Next : EngineSystem
    {
        public int Runs { get; private set; }
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];
        public override int Order => 30;
        public override void Run(FrameStep step) => Runs++;
    }

    private sealed class Broken : EngineSystem
    {
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];
        public override void OnCreate() => throw new IOException("The disk is gone");
        /// <summary>
        /// Reached only if the loop kept a system whose OnCreate had thrown.
        /// </summary>
        public override void Run(FrameStep step) => Assert.Fail("It never began");
    }

    private class Late : EngineSystem
    {
        public int Runs { get; private set; }
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];
        public override int Order => 10;

        public override void Run(FrameStep step)
        {
            Runs++;
            // Early inherits this method, and its Order is negative, so it doesn't ask for itself.
            if (Order > 0) Loop.Get<Early>();
        }
    }

    private sealed class Early : Late
    {
        public override int Order => -1000;
    }

    private sealed class LastWords : Component
    {
        public bool HasSpoken { get; private set; }

        /// <summary>
        /// Tells the quit tests whether components were told of the end, and not merely that
        /// IsQuitting was set.
        /// </summary>
        protected override void OnApplicationQuit() => HasSpoken = true;
    }
}
