using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>Reads and patches the documents that the backend keeps of players, one for each keyword of the save.</summary>
public sealed class DataProvider
{
    /// <summary>All documents of the player, by keyword.</summary>
    public void getDataAsync(Action<JsonObject> callback, Action<ApiException>? error = null) => throw new NotImplementedException();
}
