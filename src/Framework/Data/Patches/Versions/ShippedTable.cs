using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>Content as it was when a patch was written. It ships beside the patch and never changes.</summary>
internal static class ShippedTable
{
    /// <exception cref="InvalidOperationException">It is missing.</exception>
    public static T Read<T>(string name) where T : class
    {
        var path = "VersionPatch/VersionPatch_" + name;
        return JsonSupport.LoadFromString<T>(Assets.Resource<string>(path)
            ?? throw new InvalidOperationException($"The game has no \"{path}\""));
    }
}
