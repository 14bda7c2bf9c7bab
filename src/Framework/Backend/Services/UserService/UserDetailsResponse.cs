using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.UserService;

/// <summary>What the backend knows of the player.</summary>
public sealed class UserDetailsResponse
{
    public List<UserApp>? apps { get; set; }

    /// <summary>The identities that lead to this player; without those of devices after a login by a page of the harbour book.</summary>
    public List<UserVendor>? vendors { get; set; }

    /// <summary>Of the identities of devices. By its mark a device finds one that it knows.</summary>
    public List<string>? marks { get; set; }
}

public sealed class UserApp
{
    /// <summary>Stands for the country while the player has no account yet.</summary>
    public const string NoAccount = "invalid";

    [JsonPropertyName("ref")] public Reference? _ref { get; set; }
    public string? appuid { get; set; }

    /// <summary>The country's code, or <see cref="NoAccount"/>.</summary>
    public string? cntc { get; set; }
    public string? cntn { get; set; }

    /// <summary>The registered devices.</summary>
    public List<string>? dvc { get; set; }
    public string? dvccl { get; set; }
    public string? ip { get; set; }
    public string? lang { get; set; }
    public string? lastLogin { get; set; }
    public List<string>? odvc { get; set; }
    public long? offlineId { get; set; }
    public string? onesignalid { get; set; }
    public List<string>? ovuids { get; set; }
    public string? payt { get; set; }
    public string? pl { get; set; }

    /// <summary>"staff", "agent" or anything else for a player.</summary>
    public string? sut { get; set; }
    public string? sta { get; set; }
    public string? tmc { get; set; }
    public string? type { get; set; }
    public List<string>? vuids { get; set; }
}

public sealed class UserVendor
{
    public List<string>? appuids { get; set; }
    public string? brt { get; set; }
    public string? em { get; set; }
    public string? emv { get; set; }
    public string? fcnt { get; set; }
    public string? gnd { get; set; }
    public string? lcl { get; set; }
    public string? nm { get; set; }
    public List<string>? oappuids { get; set; }

    /// <summary>When it joined the player: Unix seconds.</summary>
    public string? tmc { get; set; }
    public string? tmz { get; set; }
    public string? uid { get; set; }
    public string? vrf { get; set; }

    /// <summary>The id at the vendor, a point and the vendor's code.</summary>
    public string? vuid { get; set; }
    public string? web { get; set; }
}

/// <summary>How the player found the game.</summary>
public sealed class Reference
{
    public Adtracker? adtracks { get; set; }
    public Dictionary<string, string>? adwords { get; set; }
    public string? campaign { get; set; }
    public string? fbSource { get; set; }
    public Dictionary<string, string>? fb_ads { get; set; }
    public string? fcid { get; set; }
    public Dictionary<string, string>? google { get; set; }
    public string? lcid { get; set; }
    public string? referrer { get; set; }
    public string? uvid { get; set; }
    public string? vid { get; set; }
}

public sealed class Adtracker
{
    public Dictionary<string, string>? data { get; set; }
    public string? install { get; set; }
    public string? source { get; set; }
}
