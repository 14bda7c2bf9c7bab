/*
 * Lists the active timer map items as plain strings, written directly under "atmi".
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispTimerMapItemsData : SerializableData
{
    [JsonPropertyName("atmi")] public List<string> ActiveTimerMapItems = [];
}
