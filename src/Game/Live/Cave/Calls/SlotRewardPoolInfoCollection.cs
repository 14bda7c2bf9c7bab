using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>What the cave may answer.</summary>
[ContentTable(SlotInfoManager.SLOT_INFO_COLLECTION_PATH)]
public sealed class SlotRewardPoolInfoCollection
{
    public List<SlotRewardPoolInfo> SlotRewardPoolInfos = [];
}

/// <summary>The symbols of all three echoes for these levels, both included.</summary>
public sealed class SlotRewardPoolInfo : IForLevels
{
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }

    /// <summary>For designers only.</summary>
    public string GroupKey = "";
    public List<SlotRewardInfo> SlotRewardInfos = [];
}

/// <summary>A symbol. Two are equal if they show the same, whatever their numbers.</summary>
public sealed class SlotRewardInfo : IWeighted, IEquatable<SlotRewardInfo>
{
    /// <summary>What it shows and pays; the amount says nothing.</summary>
    public ExchangeData Reward = new();
    public int Weight;

    /// <summary>What it pays on one, two or three echoes.</summary>
    public int SingleReward;
    public int DoubleReward;
    public int TripleReward;

    public int GetWeight() => Weight;

    public int GetAmount(int echoes) => echoes switch { 1 => SingleReward, 2 => DoubleReward, 3 => TripleReward, _ => 0 };

    public SlotRewardInfo Clone() => new()
    {
        Reward = Reward.Clone(),
        Weight = Weight,
        SingleReward = SingleReward,
        DoubleReward = DoubleReward,
        TripleReward = TripleReward,
    };

    public bool Equals(SlotRewardInfo? other) => other != null && Reward.GetTuple().IsSameType(other.Reward);
    public override bool Equals(object? obj) => Equals(obj as SlotRewardInfo);
    public override int GetHashCode() => Reward.Type + (Reward.SubType * 10_000);
}
