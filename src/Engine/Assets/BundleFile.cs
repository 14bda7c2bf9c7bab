using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Engine.Assets;

/// <summary>The table of contents of a bundle: "bundle.json" in the bundle's folder.</summary>
public sealed record BundleFile(IReadOnlyList<BundleRow> Rows)
{
    public const string Name = "bundle.json";

    /// <summary>For this file and for atlases: names in camel case.</summary>
    public static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters = { new JsonStringEnumConverter<BundleRowKind>(JsonNamingPolicy.CamelCase) },
    };
}

/// <summary>One object of a bundle.</summary>
public sealed record BundleRow(string Name, BundleRowKind Kind)
{
    /// <summary>
    /// The file in the bundle's folder. For a sprite in an atlas "bundle/sprite": the atlas that bears the name of its bundle, and the
    /// sprite in it.
    /// </summary>
    public string? File { get; init; }

    /// <summary>For templates: the registered generic builder that makes the object.</summary>
    public string? Use { get; init; }

    /// <summary>All other fields of the row: what the generic builder wants to know, or the reader of such rows.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement>? Arguments { get; set; }
}

public enum BundleRowKind
{
    Data,
    Text,
    Atlas,
    Sprite,
    Sound,
    Font,
    Clip,
    Rig,
    Template,
}
