using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Keeps the player's identity a second time, apart from the preferences: whoever loses those comes back as the same
/// player, and gets the save from the cloud.
/// </summary>
public static class UserProtectionHelper
{
    private const string FileName = "Account.json";
    private const string KeyPrefix = "anon.uniqueid.";

    public static void SetUniqueID(string uniqueID, string appID)
    {
        if (GetUniqueID(appID) == uniqueID) return;
        var stored = Load();
        stored[KeyPrefix + appID] = uniqueID;
        JsonSupport.Save(FileName, stored);
    }

    /// <summary>"" if there is none.</summary>
    public static string GetUniqueID(string appID) => Load().GetValueOrDefault(KeyPrefix + appID, "");

    public static bool HasKey(string appID) => GetUniqueID(appID).Length > 0;

    public static void DeleteUniqueID(string appID)
    {
        var stored = Load();
        if (stored.Remove(KeyPrefix + appID)) JsonSupport.Save(FileName, stored);
    }

    /// <summary>Keeps something else about the player beside it. None: forgets it.</summary>
    public static void Keep(string key, string? value)
    {
        if (Kept(key) == value) return;
        var stored = Load();
        if (value == null) stored.Remove(key);
        else stored[key] = value;
        JsonSupport.Save(FileName, stored);
    }

    /// <summary>None if nothing is kept.</summary>
    public static string? Kept(string key) => Load().GetValueOrDefault(key);

    private static Dictionary<string, string> Load() => JsonSupport.LoadFromPersistent<Dictionary<string, string>>(FileName);
}
