using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>How the record of any player is read and shown.</summary>
public static class PlayerLook
{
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

    public static string NameOf(WispCommonData? player, LocalizationManager texts) =>
        player?.Name is { Length: > 0 } name && name != UsernameValidityChecker.DefaultName
            ? name
            : texts.GetLocalizedString(UsernameValidityChecker.DefaultName);

    public static string LevelOf(WispCommonData? player) => Math.Max(player?.Level ?? 1, 1).ToString(CultureInfo.InvariantCulture);
}
