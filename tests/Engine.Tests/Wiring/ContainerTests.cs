/*
 * Checks how services are bound, made and handed to those who need them. Most tests pass their
 * bindings to Start, which loads a scene with them, runs one frame and returns the container of
 * that scene; the test then resolves from it or reads the story of the stage. A scene's container
 * also sees what was bound for the whole project, so tests about that define the project first and
 * tell Start to leave it alone. The small classes at the end are the services, and their injected
 * members decide which rule a test meets.
 */
namespace BrindleCove.Tests.Engine.Wiring;

public sealed class ContainerTests
{
    [Fact]
    public void Services_that_need_each_other_find_each_other_by_their_fields()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            c.BindSelf<Hen>().Eager();
            c.BindSelf<Egg>();
        });

        // Each is made first and has its members filled afterwards, so a ring through members can
        // be closed, unlike one through constructors.
        Assert.Same(main.Resolve<Egg>(), main.Resolve<Hen>().Egg);
        Assert.Same(main.Resolve<Hen>(), main.Resolve<Egg>().Hen);
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void Constructors_that_need_each_other_are_an_error_that_names_the_ring()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            c.BindSelf<Snake>();
            c.BindSelf<Tail>();
        });

        Assert.Contains("Snake > Tail > Snake", Assert.Throws<InvalidOperationException>(() => main.Resolve<Snake>()).Message);
    }

    [Fact]
    public void A_list_holds_every_binding_of_its_contract_the_parents_first()
    {
        using var stage = new Stage();
        // Has to come before Start, and skipProject keeps Start from replacing it with an empty
        // project.
        Contexts.DefineProject(b => b.Container.Bind<IBird>().To<Hen>());
        var main = Start(stage, c =>
        {
            c.BindSelf<Egg>();
            c.Bind<IBird>().To<Duck>();
            c.BindSelfAndInterfaces<Goose>();
            // Points to the Goose bound above instead of making one, so the list holds the same
            // object twice, at places 2 and 3.
            c.Bind<IBird>().AsResolve<Goose>();
            c.BindSelf<Pond>();
        }, skipProject: true);

        var birds = main.Resolve<Pond>().Birds;
        Assert.Equal(["Hen", "Duck", "Goose", "Goose"], birds.Select(bird => bird.GetType().Name));
        Assert.Same(main.Resolve<Goose>(), birds[3]);
        Assert.Equal(birds, main.Resolve<IBird[]>());
        // No list of numbers is bound. As the member is optional, it keeps its own [7] rather than
        // getting an empty list.
        Assert.Equal([7], main.Resolve<Pond>().Numbers);
        // A single bird can't be chosen among several in the same container, and the message names
        // the rivals.
        Assert.Contains("Duck and Goose", Assert.Throws<InvalidOperationException>(() => main.Resolve<IBird>()).Message);
    }

    [Fact]
    public void What_has_a_life_of_its_own_exists_from_the_start()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            c.BindSelf<Stage>().AsInstance(stage);
            // Nobody asks for Clockwork, yet it has to exist after loading because it is a
            // component with callbacks.
            c.BindSelfAndInterfaces<Clockwork>().AsComponentUnder("Installed");
            c.BindSelf<Nest>();
            c.BindSelf<Duck>().PerUse().Eager();
        });
        stage.Game.Frames(1);

        // Injected methods run before OnCreate, then come Initialize, OnStart and the first noted
        // tick.
        Assert.Equal("wound up, created, initialised, started, tick", stage.Story);
        Assert.Equal("SceneContext/Installed/Clockwork", PathOf(main.Resolve<Clockwork>().Transform));
        // Eager makes one at the start. Since it is bound per use, the two calls below make two
        // more, which gives 3.
        Assert.Equal(1, Duck.Made);
        Assert.NotSame(main.Resolve<Duck>(), main.Resolve<Duck>());
        Assert.Equal(3, Duck.Made);
        // Leaving the scene ends its container, and that disposes the services made in it.
        Scenes.Load("Empty");
        stage.Game.Frames(1);
        Assert.EndsWith("tick, disposed", stage.Story);
    }

    [Fact]
    public void Values_are_told_apart_by_id_and_receiver_and_options_keep_their_default()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            c.Bind<string>().AsInstance("disk").Id("Local");
            c.Bind<string>().AsInstance("sky").Id("Cloud");
            // Only Store may get this value. To Shop it counts as not bound, even though the id
            // matches, and the error at the end says so.
            c.Bind<bool>().AsInstance(true).Id("Cheats").OnlyInto<Store>();
            c.BindSelf<Store>().Arguments(42);
            c.BindSelf<Shop>();
        });

        var store = main.Resolve<Store>();
        // 42 comes from the arguments of the binding. Missing asks for a string without an id, so
        // neither "disk" nor "sky" fits and its default stays.
        Assert.Equal(("disk", "sky", true, 42, "none"), (store.Local, store.Cloud, store.HasCheats, store.Size, store.Missing));
        Assert.Equal(("sky", null), (main.TryResolve<string>("Cloud"), main.TryResolve<string>("Moon")));
        Assert.Contains("Shop needs a Boolean with the id \"Cheats\"",
            Assert.Throws<InvalidOperationException>(() => main.Resolve<Shop>()).Message);
    }

    [Fact]
    public void What_only_one_receiver_gets_isnt_forgotten_when_others_have_asked_before()
    {
        using var stage = new Stage();
        Contexts.DefineProject(b => b.Container.Bind<IBird>().To<Hen>());
        var main = Start(stage, c =>
        {
            c.Bind<IBird>().To<Goose>().OnlyInto<Perch>();
            c.BindSelf<Perch>();
        }, skipProject: true);

        // The order matters: this first request finds the Hen of the project. If that answer were
        // remembered for everyone, Perch would get a Hen as well.
        Assert.IsType<Hen>(main.Resolve<IBird>());
        Assert.IsType<Goose>(main.Resolve<Perch>().Bird);
    }

    [Fact]
    public void A_variant_answers_for_its_contract_and_what_is_bound_later_is_made_only_for_who_asks_for_it()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            // Takes the contract over, so the birds bound after it don't appear under IBird, not
            // even in the array.
            c.BindInstead<IBird, Goose>();
            c.BindSelfAndInterfaces<Duck>().Eager();
            c.Bind<IBird>().To<Hen>();
        });

        Assert.IsType<Goose>(main.Resolve<IBird>());
        Assert.IsType<Goose>(Assert.Single(main.Resolve<IBird[]>()));
        // Not made at the start in spite of Eager. The first request for Duck itself makes it, and
        // later ones get the same object.
        Assert.Equal(0, Duck.Made);
        Assert.Same(main.Resolve<Duck>(), main.Resolve<Duck>());
    }

    [Fact]
    public void A_factory_makes_a_new_object_at_each_request_with_its_argument()
    {
        using var stage = new Stage();
        var main = Start(stage, c =>
        {
            c.Bind<string>().AsInstance("disk").Id("Local");
            c.Bind<string>().AsInstance("sky").Id("Cloud");
            c.Bind<bool>().AsInstance(true).Id("Cheats");
            c.BindSelf<StoreFactory>().AsFactory<object, Store>();
            c.Bind<List<string>>().AsMethod(_ => new List<string> { "new" });
        });

        // The argument fills Size, as no int is bound, while the strings and the flag still come
        // from the container.
        Assert.Equal((5, "disk"), (main.Resolve<StoreFactory>().Create(5).Size, main.Resolve<StoreFactory>().Create(6).Local));
        // A method binding is called anew at each request and its result isn't kept.
        Assert.NotSame(main.Resolve<List<string>>(), main.Resolve<List<string>>());
    }

    [Fact]
    public void A_component_gets_its_services_before_its_first_callback_whoever_makes_it()
    {
        using var stage = new Stage();
        var main = Start(stage, c => c.BindSelf<Stage>().AsInstance(stage));
        // One view is added by hand and one comes from a template. OnCreate uses the stage at
        // once, so both would fail if injection came after it.
        var view = new SceneObject("view").Add<View>();
        var made = new Template<View>("view", b => b.New<View>("x")).Create(view.Transform);

        Assert.Equal("created with services, created with services", stage.Story);
        Assert.Same(main, Contexts.Of("Main"));
        made.Stage = null;
        // Starts at the outer view and has to reach the one created below it, whose stage was just
        // taken away.
        main.InjectTree(view.Object);
        Assert.Same(stage, made.Stage);
    }

    [Fact]
    public void One_object_that_lacks_a_service_keeps_no_other_from_living()
    {
        using var stage = new Stage();
        // Defined here and not through Start, as the scene needs objects besides bindings. The
        // faulty one comes first, so the view shows that loading went on after the error.
        Scenes.Define("Main", b =>
        {
            b.New<Lacking>("lacking");
            b.New<View>("view");
            b.Container.BindSelf<Stage>().AsInstance(stage);
        });
        Scenes.Load("Main");
        stage.Game.Frames(1);

        Assert.Equal("created with services", stage.Story);
        Assert.Contains("Lacking needs a Nest for _nest, but none is bound", Assert.Single(stage.Game.Errors));
    }

    /// <summary>
    /// Loads a scene with the given bindings and returns its container. The frame has to run before
    /// that, as the tests rely on a scene that is fully up.
    /// </summary>
    private static Container Start(Stage stage, Action<Container> install, bool skipProject = false)
    {
        // The count is static and would otherwise carry over from an earlier test on the same
        // thread.
        Duck.Made = 0;
        if (!skipProject) Contexts.DefineProject(_ => { });
        Scenes.Define("Main", b => install(b.Container));
        Scenes.Define("Empty", _ => { });
        Scenes.Load("Main");
        stage.Game.Frames(1);
        return Contexts.Of("Main");
    }

    /// <summary>
    /// Goes up to the root first and adds the names on the way back, as in
    /// "SceneContext/Installed/Clockwork".
    /// </summary>
    private static string PathOf(Transform place) =>
        place.Parent == null ? place.Object.Name : $"{PathOf(place.Parent)}/{place.Object.Name}";

    private interface IBird;

    private sealed class Hen : IBird
    {
        [Inject(Optional = true)] public Egg? Egg { get; private set; }
    }

    private sealed class Egg
    {
        [Inject] public Hen Hen { get; private set; } = null!;
    }

    private sealed class Duck : IBird
    {
        public Duck() => Made++;

        /// <summary>
        /// Counted per thread, so tests that run at the same time on other threads don't disturb
        /// it.
        /// </summary>
        [ThreadStatic] public static int Made;
    }

    private sealed class Goose : IBird;

    private sealed class Pond
    {
        [Inject] public IReadOnlyList<IBird> Birds { get; private set; } = null!;
        [Inject(Optional = true)] public List<int> Numbers { get; private set; } = [7];
    }

    private sealed class Perch
    {
        [Inject] public IBird Bird { get; private set; } = null!;
    }

    private sealed class Snake(Tail tail)
    {
        public Tail Tail => tail;
    }

    private sealed class Tail(Snake snake)
    {
        public Snake Snake => snake;
    }

    private sealed class Nest;

    private sealed class Clockwork : Component, IInitializable, ITickable, IDisposable
    {
        private bool _hasTicked;

        [Inject] private readonly Stage _stage = null!;

        /// <summary>
        /// Noted ahead of "created", which proves that injection comes first.
        /// </summary>
        [Inject] private void WindUp(Nest nest) => _stage.Note(nest == null ? "no nest" : "wound up");

        public void Initialize() => _stage.Note("initialised");
        public void Dispose() => _stage.Note("disposed");

        public void Tick()
        {
            // Ticks before OnStart stay silent. The first one after it notes "tick", and from then
            // on the flag keeps the story from growing with each frame.
            if (!_hasTicked && _stage.Story.Contains("started")) _stage.Note("tick");
            _hasTicked = _stage.Story.Contains("tick");
        }

        protected override void OnCreate() => _stage.Note("created");
        protected override void OnStart() => _stage.Note("started");
    }

    private sealed class Store
    {
        [Inject(Id = "Local")] public string Local { get; private set; } = "";
        [Inject(Id = "Cloud")] public string Cloud { get; private set; } = "";
        [Inject(Id = "Cheats")] public bool HasCheats { get; private set; }
        [Inject] public int Size { get; private set; }
        [Inject(Optional = true)] public string Missing { get; private set; } = "none";
    }

    private sealed class Shop
    {
        [Inject(Id = "Cheats")] public bool HasCheats { get; private set; }
    }

    private sealed class StoreFactory : Factory<object, Store>;

    private sealed class Lacking : Component
    {
        /// <summary>
        /// Being nullable doesn't make it optional: without Optional = true a missing service is an
        /// error.
        /// </summary>
        [Inject] private readonly Nest? _nest = null;

        public override string ToString() => $"Lacking {_nest}";
    }

    private sealed class View : Component
    {
        [Inject] public Stage? Stage { get; set; }

        protected override void OnCreate() => Stage!.Note("created with services");
    }
}
