namespace BrindleCove.Framework.Backend.Connection;

/// <param name="IsNetworkIntercepted">Something between us and the backend answers in its place.</param>
public sealed record InternetStatusChangedSignal(
    NetworkReachability NetworkStatus, InternetReachability InternetStatus, bool IsNetworkIntercepted);
