using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>Which animals live where.</summary>
[ContentTable("WildLifeInfos")]
public sealed class WildLifeInfoCollection : ISerializationHooks
{
    public List<WildLifeInfo> WildlifeList { get; set; } = [];

    /// <summary>Where dolphins come.</summary>
    public List<RectI> WaterSpawnAreas { get; set; } = [];

    [JsonIgnore] public Dictionary<string, List<WildLifeInfo>> WildlifeListByMapIndex { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        WildlifeListByMapIndex.Clear();
        foreach (var info in WildlifeList) WildlifeListByMapIndex.GetOrCreate(info.MapIndex).Add(info);
    }
}

/// <summary>One animal.</summary>
public sealed class WildLifeInfo
{
    /// <summary>Its own: saves know it by this.</summary>
    public string AnimalId { get; set; } = "";

    /// <summary>That of its template.</summary>
    public string AnimalName { get; set; } = "";
    public string MapIndex { get; set; } = "";

    /// <summary>Units in a second.</summary>
    public float Speed { get; set; }

    /// <summary>How long it rests at each place.</summary>
    public float MinWaitSeconds { get; set; }
    public float MaxWaitSeconds { get; set; }

    /// <summary>Where it goes round. None for who doesn't: the giraffe keeps to her meadow, dolphins to the water areas.</summary>
    public List<Vector3> WayPoints { get; set; } = [];

    /// <summary>What a tap on a spider finds. Other animals give nothing.</summary>
    public List<ExchangeData> Rewards { get; set; } = [];
}
