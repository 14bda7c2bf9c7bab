using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Assets;

/// <summary>Where the bundles lie, and which of them are in memory.</summary>
public static class BundleStore
{
    /// <summary>The names of those that have been opened.</summary>
    public static IReadOnlyCollection<string> Loaded => System.Opened;

    /// <summary>The folders of the content by their names, in which capitals don't matter.</summary>
    public static IReadOnlyDictionary<string, string> Shipped => System.Folders;

    private static AssetSystem System => GameLoop.Current.Get<AssetSystem>();

    /// <summary>The bundle is read there from now on; null: in the content folder. The folder bears its name.</summary>
    public static void Place(string name, string? folder) => System.Place(name, folder);

    /// <summary>All are read in the content folder from now on: the folders they were in are gone.</summary>
    public static void ForgetPlaces() => System.ForgetPlaces();

    /// <summary>
    /// The next request reads its data again, and of the rest what nobody uses any more. With its objects, all is read again, and its
    /// pictures vanish where they are still shown.
    /// </summary>
    public static void Unload(string name, bool withObjects) => System.Unload(name, withObjects);

    /// <summary>Its files have changed: the next request reads them. Who holds something old keeps it.</summary>
    public static void Renew(string name) => System.Renew(name);

    /// <summary>Unloads all, without their objects.</summary>
    public static void Clear() => System.UnloadAll();
}
