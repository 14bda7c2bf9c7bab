using BrindleCove.ContentTools.Resources;
using BrindleCove.Game.Shop.Offers.Chain;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Behind its end a gangway goes round in its tail. The game never shows one that would give presents for ever.</summary>
public sealed class GangwayRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var packages = OfflineStart.PackagesOf(content.Packages)
            .FindAll(package => package.Category == ChainOfferStages.IapChainOfferCategory);
        packages.ForEach(package => package.ReadAttributes());
        return from gangway in content.Table<ChainOfferCollection>().ChainOfferData
               where !new ChainOfferStages(gangway, packages).IsSound
               select Mistake.InTable<ChainOfferCollection>($"Id {gangway.Id}",
                   "it never comes, for all from \"BeginRepeatStage\" on is free. Lower that, or give one of those packages a price.");
    }
}
