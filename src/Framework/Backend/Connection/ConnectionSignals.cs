namespace BrindleCove.Framework.Backend.Connection;

/// <summary>The backend doesn't answer. Fires every few seconds with the time since that was noticed.</summary>
public sealed record ConnectionLostSignal(int Seconds);

/// <param name="IsNetworkIntercepted">Something between us and the backend answers in its place.</param>
public sealed record InternetStatusChangedSignal(
    NetworkReachability NetworkStatus, InternetReachability InternetStatus, bool IsNetworkIntercepted);
