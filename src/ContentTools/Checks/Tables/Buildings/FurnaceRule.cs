/*
 * Makes sure that the prize of the lesson exists, and that the "use" of each furnace in the bundle
 * of looks fits its theme. The table decides which uses are right, and a mistake is put on the
 * look.
 */
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>The thing on the map opens the window that the table promises, and the lesson has its prize.</summary>
public sealed class FurnaceRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        if (!content.Table<FurnacePrizeInfoCollection>().Has(FurnacePrizes.TutorialPrize))
            yield return Mistake.InTable<FurnacePrizeInfoCollection>(
                $"Type {FurnacePrizes.TutorialPrize}", "the lesson gives this prize, and it is missing.");
        foreach (var furnace in content.Table<FurnaceBuildingInfoCollection>().FurnaceBuildings)
        {
            // Fishing has one window of its own; every other theme may have either of two.
            string[] wanted = furnace.Theme == FurnaceTheme.Fishing
                ? [FurnacesInstaller.WindowedFurnace] : [FurnacesInstaller.Furnace, FurnacesInstaller.SkeletonFurnace];
            var name = ItemKind.NameOf(MapItemType.FurnaceBuilding, furnace.Type);
            // A furnace without a look, or a look without "use", is passed over: only a wrong
            // value is a mistake here.
            if (content.Named.Find(ItemLooks.Bundle, name)?["use"] is { } use && !wanted.Contains((string)use!))
                yield return Mistake.InBundle(ItemLooks.Bundle, name,
                    $"its \"Theme\" is {furnace.Theme}, so its \"use\" must be {string.Join(" or ", wanted)}.");
        }
    }
}
