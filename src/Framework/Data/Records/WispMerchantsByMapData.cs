/*
 * Saves merchant buildings and their open orders, grouped by map. The outer dictionary is written
 * as strings and has a typed twin outside the JSON. Below it, one map's merchants and the orders
 * of a merchant are nested as plain lists.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispMerchantsByMapData : SerializableData
{
    [JsonPropertyName("mm")] public Dictionary<string, string> MerchantsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(MerchantsOfMapDictWithString))]
    public Dictionary<string, WispMerchantsOfMapData> MerchantsOfMapDict = [];
}

public sealed class WispMerchantsOfMapData : SerializableData
{
    [JsonPropertyName("mmi")] public string? MapIndex;
    [JsonPropertyName("mrl")] public List<WispMerchantData> Merchants = [];
}

public sealed class WispMerchantData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("mt")] public string? MerchantBuildingType;

    // Coins towards the next chest.
    [JsonPropertyName("op")] public int OrderProgress;

    /// <summary>
    /// Here the key means a target, in an order it means the order type; don't mix them up when
    /// reading a save by hand.
    /// </summary>
    [JsonPropertyName("ot")] public int OrderTarget;
    [JsonPropertyName("tc")] public int TotalCompletedCount;

    // Orders until the next one that pays energy.
    [JsonPropertyName("ec")] public int EnergyCounter;

    /// <summary>
    /// Starts empty, so a merchant without the key in the save has no orders rather than null.
    /// </summary>
    [JsonPropertyName("ol")] public List<WispMerchantOrderData> Orders = [];
}

public sealed class WispMerchantOrderData : SerializableData
{
    [JsonPropertyName("i")] public string? OrderId;
    [JsonPropertyName("c")] public string? CharacterName;
    [JsonPropertyName("orw")] public List<ExchangeData> Rewards = [];
    /// <summary>
    /// What the order asks for, in the same form as the rewards it pays.
    /// </summary>
    [JsonPropertyName("orq")] public List<ExchangeData> Requirements = [];
    [JsonPropertyName("so")] public int SortOrder;
    [JsonPropertyName("ot")] public int OrderType;
}
