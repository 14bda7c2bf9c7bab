namespace BrindleCove.Framework.Backend.Users;

/// <summary>Server settings that are numbers. Where none stands, the game takes its own without a word.</summary>
public static class ServerNumbers
{
    /// <summary>Seconds without an answer after which the game counts as offline.</summary>
    public const string SecondsToLoss = "LateDisconnectTimer";

    /// <summary>And after which the player is told.</summary>
    public const string SecondsToLossNotice = "LatePopupDisconnectTimer";

    /// <summary>Seconds between two saves to this device, to the cloud, and there for players with a page in the harbour book.</summary>
    public const string SecondsToSave = "DataSyncPeriodLocal";
    public const string SecondsToCloudSave = "DataSyncPeriodCloud";
    public const string SecondsToSharedCloudSave = "DataSyncPeriodHasSocialCloud";
    public const string MostRetries = "ApiClientMaxRetry";
    public const string SessionSeconds = "WispSessionDuration";
    public const string TestId = "TestId";
    public const string FreezeThreshold = "ANRThresholdGgl";
    public const string RemoteConfigVersion = "FirebaseRemoteConfigVersion";
}
