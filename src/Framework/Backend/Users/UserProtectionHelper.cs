using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Keeps a second note of who has played here, apart from the preferences: whoever loses those comes back as the same player, and goes on
/// with the save that lies beside them.
/// </summary>
public static class UserProtectionHelper
{
    internal const string FileName = "Account.json";
    private const string KeyPrefix = "anon.uniqueid.";

    /// <summary>
    /// What the file says, once it has been read. Only the game writes it, but other programs may hold it at any time, also while a login
    /// asks who plays.
    /// </summary>
    private static readonly PerGame<Dictionary<string, string>?> Known = new();

    public static void SetUniqueID(string uniqueID, string appID)
    {
        if (GetUniqueID(appID) == uniqueID) return;
        var stored = Load();
        stored[KeyPrefix + appID] = uniqueID;
        Save(stored);
    }

    /// <summary>"" if there is none.</summary>
    public static string GetUniqueID(string appID) => Load().GetValueOrDefault(KeyPrefix + appID, "");

    public static bool HasKey(string appID) => GetUniqueID(appID).Length > 0;

    public static void DeleteUniqueID(string appID)
    {
        var stored = Load();
        if (stored.Remove(KeyPrefix + appID)) Save(stored);
    }

    /// <summary>Keeps something else about the player beside it. None: forgets it.</summary>
    public static void Keep(string key, string? value)
    {
        if (Kept(key) == value) return;
        var stored = Load();
        if (value == null) stored.Remove(key);
        else stored[key] = value;
        Save(stored);
    }

    /// <summary>Forgets everything else.</summary>
    public static void KeepOnly(Func<string, bool> isWanted) => Save(Load().Where(kept => isWanted(kept.Key)).ToDictionary());

    /// <summary>None if nothing is kept.</summary>
    public static string? Kept(string key) => Load().GetValueOrDefault(key);

    public static IReadOnlyList<string> AllKept(string prefix) =>
        [.. Load().Where(kept => kept.Key.StartsWith(prefix, StringComparison.Ordinal)).Select(kept => kept.Value)];

    private static Dictionary<string, string> Load() => JsonSupport.Exists(FileName) ? new(Known.Value ??= Read()) : [];

    private static Dictionary<string, string> Read()
    {
        if (!JsonSupport.ValidateNotEmpty(FileName, out var text)) return [];
        try
        {
            return JsonSupport.LoadFromEncryptedString<Dictionary<string, string>>(text);
        }
        catch (Exception e)
        {
            JsonSupport.LogInfo($"{FileName} can't be read: {e.Message}");
            return [];
        }
    }

    private static void Save(Dictionary<string, string> stored)
    {
        if (JsonSupport.Save(FileName, stored)) Known.Value = stored;
    }
}
