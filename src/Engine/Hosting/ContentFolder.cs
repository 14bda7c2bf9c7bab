namespace BrindleCove.Engine.Hosting;

/// <summary>Where the built content lies: a folder for each bundle.</summary>
public static class ContentFolder
{
    private const string Option = "BrindleCove.ContentFolder";

    /// <summary>A program started from the repository is told by its runtimeconfig.json; a published one has "content" beside it.</summary>
    public static string Find() =>
        Built ?? Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The files that designers write. None beside a published program.</summary>
    public static string? FindSources() =>
        Built != null && Path.GetFullPath(Path.Combine(Built, "..", "..", "content")) is var sources
            && Directory.Exists(sources) ? sources : null;

    private static string? Built => AppContext.GetData(Option) is string built && Directory.Exists(built) ? built : null;
}
