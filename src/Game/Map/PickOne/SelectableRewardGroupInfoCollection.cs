using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Map.PickOne;

/// <summary>What may lie in a basket.</summary>
[ContentTable(SELECTABLE_REWARD_INFO_COLLECTION_PATH)]
public sealed class SelectableRewardGroupInfoCollection
{
    public const string SELECTABLE_REWARD_INFO_COLLECTION_PATH = "SelectableRewardGroupInfoCollection";

    public List<SelectableRewardGroupInfo> SelectionInfos { get; set; } = [];
}

/// <summary>One of the gifts. It may consist of several things.</summary>
public sealed class SelectableRewardGroupInfo : IWeighted
{
    public int Weight { get; set; }
    public List<ExchangeData> Rewards { get; set; } = [];

    public int GetWeight() => Weight;
}
