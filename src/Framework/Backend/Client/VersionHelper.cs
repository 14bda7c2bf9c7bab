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
        return new Version(Part(parts, 0), Part(parts, 1), Part(parts, 2)).ToInt();
    }

    private static int Part(string[] parts, int index) => Math.Max(0, parts.ElementAtOrDefault(index).ParseOrDefault());
}
