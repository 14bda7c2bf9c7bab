namespace BrindleCove.Framework.Backend.Connection;

/// <summary>What kind of network the machine has, whether or not it leads anywhere.</summary>
public enum NetworkReachability
{
    NotReachable = 0,
    ReachableViaCarrierDataNetwork = 1,
    ReachableViaLocalAreaNetwork = 2,
}
