using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Company.Clans;

/// <summary>The switches of clans, and the level from which a player sees them.</summary>
internal static class ClanKeys
{
    public static int MinLevel(ConfigurationManager configuration) => configuration.GetIntConfiguration("Clan.MinLevel", 50);

    public static bool IsActive(UserManager userManager, IRemoteConfigWrapper remoteConfig) =>
        userManager.IsSettingOn("IsClanServiceActive", usual: true) && remoteConfig.GetBool("is_clan_active", true);

    /// <summary>A clan loses what somebody has won for it when they leave.</summary>
    public static bool DecreasesScore(UserManager userManager) => userManager.IsSettingOn("DecreaseClanScore");

    /// <summary>Members can report what others write.</summary>
    public static bool TakesReports(UserManager userManager) => userManager.IsSettingOn("EnableClanChatReport");
}
