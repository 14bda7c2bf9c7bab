using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Assets;

/// <summary>The bundles in memory. All of them ship with the game, so there are no others to keep.</summary>
public static class BundleStore
{
    private static AssetSystem System => GameLoop.Current.Get<AssetSystem>();

    /// <summary>The next request reads it again. With its objects, those who still use them lose them.</summary>
    public static void Unload(string name, bool withObjects) => System.Unload(name, withObjects);

    /// <summary>Unloads all, without their objects.</summary>
    public static void Clear() => System.UnloadAll();
}
