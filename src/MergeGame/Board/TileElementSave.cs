using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.MergeGame.Board;

/// <summary>One thing on the board, as it is saved and as first boards are written.</summary>
public sealed class TileElementSave
{
    /// <summary>The host's group of all timers of things.</summary>
    public const string TimerGroup = "TileElement";

    /// <summary>Its own on the board, above 0 and within 32 bits. Its timers are named after it.</summary>
    public long InstanceId { get; set; }
    public int DefinitionId { get; set; }
    public Point Position { get; set; }
    public TileElementState State { get; set; } = TileElementState.None;
    public TileElementType Type { get; set; }

    /// <summary>When a bubble bursts, in seconds since 1970.</summary>
    public long EndTime { get; set; }

    /// <summary>How many things a generator still brings.</summary>
    public int Count { get; set; }

    /// <summary>What a combiner has swallowed so far.</summary>
    public List<TileExchangeData> RequirementCounts { get; set; } = [];
}

public enum TileElementState
{
    /// <summary>Free to be used.</summary>
    None = 1,

    /// <summary>Can't be moved. A merge with its twin frees it, so the last of a chain would stay locked for ever.</summary>
    Locked = 2,

    /// <summary>Shut until the host opens its cell; then it is <see cref="Locked"/>.</summary>
    SpecialLocked = 3,

    /// <summary>In a bubble that bursts.</summary>
    Timed = 4,
}

public enum TileElementType
{
    Normal = 0,
    Consumable = 1,
    Generator = 2,
    Combiner = 3,
}
