namespace BrindleCove.Game.Decorations;

/// <summary>One kind of decoration that the player owns.</summary>
public sealed class DecorationItemModel(string decorationItemDefinitionId, int type)
{
    public string DecorationItemDefinitionId { get; } = decorationItemDefinitionId;

    /// <summary>The number under which exchanges know it.</summary>
    public int Type { get; } = type;
    public int PlacedCount { get; set; }
    public int TotalCount { get; set; }
    public bool Flipped { get; set; }
}

/// <summary>A stand on an island for one decoration.</summary>
public sealed class DecorationItemSlotModel(string mapItemDefinitionId)
{
    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public DecorationItemSlotState State { get; set; }

    /// <summary>What stands there, if anything.</summary>
    public string? DecorationItemDefinitionId { get; set; }
}

public enum DecorationItemSlotState
{
    Empty = 0,
    Full = 1,
}
