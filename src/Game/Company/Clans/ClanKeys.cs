using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Company.Clans;

/// <summary>The switches of clans, and the level from which a player sees them.</summary>
internal static class ClanKeys
{
    public static int MinLevel(ConfigurationManager configuration) => configuration.GetIntConfiguration("Clan.MinLevel", 50);

    public static bool IsActive(UserManager userManager, IRemoteConfigWrapper remoteConfig) =>
        IsTrue(userManager, "IsClanServiceActive", "true") && remoteConfig.GetBool("is_clan_active", true);

    /// <summary>A clan loses what somebody has won for it when he leaves.</summary>
    public static bool DecreasesScore(UserManager userManager) => IsTrue(userManager, "DecreaseClanScore", "false");

    /// <summary>Members can report what others write.</summary>
    public static bool TakesReports(UserManager userManager) => IsTrue(userManager, "EnableClanChatReport", "false");

    /// <summary>Other players use the same backend. They can read what is said in clans.</summary>
    public static bool IsShared(UserManager userManager) => IsTrue(userManager, "IsBackendShared", "false");

    private static bool IsTrue(UserManager userManager, string setting, string usual) =>
        bool.TryParse(userManager.getSettings(setting, usual), out var isTrue) && isTrue;
}
