/*
 * Runs the market, taverns, ports and furnaces by small steps, where a call ends at the first
 * thing that succeeds. A deed first tries to finish what the stock allows; failing that, it ranks
 * what is open by effort and has the household provide the goods. Two things are shared through
 * the surroundings: a flag that something has to be waited for, and the set of reserved goods.
 * Both are only added to here, never reset. Cooking and loading reserve goods and serving the
 * market respects them, so they hold back a sale only if they ran before it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Serves customers and guests, loads ships and fishes.</summary>
public sealed class Trade(PlayerHands game, Surroundings around, Household household)
{
    /// <summary>
    /// Limits the choice per call of Easiest, thus per tavern and per berth, not for the whole
    /// island. With efforts 0, 3 and 7 the first two stay.
    /// </summary>
    private const int MostCustomers = 2;

    /// <summary>So much is got when there is none left.</summary>
    private const int FreshFood = 4;

    /// <summary>Hands over what a customer wants, or works for those who are easiest to please. From elsewhere it sails home.</summary>
    public async ValueTask<bool> Serve()
    {
        var market = game.Get<IMerchantManager>();
        if (!around.IsHome) return await around.Sail(MapTypeHelper.BaseMapIndex);
        if (around.Working(MapItemType.MerchantBuilding).FirstOrDefault()?.Definition is not { } stall) return false;
        market.CheckInitial(stall);
        if (market.GetMerchantModel(stall.MapIndex, stall.Id!) is not { } board) return false;
        if (market.IsSending(board))
        {
            around.IsWaiting = true;
            return false;
        }

        // One reserved item rules out the whole order, however much of it is in stock, and also
        // when the order could be completed right now.
        var orders = market.GetSeenOrders(board)
            .Where(order => !order.Requirements.Exists(wanted => around.Reserved.Contains(wanted.SubType))).ToList();
        // The search itself does the deed: it stops at the first order that is ready and really
        // gets completed, so one call completes one order at most. If completing fails, the next
        // is tried.
        if (orders.Exists(order => market.IsReadyToComplete(order) && game.Do(() => market.CompleteOrder(stall, order, around.Anywhere))))
            return await game.Worked();
        return await Easiest(orders, order => order.Requirements)
            .TryAny(order => order.Requirements.TryAny(wanted => household.Provide(wanted)));
    }

    public async ValueTask<bool> Cook()
    {
        var taverns = game.Get<ITavernManager>();
        foreach (var tavern in around.Working(MapItemType.TavernBuilding).Select(item => item.Definition))
        {
            taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
            // Used without a null check, so it relies on the CheckInitial just before.
            var model = taverns.GetTavernModel(tavern.MapIndex, tavern.Id!)!;
            var guests = model.Slots.FindAll(guest => guest.State == TavernSlotState.Ready);
            if (guests.Exists(guest => taverns.IsIngredientsEnoughForOrder(tavern, guest.Id)
                && taverns.CookFood(tavern, guest.Id, null, around.Anywhere))) return await game.Worked();
            // Or-ed in, so that a busy tavern doesn't wipe out what another place has already
            // noted. Even for a closed tavern, the ingredients for guests who are ready are still
            // gathered below.
            around.IsWaiting |= guests.Count == 0 || model.State == TavernState.Closed;
            if (await Keep(Easiest(guests, guest => guest.Recipe), guest => guest.Recipe)
                .TryAny(guest => guest.Recipe.TryAny(wanted => household.Provide(wanted)))) return true;
        }

        return false;
    }

    /// <summary>Hours may go by until one is back.</summary>
    public bool AreShipsAway =>
        Ports.Any(port => !port.Slots.Exists(berth => berth.State is CargoVehicleState.Filling or CargoVehicleState.ReadyToCollect));

    public async ValueTask<bool> BuyShip() => await Ports.TryAny(async port =>
    {
        // Only the first berth for sale in a port counts. Buying is simply tried; the price is
        // asked of the household only once that is refused.
        if (port.Slots.Find(slot => slot.State == CargoVehicleState.BuyEnabled) is not { } berth) return false;
        return Harbour.BuyNewVehicle(port, berth)
            ? await game.Worked()
            : await household.Provide(new ExchangeData(ExchangeType.Score, ScoreType.Coin, Harbour.GetCargoVehiclePrice(port, berth)));
    });

    /// <summary>Ships can bring it.</summary>
    public bool IsShipped(int goods) => around.Working(MapItemType.CargoPortBuilding)
        .Any(port => game.Get<ICargoPortManager>().GetRewardPool(port.Definition.ItemSubType).Any(reward => reward.SubType == goods));

    /// <summary>Takes what ships bring, and gives them what they ask for.</summary>
    public async ValueTask<bool> Load() => await Ports.TryAny(async port =>
    {
        foreach (var berth in port.Slots)
        {
            if (berth.State == CargoVehicleState.ReadyToCollect)
            {
                // Listed before the first claim, so that claiming can't disturb the search that is
                // still running over the states.
                foreach (var barrel in berth.Orders.Where(barrel => barrel.OrderState == CargoOrderState.RewardReady).ToList())
                    Harbour.ClaimReward(port, berth, barrel, around.Anywhere);
                // One berth is emptied per call; the others have their turn in a later one.
                return await game.Worked();
            }

            // A ship at sea is only noted, and the search goes on, as the next berth may still
            // have something to do.
            around.IsWaiting |= berth.State == CargoVehicleState.Gone;
            if (berth.State != CargoVehicleState.Filling) continue;
            var barrels = berth.Orders.FindAll(barrel => barrel.OrderState is CargoOrderState.Empty or CargoOrderState.OrderReady);
            if (barrels.Exists(barrel => Harbour.IsReadyToComplete(barrel)
                && game.Do(() => Harbour.CompleteOrder(port, berth, barrel, around.Anywhere))))
                return await game.Worked();
            // Reserves the goods of the easiest barrel even if nothing can be provided for it now,
            // so that the market doesn't sell them in the meantime.
            var wanted = Keep(Easiest(barrels, barrel => barrel.Requirements), barrel => barrel.Requirements);
            if (await wanted.TryAny(barrel => barrel.Requirements.TryAny(goods => household.Provide(goods)))) return true;
        }

        return false;
    });

    /// <summary>Feeds a fire or the fish until they give something.</summary>
    public async ValueTask<bool> Fish(string type)
    {
        var furnaces = game.Get<IFurnaceManager>();
        foreach (var cabin in around.Working(MapItemType.FurnaceBuilding, type))
        {
            furnaces.CheckInitial(cabin.Definition);
            if (furnaces.IsPrizeTimerExist(cabin.Definition.MapIndex, cabin.Definition.Id!))
            {
                // While the prize timer runs this one takes no food, but another of the same type
                // may.
                around.IsWaiting = true;
                continue;
            }

            // Most progress first, so that the bait found below is the most filling food in stock.
            var food = furnaces.GetIngredients(cabin.Definition).OrderByDescending(food => food.ProgressAmount).ToList();
            // With nothing in stock, the cheapest food per point of progress is sought: effort 6
            // for 3 points (2 each) goes before effort 4 for 1 point. Food without a known effort
            // is left out. Success or not, later cabins aren't looked at.
            if (food.Find(food => game.Count(food.Type) > 0) is not { } bait)
                return await food.Select(kind => (Kind: kind, Effort: household.Effort(kind.Type))).Where(meal => meal.Effort != null)
                    .OrderBy(meal => meal.Effort / meal.Kind.ProgressAmount)
                    .TryAny(meal => household.Provide(meal.Kind.Type, FreshFood));
            game.Get<PopupManager>().Show(cabin.Object.Get<FurnaceBuildingItemBehaviour>()!.CreatePopupData());
            await game.Seconds(1.5f);
            // Feeds one kind only, until its button can't be touched, the stock is used up or the
            // prize timer starts.
            while (Targets.CanTouch(FurnaceIngredientItem.NameOf(bait.Type)) && game.Count(bait.Type) > 0
                && !furnaces.IsPrizeTimerExist(cabin.Definition.MapIndex, cabin.Definition.Id!))
            {
                var before = game.Count(bait.Type);
                await game.Tap(FurnaceIngredientItem.NameOf(bait.Type));
                await game.Seconds(0.6f);
                // A tap that used nothing up would otherwise be repeated without end.
                if (game.Count(bait.Type) == before) break;
            }

            return await game.Worked();
        }

        return false;
    }

    /// <summary>
    /// Worked out anew at each use and one port at a time: a port is set up only when the search
    /// gets to it, and one without a model is passed over.
    /// </summary>
    private IEnumerable<CargoPortModel> Ports
    {
        get
        {
            foreach (var port in around.Working(MapItemType.CargoPortBuilding).Select(item => item.Definition))
            {
                Harbour.CheckInitial(port);
                if (Harbour.GetCargoPortModel(port.MapIndex, port.Id!) is { } model) yield return model;
            }
        }
    }

    private ICargoPortManager Harbour => game.Get<ICargoPortManager>();

    /// <summary>Those who are soon content. Who works for all at once has no bed left for them.</summary>
    private List<T> Easiest<T>(IEnumerable<T> customers, Func<T, List<ExchangeData>> wish) =>
    [
        .. (from customer in customers
            let effort = EffortFor(wish(customer))
            where effort != null
            orderby effort
            select customer).Take(MostCustomers),
    ];

    /// <summary>Nobody sells the eggs that it wants to cook.</summary>
    private List<T> Keep<T>(List<T> customers, Func<T, List<ExchangeData>> wish)
    {
        // Only the first customer's goods are reserved, though the whole list is returned. An
        // empty list reserves nothing.
        around.Reserved.UnionWith(customers.Take(1).SelectMany(wish).Select(wanted => wanted.SubType));
        return customers;
    }

    /// <summary>
    /// Effort for what is still missing: 5 wanted, 2 in stock and 1.5 apiece make 4.5. Enough in
    /// stock counts 0, and so does an empty wish, which puts both in front.
    /// </summary>
    private float? EffortFor(List<ExchangeData> wanted)
    {
        var efforts = wanted.ConvertAll(goods =>
            game.Count(goods.SubType) >= goods.Value ? 0 : household.Effort(goods.SubType) * (goods.Value - game.Count(goods.SubType)));
        // Sum skips nulls, so without this check a wish with something unobtainable in it would
        // look cheap instead of being dropped.
        return efforts.Contains(null) ? null : efforts.Sum();
    }
}
