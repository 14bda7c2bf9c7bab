using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Merge.Content;

/// <summary>The wishes of the customers, in the order in which they are told. Every week has the same.</summary>
[ContentTable("MergeOrderInfoCollection")]
public sealed class MergeOrderInfoCollection
{
    public List<MergeOrderInfo> MergeOrderInfos { get; set; } = [];
}

public sealed class MergeOrderInfo
{
    public List<ExchangeData> Rewards { get; set; } = [];
    public List<MergeOrderItemInfo> MergeOrderItemInfos { get; set; } = [];
}

public sealed class MergeOrderItemInfo
{
    /// <summary>A place in the recipes of the week.</summary>
    public int RecipeIndex { get; set; }

    /// <summary>A place in that chain, from 0.</summary>
    public int TierNo { get; set; }
    public int RequiredCount { get; set; }
}
