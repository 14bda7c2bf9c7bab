using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>Keeps the backend's document of one keyword like the record here, by sending only what differs.</summary>
public sealed class DataSyncer(string objectName, WispCoreClient client)
{
    public string Keyword => objectName;

    /// <summary>Takes the record out of the player's documents, or an empty one, and remembers it as what the backend holds.</summary>
    /// <exception cref="System.Text.Json.JsonException">The document can't be read.</exception>
    public SerializableData LoadDataFrom(JsonObject? response, Type recordType) => throw new NotImplementedException($"{client}");

    /// <summary>The backend is known to hold this record.</summary>
    public void UpdateServerLastKnownData(SerializableData record) => throw new NotImplementedException();

    /// <summary>
    /// Sends the differences; inside a batch they travel with it. Exactly one of the callbacks runs: the first only when
    /// the backend holds the record, at once if it did already.
    /// </summary>
    public void PersistAsync(SerializableData record, Action<SerializableData>? successCallback, Action<ApiException>? error = null) =>
        throw new NotImplementedException();
}
