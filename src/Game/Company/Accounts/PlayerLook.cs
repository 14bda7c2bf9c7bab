using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>How the record of any player is shown.</summary>
public static class PlayerLook
{
    public static string NameOf(WispCommonData? player, LocalizationManager texts) =>
        player?.Name is { Length: > 0 } name && name != UsernameValidityChecker.DefaultName
            ? name
            : texts.GetLocalizedString(UsernameValidityChecker.DefaultName);

    public static string LevelOf(WispCommonData? player) => Math.Max(player?.Level ?? 1, 1).ToString(CultureInfo.InvariantCulture);
}
