/*
 * Plain data from a content table: each entry pairs a thing's definition number with its reward,
 * which starts as an empty object rather than null.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Merge.Content;

/// <summary>What things give when they are used up.</summary>
[ContentTable("MergeConsumableInfoCollection")]
public sealed class MergeConsumableInfoCollection
{
    public List<MergeConsumableInfo> ConsumableInfos { get; set; } = [];
}

public sealed class MergeConsumableInfo
{
    public int DefinitionId { get; set; }
    public ExchangeData Reward { get; set; } = new();
}
