/*
 * Checks each chain offer twice: whether its repeating tail is sound, and whether its theme holds
 * known names with readable colours. Check prepares the chain packages once and hands the same
 * list to FaultsOfTail for every offer, while FaultsOfTheme needs only the offer's own text.
 */
using System.Text.Json;
using BrindleCove.ContentTools.Resources;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Shop.Offers.Chain;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>
/// Behind its end a gangway goes round in its tail. The game never shows one that would give presents for ever. And it paints only with
/// colours that it can read.
/// </summary>
public sealed class GangwayRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var packages = OfflineStart.PackagesOf(content.Packages)
            .FindAll(package => package.Category == OfferConstants.IapChainOfferCategory);
        // This must stay ahead of the query, which builds the ChainOfferStages from these packages
        // only when the result is enumerated.
        packages.ForEach(package => package.DeserializeAttributes());
        return from gangway in content.Table<ChainOfferCollection>().ChainOfferData
               from cure in FaultsOfTail(new(gangway, packages)).Concat(FaultsOfTheme(gangway.ThemeProperties))
               select Mistake.InTable<ChainOfferCollection>($"Id {gangway.Id}", cure);
    }

    private static IEnumerable<string> FaultsOfTail(ChainOfferStages stages) => stages.IsSound
        ? []
        : ["it never comes, for all from \"BeginRepeatStage\" on is free. Lower that, or give one of those packages a price."];

    private static IEnumerable<string> FaultsOfTheme(string theme)
    {
        if (string.IsNullOrEmpty(theme)) return [];
        // The query is lazy, but the source of its first "from" is evaluated at once. So the text
        // is parsed inside this try and a JsonException is caught here, while the parts are tested
        // later, by the caller's loop. Moving the parsing into a later clause would let the
        // exception escape.
        try
        {
            // A part fails for an unknown name as well as for an unreadable colour, and each bad
            // part gives a mistake of its own.
            return from part in JsonSupport.LoadFromString<Dictionary<string, string?>>(theme)
                   where !ChainOfferTheme.Names.Contains(part.Key) || Color.ReadHex(part.Value) == null
                   select $"its \"ThemeProperties\" say \"{part.Value}\" of \"{part.Key}\", which nobody can read. "
                       + $"Give a colour such as \"#ffd412\" to {string.Join(", ", ChainOfferTheme.Names)}.";
        }
        catch (JsonException)
        {
            return ["its \"ThemeProperties\" must be a JSON object of texts."];
        }
    }
}
