using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispWildLifeData : SerializableData
{
    // Animals that are gone for good.
    [JsonPropertyName("wld")] public List<string> WildLifeIds = [];
}
