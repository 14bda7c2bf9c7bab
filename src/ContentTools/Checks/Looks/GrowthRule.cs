/*
 * Follows each pairing of a bed or house with what may live in it, as the tables of farm beds,
 * tree beds and animal houses list them, to the pictures that show it. Check builds the name of
 * the bed's or house's row with ItemKind.NameOf and passes it on to Plant or Animal. These look up
 * the entry for the plant or animal in that row, and Undrawn then searches the atlas for its
 * pictures. A missing entry gives one mistake, a missing picture one for each name.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// Whatever grows in a bed or lives in a house can be seen there all its life. Beds and houses that have no look themselves are named by
/// <see cref="PictureRule"/>.
/// </summary>
public sealed class GrowthRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
    [
        .. from bed in content.Table<FarmBuildingInfoCollection>().FarmBuildings
           from crop in bed.Recipes
           from fault in Plant(content, ItemKind.NameOf(MapItemType.FarmBuilding, bed.Type), $"{crop.Product}", FarmTemplates.Planting)
           select fault,
        .. from bed in content.Table<TreeFarmBedInfoCollection>().TreeFarmBeds
           from tree in bed.RanchItemSubTypes
           from fault in Plant(content, ItemKind.NameOf(MapItemType.TreeFarmBed, bed.Type), $"{tree}", TreeTemplates.Planting)
           select fault,
        .. from house in content.Table<AnimalBuildingInfoCollection>().AnimalBuildings
           from animal in house.Recipes
           from fault in Animal(content, ItemKind.NameOf(MapItemType.AnimalBuilding, house.Type), animal.AnimalType)
           select fault,
    ];

    /// <summary>
    /// The row holds only the beginning of the picture names, and each stage of the planting adds
    /// its ending. If the row says "corn" and a stage ends in "_2", "corn_2" must be in the world
    /// atlas. So a new stage asks for one more picture of every plant of that planting.
    /// </summary>
    private static IEnumerable<Mistake> Plant(GameContent content, string bed, string plant, Planting planting)
    {
        if (content.Named.Find(ItemLooks.Bundle, bed) is not { } look) return [];
        return look["plants"]?[plant] is { } name
            ? Undrawn(content, bed, MapItemBuilder.WorldAtlas, planting.Stages.Select(stage => name + stage.Ending))
            : [Wrong(bed, $"{plant} grows here, and nobody would see it. Name its pictures in \"plants\".")];
    }

    private static IEnumerable<Mistake> Animal(GameContent content, string house, string animal)
    {
        if (content.Named.Find(ItemLooks.Bundle, house) is not { } look) return [];
        // Unlike plants, animals list full picture names, one for each entry of
        // AnimalTemplates.States. A list of another length gets only this mistake, and its
        // pictures aren't searched. The message spells the states out by hand, so it has to change
        // together with them.
        return look["animals"]?[animal] is JsonArray pictures && pictures.Count == AnimalTemplates.States.Length
            ? Undrawn(content, house, AnimalBuildingSlot.Atlas, pictures.Select(picture => $"{picture}"))
            : [Wrong(house, $"its \"animals\" need four pictures for \"{animal}\": hungry, at work, ready and tired.")];
    }

    /// <summary>
    /// Plants and animals are drawn from different atlases, so the caller says which one to search.
    /// </summary>
    private static IEnumerable<Mistake> Undrawn(GameContent content, string look, string atlas, IEnumerable<string> pictures) =>
        pictures.Where(picture => content.Folders.FindPicture(atlas, picture) == null)
            .Select(picture => Wrong(look, $"there is no picture \"{picture}\" for the life that is seen there."));

    private static Mistake Wrong(string look, string cure) => Mistake.InBundle(ItemLooks.Bundle, look, cure);
}
