using BrindleCove.Game.Company.Clans.Emblems;

namespace BrindleCove.Game.Company.Clans;

public static class ClanConstants
{
    public const int MaxUserCount = 30;
    public const int ModeratorLimit = 2;
    public const int EmblemFramePartCount = 8;
    public const int EmblemIconPartCount = 8;
    public const int ClanLeaderboardSize = 100;
    public const string PUBLIC_CLAN_KEY = "clan.publicclub.text";
    public const string PRIVATE_CLAN_KEY = "clan.privateclub.text";

    /// <summary>How many pictures there are for this part of an emblem. Their ids begin with 1.</summary>
    public static int GetPartCount(ClanEmblemData.Part part) =>
        part == ClanEmblemData.Part.bg ? EmblemFramePartCount : EmblemIconPartCount;
}
