/*
 * Checks to which animal a player is sent who needs goods or wants to feed, and what they read
 * when no animal can serve them at once. The theory builds two Poultry houses, lets AddGoats widen
 * the recipes before play, has MoveIn write the slots directly and then asks the searcher for a
 * place. The other test takes the longer way: it feeds two hens one after the other through the
 * manager and reads the guide signal and the tooltip between the steps, so its steps depend on
 * their order.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;
using static BrindleCove.Game.Tests.Buildings.Farming.AnimalGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class AnimalHintTests
{
    private const int Egg = 140;
    private const int Milk = 150;

    /// <summary>Compost is what they leave behind when they retire.</summary>
    [Theory]
    [InlineData(Milk, "Chicken:ReadyToClaim Goat:Waiting", "", 0, 1)]
    [InlineData(Egg, "Chicken:Waiting Chicken:Producing", "", 0, 1)]
    [InlineData(Egg, "Chicken:Producing", "Chicken:ReadyToClaim", 1, 0)]
    [InlineData(Egg, "Chicken:Producing", "Chicken:Waiting", 0, 0)]
    [InlineData(FarmGame.Compost, "Chicken:ReadyToClaim Chicken:Depleted", "", 0, 1)]
    [InlineData(FarmGame.Compost, "Chicken:ReadyToClaim", "Chicken:Depleted", 1, 0)]
    public void Of_all_animals_that_give_something_the_one_is_found_that_gives_it_first(
        int goods, string inFirstHouse, string inSecondHouse, int house, int place)
    {
        // The rows rank the states. For eggs, a ready hen in the second house beats a producing
        // one in the first, but a waiting one there doesn't.
        using var game = NewGame(
            fill: island => island.With(MapItemType.AnimalBuilding, "Poultry", 24, 60, width: 4, height: 4), change: AddGoats);
        var second = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(25, 61))!;
        MapItemDefinition[] houses = [House(game).Definition, second.Definition];
        MoveIn(game, houses[0], inFirstHouse);
        MoveIn(game, houses[1], inSecondHouse);
        var found = game.Get<ResourceItemSearcher>().FindAllMapItemsInMap("Base", goods);
        // The slot's Id is compared with its index, so the two have to agree. If nothing is found,
        // the Id is null and the row fails.
        Assert.Equal((houses[house], place), (found.AnimalSlotBuildingMapItem, found.AnimalSlotModel?.Id));
    }

    [Fact]
    public void Whoever_wants_to_feed_hens_is_led_to_a_hungry_one_or_hears_when_one_will_be()
    {
        using var game = NewGame();
        var (house, animals, remark) = (House(game).Definition, game.Get<IAnimalBuildingManager>(), game.Get<TooltipComponent>());
        var (hints, hen) = (game.Get<ITaskHintHelper>(), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]);
        for (var i = 0; i < 2; i++) Assert.True(animals.AddToSlot(house, hen));
        // Only the first hen is fed, so the guide below has to name the animal with Id 1.
        Assert.True(animals.StartProduction(house, animals.GetSlotModels(house)[0]));
        AnimalGuide? guide = null;
        game.Get<SignalBus>().Subscribe<GuideStartedSignal>(signal => guide = signal.Guide as AnimalGuide);
        Assert.True(hints.TryShowHungryAnimal(Feed));
        game.Whole.Seconds(0.5f);
        Assert.Equal(1, guide?.Animal.Id);
        hints.ShowResourceItem(Egg);
        game.Whole.Seconds(0.5f);
        Assert.False(remark.IsShowing);

        // With the second hen fed too, nobody is hungry: the hint has no target, and the tooltip
        // has to speak instead.
        Assert.True(animals.StartProduction(house, animals.GetSlotModels(house)[1]));
        Assert.False(hints.TryShowHungryAnimal(Feed));
        hints.ShowResourceItem(Egg);
        game.Whole.Seconds(0.5f);
        Assert.Contains("hungry again", remark.Text.Text, StringComparison.Ordinal);

        // One egg short of the total, the next egg is the last. The anchored pattern proves that
        // no "hungry again" follows the time.
        animals.GetSlotModels(house)[0].CompletedAmount = hen.ProductTotalAmount - 1; // the one that is ready first retires then
        hints.ShowResourceItem(Egg);
        Assert.Matches(@"^Ready in [1-9]\w+\.$", remark.Text.Text.Trim());
        Assert.Empty(game.Whole.Errors);
    }

    private static void AddGoats(TestContent content) => content.ChangeTable("AnimalBuildings", table =>
    {
        var animals = table["AnimalBuildings"]!.AsArray().First(house => (string?)house!["Type"] == "Poultry")!["Recipes"]!.AsArray();
        animals[0]!["ExpirationRewards"]!.AsArray().Add(JsonNode.Parse($$"""{"t":3,"st":{{FarmGame.Compost}},"v":1}"""));
        // A JsonNode can have only one parent, hence the clone. It is taken after the reward is
        // added, so that goats leave compost too.
        var goat = animals[0]!.DeepClone();
        (goat["AnimalType"], goat["Product"]) = ("Goat", Milk);
        animals.Add(goat);
    });

    /// <summary>
    /// Reads "Animal:State" pairs, where the position in the text is the slot's index. Empty
    /// entries are dropped, so an empty text leaves the house as it is instead of failing at the
    /// missing state.
    /// </summary>
    private static void MoveIn(FarmGame game, MapItemDefinition house, string lodgers)
    {
        var animals = game.Get<IAnimalBuildingManager>();
        animals.CheckInitial(house);
        foreach (var (place, lodger) in lodgers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            var (slot, parts) = (animals.GetSlotModels(house)[place], lodger.Split(':'));
            (slot.AnimalType, slot.State) = (parts[0], Enum.Parse<AnimalState>(parts[1]));
        }
    }
}
