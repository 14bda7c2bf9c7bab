using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>How many of something the player has and may have, and what another one costs.</summary>
public static class LimitTexts
{
    public static string CountOf(this LocalizationManager texts, string key, int count, int limit) =>
        texts.GetLocalizedString(key, "count", Word(count), "limit", Word(limit));

    /// <summary>At which level there may be more, if ever.</summary>
    /// <param name="texts">The player's language.</param>
    /// <param name="prefix">Of the keys that end in "nextlimit" and "maxamountreached".</param>
    /// <param name="limit">What the player's level allows now.</param>
    /// <param name="next">None if there is no higher limit.</param>
    public static string NextLimit(this LocalizationManager texts, string prefix, int limit, LimitInfo? next) =>
        next is null ? texts.GetLocalizedString(prefix + ".maxamountreached")
        : texts.GetLocalizedString(prefix + ".nextlimit", "amount", Word(next.Limit - limit), "level", Word(next.Level));

    /// <summary>For the button that adds one.</summary>
    public static string BuildFor(this LocalizationManager texts, int coins) => $"{texts.GetLocalizedString("verb.build")} {Word(coins)}";

    private static string Word(int number) => number.ToString(CultureInfo.InvariantCulture);
}
