using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>One step in which a building grows.</summary>
public sealed class BuildingUpgradeInfo
{
    public int UnlockLevel { get; set; }
    public List<ExchangeData> RequiredItems { get; set; } = [];

    /// <summary>What the step brings.</summary>
    public List<BuffInfo> Buffs { get; set; } = [];
}
