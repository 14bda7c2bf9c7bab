namespace BrindleCove.Framework.Backend.Identity;

/// <summary>The texts that name a vendor. All refuse a value that is no vendor.</summary>
public static class VendorTypeExtension
{
    /// <summary>As the backend knows it.</summary>
    public static string ToCachedString(this VendorType type) =>
        Enum.GetName(type) ?? throw new ArgumentOutOfRangeException(nameof(type), type, null);

    /// <summary>For texts that name the vendor: its own name is a text too.</summary>
    public static string[] GetNameReplacement(this VendorType type) => ["VendorType", "VendorType." + type.ToCachedString()];

    /// <summary>Ends the vendor's user ids.</summary>
    public static string GetSuffix(this VendorType type) => "." + type.ToCachedString();

    /// <summary>The user id, as the backend tells it, is one of this vendor.</summary>
    public static bool IsVendorOf(this VendorType type, string? vendorUserId) =>
        vendorUserId?.EndsWith(type.GetSuffix(), StringComparison.Ordinal) == true;

    /// <summary>The preference that is 1 while the player must sign in there again.</summary>
    public static string GetReconnectNeededKey(this VendorType type) => "ReconnectNeeded_" + type.ToCachedString();

    /// <summary>The server setting that can switch the vendor off.</summary>
    public static string GetRemoteEnableKey(this VendorType type) => type.ToCachedString() + "Enabled";
}
