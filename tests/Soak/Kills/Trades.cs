/*
 * Carries out one small deed of trade per call in the buildings of the active map. Serve, Cook and
 * Ship each go through At, which finds the building and passes it to the deed. True means that
 * something was done; on false DeedBook gives no token and writes no entry. Open comes first,
 * once, while Life sets up a new player, and a restart follows it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Support;

namespace BrindleCove.Soak.Kills;

/// <summary>What the cove does for others. Each deed is done when its call returns.</summary>
internal sealed class Trades(TestGame game)
{
    private Transform Anywhere => game.Get<PopupManager>().Transform;

    /// <summary>Market, tavern and port are open from the next start on.</summary>
    public void Open()
    {
        // The list is complete before the first restoration, so changes to the map's items can't
        // disturb the enumeration.
        foreach (var building in Buildings.Where(game.Get<IRestorationManager>().IsRestorableMapItem).ToList())
            game.Get<IRestorationManager>().AutoCompleteRestoration(building.MapIndex, building);
    }

    public bool Serve() => At(MapItemType.MerchantBuilding, stall =>
    {
        var market = game.Get<IMerchantManager>();
        market.CheckInitial(stall);
        // Exists stops at the first order that goes through, so a call completes one at most. The
        // copy stays steady while Orders may change.
        return market.GetMerchantModel(stall.MapIndex, stall.Id!)!.Orders.Take(market.GetMaxOrderCount()).ToList()
            .Exists(order => market.CompleteOrder(stall, order, Anywhere));
    });

    public bool Cook() => At(MapItemType.TavernBuilding, tavern =>
    {
        var taverns = game.Get<ITavernManager>();
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        // Gems are spent on the waiting time only if no guest could be served.
        return taverns.GetTavernModel(tavern.MapIndex,
            tavern.Id!)!.Slots.Exists(guest => taverns.CookFood(tavern, guest.Id, null, Anywhere))
            || taverns.SkipTavernDownTimeWithGem(tavern.MapIndex, tavern.Id!, 1);
    });

    /// <summary>Loads a barrel, unloads one, or calls a ship back.</summary>
    public bool Ship() => At(MapItemType.CargoPortBuilding, building =>
    {
        var ports = game.Get<ICargoPortManager>();
        ports.CheckInitial(building);
        var port = ports.GetCargoPortModel(building.MapIndex, building.Id!)!;
        // A berth that yields false passes the turn to the next; the first success ends the
        // search.
        return port.Slots.Exists(berth => berth.State switch
        {
            CargoVehicleState.BuyEnabled => ports.BuyNewVehicle(port, berth),
            CargoVehicleState.Filling => berth.Orders.Exists(barrel => ports.CompleteOrder(port, berth, barrel, Anywhere)),
            CargoVehicleState.Gone => ports.SkipTimeWithGem(port, berth, 1),
            CargoVehicleState.ReadyToCollect => Unload(berth),
            _ => false,
        });

        bool Unload(CargoVehicleSlotModel berth)
        {
            var barrel = berth.Orders.Find(barrel => barrel.OrderState == CargoOrderState.RewardReady);
            if (barrel != null) ports.ClaimReward(port, berth, barrel, Anywhere);
            return barrel != null;
        }
    });

    private IEnumerable<MapItemDefinition> Buildings =>
        game.Get<IMapPlacementDataManager>()
            .GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition.Values.Where(item => item.ItemType.IsBuilding());

    /// <summary>
    /// Without such a building the deed isn't called and the result is false.
    /// </summary>
    private bool At(MapItemType type, Func<MapItemDefinition, bool> deed) =>
        Buildings.FirstOrDefault(building => building.ItemType == type) is { } place && deed(place);
}
