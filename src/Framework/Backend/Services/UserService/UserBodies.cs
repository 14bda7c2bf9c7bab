/*
 * Holds bodies that the user calls send and receive. The properties bear the names used in the
 * JSON, unless an attribute gives another, so renaming one changes what is sent or found. They are
 * nullable: what an answer leaves out stays null.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.UserService;

public sealed class AddVendorResponse
{
    public string? action { get; set; }
    public string? appuid { get; set; }
    public string? vuid { get; set; }
}

public sealed class MergeVendorResponse
{
    /// <summary>
    /// May be filled beside moved_vuids: a merge can succeed for some identities and fail for
    /// others.
    /// </summary>
    public List<string>? failed_vuids { get; set; }
    public List<string>? moved_vuids { get; set; }
}

public sealed class AuxUserIDRequest
{
    public string? auxuid { get; set; }
}

public sealed class Aux
{
    public string? appuid { get; set; }
    public string? auxid { get; set; }
    public string? auxuid { get; set; }
    public string? tmc { get; set; }
}

public sealed class DeviceRequest
{
    /// <summary>
    /// One level deeper than in UpdateUserDeviceAsync, which sends the device's fields at the top.
    /// </summary>
    public UserRequestDevice? device { get; set; }
}

public sealed class CreateDeviceResponse
{
    public string? deviceid { get; set; }
    public string? tmc { get; set; }
    public string? vid { get; set; }
}

public sealed class UserDevice
{
    public string? appuid { get; set; }
    public string? appv { get; set; }
    public string? cl { get; set; }
    public string? con { get; set; }
    public string? deviceid { get; set; }
    public string? duid { get; set; }
    public List<string>? oappuids { get; set; }
    public string? osv { get; set; }
    public string? tmc { get; set; }
    public int? year { get; set; }
}

public sealed class LastLoginRequest
{
    /// <summary>
    /// A number here, but a string in UserApp, so the two can't be compared without parsing.
    /// </summary>
    public long? lastLogin { get; set; }
}

public sealed class UserLanguageResponse
{
    public string? userAppLanguage { get; set; }
}

public sealed class OneSignalIDRequest
{
    public string? onesignalid { get; set; }
}

public sealed class OneSignalIDResponse
{
    public string? onesignalid { get; set; }
}

public sealed class SignedRequest
{
    public string? signed_request { get; set; }
}

public sealed class UserStatusResponse
{
    public int? userAppStatus { get; set; }
}

public sealed class UserCountryRequest
{
    /// <summary>
    /// UserApp.cntc holds such a code too, or "invalid" as long as there is no account.
    /// </summary>
    public string? cntc { get; set; }
    public string? cntn { get; set; }
}

public sealed class UserCountryResponse
{
    public string? cntc { get; set; }
    public string? cntn { get; set; }
}

public sealed class UserRefRequest
{
    /// <summary>
    /// The JSON name is a keyword of C#, hence the underscore and the attribute that maps it back.
    /// </summary>
    [JsonPropertyName("ref")] public Reference? _ref { get; set; }
}

public sealed class UserRefResponse
{
    [JsonPropertyName("ref")] public Reference? _ref { get; set; }
}

public sealed class UserDeleteRequest
{
    public string? appleaccesstoken { get; set; }
}

/// <summary>
/// Has no fields, but gives Send a type for the answer.
/// </summary>
public sealed class UserDeleteResponse;
