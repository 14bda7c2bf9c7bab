/*
 * Keeps the cargo ports by map; each port has slots for vehicles, and each slot its orders. Only
 * the outer dictionary exists twice, typed and as JSON texts, so a whole map with all its ports is
 * one text.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispCargoPortsByMapData : SerializableData
{
    [JsonPropertyName("cpm")] public Dictionary<string, string> CargoPortsOfMapDictWithString = [];
    /// <summary>
    /// Left out of the file, and built anew from the texts when the mirrors are read.
    /// </summary>
    [JsonIgnore, MirroredIn(nameof(CargoPortsOfMapDictWithString))]
    public Dictionary<string, WispCargoPortsOfMapData> CargoPortsOfMapDict = [];
}

public sealed class WispCargoPortsOfMapData : SerializableData
{
    [JsonPropertyName("cpmi")] public string? MapIndex;
    [JsonPropertyName("cprl")] public List<WispCargoPortData> CargoPorts = [];
}

public sealed class WispCargoPortData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("mt")] public string? CargoPortBuildingType;
    [JsonPropertyName("cvsl")] public List<WispCargoVehicleSlotData> Slots = [];
}

public sealed class WispCargoVehicleSlotData : SerializableData
{
    [JsonPropertyName("i")] public int SlotId;
    [JsonPropertyName("vt")] public string? VehicleType;
    [JsonPropertyName("ris")] public int State;
    /// <summary>
    /// A copy of the slot gets orders of its own, since each is a record and is cloned with the
    /// list.
    /// </summary>
    [JsonPropertyName("ol")] public List<WispCargoPortOrderData> Orders = [];

    // Seconds, drawn with the list of goods.
    [JsonPropertyName("tt")] public int TravelTime;
}

public sealed class WispCargoPortOrderData : SerializableData
{
    [JsonPropertyName("i")] public string? OrderId;
    [JsonPropertyName("b")] public int OrderState;
    /// <summary>
    /// ExchangeData is matched on its own when a copy is separated, so these lists are cloned item
    /// by item, too.
    /// </summary>
    [JsonPropertyName("orw")] public List<ExchangeData> Rewards = [];
    [JsonPropertyName("orq")] public List<ExchangeData> Requirements = [];
}
