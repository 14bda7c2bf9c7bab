/*
 * Plays restarts, which are Contexts.DestroyAll followed by Scenes.Load("Main"), and compares what
 * the Stage was told with the expected story. Define sets up a project context and a scene that
 * share one Helper made outside them. Each new run injects its own DataSaver into that Helper, so
 * a test can tell the runs apart. Helper.Stage must be set before the scene loads, because the
 * scene's definition hands it to the view.
 */
namespace BrindleCove.Tests.Engine.Wiring;

public sealed class RestartTests
{
    [Fact]
    public void A_restart_from_a_handler_ends_the_old_run_in_order_and_starts_a_new_one()
    {
        var helper = new Helper();
        using var stage = new Stage(() => Define(helper));
        helper.Stage = stage;
        Scenes.Load("Main");
        stage.Game.Frames(2);
        var first = helper.Saver;
        var button = Scenes.First<Probe>()!;
        button.InOnUpdate = () =>
        {
            // Cleared first, so that this view asks for a restart just once.
            button.InOnUpdate = null;
            stage.Note("-");
            Restart();
            stage.Note("handler returns");
        };
        // From here on, work of every kind is left pending: a routine, awaited waits, a request
        // and a tween. If one of them survived the restart, its "never" would break the endings
        // compared below.
        Routine.Start(stage.After("never", Wait.Frames(3)));
        foreach (var wait in (Wait[])[Wait.Frames(3), Wait.Seconds(0.05f), Wait.RealSeconds(0.05f), Wait.EndOfFrame])
            After(wait, () => stage.Note("never")).Forget();
        Http.Send(new("GET", "http://nobody"), _ => stage.Note("never"));
        Tween.Delay(0.05f, () => stage.Note("never"));
        stage.Game.Frames(1);

        // One Feature belongs to the project and one to the scene, hence two saves, both before
        // the DataSaver ends. Disabling and disposing happen inside Restart; the view's
        // destruction follows after the handler has returned.
        Assert.EndsWith("-, view disable, feature saves True, feature saves True, data writes, handler returns, view destroy", stage.Story);
        stage.Game.Frames(6);
        // The Helper is the same object, but the new project context has injected a new saver into
        // it.
        Assert.NotSame(first, helper.Saver);
        Assert.EndsWith("handler returns, view destroy, view create, view enable, view start", stage.Story);
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void A_hundred_restarts_leave_nothing_behind()
    {
        var helper = new Helper();
        using var stage = new Stage(() => Define(helper));
        helper.Stage = stage;
        Scenes.Load("Main");
        stage.Game.Frames(2);
        var old = new List<WeakReference>();
        for (var i = 0; i < 100; i++)
        {
            // Weak, so that the list itself keeps no old view alive.
            old.Add(new(Scenes.First<Probe>()));
            Restart();
            // Gives the new scene time to load; the next round must find the new view.
            stage.Game.Frames(3);
        }

        Assert.Empty(stage.Game.Errors);
        GC.Collect();
        Assert.InRange(old.Count(reference => reference.IsAlive), 0, 2); // the last ones may still lie on the stack
    }

    [Fact]
    public void Everything_rests_before_the_services_end_also_if_an_object_leaves_its_scene_with_its_last_words()
    {
        using var stage = new Stage();
        // Leaver moves its object out of the scene from within OnDisable, while DestroyAll is
        // still going through the objects. The other object must get its disable all the same.
        new SceneObject("leaver").Add<Leaver>();
        stage.Add("other");
        Contexts.DestroyAll();
        Assert.EndsWith("other disable", stage.Story);
    }

    [Fact]
    public void Nobody_hears_of_a_scene_that_was_built_in_the_frame_of_the_restart()
    {
        using var stage = new Stage();
        Scenes.Define("Main", b =>
        {
            // The view takes everything down in its first OnStart, before the load has reported
            // its completion. Completed must then stay silent.
            var view = b.New<Probe>("view");
            (view.Stage, view.InOnStart) = (stage, Contexts.DestroyAll);
        });
        Scenes.Load("Main").Completed += () => stage.Note("never");
        stage.Game.Frames(2);
        Assert.DoesNotContain("never", stage.Story);
    }

    [Fact]
    public void No_service_ticks_after_one_has_ended_them_all()
    {
        using var stage = new Stage();
        Scenes.Define("Main", b =>
        {
            b.Container.BindSelf<Stage>().AsInstance(stage);
            // Bound before Worker, so it ticks first and ends all services in that very tick. The
            // exact story "worker ends" shows that Worker was disposed without a tick.
            b.Container.BindSelfAndInterfaces<LastTick>();
            b.Container.BindSelfAndInterfaces<Worker>();
        });
        Scenes.Load("Main");
        stage.Game.Frames(1);
        Assert.Equal("worker ends", stage.Story);
    }

    [Fact]
    public void What_an_async_method_has_started_again_gets_its_answers()
    {
        using var stage = new Stage();
        Scenes.Define("Main", _ => AfterDiskWork(() => stage.Note("answered")).Forget());
        // Restart runs here as the continuation of an await that began before it. The scene it
        // loads awaits disk work of its own, and that answer must arrive although the code that
        // started it belongs to the old run.
        AfterDiskWork(Restart).Forget();
        stage.Game.Frames(4);
        Assert.Equal("answered", stage.Story);
    }

    private static async Task AfterDiskWork(Action goOn)
    {
        await DiskQueue.Current.Run(() => { });
        goOn();
    }

    private static async Task After(Wait wait, Action goOn)
    {
        await wait;
        goOn();
    }

    private static void Restart()
    {
        Contexts.DestroyAll();
        Scenes.Load("Main");
    }

    private static void Define(Helper helper)
    {
        Contexts.DefineProject(b =>
        {
            b.Container.BindSelf<Helper>().AsInstance(helper);
            // The container did not make this instance, so it has to be queued to get its Saver.
            b.Container.QueueForInjection(helper);
            b.Container.BindSelfAndInterfaces<Feature>(); // made first: by itself it would end last
            b.Container.BindSelfAndInterfaces<DataSaver>().AsComponent().DisposeOrder(100);
        });
        Scenes.Define("Main", b =>
        {
            // A second Feature, in the scene's container, which uses the DataSaver of the project.
            b.Container.BindSelfAndInterfaces<Feature>();
            var view = b.New<Probe>("view");
            view.Stage = helper.Stage!;
        });
    }

    /// <summary>Outlives the restart.</summary>
    private sealed class Helper
    {
        [Inject] public DataSaver? Saver { get; private set; }
        public Stage? Stage { get; set; }
    }

    private sealed class DataSaver : Component, IDisposable
    {
        [Inject] private readonly Helper _helper = null!;

        public bool CanSave { get; private set; } = true;

        public void Dispose()
        {
            // A Feature disposed after this would note "feature saves False", which makes a wrong
            // order visible.
            CanSave = false;
            _helper.Stage?.Note("data writes");
        }
    }

    private sealed class Leaver : Component
    {
        protected override void OnDisable() => Object.KeepAcrossScenes();
    }

    private sealed class LastTick : ITickable
    {
        public void Tick() => Contexts.DestroyAll();
    }

    private sealed class Worker : ITickable, IDisposable
    {
        [Inject] private readonly Stage _stage = null!;

        public void Tick() => _stage.Note("worker ticks");
        public void Dispose() => _stage.Note("worker ends");
    }

    private sealed class Feature : IDisposable
    {
        [Inject] private readonly DataSaver _saver = null!;
        [Inject] private readonly Helper _helper = null!;

        public void Dispose() => _helper.Stage?.Note($"feature saves {_saver.CanSave}");
    }
}
