using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Merchant.OnMap;

/// <summary>How markets stand on islands.</summary>
internal static class MerchantMapTemplates
{
    public const string Market = "MapItem.Market";

    public static void Register() => Templates.AddKind(Market, NewMarket);

    private static MapItem NewMarket(Builder b, AssetRow row)
    {
        var item = b.NewMapItem(row);
        var market = item.AddBehaviour<MerchantItemBehaviour>();
        (market.AdArrowTemplate, market.ReadyArrowTemplate) = (ArrowTemplates.WorldArrow, ArrowTemplates.WorldArrow);
        return item;
    }
}
