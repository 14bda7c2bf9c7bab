using System.Globalization;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Tests.Quests;

public sealed class SearchOrderTests
{
    /// <summary>Each thing by its kind and how far away it stands. A post sells beds, which helps nobody who has some.</summary>
    [Theory]
    [InlineData("MerchantBuilding:1 Tree:9 Tree:5", "", "Tree:5 Tree:9 MerchantBuilding:1")] // what is cleared goes before what is traded
    [InlineData("Tree:1", "FarmBuilding:3 FarmBuilding:2", "Tree:1 FarmBuilding:2 FarmBuilding:3")]
    [InlineData("FarmPost:1", "FarmBuilding:3 FarmBuilding:2", "FarmBuilding:2 FarmBuilding:3 FarmPost:1")]
    public void Of_all_that_gives_something_the_player_is_led_to_the_most_useful_first(string free, string beds, string expected)
    {
        var found = new MapItemSearchResult("Base");
        found.DirectlyInteractableItems.AddRange(Read(free));
        found.FarmModels.AddRange(Read(beds));
        Assert.Equal(expected, string.Join(' ', found.GetGuidableDefinitions(default).Select(item => item.Id)));
    }

    private static IEnumerable<MapItemDefinition> Read(string items) =>
        from item in items.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let parts = item.Split(':')
        select new MapItemDefinition(
            "Base", Enum.Parse<MapItemType>(parts[0]), "", new(int.Parse(parts[1], CultureInfo.InvariantCulture), 0, 1, 1))
        { Id = item };
}
