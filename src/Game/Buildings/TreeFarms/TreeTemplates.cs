using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>What content can ask for.</summary>
public static class TreeTemplates
{
    /// <summary>
    /// A bed for one tree. Fields as those of <see cref="FarmTemplates.Bed"/>, but "plants" go by the number of the tree in
    /// "RanchItems.json", and the pictures end with -empty, -growing, -ripe and -bare.
    /// </summary>
    public const string Bed = "MapItem.TreeBed";

    /// <summary>The post at which tree beds are bought.</summary>
    public const string Post = "MapItem.TreePost";

    /// <summary>Of the picture of a tree in full fruit, its largest.</summary>
    public const string RipeEnding = "-ripe";

    internal static readonly Planting Planting = new(
        [
            (nameof(TreeFarmState.Waiting), "-empty"), (nameof(TreeFarmState.Producing), "-growing"),
            (nameof(TreeFarmState.ReadyToClaim), RipeEnding),
            (nameof(TreeFarmState.Depleted), "-bare"),
        ],
        [new(0, 0)]);

    public static void Register()
    {
        Templates.AddKind(Bed, (builder, row) => builder.NewBed<TreeFarmBedItemBehaviour>(row, Planting));
        Templates.AddKind(Post, (builder, row) =>
        {
            var item = builder.NewMapItem(row);
            item.AddBehaviour<TreeFarmPostItemBehaviour>();
            return item;
        });
    }
}
