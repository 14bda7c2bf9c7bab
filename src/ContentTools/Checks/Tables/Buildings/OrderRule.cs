/*
 * Makes sure that orders, cargo and journeys don't run dry at some level and fit into the windows
 * that show them. Check reads the tables of markets, ships and ports once and lets each method
 * look at one building, except Worthless, which needs all markets together. Levels matter in three
 * of them: Pools counts up to a limit from the settings, while Cargo and Finds walk through
 * AllLevels from the level at which the port opens. These name one level for each group, the first
 * at which something is lacking.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>
/// Customers can always think of something to ask for, the ship of somewhere to go, and each cargo ship has a berth and something to bring.
/// </summary>
public sealed class OrderRule : IContentRule
{
    /// <summary>Neither the windows of ship and workshops nor the panel of a quest show more.</summary>
    internal const int MostGoods = QuestDetailTemplate.MostIngredients;

    /// <summary>On the map, and in the port's window.</summary>
    private static readonly int Berths = Math.Min(CargoPortMapTemplates.MostShips, CargoPortTemplates.MostShips);

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var markets = content.Table<MerchantBuildingInfoCollection>().MerchantBuildings;
        var ships = content.Table<SailBuildingInfoCollection>().SailBuildings;
        // Markets know only so many levels, so this bounds the search in Pools, where ports go on
        // without end.
        var levels = content.Setting(MerchantKeys.LevelLimitKey);
        var ports = content.Table<CargoPortBuildingInfoCollection>().CargoPortBuildings;
        return
        [
            .. markets.SelectMany(market => market.MerchantOrderPoolGroups.SelectMany(group => Pools(market, group, levels))),
            .. ships.SelectMany(ship => Journey(content, ship)),
            .. ports.SelectMany(CargoShips), .. ports.SelectMany(port => Cargo(content, port)), .. ports.SelectMany(Finds),
            .. Worthless(content, markets),
        ];
    }

    /// <param name="levels">So many the market tells apart.</param>
    private static IEnumerable<Mistake> Pools(MerchantBuildingInfo market, MerchantOrderPoolGroup group, int levels)
    {
        // One mistake for the whole group, however many of its pools have no weight.
        if (group.OrderItemPools.Exists(pool => pool.PoolPickWeight <= 0))
            yield return Mistake.InTable<MerchantBuildingInfoCollection>(market.Row(),
                "every pool needs a \"PoolPickWeight\" above 0, or it is never drawn.");
        for (var level = 1; level <= levels; level++)
        {
            // Goods that stand in several pools count once, as an order can't be filled by the
            // same one twice.
            var goods = group.OrderItemPools.Where(pool => pool.CountsAt(level))
                .SelectMany(pool => pool.ResourceItems).Distinct().Count();
            // All possible numbers of lines at this level, however unlikely, since the longest
            // order must be filled, too.
            var lines = market.OrderCountInfos.Where(count => count.CountsAt(level))
                .SelectMany(count => count.Probabilities).Select(count => count.Count);
            // There must be more goods than lines: an order of 4 lines needs 5. If no row of
            // OrderCountInfos counts at this level, the greatest int takes its place, which no
            // number of goods exceeds, so that is reported as well.
            if (goods > lines.DefaultIfEmpty(int.MaxValue).Max()) continue;
            yield return Mistake.InTable<MerchantBuildingInfoCollection>(
                market.Row(),
                $"at level {level} there are too few goods for the lines of an order, or none. Widen the pools of \"{group.GroupKey}\" or \"OrderCountInfos\".");
            // Later levels would mostly repeat the same lack, so the first is enough.
            yield break;
        }
    }

    /// <summary>What goods are worth follows from their recipe, unless it is written down.</summary>
    private static IEnumerable<Mistake> Worthless(GameContent content, List<MerchantBuildingInfo> markets)
    {
        // Three sources give a price: being the product of a recipe, having a row among the coin
        // values, or a CoinValue above 0 of the good itself. One of them is enough.
        var priced = content.TablesWith<IRecipeTable>().SelectMany(table => table.GetRecipes()).Select(recipe => recipe.Product)
            .Concat(content.Table<CoinValueCollection>().CoinValues.Select(value => value.SubType))
            .Concat(content.Goods.Values.Where(good => good.CoinValue > 0).Select(good => good.Type));
        // Except drops doubles as well, so a good that many pools ask for is reported once.
        return markets.SelectMany(market => market.MerchantOrderPoolGroups).SelectMany(group => group.OrderItemPools)
            .SelectMany(pool => pool.ResourceItems).Except(priced)
            .Select(good => Mistake.InTable<CoinValueCollection>(
                $"SubType {good}", "customers ask for it and would pay nothing. Add a row."));
    }

    private static IEnumerable<Mistake> Cargo(GameContent content, CargoPortBuildingInfo port)
    {
        // A port without groups still goes through the loop once, with an empty key, so that its
        // lack of orders is found.
        foreach (var key in port.CargoOrderPoolGroups.Select(pools => pools.GroupKey).DefaultIfEmpty(""))
            foreach (var level in AllLevels.From(port.UnlockLevel))
            {
                var cargo = port.GetOrderPoolByLevel(key, level).SelectMany(pool => pool.ResourceItems);
                // One item that players have reached by this level is enough. If the pools are
                // empty there is none, and the level is reported.
                if (cargo.Any(item => content.LevelOf(item) <= level)) continue;
                yield return Mistake.InTable<CargoPortBuildingInfoCollection>(
                    port.Row(), $"nobody orders anything at level {level}. Widen the pools of \"{key}\" in \"CargoOrderPoolGroups\".");
                // Leaves only the loop over levels; the next group is still looked at.
                break;
            }
    }

    /// <summary>The game pays each score of a barrel twice: for the loading, and when the ship is back.</summary>
    private static IEnumerable<Mistake> Finds(CargoPortBuildingInfo port)
    {
        foreach (var group in port.OrderRewardPoolsByLevelGroups)
        {
            // A group can be wrong in both ways, for a score among its finds and for a level
            // without any.
            var pools = group.OrderRewardPoolsByLevel;
            if (pools.Exists(pool => pool.RewardItems.Exists(find => find.RewardItem.Type == ExchangeType.Score)))
                yield return Mistake.InTable<CargoPortBuildingInfoCollection>(
                    port.Row(), $"no \"RewardItem\" of \"{group.GroupKey}\" can have \"t\": 2, for players would get it twice.");
            // Levels below the one at which the port opens don't matter. A port that opens at 3 is
            // tried at 3 to 102, and at 9999 for all that follow.
            if (AllLevels.FirstWithout(pools, port.UnlockLevel) is { } level)
                yield return Mistake.InTable<CargoPortBuildingInfoCollection>(
                    port.Row(),
                    $"ships bring nothing meant for level {level}. Let a \"MinLevel\" or \"MaxLevel\" of \"{group.GroupKey}\" reach it.");
        }
    }

    private static IEnumerable<Mistake> Journey(GameContent content, SailBuildingInfo ship)
    {
        // The field Order of the maps sets the course, not their place in the list, and maps that
        // are no expedition don't belong to it.
        var islands = content.Maps.Where(map => MapTypeHelper.IsExpeditionMap(map.TemplateName)).OrderBy(map => map.Order)
            .Select(map => map.TemplateName).ToList();
        foreach (var group in ship.UpgradeRequirementGroups)
        {
            var reached = group.UpgradeRequirements.ConvertAll(stage => stage.RequiredMapIndex);
            // Number and order must both fit. With the islands A and B, the stages B, A fail, and
            // so does A alone.
            if (!reached.SequenceEqual(islands))
                yield return Mistake.InTable<SailBuildingInfoCollection>(
                    ship.Row(),
                    $"it needs a stage for each island in the order of the journey: {string.Join(", ", islands)}.");
            // IsShown is content with a stage that asks for nothing or only for coins, so having
            // goods must be asked for separately.
            if (!group.UpgradeRequirements.TrueForAll(stage =>
                stage.Ingredients.Exists(item => item.Type == ExchangeType.ResourceItem) && IsShown(stage.Ingredients)))
                yield return Mistake.InTable<SailBuildingInfoCollection>(
                    ship.Row(), $"every stage is paid in goods, of one to {MostGoods} kinds, and at most one price in coins or gems.");
        }
    }

    /// <summary>Windows in which one gives goods have cards for those, and one price.</summary>
    internal static bool IsShown(List<ExchangeData> ingredients)
    {
        var goods = ingredients.Count(item => item.Type == ExchangeType.ResourceItem);
        var money = ingredients.Count(item => item is { Type: ExchangeType.Score, SubType: ScoreType.Coin or ScoreType.Gem });
        // The last comparison rules out everything that is neither goods nor coins or gems. Two
        // goods and a price in coins make 2 + 1 = 3 of 3 entries; with a price in gems as well,
        // money is 2 and it fails. An empty list passes.
        return goods <= MostGoods && money <= 1 && goods + money == ingredients.Count;
    }

    private static IEnumerable<Mistake> CargoShips(CargoPortBuildingInfo port)
    {
        // The place in the list must equal the SlotId: 0, 1, 2 is right, while 1, 2, 3 or 0, 2
        // isn't, nor is 1, 0.
        if (port.SlotInfos.Count > Berths || port.SlotInfos.Where((ship, berth) => ship.SlotId != berth).Any())
            yield return Mistake.InTable<CargoPortBuildingInfoCollection>(
                port.Row(), $"there are berths for {Berths} ships in \"SlotInfos\", and \"SlotId\" counts them from 0 on.");
        if (port.SlotInfos.Exists(ship => ship.VehicleType != CargoVehicleSlotModel.Cutter))
            yield return Mistake.InTable<CargoPortBuildingInfoCollection>(
                port.Row(), $"every \"VehicleType\" must be \"{CargoVehicleSlotModel.Cutter}\", for no other ship is drawn.");
    }
}
