using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>Adds points of the trade race to what orders pay.</summary>
public abstract class TradeBuildingRewardHelper : ITradeRaceRewards
{
    [Inject] private readonly TradeRaceManager _tradeRaceManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    /// <summary>The setting that says how many points an order brings.</summary>
    protected abstract string RewardKey { get; }

    /// <summary>The setting that says how many points each gem of its goods' worth would bring.</summary>
    protected abstract string MultiplierKey { get; }

    public void AddTokenToOrderRewards(List<ExchangeData> rewards)
    {
        if (IsOn) rewards.Add(Tokens(_configurationManager.GetIntConfiguration(RewardKey, 1)));
    }

    /// <summary>Points by the worth of one piece of each good that the order asks for.</summary>
    public void AddTokensToOrderRewards(IEnumerable<ExchangeData> requirements, List<ExchangeData> rewards)
    {
        if (!IsOn) return;
        var gems = requirements.Sum(goods => (int)MathF.Ceiling(_resourceItemManager.GetGemValue(goods.SubType)));
        rewards.Add(Tokens((int)MathF.Ceiling(gems * GetTokenMultiplier())));
    }

    private bool IsOn => _tradeRaceManager.IsEventJoinable();

    protected virtual float GetTokenMultiplier() => _configurationManager.GetFloatConfiguration(MultiplierKey, 0.2f);

    protected bool IsToken(ExchangeData reward) => _tradeRaceManager.IsEventToken(reward.Type, reward.SubType);

    private static ExchangeData Tokens(int amount) => new(ExchangeType.Score, ScoreType.TradeRaceScore, amount);
}

public sealed class CargoPortRewardHelper : TradeBuildingRewardHelper
{
    protected override string RewardKey => "TradeRace.CargoPort.Order.Reward";
    protected override string MultiplierKey => "TradeRace.CargoPort.Order.Multiplier";
}

public sealed class TavernRewardHelper : TradeBuildingRewardHelper
{
    protected override string RewardKey => "TradeRace.Tavern.Order.Reward";
    protected override string MultiplierKey => "TradeRace.Tavern.Order.Multiplier";
}

public sealed class MerchantRewardHelper : TradeBuildingRewardHelper
{
    // Market and port pay alike, but the port does so twice: for the loading, and when the ship is back.
    protected override string RewardKey => "TradeRace.CargoPort.Order.Reward";
    protected override string MultiplierKey => "TradeRace.Merchant.Order.Multiplier";

    public void AddEventTokenToExistingOrders(MerchantModel merchant)
    {
        foreach (var order in merchant.Orders.Where(order => !order.Rewards.Exists(IsToken)))
            AddTokensToOrderRewards(order.Requirements, order.Rewards);
    }

    public void RemoveExistingTokenRewards(MerchantModel merchant)
    {
        foreach (var order in merchant.Orders) order.Rewards.RemoveAll(IsToken);
    }
}
