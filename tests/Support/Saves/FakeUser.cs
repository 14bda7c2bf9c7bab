/*
 * Plays the signed-in user from plain properties that a test can set at any time. The service
 * counts as ready from the start, so nothing waits for a login. Connect and Disconnect change the
 * status and tell the listeners, while setting PelkoStatus directly changes it silently.
 */
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Support.Saves;

/// <summary>A player who is there from the start, without a backend.</summary>
public sealed class FakeUser : IUserManager
{
    public event Action? OnWispConnect;
    public event Action? OnWispDisconnect;

    public ServiceState ServiceState => ServiceState.Ready;
    public PelkoStatus PelkoStatus { get; set; } = PelkoStatus.Offline;
    public DevelopmentPlatform DevelopmentPlatform => DevelopmentPlatform.Test;
    public bool BrandNewUser { get; set; }
    public bool IsOfflineStart { get; set; }
    public bool MayPlayOffline { get; set; } = true;
    public string AppUserId { get; set; } = "17.cove";
    public string Device { get; set; } = "this-device";
    public Dictionary<string, string> Settings { get; } = [];
    public List<string> Vendors { get; } = ["17.anon"];

    public bool IsReady() => true;
    public bool IsOfflineModeEnabled() => MayPlayOffline;
    public string GetUserDeviceID() => Device;
    public string GetWispAppUID() => AppUserId;
    public string GetWispUniqueIdentifier() => "17";
    /// <summary>
    /// A missing key and a stored null both give the default; a stored empty text is returned as it
    /// is.
    /// </summary>
    public string? getSettings(string key, string? defaultValue = null) => Settings.GetValueOrDefault(key) ?? defaultValue;
    public IReadOnlyList<string> GetVendorUserIds() => Vendors;

    public void Connect()
    {
        // The status changes first, so that listeners who read it already see the new one. The
        // event is raised even if the user was online before.
        PelkoStatus = PelkoStatus.Online;
        OnWispConnect?.Invoke();
    }

    public void Disconnect()
    {
        PelkoStatus = PelkoStatus.Offline;
        OnWispDisconnect?.Invoke();
    }
}
