using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Company.Clans;

/// <summary>The switches of clans, the level from which a player sees them, and the note that they have had one.</summary>
internal static class ClanKeys
{
    public const string MinLevelKey = "Clan.MinLevel";

    private const string IsClanServiceActiveKey = "IsClanServiceActive";
    private const string IsClanServiceActiveRemoteConfigKey = "is_clan_active";
    private const string DecreaseClanScoreKey = "DecreaseClanScore";
    private const string PelkoServiceEnableKey = "EnableClanChatReport";
    private const string UnlockPrefix = "Clan";
    private const string ClanJoinRewardUnlockKey = "ClanJoinReward";

    public static int MinLevel(ConfigurationManager configuration) => configuration.GetIntConfiguration(MinLevelKey, 50);

    public static bool IsActive(UserManager userManager, IRemoteConfigWrapper remoteConfig) =>
        userManager.IsSettingOn(IsClanServiceActiveKey, usual: true) && remoteConfig.GetBool(IsClanServiceActiveRemoteConfigKey, true);

    /// <summary>A clan loses what somebody has won for it when they leave.</summary>
    public static bool DecreasesScore(UserManager userManager) => userManager.IsSettingOn(DecreaseClanScoreKey);

    /// <summary>Members can report what others write.</summary>
    public static bool TakesReports(UserManager userManager) => userManager.IsSettingOn(PelkoServiceEnableKey);

    /// <summary>They have got what the first clan brings.</summary>
    public static bool HasJoinReward(UnlockManager unlockManager) => unlockManager.IsUnlocked(UnlockPrefix, ClanJoinRewardUnlockKey);

    public static void NoteJoinReward(UnlockManager unlockManager) => unlockManager.SetUnlocked(UnlockPrefix, ClanJoinRewardUnlockKey);
}
