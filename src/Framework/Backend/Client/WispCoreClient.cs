using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>The game's handle on the backend: who plays, the token, and the operations of its services.</summary>
public sealed class WispCoreClient
{
    public WispConfig config => throw new NotImplementedException();
    public VendorType vid => throw new NotImplementedException();
    public string uvid => throw new NotImplementedException();

    /// <summary>The player's id on the backend: a number, a point and the app's id. "" until the first login.</summary>
    public string appuid { get; set; } = "";

    /// <summary>The calls made from here to <see cref="sendBatchAsync"/>, which must stand in the same step, travel as one request.</summary>
    public void startBatch() => throw new NotImplementedException();
    public void sendBatchAsync(Action callback, Action<ApiException>? error) => throw new NotImplementedException();

    /// <summary>Milliseconds.</summary>
    public double averageResponseTime() => throw new NotImplementedException();
    public long requestCount() => throw new NotImplementedException();

    /// <summary>The number before the point.</summary>
    public string GetStringAppUserId() => throw new NotImplementedException();
    public long GetLongAppUserId() => throw new NotImplementedException();
    public void AbortAllRequests() => throw new NotImplementedException();
}
