/*
 * Fills the placeholders of the localized text on the same object, once at the start, with numbers
 * from the help manager.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Clans.Help;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>On a text that says what help brings, and how many it takes.</summary>
public sealed class HelpNumbersText : Component
{
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;

    protected override void OnStart()
    {
        var (given, asked) = (_clanHelpManager.ClanHelpAmount, _clanHelpManager.ClanMaxRequestAmount);
        // Helpers are rounded up: 20 asked at 3 each make (20 + 2) / 3 = 7. The given amount must
        // not be zero.
        Object.Get<LocalizedLabelUI>()!.SetReplacementList(
            "given", Write(given), "reward", Write(_clanHelpManager.HelpReward), "helpers", Write((asked + given - 1) / given));
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
