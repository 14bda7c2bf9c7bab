using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>What content can ask for.</summary>
public static class FarmTemplates
{
    /// <summary>
    /// A bed of two by two cells. Fields of a row: "picture", the empty bed, and "plants", the pictures of what can grow there by
    /// resource item, without their ending -1 to -3.
    /// </summary>
    public const string Bed = "MapItem.FarmBed";

    /// <summary>The post at which beds are bought; else as <see cref="MapTemplates.SpriteItem"/>.</summary>
    public const string Post = "MapItem.FarmPost";

    internal static readonly Planting Planting = new(
        [(FarmItemBehaviour.Begin, "-1"), (FarmItemBehaviour.Middle, "-2"), (FarmItemBehaviour.End, "-3")],
        [new(1, 1), new(0.04f, 1), new(1, 0.04f), new(0.04f, 0.04f)], 0.96f);

    public static void Register()
    {
        Templates.AddKind(Bed, (builder, row) => builder.NewBed<FarmItemBehaviour>(row, Planting));
        Templates.AddKind(Post, (builder, row) =>
        {
            var item = builder.NewMapItem(row);
            item.AddBehaviour<FarmPostItemBehaviour>();
            return item;
        });
    }

    /// <summary>A flat bed in which something can grow.</summary>
    public static MapItem NewBed<TBehaviour>(this Builder builder, AssetRow row, Planting planting) where TBehaviour : BedItemBehaviour
    {
        var item = builder.New<MapItem>(row.Name);
        item.AddGroundPicture(row.Fields.GetProperty("picture").GetString()!);
        var plants = item.Object.Add<PlantedBed>();
        (plants.MapItem, plants.Planting, plants.Plants) = (item, planting, PlantedBed.Read(row));
        item.AddBehaviour<TBehaviour>().Plants = plants;
        return item;
    }
}
