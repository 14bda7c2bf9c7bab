using System.Globalization;

namespace BrindleCove.MergeGame.Definitions;

/// <summary>Swallows certain things and makes another of them.</summary>
public sealed class TileCombinerData
{
    public int Id { get; set; }

    /// <summary>What it makes is locked.</summary>
    public bool IsItemsLocked { get; set; }

    /// <summary>
    /// With <see cref="DepletionBehavior.Cooldown"/>: seconds from the last thing swallowed to what is made. Otherwise it is made at once.
    /// </summary>
    public int Cooldown { get; set; }
    public DepletionBehavior DepletionBehavior { get; set; } = DepletionBehavior.Clear;
    public List<TileExchangeData> InputItems { get; set; } = [];
    public List<TileRatioData> OutputItems { get; set; } = [];

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{Id}-Lkd:{IsItemsLocked}-CD:{Cooldown}-DB:{DepletionBehavior}-IIC:{InputItems.Count}-OIC:{OutputItems.Count}");
}
