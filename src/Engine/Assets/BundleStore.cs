using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Assets;

/// <summary>Bundles by name and version: those that ship with the game and those in the cache.</summary>
public static class BundleStore
{
    /// <summary>Opens a bundle from the cache, or fetches it into the cache first if the address leads elsewhere.</summary>
    public static BundleLoad Open(string url, string name, Hash128 hash, uint crc) => throw new NotImplementedException();
    public static void Unload(string name, bool withObjects) => throw new NotImplementedException();
    public static bool IsCached(string name, Hash128 hash) => throw new NotImplementedException();
    public static IReadOnlyList<Hash128> Versions(string name) => throw new NotImplementedException();

    /// <summary>False if something could not be removed.</summary>
    public static bool Clear() => throw new NotImplementedException();
    public static bool Clear(string name) => throw new NotImplementedException();
    public static bool Clear(string name, Hash128 hash) => throw new NotImplementedException();
}

public sealed class BundleLoad : Operation
{
    internal BundleLoad() { }

    /// <summary>None if it worked.</summary>
    public string? Error => throw new NotImplementedException();

    /// <summary>Bytes that came over the network.</summary>
    public long Received => throw new NotImplementedException();
    public int Status => throw new NotImplementedException();
    public void Abort() => throw new NotImplementedException();
}
