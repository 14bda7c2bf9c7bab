namespace BrindleCove.Game.Map.Model;

/// <summary>Where the content of a map lies.</summary>
public static class BundleHelper
{
    private const string MapBundlePrefix = "processed_map_";

    public static string GetMapBundleName(string mapIndex) => MapBundlePrefix + mapIndex.ToLowerInvariant();

    /// <summary>As the bundle writes it: in small letters.</summary>
    public static string GetMapIndex(string bundleName) => bundleName[MapBundlePrefix.Length..];

    /// <summary>The template of the map in that bundle.</summary>
    public static string GetMapTemplateName(string mapIndex) => "ProcessedMap" + mapIndex;

    /// <summary>The asset beside it that says what stands where.</summary>
    public static string GetMapDataName(string mapIndex) => GetMapTemplateName(mapIndex) + "_Data";

    public static bool IsMapBundle(string bundleName) => bundleName.StartsWith(MapBundlePrefix, StringComparison.Ordinal);
    public static string GetGroundBundleName(string mapIndex) => "ground_" + mapIndex.ToLowerInvariant();
    public static string GetSeaBundleName(string mapIndex) => "sea_" + mapIndex.ToLowerInvariant();
}
