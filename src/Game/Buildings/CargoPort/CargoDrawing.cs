using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>Decides what a ship takes along, what it will bring, and how long that takes.</summary>
public sealed class CargoDrawing
{
    internal const string MostOrdersKey = "CargoPort.OrderCount.Max";
    private const string FirstId = "TutorialOrder";

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IMineManager _mineManager = null!;

    /// <summary>Of the very first ship: the lesson speaks of it.</summary>
    public static IEnumerable<CargoVehicleOrderModel> FirstCargo() =>
    [
        new(FirstId + "1", [new(ExchangeType.ResourceItem, GoodsIds.Egg, 2)],
            [new(ExchangeType.ResourceItem, GoodsIds.Lamp, 1), new(ExchangeType.Score, ScoreType.Experience, 17)]),
        new(FirstId + "2", [new(ExchangeType.ResourceItem, GoodsIds.Basket, 5)],
            [new(ExchangeType.ResourceItem, GoodsIds.Pick, 1), new(ExchangeType.Score, ScoreType.Experience, 25)]),
    ];

    /// <summary>Each barrel asks for something else. There are fewer of them if there isn't enough to ask for.</summary>
    /// <param name="info">The port.</param>
    /// <param name="level">The player's.</param>
    /// <param name="poolGroup">Which goods may be asked for.</param>
    public List<CargoVehicleOrderModel> Draw(CargoPortBuildingInfo info, int level, string poolGroup)
    {
        var count = Chance.Play.Next(
            _configurationManager.GetIntConfiguration("CargoPort.OrderCount.Min", 4),
            _configurationManager.GetIntConfiguration(MostOrdersKey, 6) + 1);
        var orders = new List<CargoVehicleOrderModel>();
        var asked = new List<int>();
        while (orders.Count < count && GenerateOrder(info, level, poolGroup, asked) is { } order) orders.Add(order);
        if (orders.Count > 0 && GenerateExtraOrder(level) is { } extra) orders.Add(extra);
        return orders;
    }

    /// <summary>Now that a mine is mended its tools may come, too. Nobody has seen yet what these barrels bring.</summary>
    /// <param name="info">The port.</param>
    /// <param name="level">The player's.</param>
    /// <param name="cargo">What is loaded of it keeps its find, and so does the very first cargo.</param>
    public void DrawFindsAnew(CargoPortBuildingInfo info, int level, IEnumerable<CargoVehicleOrderModel> cargo)
    {
        foreach (var order in cargo.Where(order => order.OrderState is CargoOrderState.Empty or CargoOrderState.OrderReady
            && !order.OrderId.StartsWith(FirstId, StringComparison.Ordinal)))
        {
            var place = order.Rewards.FindIndex(reward => reward.Type == ExchangeType.ResourceItem);
            if (place >= 0 && DrawFind(info, level) is { } find) order.Rewards[place] = find;
        }
    }

    /// <summary>Seconds, in steps of five minutes.</summary>
    public int GetCooldownDuration(int level)
    {
        float Read(string key, float usual) => _configurationManager.GetFloatConfiguration("CargoPort.OrderSend.Duration." + key, usual);
        var usual = (float)(((double)Read("TimeA", 1.0279064f) * Math.Pow(level, Read("TimeK", 1.7664924f))) + Read("TimeB", 59.02367f));
        var minutes = (int)Chance.Play.Next(Read("MinMargin", 0.8f) * usual, Read("MaxMargin", 1.2f) * usual);
        return (minutes - (minutes % 5) + 5) * 60;
    }

    /// <summary>Now and then a barrel brings gems, and asks for nothing.</summary>
    private CargoVehicleOrderModel? GenerateExtraOrder(int level) =>
        Chance.Play.Next(0, 100) < _configurationManager.GetIntConfiguration("CargoPort.Extra.Reward.Prob", 15)
            && GetExtraRewards(level) is > 0 and var gems
            ? new(NewId(), [], [new(ExchangeType.Score, ScoreType.Gem, gems)])
            : null;

    /// <summary>In gems.</summary>
    private static int GetExtraRewards(int level) => level switch { <= 12 => 2, <= 20 => 3, <= 40 => 5, <= 999 => 6, _ => 0 };

    private static string NewId() => Guid.NewGuid().ToString();

    private CargoVehicleOrderModel? GenerateOrder(CargoPortBuildingInfo info, int level, string poolGroup, List<int> asked)
    {
        var pools = info.GetOrderPoolByLevel(poolGroup, level)
            .Select(pool => (Pool: pool, Items: pool.ResourceItems.FindAll(item => !asked.Contains(item) && _goodsInReach.Contains(item))))
                .Where(pool => pool.Items.Count > 0).ToList();
        if (pools.Count == 0) return null;
        var (pool, items) = pools[Chance.Play.Next(0, pools.Count)];
        var item = items[Chance.Play.Next(0, items.Count)];
        asked.Add(item);

        var amount = DrawAmount(pool, item, level);
        var rewards = new List<ExchangeData>();
        if (DrawFind(info, level) is { } find) rewards.Add(find);
        rewards.Add(new(ExchangeType.Score, ScoreType.Experience, GetXpRewardValue(pool, item, amount)));
        return new(NewId(), [new(ExchangeType.ResourceItem, item, amount)], rewards);
    }

    /// <summary>Tools for a mine that is still a ruin stay out on purpose.</summary>
    private ExchangeData? DrawFind(CargoPortBuildingInfo info, int level) =>
        info.GetRandomResourceItemReward(level, _mineManager.GetMineEquipmentsSubTypes() ?? []);

    private int DrawAmount(CargoPortOrderItemPool pool, int item, int level)
    {
        var known = (float)Math.Max(0, level - _buildingInfoManager.GetUnlockLevelOfResourceItem(item) + 1);
        var least = Math.Max(1, (int)MathF.Ceiling(pool.K_min * MathF.Pow(known, pool.A_min)));
        var most = Math.Max(least, (int)MathF.Ceiling(pool.K_max * MathF.Pow(known, pool.A_max)));
        return Chance.Play.Next(least, most + 1);
    }

    private int GetXpRewardValue(CargoPortOrderItemPool pool, int item, int amount) =>
        OrderExperience.Draw(amount * _buildingInfoManager.GetCumulativeCoinValue(item), pool.BaseXpRatio, pool.XpRatioMargin);
}
