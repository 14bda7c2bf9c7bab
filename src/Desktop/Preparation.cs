using BrindleCove.Game.Common.Features;
using SkiaSharp;

namespace BrindleCove.Desktop;

/// <summary>
/// All that a game needs and that isn't the desktop's. It gets ready on other threads while the desktop opens the window.
/// </summary>
public sealed class Preparation : IDisposable
{
    public required StartOptions Options { get; init; }
    public required WindowPlace Place { get; init; }
    public required Task<SKImage?> Title { get; init; }
    public required RunningGame Running { get; init; }
    public required OwnBackend Backend { get; init; }
    public required FaultWatch Faults { get; init; }
    public required Lazy<Task<GameParts>> Parts { get; init; }

    /// <summary>None: another game runs on that data folder, and comes forward.</summary>
    /// <param name="args">Of the program.</param>
    /// <param name="tell">Shows a fault to the player.</param>
    /// <param name="windowThread">The only one that may do so.</param>
    /// <exception cref="ArgumentException">The options can't be meant.</exception>
    /// <exception cref="IOException">
    /// Files of the game are missing, nothing can be written to the data folder, or another game there neither answers nor ends.
    /// </exception>
    /// <exception cref="UnauthorizedAccessException">Nothing can be written to the data folder.</exception>
    public static Preparation? Begin(string[] args, Action<string> tell, int windowThread)
    {
        var options = StartOptions.Read(args);
        InstalledFiles.Check(ContentFolder.Find());
        var title = // takes the longest of all this
            Task.Run(() => TitleSurface.ReadPicture(ContentFolder.Find(), WindowPlace.Load(options.DataFolder).Width));
        var backend = OwnBackend.For(options); // may refuse them, and whoever reads why can start another game meanwhile
        if (RunningGame.Claim(options.DataFolder) is not { } running) return null;
        return new()
        {
            Options = options,
            Place = WindowPlace.Load(options.DataFolder), // the game before may just have left it
            Title = title,
            Running = running,
            Backend = backend,
            Faults = FaultWatch.Begin(options.DataFolder, text => running.AnswerDuring(() => tell(text)), windowThread),
            Parts = new(() => Task.Run(() => PartsFor(options))),
        };
    }

    /// <summary>
    /// Begins what the first picture can do without. Each library that another thread loads holds up the window, which needs many itself.
    /// </summary>
    public void GoOn()
    {
        Running.ListenToLaterStarts();
        Backend.GetUp();
        _ = Parts.Value;
    }

    public void Dispose()
    {
        Faults.Dispose();
        Backend.Dispose();
        Running.Dispose();
    }

    private static GameParts PartsFor(StartOptions options) =>
        MakersTools.Load() is { } tools
            ? new(tools) { Tool = options.Tool, ToolIsland = options.Island, WatchesContent = true }
            : GameParts.Usual;
}
