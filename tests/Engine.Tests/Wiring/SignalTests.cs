/*
 * Checks how a SignalBus delivers, through stories that the listeners note on a Stage. Each entry
 * of Cases holds a name, the steps to play, the expected story and a piece of the one expected
 * warning, where "" stands for an empty log. A_signal plays them on the bus of a freshly loaded
 * scene. The other tests follow signals across contexts, through the life of a component and into
 * the teardown of a service.
 */
namespace BrindleCove.Tests.Engine.Wiring;

public sealed class SignalTests
{
    public static TheoryData<string, Action<Stage, SignalBus>, string, string> Cases => new()
    {
        {
            "reaches its listeners inside the call, in the order of subscription, by exact class",
            (stage, bus) =>
            {
                bus.Subscribe<Rang>(rang => stage.Note($"a{rang.Times}"));
                bus.Subscribe<Rang>(() => stage.Note("b"));
                // RangTwice derives from Rang, yet its listener must not hear a plain Rang.
                bus.Subscribe<RangTwice>(() => stage.Note("never"));
                bus.Fire(new Rang(7));
                stage.Note("fired");
            },
            "a7, b, fired", ""
        },
        {
            "takes subscriptions made while it is delivered from the next time on, ends of them at once",
            (stage, bus) =>
            {
                void Late() => stage.Note("late");
                void Removed() => stage.Note("removed");
                // In the first Fire, Late is added too late to hear it, and Removed, though next
                // in line, is dropped before its turn. In the second, Late is subscribed again,
                // which brings the warning, and is heard once. Ending Removed a second time logs
                // nothing.
                bus.Subscribe<Rang>(() => { bus.Subscribe<Rang>(Late); bus.Unsubscribe<Rang>(Removed); });
                bus.Subscribe<Rang>(Removed);
                bus.Fire(new Rang(1));
                stage.Note("again");
                bus.Fire(new Rang(2));
            },
            "again, late", "already listens"
        },
        {
            "fired by a listener is delivered fully before the outer one goes on",
            (stage, bus) =>
            {
                bus.Subscribe<Rang>(rang =>
                {
                    stage.Note($"a{rang.Times}");
                    // Rang(1) notes a1 and fires Rang(2), which runs through both listeners as a2,
                    // b2; then the outer delivery goes on with b1. Without the condition this
                    // would never end.
                    if (rang.Times == 1) bus.Fire(new Rang(2));
                });
                bus.Subscribe<Rang>(rang => stage.Note($"b{rang.Times}"));
                bus.Fire(new Rang(1));
            },
            "a1, a2, b2, b1", ""
        },
        {
            "calls two methods of one object, but one method once, with a warning",
            (stage, bus) =>
            {
                // Both local functions capture stage, so their delegates have the same target and
                // differ just in the method. A bus that compared targets alone would take Second
                // for a repetition.
                void First() => stage.Note("first");
                void Second() => stage.Note("second");
                bus.Subscribe<Rang>(First);
                bus.Subscribe<Rang>(Second);
                bus.Subscribe<Rang>(First);
                bus.Fire(new Rang(1));
            },
            "first, second", "already listens"
        },
        {
            "reaches all listeners before the first error comes back to who fired it",
            (stage, bus) =>
            {
                bus.Subscribe<Rang>(() => throw new InvalidOperationException("first"));
                bus.Subscribe<Rang>(() => stage.Note("heard"));
                // Fire throws after the second listener has run, so "heard" stands before the
                // message of the error.
                stage.Note(Assert.Throws<InvalidOperationException>(() => bus.Fire(new Rang(1))).Message);
            },
            "heard, first", ""
        },
        {
            "without listeners is accepted, warned of once, or an error, as declared",
            (stage, bus) =>
            {
                // Rang is not declared and passes silently. Warned is fired twice but may leave a
                // single entry in the log, and Required throws to the caller.
                bus.Fire(new Rang(1));
                bus.Fire<Warned>();
                bus.Fire<Warned>();
                Assert.Throws<InvalidOperationException>(() => bus.Fire<Required>());
            },
            "", "Warned was fired"
        },
        {
            "that nobody subscribed to can be unsubscribed from",
            (stage, bus) =>
            {
                // Neither of these lambdas was ever subscribed, and neither call may throw or log
                // anything.
                bus.Unsubscribe<Rang>(() => { });
                bus.TryUnsubscribe<RangTwice>(_ => { });
            },
            "", ""
        },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_signal(string _, Action<Stage, SignalBus> play, string story, string warning)
    {
        using var stage = new Stage();
        // Rang and RangTwice are left undeclared on purpose of the cases: they show what holds
        // without a declaration.
        Scenes.Define("Main", b => b.Container
            .DeclareSignal<Warned>(NoSubscriber.Warn).DeclareSignal<Required>(NoSubscriber.Throw));
        Scenes.Load("Main");
        stage.Game.Frames(1);
        play(stage, Contexts.Of("Main").Resolve<SignalBus>());

        Assert.Equal(story, stage.Story);
        if (warning == "") Assert.Empty(stage.Game.Log);
        else Assert.Contains(warning, Assert.Single(stage.Game.Log).Text);
    }

    [Fact]
    public void A_signal_of_one_context_is_heard_in_all_until_the_listeners_context_ends()
    {
        using var stage = new Stage();
        Contexts.DefineProject(b => { });
        Scenes.Define("Main", b => _ = b.Container);
        Scenes.Load("Main", LoadMode.Additive);
        stage.Game.Frames(1);
        var main = Contexts.Of("Main").Resolve<SignalBus>();
        main.Subscribe<Rang>(() => stage.Note("main"));
        // Fired on the project's bus but heard by a listener on the scene's bus.
        Contexts.Project.Resolve<SignalBus>().Fire(new Rang(1));
        Scenes.Unload("Main");
        stage.Game.Frames(1);
        Contexts.Project.Resolve<SignalBus>().Fire(new Rang(2));
        // The bus of an unloaded scene may still be held by someone. Unsubscribing and firing on
        // it must neither throw nor log.
        main.Unsubscribe<Rang>(() => { });
        main.Fire(new Rang(3));

        Assert.Equal("main", stage.Story);
        Assert.Empty(stage.Game.Log);
    }

    [Fact]
    public void A_component_listens_while_it_is_enabled_or_as_long_as_it_lives()
    {
        using var stage = new Stage();
        Scenes.Define("Main", b => _ = b.Container);
        Scenes.Load("Main");
        stage.Game.Frames(1);
        var bus = Contexts.Of("Main").Resolve<SignalBus>();
        var ear = new SceneObject("Ear").Add<Ear>();
        // Set after OnCreate has already subscribed. That works because the lambdas read Note when
        // a signal comes; until then it does nothing.
        ear.Note = stage.Note;
        bus.Fire(new Rang(1));
        ear.Object.SetActive(false);
        bus.Fire(new Rang(2));
        ear.Object.SetActive(true);
        bus.Fire(new Rang(3));
        ear.Object.Destroy();
        stage.Game.Frames(1);
        bus.Fire(new Rang(4));

        // While the object is inactive, just the listener from OnCreate hears Rang(2). Enabling it
        // again subscribes anew, and the single "enabled 3" shows that the earlier subscription
        // had ended. After the destruction Rang(4) reaches nobody.
        Assert.Equal("alive 1, enabled 1, alive 2, alive 3, enabled 3", stage.Story);
        Assert.Empty(stage.Game.Log);
    }

    [Fact]
    public void Services_hear_nothing_any_more_when_their_context_is_taken_down()
    {
        using var stage = new Stage();
        Scenes.Define("Main", b => b.Container.BindSelfAndInterfaces<Ringer>().Single());
        Scenes.Load("Main", LoadMode.Additive);
        stage.Game.Frames(1);
        var ringer = Contexts.Of("Main").Resolve<Ringer>();
        // Shows that the signal from Ringer.Dispose is really sent; without it, HasHeard would be
        // false for the wrong reason as well.
        Contexts.Project.Resolve<SignalBus>().Subscribe<Rang>(() => stage.Note("project"));
        Scenes.Unload("Main");
        stage.Game.Frames(1);

        Assert.False(ringer.HasHeard);
        Assert.Equal("project", stage.Story);
    }

    private sealed class Ear : Component
    {
        public Action<string> Note = _ => { };
        protected override void OnCreate() => Listen<Rang>(rang => Note($"alive {rang.Times}"));
        protected override void OnEnable() => Listen<Rang>(rang => Note($"enabled {rang.Times}"));
    }

    /// <summary>
    /// Listens to the same signal that it fires in Dispose, so it would hear itself if its
    /// subscription outlasted the start of the teardown.
    /// </summary>
    private sealed class Ringer : IInitializable, IDisposable
    {
        [Inject] private readonly SignalBus _bus = null!;
        public bool HasHeard { get; private set; }
        public void Initialize() => _bus.Subscribe<Rang>(() => HasHeard = true);
        public void Dispose() => _bus.Fire(new Rang(1));
    }

    private record Rang(int Times);
    private sealed record RangTwice() : Rang(2);
    private sealed class Warned;
    private sealed class Required;
}
