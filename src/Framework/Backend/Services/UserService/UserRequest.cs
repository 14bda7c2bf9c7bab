using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.UserService;

/// <summary>Makes a user, or adds an identity to one.</summary>
public sealed class UserRequest
{
    [JsonPropertyName("ref")] public string? _ref { get; set; }

    /// <summary>Proves that the identity is the sender's.</summary>
    public string? credentials { get; set; }

    /// <summary>1: give back the user that is there already.</summary>
    public int? crm { get; set; }
    public UserRequestDevice? device { get; set; }
    public string? lang { get; set; }

    /// <summary>The number under which the player has played so far.</summary>
    public long? offlineId { get; set; }
    public string? profile { get; set; }
    public string? type { get; set; }
    public string? uvid { get; set; }
    public string? vid { get; set; }
    public object? vap { get; set; }
    public int? vat { get; set; }
}

public class UserDeviceMeta
{
    [JsonPropertyName("class")] public string? _class { get; set; }
    public int? appversion { get; set; }

    /// <summary>The network: "none", "cellular" or "wifi".</summary>
    public string? con { get; set; }
    public string? duid { get; set; }
    public string? osversion { get; set; }
    public int? year { get; set; }
}

public sealed class UserRequestDevice : UserDeviceMeta
{
    public string? platform { get; set; }
    public string? rdid { get; set; }
}

/// <summary>What <see cref="UserRequestDevice"/> adds to its base. No call takes or returns it.</summary>
public sealed class UserRequestDeviceAllOf
{
    public string? platform { get; set; }
    public string? rdid { get; set; }
}

public sealed class UserCreateResponse
{
    /// <summary>The value of <see cref="crs"/> for a user that was there already.</summary>
    public const int ExistingUser = 2000;

    public string? appuid { get; set; }
    public int? crs { get; set; }
    public string? tmc { get; set; }
}
