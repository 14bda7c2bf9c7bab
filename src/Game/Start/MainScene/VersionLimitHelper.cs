using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>Asks the server for the newest version of the game.</summary>
public static class VersionLimitHelper
{
    private const string LimitSetting = "versionLimitGgl";

    /// <summary>In the form of the game's own version; 0, so that nobody is reminded, if it can't be read.</summary>
    public static int getMaxVersion(IUserManager userManager) =>
        VersionHelper.getVersion(userManager.getSettings(LimitSetting, "0.0.0")!);
}
