using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Where the backend is and what it wants to hear. The secrets are drawn on each machine, so the host fills them in.</summary>
public sealed class WispConfig
{
    /// <summary>Without a slash at the end.</summary>
    public string Endpoint { get; set; } = "";
    public string ClientId { get; set; } = "";
    public string ClientSecret { get; set; } = "";

    /// <summary>Base64 of the key that deciphers the keys of MAC tokens.</summary>
    public string ClientKey { get; set; } = "";

    /// <summary>Ends every player's id; holds no point.</summary>
    public string AppId { get; set; } = "brindlecove";

    /// <summary>Where newer content lies; ends in a slash. None: the game has all that there is.</summary>
    public string? ContentUrl { get; set; }

    /// <summary>
    /// Nobody has forbidden log records at the start. Whether the player has agreed is asked for separately, and whether the backend wants
    /// them, its settings say.
    /// </summary>
    public bool SendsLogs { get; set; }
    public string TokenType { get; set; } = "bearer";

    public string DumVendor { get; set; } = "";
    public string FbVendor { get; set; } = "";
    public string GglVendor { get; set; } = "";
    public string AplVendor { get; set; } = "";
    public string AnonVendor { get; set; } = "";
    public string GgsVendor { get; set; } = "";
    public string ApsVendor { get; set; } = "";

    public string GetVendorSecret(VendorType vendor) => vendor switch
    {
        VendorType.dum => DumVendor,
        VendorType.fb => FbVendor,
        VendorType.ggl => GglVendor,
        VendorType.apl => AplVendor,
        VendorType.anon => AnonVendor,
        VendorType.ggs => GgsVendor,
        VendorType.aps => ApsVendor,
        _ => throw new ArgumentOutOfRangeException(nameof(vendor), vendor, null),
    };
}
