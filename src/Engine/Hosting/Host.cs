using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Audio;
using BrindleCove.Engine.Graphics.Loading;
using SkiaSharp;

namespace BrindleCove.Engine.Hosting;

/// <summary>What the machine gives to the engine. The desktop window and the headless tests each fill in their own.</summary>
public sealed class Host
{
    public required IClock Clock { get; init; }
    public required IPlatform Platform { get; init; }

    /// <summary>None: nothing is drawn, everything else runs.</summary>
    public ISurface? Surface { get; init; }

    /// <summary>Reads a picture file, on any thread. Whoever gets the picture disposes of it.</summary>
    public Func<string, SKImage> ReadPicture { get; init; } = PictureFile.Read;

    /// <inheritdoc cref="Bundle.FindAll"/>
    public Func<string, IReadOnlyDictionary<string, string>> FindBundles { get; init; } = Bundle.FindAll;

    /// <summary>Reads the table of contents in a bundle's folder.</summary>
    public Func<string, Bundle> OpenBundle { get; init; } = static folder => new(folder);

    /// <summary>Puts another reader of assets in the place of the engine's or the game's.</summary>
    public Func<AssetReader, AssetReader> ReadAssets { get; init; } = static reader => reader;

    public required IAudioOutput Audio { get; init; }
    public required IHttpTransport Http { get; init; }

    /// <summary>Shows a line of the engine's console to whoever has started the program.</summary>
    public Action<string> Print { get; init; } = Console.Error.WriteLine;

    /// <summary>Where random numbers begin; none gives other ones each time.</summary>
    public int? Seed { get; init; }

    /// <summary>Work for other threads is done at once and in order, so that a run repeats exactly.</summary>
    public bool WorksInline { get; init; }

    /// <summary>No other game runs in this process: garbage may be collected when it suits this one.</summary>
    public bool IsAlone { get; init; }

    /// <summary>Saves, preferences, logs.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The built content: one folder per bundle.</summary>
    public required string ContentFolder { get; init; }
}
