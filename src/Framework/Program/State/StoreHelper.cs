using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Program.State;

public static class StoreHelper
{
    private const string WISP_SETTINGS_STORE_URL = "storeUrlGgl";

    /// <summary>The server settings name a page of the game.</summary>
    public static bool HasStoreLink(UserManager userManager) => !string.IsNullOrEmpty(userManager.getSettings(WISP_SETTINGS_STORE_URL));

    /// <summary>Opens the page of the game in the browser, if the server settings name one.</summary>
    public static void OpenStoreLink(UserManager userManager)
    {
        if (userManager.getSettings(WISP_SETTINGS_STORE_URL) is { Length: > 0 } url) App.OpenUrl(url);
    }
}
