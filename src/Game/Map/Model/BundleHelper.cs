namespace BrindleCove.Game.Map.Model;

/// <summary>Where the content of a map lies.</summary>
public static class BundleHelper
{
    private const string MapBundlePrefix = "processed_map_";

    public static string GetMapBundleName(string mapIndex) => MapBundlePrefix + mapIndex.ToLowerInvariant();

    /// <summary>The asset in that bundle that says what stands where.</summary>
    public static string GetMapDataName(string mapIndex) => $"ProcessedMap{mapIndex}_Data";
    public static bool IsMapBundle(string bundleName) => bundleName.StartsWith(MapBundlePrefix, StringComparison.Ordinal);
    public static string GetGroundBundleName(string mapIndex) => "ground_" + mapIndex.ToLowerInvariant();
    public static string GetSeaBundleName(string mapIndex) => "sea_" + mapIndex.ToLowerInvariant();
}
