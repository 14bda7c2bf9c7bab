/*
 * Opens each page of the gallery over and over in a headless game loop and takes the thread's time
 * for it. Run sets up one surface, one loop, one empty scene and one canvas that the pages share;
 * Measure then opens, draws, rests and destroys a page, round after round. Of its figures only the
 * median opening has a limit.
 */
using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Ui.Kit.Showing;
using BrindleCove.Support.Headless;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>What a window costs in the frame in which it opens: building, injecting, laying out, shaping, drawing.</summary>
public sealed class PopupBenchmark : IBenchmark
{
    private const int Rounds = 60;
    private const int WarmUp = 30;
    private const double Most = 8;

    public string Name => "popup";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var machine = new HeadlessHost();
        using var loop = new GameLoop(machine.With(surface, new SteadyClock()));
        machine.Window.Resize(surface.Size);
        Contexts.DefineProject(b => TestProject.InstallButtons(b.Container));
        Scenes.Define("Empty", b => b.Container.BindSelf<PopupBenchmark>().AsInstance(this));
        Scenes.Load("Empty");
        for (var i = 0; i < 10; i++) loop.RunFrame();

        var canvas = new SceneObject("MainCanvas").Add<Canvas>();
        foreach (var page in Gallery.Pages) Measure(figures, page, canvas, loop);
        return figures.AreFine;
    }

    private static void Measure(Figures figures, string page, Canvas canvas, GameLoop loop)
    {
        var (opening, idle) = (new List<double>(), new List<double>());
        // Runs from -30 to 59: the 30 rounds below zero are left out of both lists, and round -30
        // alone gives the figure for the first time.
        for (var round = -WarmUp; round < Rounds; round++)
        {
            var start = ThreadTime.Milliseconds;
            var window = Gallery.Open(page, canvas);
            loop.RunFrame();
            var opened = ThreadTime.Milliseconds;
            if (round == -WarmUp) figures.Add($"{page} the first time", opened - start, "ms");

            // Atlas pages may still arrive, and each makes a new recording.
            for (var i = 0; i < 3; i++) loop.RunFrame();
            var rest = ThreadTime.Milliseconds;
            loop.RunFrame();
            if (round >= 0) idle.Add(ThreadTime.Milliseconds - rest);
            if (round >= 0) opening.Add(opened - start);
            // Cleared away, with a frame to follow, after both times are taken, so that closing is
            // charged to neither figure.
            window.Object.Destroy();
            loop.RunFrame();
        }

        figures.Add($"{page} opens", Figures.Median(opening), "ms", most: Most);
        figures.Add($"{page} stands", Figures.Median(idle), "ms");
    }
}
