namespace BrindleCove.Framework.Backend.Users;

public static class ServerSwitches
{
    /// <param name="userManager">Has read the server settings.</param>
    /// <param name="key">Of a setting that is "true" or "false". Any other text means off.</param>
    /// <param name="usual">If it is missing.</param>
    public static bool IsSettingOn(this IUserManager userManager, string key, bool usual = false) =>
        IsOn(userManager.getSettings(key), usual);

    /// <param name="text">Of the setting; none if it is missing.</param>
    /// <param name="usual">If it is missing.</param>
    internal static bool IsOn(string? text, bool usual) => text == null ? usual : bool.TryParse(text, out var isOn) && isOn;

    /// <summary>The game may begin again within its process. Else the player has to start it.</summary>
    /// <param name="userManager">Has read the server settings.</param>
    /// <param name="usual">If the setting is missing.</param>
    public static bool MayRestart(this IUserManager userManager, bool usual) => userManager.IsSettingOn("IsRestartEnabled", usual);

    /// <summary>Other players use the same backend. They can read what is said in clans.</summary>
    public static bool IsBackendShared(this IUserManager userManager) => userManager.IsSettingOn("IsBackendShared");
}
