using BrindleCove.Engine.Graphics.Loading;

namespace BrindleCove.Support.Headless;

/// <summary>What a test wants to be different.</summary>
public sealed record HeadlessOptions
{
    /// <summary>The size of the picture to draw; none draws nothing, which is much faster.</summary>
    public Vector2I? Picture { get; init; }

    /// <summary>Draws on that instead, for measurements.</summary>
    public ISurface? Surface { get; init; }
    public int Seed { get; init; } = 1;

    /// <summary>None: an empty folder that is gone after the test.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Work for other threads goes there, as on the desktop; the run no longer repeats exactly.</summary>
    public bool UsesWorkers { get; init; }

    /// <inheritdoc cref="Host.IsAlone"/>
    public bool IsAlone { get; init; }

    /// <summary>None: the content that the build made.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>Hears what is played. None: nobody does, which is much faster.</summary>
    public Func<IClock, IAudioOutput>? Speakers { get; init; }

    /// <summary>Gets what the engine's console prints. A test reads <see cref="TestLoop.Log"/> instead.</summary>
    public Action<string> Print { get; init; } = static _ => { };

    /// <summary>Plays the server. None: no request reaches anybody.</summary>
    public Func<FakeClock, Func<HttpRequest, HttpAnswer>>? Server { get; init; }
}

/// <summary>A machine without a window, a device or a clock of its own. A run on it repeats exactly.</summary>
public sealed class HeadlessHost : IDisposable
{
    private readonly string? _ownFolder;

    public HeadlessHost(HeadlessOptions? options = null)
    {
        options ??= new();
        _ownFolder = options.DataFolder == null ? ScratchFolder.New("test") : null;
        Http = new(options.Server?.Invoke(Clock) ?? (static _ => OrderlyHttp.Unreachable));
        Surface = options.Picture is { } size ? new(size) : null;
        if ((options.Surface?.Size ?? options.Picture) is { } screen) Window.Resize(screen);
        Host = new()
        {
            Clock = Clock,
            Platform = Window,
            Surface = options.Surface ?? Surface,
            ReadPicture = options.UsesWorkers ? PictureFile.Read : PicturesReadOnce.Read,
            FindBundles = options.UsesWorkers ? Bundle.FindAll : BundlesReadOnce.Find,
            OpenBundle = options.UsesWorkers ? static folder => new(folder) : BundlesReadOnce.Open,
            ReadAssets = options.UsesWorkers ? static reader =>
                reader : reader => ReadOnce.Wrap(reader, isSeen: options.Surface != null || options.Picture != null),
            Audio = options.Speakers?.Invoke(Clock) ?? Audio,
            Http = Http,
            Print = options.Print,
            Seed = options.Seed,
            WorksInline = !options.UsesWorkers,
            IsAlone = options.IsAlone,
            DataFolder = options.DataFolder ?? _ownFolder!,
            ContentFolder = options.ContentFolder ?? ContentFolder.Find(),
        };
    }

    public FakeClock Clock { get; } = new();
    public FakeWindow Window { get; } = new();
    public SilentAudio Audio { get; } = new();
    public OrderlyHttp Http { get; }
    public RasterSurface? Surface { get; }
    public Host Host { get; }

    /// <summary>The same machine with another screen, for whoever looks at the drawing itself.</summary>
    public Host With(ISurface surface, IClock? clock = null) => new()
    {
        Clock = clock ?? Clock,
        Platform = Window,
        Surface = surface,
        Audio = Audio,
        Http = Http,
        IsAlone = Host.IsAlone,
        DataFolder = Host.DataFolder,
        ContentFolder = Host.ContentFolder,
    };

    public void Dispose()
    {
        Surface?.Dispose();
        if (_ownFolder != null) Directory.Delete(_ownFolder, recursive: true);
    }
}
