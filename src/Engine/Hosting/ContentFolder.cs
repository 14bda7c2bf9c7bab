namespace BrindleCove.Engine.Hosting;

/// <summary>Where the built content lies: a folder for each bundle.</summary>
public static class ContentFolder
{
    private const string Option = "BrindleCove.ContentFolder";

    /// <summary>A program started from the repository is told by its runtimeconfig.json; a published one has "content" beside it.</summary>
    public static string Find() =>
        AppContext.GetData(Option) is string built && Directory.Exists(built) ? built : Path.Combine(AppContext.BaseDirectory, "content");
}
