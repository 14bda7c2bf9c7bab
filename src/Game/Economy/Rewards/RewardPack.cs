using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>All packs of the game. Names and ids are unique.</summary>
[ContentTable("RewardPacks")]
public sealed class RewardPackCollection : ISerializationHooks
{
    public List<RewardPack> RewardPacks = [];

    public Dictionary<string, RewardPack> PacksByName { get; private set; } = [];
    public Dictionary<int, RewardPack> PacksById { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        PacksByName = RewardPacks.ToDictionary(pack => pack.Name);
        PacksById = RewardPacks.ToDictionary(pack => pack.Id);
    }
}

/// <summary>Rewards that are drawn anew each time.</summary>
public sealed class RewardPack
{
    private const int Percent = 100;

    public int Id;
    public string Name = "";
    public List<PercentageRandomRewards> Rewards = [];

    /// <summary>Each group is drawn for itself: none, some or all of them may be in it.</summary>
    public List<ExchangeData> GetRewards(Chance chance)
    {
        var rewards = new List<ExchangeData>();
        foreach (var group in Rewards)
            if (chance.Next(0, Percent) < group.Probability) rewards.AddRange(group.Rewards.CloneExchangeList());
        return rewards;
    }
}

/// <summary>Rewards that come together or not at all.</summary>
public sealed class PercentageRandomRewards : IWeighted
{
    public int Probability;
    public List<ExchangeData> Rewards = [];

    public int GetWeight() => Probability;
}
