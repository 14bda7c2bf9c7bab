/*
 * Lists what is on offer for coins at this moment, and buys nothing. All joins four shelves, for
 * beds, animals, upgrades and ships, and sorts them by price. Each shelf asks the game's managers
 * what is possible and Surroundings what stands or works here. The conditions are checked while
 * the result is enumerated, so going through it again after the game has moved on can give other
 * offers.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>What coins could buy just now. Who holds many and finds nothing here has no reason to earn any.</summary>
public sealed class Temptations(TestGame game)
{
    private readonly Surroundings _around = new(new TestHands(game));

    /// <summary>Each with its price, the dearest first. Empty on other islands.</summary>
    public IEnumerable<(string Thing, int Coins)> All() =>
        new[] { Beds(), Animals(), Steps(), Ships() }.SelectMany(shelf => shelf).OrderByDescending(offer => offer.Coins);

    /// <summary>
    /// A kind of bed is offered once, however many of its posts stand here. One post must be within
    /// reach, the limit must allow another bed, and there must be a free place for it.
    /// </summary>
    private IEnumerable<(string Thing, int Coins)> Beds()
    {
        var places = game.Get<FarmPlacement>();
        return from post in game.Get<IBuildingInfoManager>().GetFarmPostInfoCollection().FarmPostInfos
               where _around.Standing(MapItemType.FarmPost, post.Type).Any(_around.CanReach) && places.MayHaveMore(post)
                   && places.FindPlace(post) != null
               select (places.BedOf(post).Type, places.PriceOf(post));
    }

    /// <summary>
    /// One offer for each recipe of each house with room: two such houses with three recipes give
    /// six offers, so the same animal can appear twice.
    /// </summary>
    private IEnumerable<(string Thing, int Coins)> Animals()
    {
        var stables = game.Get<IAnimalBuildingManager>();
        return from house in _around.Working(MapItemType.AnimalBuilding)
               where !stables.IsFull(house.Definition)
               from animal in game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(house.Definition.ItemSubType).Recipes
               select (animal.AnimalType, animal.Requirement.Value);
    }

    /// <summary>Whatever can be made larger or better.</summary>
    private IEnumerable<(string Thing, int Coins)> Steps()
    {
        // Storage and lamp belong to no building that is looked up here, so they need the check
        // for home themselves; the workshops below come from Working instead.
        if (_around.IsHome && game.Get<InventoryUpgradeController>().CanUpgradeInventory())
            yield return ("storage", CoinsIn(game.Get<InventoryUpgradeController>().GetUpgradeRequirements()));
        if (_around.IsHome && game.Get<IEnergyCapacityManager>().CanUpgradeEnergyCapacity())
            yield return ("lamp", CoinsIn(game.Get<IEnergyCapacityManager>().GetNextStageUpgradeRequirements()));
        var upgrades = game.Get<IBuildingUpgradeManager>();
        foreach (var workshop in _around.Working(MapItemType.ProductionBuilding)
            .Where(workshop => upgrades.CanUpgradeBuilding(workshop.Definition)))
            yield return (workshop.Definition.ItemSubType, CoinsIn(upgrades.GetActiveUpgradeStageRequirements(workshop.Definition)));
    }

    /// <summary>
    /// Ports without a model are passed over. Each berth that can be bought is an offer of its own,
    /// so several can be called "ship".
    /// </summary>
    private IEnumerable<(string Thing, int Coins)> Ships()
    {
        var ports = game.Get<ICargoPortManager>();
        return from port in _around.Working(MapItemType.CargoPortBuilding)
               let model = ports.GetCargoPortModel(port.Definition.MapIndex, port.Definition.Id!)
               where model != null
               from berth in model.Slots
               where berth.State == CargoVehicleState.BuyEnabled
               select ("ship", ports.GetCargoVehiclePrice(model, berth));
    }

    /// <summary>
    /// Counts only the coins of a mixed price: 300 coins and 5 gems give 300. A missing price, or
    /// one without coins, gives 0, and such an offer stays in the list, behind the dearer ones.
    /// </summary>
    private static int CoinsIn(IEnumerable<ExchangeData>? price) =>
        price?.Where(part => part is { Type: ExchangeType.Score, SubType: ScoreType.Coin }).Sum(part => part.Value) ?? 0;
}
