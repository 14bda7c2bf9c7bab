using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>
/// Thinks up what a customer wants: goods that the player can have by now, so nobody wants milk before there is a goat. While there is
/// anything else, no more than a third of the board (one customer at least) wants the same, and no two customers just the same. Only where
/// the player can have nothing of what is sold here, somebody wants some of it all the same, and one customer even what needs a building
/// that is still a ruin.
/// </summary>
internal sealed class MerchantOrderDrawing
{
    private const int MostTries = 20;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    /// <summary>What the board is like for which an order is drawn.</summary>
    /// <param name="Info">The market.</param>
    /// <param name="Orders">Those that hang there. Customers who wait for a place don't count.</param>
    /// <param name="Level">The player's.</param>
    /// <param name="Places">How many orders the board has room for.</param>
    /// <param name="PoolGroup">Which goods may be asked for.</param>
    /// <param name="Left">Who has just gone: the next one wants something else, if there is anything.</param>
    /// <param name="Covered">Hangs behind a film, maybe for days: others may want the same meanwhile. None: all are seen.</param>
    public sealed record Board(
        MerchantBuildingInfo Info, List<MerchantOrderModel> Orders, int Level, int Places, string PoolGroup, MerchantOrderModel? Left,
        MerchantOrderModel? Covered)
    {
        public IEnumerable<MerchantOrderModel> SeenOrders => Orders.Where(order => order != Covered);
    }

    /// <summary>None if nothing was found that could be asked for.</summary>
    public MerchantOrderModel? Draw(Board board, MerchantOrderType type, Func<string> drawCustomer)
    {
        var (twin, again) = ((MerchantOrderModel?)null, (MerchantOrderModel?)null); // better than nobody
        for (var i = 0; i < MostTries; i++)
        {
            var order = DrawOnce(board, type, drawCustomer);
            if (order.Requirements.Count == 0) return null;
            if (board.SeenOrders.Any(other => WantTheSame(order, other))) twin ??= order;
            else if (board.Left != null && WantTheSame(order, board.Left)) again ??= order;
            else return order;
        }

        return again ?? twin;
    }

    /// <summary>The player can have it by now, and keeps it for nobody else: the first eggs are for Pella.</summary>
    public bool CanBeHad(int item, int amount = 1) =>
        (item != GoodsIds.Egg || _storyQuestManager.IsFinished(EggOrders.ForPella)) && _goodsInReach.CanBeHadNow(item, amount);

    /// <summary>Whether it is four bags of feed or five makes no difference to who reads the board.</summary>
    private static bool WantTheSame(MerchantOrderModel order, MerchantOrderModel other) =>
        order.Requirements.Select(wanted => wanted.SubType).ToHashSet().SetEquals(other.Requirements.Select(wanted => wanted.SubType));

    private MerchantOrderModel DrawOnce(Board board, MerchantOrderType type, Func<string> drawCustomer)
    {
        var lines = DrawLines(board);
        var order = new MerchantOrderModel(Guid.NewGuid().ToString(), drawCustomer(), type);
        var (coins, experience) = (0, 0);
        foreach (var (pool, item) in lines)
        {
            var amount = DrawAmount(pool, item, lines.Count);
            coins += GetCoinRewardValue(pool, item, amount);
            experience += GetXpRewardValue(pool, item, amount);
            order.Requirements.Add(new(ExchangeType.ResourceItem, item, amount));
        }

        var energy = MerchantKeys.GetEnergyRewardValue(_configurationManager);
        order.Rewards.Add(new(ExchangeType.Score, ScoreType.Coin, coins));
        order.Rewards.Add(type == MerchantOrderType.EnergyRewarded
            ? new(ExchangeType.Score, ScoreType.Energy, energy)
            : new(ExchangeType.Score, ScoreType.Experience, experience));
        return order;
    }

    private List<(MerchantOrderItemPool Pool, int Item)> DrawLines(Board board)
    {
        var count = GetTaskCount(board);
        while (true)
        {
            var lines = DrawLines(board, count);
            if (lines.Count == count) return lines;
            count = lines.Count; // there aren't that many kinds: it becomes a smaller order, and goods may be for larger ones only
        }
    }

    private List<(MerchantOrderItemPool Pool, int Item)> DrawLines(Board board, int count)
    {
        var lines = new List<(MerchantOrderItemPool Pool, int Item)>();
        while (lines.Count < count)
        {
            var pools = GetPrunedItemPools(board, lines.ConvertAll(line => line.Item), count);
            if (pools.GetWeightedRandom() is not { } pool) break;
            lines.Add((pool, pool.ResourceItems.GetRandomElement()));
        }

        return lines;
    }

    private static int GetTaskCount(Board board) =>
        board.Info.GetOrderPoolInfoByLevel(board.Level)?.Probabilities.GetWeightedRandom()?.Count ?? Chance.Play.Next(1, 4);

