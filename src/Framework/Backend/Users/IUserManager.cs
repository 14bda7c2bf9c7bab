namespace BrindleCove.Framework.Backend.Users;

/// <summary>Who plays, and whether the backend is there: what the save needs to know of the user manager.</summary>
public interface IUserManager : IService
{
    /// <summary>
    /// The backend was reached. Also after a short loss of the network, without an <see cref="OnWispDisconnect"/> before.
    /// </summary>
    event Action OnWispConnect;
    event Action OnWispDisconnect;

    PelkoStatus PelkoStatus { get; }

    DevelopmentPlatform DevelopmentPlatform { get; }

    /// <summary>Whoever plays has got their identity on this start. Others may have played here before.</summary>
    bool BrandNewUser { get; }

    /// <summary>The player began without the backend and has no account there yet, so nothing of theirs lies in the cloud.</summary>
    bool IsOfflineStart { get; }

    /// <summary>The game may be played without the backend.</summary>
    bool IsOfflineModeEnabled();

    /// <summary>This device, as the save names it.</summary>
    string GetUserDeviceID();

    /// <summary>The raw app user id, empty while nobody is known.</summary>
    string GetWispAppUID();

    /// <summary>Whoever knows it can log in as the player: it belongs in no log and on no screen.</summary>
    string GetWispUniqueIdentifier();

    /// <summary>A server setting.</summary>
    string? getSettings(string key, string? defaultValue = null);

    /// <summary>
    /// The identities that lead to the player, those of devices among them. Whoever knows one can log in as the player: they belong in no
    /// log and on no screen.
    /// </summary>
    IReadOnlyList<string> GetVendorUserIds();
}
