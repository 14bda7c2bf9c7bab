namespace BrindleCove.ContentTools.Build;

/// <summary>How one bundle is made, and from what. It is made anew only when something in its sources or its code has changed.</summary>
/// <param name="Bundle">The name of the bundle and of its folder.</param>
/// <param name="Sources">Files and folders, seen from the content folder.</param>
/// <param name="Code">Files and folders of the code that works on it, seen from the repository.</param>
/// <param name="Make">Writes the bundle and says in a few words what it holds.</param>
public sealed record BundleRecipe(string Bundle, IReadOnlyList<string> Sources, IReadOnlyList<string> Code, Func<BundleWriter, string> Make)
{
    /// <summary>
    /// How many seconds one core would need for it, roughly. The longest are begun first, so that no core waits for the last one.
    /// </summary>
    public int Seconds { get; init; }
}

/// <summary>A topic of the content build. Every class that implements it takes part; it needs a constructor without parameters.</summary>
public interface IBundleSource
{
    IEnumerable<BundleRecipe> Recipes(ContentFolders folders);
}
