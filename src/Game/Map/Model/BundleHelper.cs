namespace BrindleCove.Game.Map.Model;

/// <summary>Where the content of a map lies.</summary>
public static class BundleHelper
{
    public static string GetMapBundleName(string mapIndex) => "processed_map_" + mapIndex.ToLowerInvariant();
    public static string GetGroundBundleName(string mapIndex) => "ground_" + mapIndex.ToLowerInvariant();
    public static string GetSeaBundleName(string mapIndex) => "sea_" + mapIndex.ToLowerInvariant();
}