    /// <summary>
    /// What so many beds or workshops make in a while, shared among the lines. Of animals those count that the player has.
    /// </summary>
    private int DrawAmount(MerchantOrderItemPool pool, int item, int lines)
    {
        var (limit, seconds) =
            (_buildingInfoManager.GetTileLimitOfResourceItem(item), _buildingInfoManager.GetProductionTimeOfResourceItem(item));
        var tiles = Math.Min(limit, _goodsInReach.CountAnimalsFor(item) ?? limit);
        var most = Math.Max(1, (int)MathF.Ceiling(pool.N * tiles / MathF.Pow(pool.T + seconds, pool.M) / lines));
        var least = Math.Clamp((int)MathF.Ceiling(pool.MinCoefficient * most), 1, most);
        return Chance.Play.Next(least, most + 1);
    }

    private int GetCoinRewardValue(MerchantOrderItemPool pool, int item, int amount)
    {
        var (least, below) = (pool.BaseCoinRatio - pool.CoinRatioMargin, pool.BaseCoinRatio + pool.CoinRatioMargin);
        var percent = below > least ? Chance.Play.Next(least, below) : least;
        return (int)MathF.Ceiling(percent / 100f * (amount * _buildingInfoManager.GetCumulativeCoinValue(item)));
    }

    private int GetXpRewardValue(MerchantOrderItemPool pool, int item, int amount) =>
        OrderExperience.Draw(amount * _buildingInfoManager.GetCumulativeCoinValue(item), pool.BaseXpRatio, pool.XpRatioMargin);

    /// <summary>Copies of the pools with what may still be asked for; none of them is empty.</summary>
    private List<MerchantOrderItemPool> GetPrunedItemPools(Board board, List<int> chosen, int groupSize)
    {
        Predicate<int>[] wishes = // the first that leaves anything
        [
            item => MayAskFor(board, chosen, item) && CanBeHad(item) && !IsWantedByMany(board, item),
            item => chosen.Count == 0 && MayAskFor(board, chosen, item) && CanBeHad(item),
            item => chosen.Count == 0 && MayAskFor(board, chosen, item),
        ];
        return wishes.Select(mayAskFor => GetPrunedItemPools(board, groupSize, mayAskFor)).FirstOrDefault(pools => pools.Count > 0) ?? [];
    }

    private List<MerchantOrderItemPool> GetPrunedItemPools(Board board, int groupSize, Predicate<int> mayAskFor)
    {
        var pools = new List<MerchantOrderItemPool>();
        foreach (var pool in board.Info.GetRewardPoolByLevel(board.PoolGroup, board.Level)
            .Where(pool => !pool.ForbiddenGroupSizes.Contains(groupSize)))
        {
            var left = pool.With(pool.ResourceItems.FindAll(mayAskFor));
            KeepOneUnreachable(left.ResourceItems);
            if (left.ResourceItems.Count > 0) pools.Add(left);
        }

        return pools;
    }

    /// <summary>Hens lay only so many eggs.</summary>
    private static bool IsWantedByMany(Board board, int item) =>
        CountLinesFor(board, item) >= Math.Max(1, board.Places / 3);

    private static int CountLinesFor(Board board, int item) => board.SeenOrders.SelectMany(order => order.Requirements)
        .Count(wanted => wanted.Type == ExchangeType.ResourceItem && wanted.SubType == item);

    private bool MayAskFor(Board board, List<int> chosen, int item)
    {
        if (chosen.Contains(item) || _buildingInfoManager.GetUnlockLevelOfResourceItem(item) > board.Level
            || _buildingInfoManager.IsSuperProductLockedInAnyBuilding(item)) return false;
        var maker = _buildingInfoManager.GetBuildingInfoPairOfResourceItem(item);
        if (!_buildingInfoManager.IsRestorableBuilding(maker.SubType)) return true;
        return CountLinesFor(board, item) < Math.Max(1, board.Places - 1)
            && !(_goodsInReach.IsRuin(maker) && GetUnreachableCountInOrders(board) > 0);
    }

    private void KeepOneUnreachable(List<int> items)
    {
        var unreachable = items.FindAll(IsUnreachableItem);
        while (unreachable.Count > 1)
        {
            var dropped = unreachable.GetRandomElement();
            unreachable.Remove(dropped);
            items.Remove(dropped);
        }
    }

    /// <summary>What makes it is still a ruin.</summary>
    private bool IsUnreachableItem(int item) => _goodsInReach.IsRuin(_buildingInfoManager.GetBuildingInfoPairOfResourceItem(item));

    private int GetUnreachableCountInOrders(Board board) =>
        board.Orders.SelectMany(order => order.Requirements).Count(item => IsUnreachableItem(item.SubType));
}
