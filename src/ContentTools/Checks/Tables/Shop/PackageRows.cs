using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>What the shop sells and gives, which is no table of the game.</summary>
internal static class PackageRows
{
    public const string File = "server/packages.json";

    /// <summary>Where the game shows it; "" if that is missing.</summary>
    public static string CategoryOf(JsonObject package) => package["category"]?.ToString() ?? "";

    public static Mistake Wrong(object? id, string cure) => new(File, $"id {id}", cure);
}
