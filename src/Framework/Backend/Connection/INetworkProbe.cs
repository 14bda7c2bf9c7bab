using System.Net.NetworkInformation;

namespace BrindleCove.Framework.Backend.Connection;

/// <summary>Asks the machine for its network.</summary>
public interface INetworkProbe
{
    NetworkReachability GetStatus();
}

/// <summary>
/// A game whose backend runs on the same machine needs no network. It counts as connected either way, so that playing
/// without a cable works.
/// </summary>
public sealed class NetworkProbe(Backend.Client.WispConfig config) : INetworkProbe
{
    /// <summary>The machine has a network of any kind.</summary>
    public Func<bool> IsNetworkUp { get; init; } = NetworkInterface.GetIsNetworkAvailable;

    public NetworkReachability GetStatus() =>
        IsLocalBackend() || IsNetworkUp()
            ? NetworkReachability.ReachableViaLocalAreaNetwork
            : NetworkReachability.NotReachable;

    private bool IsLocalBackend() => Uri.TryCreate(config.Endpoint, UriKind.Absolute, out var address) && address.IsLoopback;
}
