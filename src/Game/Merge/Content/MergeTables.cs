using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Game.Merge.Content;

/// <summary>What lies on the table in each week.</summary>
[ContentTable("MergeEventCollection")]
public sealed class MergeEventDataCollection
{
    public List<MergeEventData> MergeEventDatas { get; set; } = [];
}

public sealed class MergeEventData
{
    /// <summary>Its first board, and the name by which locks know it.</summary>
    public string BoardId { get; set; } = "";

    /// <summary>The cascade track of the week.</summary>
    public string CascadeTrackId { get; set; } = "";

    /// <summary>What the button beside the board brings things from.</summary>
    public int GeneratorId { get; set; }
    public MergeEventTheme Theme { get; set; }

    /// <summary>The chains of the week. Orders and drop tables name them by their place in this list.</summary>
    public List<int> Recipes { get; set; } = [];
}

public enum MergeEventTheme
{
    Grass = 0,
    Ice = 1,
    Rock = 2,
    Earth = 3,
    Honey = 4,
    Cloud = 5,
    Sand = 6,
}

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

/// <summary>Cells that open with the stages of the week.</summary>
[ContentTable("TileSpecialLockCollection")]
public sealed class MergeTileSpecialLockCollection
{
    public List<MergeTileSpecialLockData> SpecialLockDatas { get; set; } = [];
}

public sealed class MergeTileSpecialLockData
{
    public string BoardId { get; set; } = "";
    public int X { get; set; }
    public int Y { get; set; }
    public MergeTileSpecialLockType LockType { get; set; }

    /// <summary>So many stages have to be complete.</summary>
    public int UnlockValue { get; set; }
}

public enum MergeTileSpecialLockType
{
    CascadeLevelLock = 1,
}

// The board's own tables. It doesn't know where its host finds them.

[ContentTable("TileDefinitionCollection")]
public sealed class TileDefinitionTable : TileDefinitionCollection;

[ContentTable("TileRecipeCollection")]
public sealed class TileRecipeTable : TileRecipeCollection;

[ContentTable("TileGeneratorCollection")]
public sealed class TileGeneratorTable : TileGeneratorCollection;

[ContentTable("TileCombinerCollection")]
public sealed class TileCombinerTable : TileCombinerCollection;
