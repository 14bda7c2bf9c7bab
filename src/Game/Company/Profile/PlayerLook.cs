using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

/// <summary>How the record of any player is read and shown.</summary>
public static class PlayerLook
{
    /// <summary>
    /// Neighbours have longer names than can be typed. Others may have written theirs elsewhere, and would push the rest out of a row.
    /// </summary>
    private const int LongestShown = 24;

    /// <summary>One that can't be read is empty: it mustn't hide all the others.</summary>
    public static WispCommonData Read(object? data)
    {
        try
        {
            return WispUtils.parse<WispCommonData>(data as JsonObject);
        }
        catch (JsonException e)
        {
            LogManager.sendLogWarningEvent("Cannot read a player's profile", LogPriority.HIGH, extra: e.GetExtra());
            return new();
        }
    }

    /// <summary>As their record says it now.</summary>
    public static void NoteLook(this IProfileManager profileManager, string userId, WispCommonData player) =>
        profileManager.UpdateAvatarInfo(
            userId, player.AvatarId, player.FacebookId, Timestamp.GetServerTimeInSeconds(), player.LastGoldPassId);

    /// <summary>Who has no name gets the usual one, in the player's language.</summary>
    public static string NameOf(string? name, LocalizationManager texts) =>
        PlayersWords.IsBlank(name) || name == UsernameValidityChecker.DefaultName
            ? texts.GetLocalizedString(UsernameValidityChecker.DefaultName)
            : SeenCharacters.Shorten(PlayersWords.ToLine(name), LongestShown);

    public static string LevelOf(WispCommonData? player) => Math.Max(player?.Level ?? 1, 1).ToString(CultureInfo.InvariantCulture);
}
