using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.UserService;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>What the backend last told of the player, kept for a start without it.</summary>
internal sealed class PlayerDetails(string appId)
{
    private const string DetailsKey = "PelkoUserDetail";
    private const string CreationTimeKey = "PelkoUserCreationTime";

    private UserDetailsResponse? _userDetail;
    private UserType? _userType;

    public static bool HasCopy => Preferences.Has(DetailsKey);

    [DisallowNull]
    public UserDetailsResponse? Details
    {
        get => _userDetail ??= ReadCopy();
        set
        {
            (_userDetail, _userType) = (value, null);
            RememberCreation(value);
            if (App?.appuid is { } id && value.vendors?.Find(IsPage)?.vuid is { } page) KnownPlayers.NotePage(id, page);
            Preferences.Set(DetailsKey, Json.toJson(value)!);
            Preferences.Flush();
        }
    }

    /// <summary>The earliest time that any identity of the player ever told on this device: Unix seconds, 0 if none did.</summary>
    public long CreationTime => Preferences.GetLong(CreationTimeKey);

    /// <summary>The player's entry for this game.</summary>
    public UserApp? App => Details?.apps?.FirstOrDefault(app => app.appuid?.Contains(appId, StringComparison.Ordinal) == true);

    /// <summary>
    /// None while nothing is known of the player, or they have no account yet. The copy may know less than the next login.
    /// </summary>
    public UserType? Type => _userType ??= App switch
    {
        null or { cntc: UserApp.NoAccount } => null,
        { sut: "staff" } => UserType.Staff,
        { sut: "agent" } => UserType.Agent,
        _ => UserType.Player,
    };

    public UserVendor? Vendor(VendorType type) => Details?.vendors?.FirstOrDefault(vendor => type.IsVendorOf(vendor.vuid));

    /// <summary>They are another's from now on. The running game keeps what it has read.</summary>
    public static void Forget()
    {
        Preferences.Delete(DetailsKey);
        Preferences.Delete(CreationTimeKey);
    }

    /// <summary>Anything but the identity of a device.</summary>
    private static bool IsPage(UserVendor vendor) => !VendorType.anon.IsVendorOf(vendor.vuid);

    private static void RememberCreation(UserDetailsResponse? details)
    {
        foreach (var vendor in details?.vendors ?? [])
        {
            if (!long.TryParse(vendor.tmc, NumberStyles.Integer, CultureInfo.InvariantCulture, out var time)) continue;
            var known = Preferences.GetLong(CreationTimeKey);
            if (known == 0 || time < known) Preferences.Set(CreationTimeKey, time);
        }
    }

    private static UserDetailsResponse? ReadCopy()
    {
        if (!HasCopy) return null;
        try
        {
            var details = JsonSerializer.Deserialize<UserDetailsResponse>(Preferences.GetText(DetailsKey), WireJson.Options);
            RememberCreation(details);
            return details;
        }
        catch (JsonException)
        {
            return null; // the next login brings them again
        }
    }
}
