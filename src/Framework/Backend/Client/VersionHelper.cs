using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Versions as one number each, so that they can be compared: 1.33.8 is 1033008.</summary>
public static class VersionHelper
{
    public static int getGameVersion() => getVersion(App.Version);

    /// <summary>Missing and unreadable parts count as 0.</summary>
    public static int getVersion(string version)
    {
        var parts = version.Split('.');
        return (Part(parts, 0) * 1_000_000) + (Part(parts, 1) * 1000) + Part(parts, 2);
    }

    private static int Part(string[] parts, int index) => parts.ElementAtOrDefault(index).ParseOrDefault();
}
