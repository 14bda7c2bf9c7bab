/*
 * Compares the "PopupName" of each package with the windows that suit its category, and reports a
 * package that names another or none. Categories that Windows doesn't list are left alone, so a
 * new kind of offer is checked only once it has an entry there.
 */
using System.Text.Json.Nodes;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>A package names its window. In one that is made for another kind of offer nobody could answer it.</summary>
public sealed class OfferRule : IContentRule
{
    /// <summary>
    /// This must stay above Windows: static fields are filled from top to bottom, and below it the
    /// two categories that share these windows would get null.
    /// </summary>
    private static readonly string[] Sales = [OfferTemplates.Basket, OfferTemplates.Small, OfferTemplates.Decoration];

    private static readonly Dictionary<string, string[]> Windows = new()
    {
        [SpecialOfferChoice.SpecialOffers] = Sales,
        [SpecialOfferChoice.EventOffers] = Sales,
        [PopOfferManager.Category] = [OfferTemplates.Gift],
        [ComplementaryOfferManager.IapCategoryComplementaryOffer] = [OfferTemplates.HelpingHand],
    };

    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var package in content.Packages.OfType<JsonObject>())
        {
            if (Windows.TryGetValue(package["category"]?.ToString() ?? "", out var windows)
                && !windows.Contains(package["attributes"]?["PopupName"]?.ToString()))
                yield return new("server/packages.json", $"id {package["id"]}", $"its \"PopupName\" must be {string.Join(" or ", windows)}.");
        }
    }
}
