using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Merge.Content;

/// <summary>What comes out of generators: a row for each chain and stage of the week.</summary>
[ContentTable("MergeGeneratorInfoCollection")]
public sealed class MergeGeneratorInfoCollection
{
    public List<MergeGeneratorInfo> Generators { get; set; } = [];
}

public sealed class MergeGeneratorInfo
{
    public int ChainOrder { get; set; }
    public List<MergeGeneratorInfoRow> LevelDropTable { get; set; } = [];
}

public sealed class MergeGeneratorInfoRow
{
    /// <summary>How often the chain comes, compared with the others: the whole weights of its things.</summary>
    public int RowWeight { get; set; }
    public List<float> MergeItemTierProbabilities { get; set; } = [];
}
