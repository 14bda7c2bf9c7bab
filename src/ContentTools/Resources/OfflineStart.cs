using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Shop.Payments;
using WirePackage = BrindleCove.Framework.Backend.Services.PaymentService.Package;

namespace BrindleCove.ContentTools.Resources;

/// <summary>Copies of what the server hands out, for a first start without it. Both come from the same files.</summary>
internal static class OfflineStart
{
    public static void Add(BundleWriter bundle, string serverFolder)
    {
        if (ReadIfThere(serverFolder, "settings.json") is { } settings)
        {
            AddForAllPlatforms(bundle, OfflineStartNames.Settings, AllTexts(settings));
        }

        if (ReadIfThere(serverFolder, "user.json") is { } user)
        {
            user.Insert(0, "AppUserId", null);
            AddForAllPlatforms(bundle, OfflineStartNames.NewPlayer, user);
        }

        // The shop waits for its list, so that there is always one.
        AddForAllPlatforms(bundle, platform => OfflineStartNames.Packages(PaymentConstants.VendorStoreId, platform),
            ReadIfThere(serverFolder, "packages.json") is { } packages
                ? JsonNode.Parse(JsonSupport.Serialize(PackagesOf(packages["packages"]!)))!
                : new JsonArray());

        if (ReadIfThere(serverFolder, "remote.json") is { } remote)
        {
            ContentJson.Write(bundle.AddFile(OfflineStartNames.RemoteValues, BundleRowKind.Data, ".json"), remote);
        }
    }

    private static JsonObject? ReadIfThere(string folder, string file)
    {
        var path = Path.Combine(folder, file);
        return File.Exists(path) ? ContentJson.ReadObject(path) : null;
    }

    /// <summary>The server sends every setting as a text, whatever it is.</summary>
    private static JsonObject AllTexts(JsonObject settings) => new(settings.Select(s =>
        KeyValuePair.Create(s.Key,
            (JsonNode?)(s.Value?.GetValueKind() == JsonValueKind.String ? s.Value.GetValue<string>() : s.Value?.ToJsonString()))));

    /// <summary>As the game keeps what the server has sent.</summary>
    public static List<Package> PackagesOf(JsonNode packages) => ApiClient.Deserialize<List<WirePackage>>(packages.ToJsonString())
        .ConvertAll(package => package.ConvertPackage(PaymentConstants.VendorStoreId));

    private static void AddForAllPlatforms(BundleWriter bundle, Func<DevelopmentPlatform, string> nameFor, JsonNode content)
    {
        foreach (var platform in Enum.GetValues<DevelopmentPlatform>())
        {
            ContentJson.Write(bundle.AddFile(nameFor(platform), BundleRowKind.Data, ".json"), content);
        }
    }
}
