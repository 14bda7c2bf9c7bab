using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>What lies under the cards.</summary>
[ContentTable(HeistInfoManager.HEIST_INFO_COLLECTION_PATH)]
public sealed class HeistInfoCollection
{
    public List<HeistInfo> GameInfos = [];
}

public sealed class HeistInfo
{
    /// <summary>The name of a <see cref="HeistType"/>.</summary>
    public string Type = "";

    /// <summary>Cards in a row, and rows.</summary>
    public int GridWidth;
    public int GridHeight;
    public List<HeistRewardPoolInfo> RewardPoolInfos = [];

    public int CardCount => GridWidth * GridHeight;
}

/// <summary>For these levels, both included.</summary>
public sealed class HeistRewardPoolInfo : IForLevels
{
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }

    /// <summary>So many kinds of gifts lie under the cards.</summary>
    public int NumberOfRewardsNeeded;
    public List<HeistRewardInfo> RewardInfos = [];
}

public sealed class HeistRewardInfo : IWeighted
{
    /// <summary>The kind; each game has an amount of its own.</summary>
    public ExchangeData Reward = new();

    /// <summary>In the list beside the cards: the lowest first.</summary>
    public int Priority;
    public int Weight;

    /// <summary>The amount, from this to below <see cref="MaxValue"/>, before it is multiplied and rounded down.</summary>
    public int MinValue;
    public int MaxValue;

    public int GetWeight() => Weight;
}
