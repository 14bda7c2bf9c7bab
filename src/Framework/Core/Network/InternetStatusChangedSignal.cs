namespace BrindleCove.Framework.Core.Network;

/// <param name="IsNetworkIntercepted">Something between us and the backend answers in its place.</param>
public sealed record InternetStatusChangedSignal(
    NetworkReachability NetworkStatus, InternetReachability InternetStatus, bool IsNetworkIntercepted);
