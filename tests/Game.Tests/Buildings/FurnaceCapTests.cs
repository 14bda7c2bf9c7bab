using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class FurnaceCapTests
{
    private const int Wheat = 80;

    /// <summary>The cabin takes no more than 30 wheat, and the player holds 20.</summary>
    [Fact]
    public void Nobody_finds_more_bait_than_they_can_use()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
        {
            var table = File.ReadAllText(Path.Combine(content.Folder, "collections", "FurnaceBuildings.json"));
            content.Add("collections",
                new()
                {
                    ["FurnaceBuildings"] = table.Replace("\"ProgressAmount\":2}", "\"ProgressAmount\":2,\"ProductCap\":30}",
                StringComparison.Ordinal)
                });
        }
        ));
        List<ExchangeData> found =
            [new(ExchangeType.ResourceItem, Wheat, 8), new(ExchangeType.ResourceItem, Wheat, 8), new(ExchangeType.Score, Wheat, 8)];
        Assert.Equal(20, game.Count(Wheat));
        Assert.Equal([8, 2, 8], game.Get<IRewardPackManager>().FilterCappedResources(found).Select(find => find.Value));
    }
}
