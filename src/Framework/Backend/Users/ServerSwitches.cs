namespace BrindleCove.Framework.Backend.Users;

public static class ServerSwitches
{
    /// <param name="userManager">Has read the server settings.</param>
    /// <param name="key">Of a setting that is "true" or "false".</param>
    /// <param name="usual">If it is missing, or something else.</param>
    public static bool IsSettingOn(this IUserManager userManager, string key, bool usual = false) =>
        bool.TryParse(userManager.getSettings(key), out var isOn) ? isOn : usual;

    /// <summary>Other players use the same backend. They can read what is said in clans.</summary>
    public static bool IsBackendShared(this IUserManager userManager) => userManager.IsSettingOn("IsBackendShared");
}
