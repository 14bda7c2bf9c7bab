using System.Globalization;

namespace BrindleCove.MergeGame.Definitions;

/// <summary>Brings things to the board.</summary>
public sealed class TileGeneratorData
{
    public int Id { get; set; }

    /// <summary>Whatever it brings is locked, but for what comes in a bubble.</summary>
    public bool IsItemsLocked { get; set; }

    /// <summary>It fills the cells round it by itself, not when tapped.</summary>
    public bool AutoGenerate { get; set; }

    /// <summary>So many things each time it begins anew. At first it brings only one.</summary>
    public int Capacity { get; set; }

    /// <summary>Seconds from one thing to the next.</summary>
    public int AutoGenerationPeriod { get; set; }

    /// <summary>Seconds of rest.</summary>
    public int Cooldown { get; set; }
    public DepletionBehavior DepletionBehavior { get; set; } = DepletionBehavior.Clear;
    public List<TileRatioData> DropItemList { get; set; } = [];

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{Id}-Lkd:{IsItemsLocked}-AG:{AutoGenerate}-AGP:{AutoGenerationPeriod}-"
        + $"Cap:{Capacity}-CD:{Cooldown}-DB:{DepletionBehavior}-DIC:{DropItemList.Count}");
}
