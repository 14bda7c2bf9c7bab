/*
 * Writes a small island to JSON with the options the content uses and reads it back. What is
 * compared is partly the plain values and partly the lookups built from them, such as items by
 * reward, by type or by cell, which have to work on the copy as well.
 */
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map;

public class MapDefinitionsTests
{
    [Fact]
    public void A_map_is_read_as_it_was_written_and_finds_its_items()
    {
        var island = new SmallIsland("Base").With(MapItemType.Tree, "Pine", 1, 2, tree => tree.IsRespawnable = true)
            .With(MapItemType.Tree, "Oak", 3, 4, tree => (tree.Flipped, tree.PositionOffset) = (true, new(0.5f, 0, 0.25f)))
            .WithMeta(MetaType.QuestRequirement, 1, 2, "1137").Definitions;
        island.DefaultNaturalElement = NaturalStationaryElementType.Rainy;
        island.MultipleItemDefinitions.Add(
            new("Root") { SubItemTypeTuples = [new(MapItemType.Rock, "Granite"), new(MapItemType.Chest, "Keeper")] });
        island.VisibilityGroups.Add(new(3, [new(1, 1), new(1, 2)], [new(0, 1)]));
        island.MapCellItemSortDataList.Add(new(new(1, 2), -32000));
        // The rewards name their items by id, and the ids contain kind and position. They must
        // match the pine at 1, 2 and the oak at 3, 4, or the lookup below finds nothing.
        island.SerializedAllMapItemRewardDicts.Add(new(3, [new(30, ["Tree_Pine_1_1-2", "Tree_Oak_1_3-4"])]));

        var read =
            JsonSerializer.Deserialize<MapDefinitions>(JsonSerializer.Serialize(island, ContentFormat.Options), ContentFormat.Options)!;

        Assert.Equal(["Pine", "Oak"], read.AllMapItemRewardDictsOfRewardType[3][30].Select(item => item.ItemSubType));
        Assert.Equal("Pine", read.RespawnableMapItemDefinitionsByType[MapItemType.Tree].Single().ItemSubType);
        Assert.Equal((true, new Vector3(0.5f, 0, 0.25f)), (read.MapItemDefinitions[1].Flipped, read.MapItemDefinitions[1].PositionOffset));
        // The index counts from zero, so two layers give 1.
        Assert.Equal(1, read.MultipleItemDefinitionById["Root"].FinalSubItemIndex);
        Assert.Contains(new Vector2I(0, 1), read.VisibilityGroups.Single().BoundaryPositionsSet);
        Assert.Equal("1137", read.MetaDefinitionItems.Single().GetMetaDataByType(MetaType.QuestRequirement)!.Data.Single());
        // The sort value is negative and far from zero, so a lost sign or a default would show.
        Assert.Equal((-32000, NaturalStationaryElementType.Rainy), (read.MapCellSortDataMap[new(1, 2)], read.DefaultNaturalElement));
    }
}
