using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Definitions;

/// <summary>One kind of thing.</summary>
public sealed class TileDefinitionData
{
    public int Id { get; set; }

    /// <summary>Names its picture or its own template, too.</summary>
    public string TemplateName { get; set; } = "";
    public TileViewType ViewType { get; set; } = TileViewType.Texture;
    public TileElementType TileType { get; set; }

    /// <summary>What a burst bubble leaves, and what a used-up generator or combiner becomes.</summary>
    public int EvolveId { get; set; }
    public int GeneratorId { get; set; }
    public int CombinerId { get; set; }
    public int TimerId { get; set; }
    public int LockId { get; set; }
}

public enum TileViewType
{
    /// <summary>A picture.</summary>
    Texture = 1,

    /// <summary>A template of its own, which moves by itself.</summary>
    Animated = 2,
}

/// <summary>So many things of a kind.</summary>
public sealed class TileExchangeData
{
    public int TileId { get; set; }
    public int Count { get; set; }
}

/// <summary>A thing that may be drawn, and how often compared with the others. Without a weight above 0 it never is.</summary>
public sealed class TileRatioData
{
    public int TileId { get; set; }
    public float Ratio { get; set; }
}

/// <summary>What happens to a generator or combiner that is used up.</summary>
public enum DepletionBehavior
{
    /// <summary>It begins anew at once.</summary>
    Nothing = 0,

    /// <summary>It leaves the board.</summary>
    Clear = 1,

    /// <summary>A generator rests for a while; a combiner takes that long to make something.</summary>
    Cooldown = 2,

    /// <summary>It becomes something else.</summary>
    Evolve = 3,
}
