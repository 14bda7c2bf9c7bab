namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>What it takes to clear an island.</summary>
/// <param name="EnergyPerTile">By the cells of each thing.</param>
public sealed record MapEnergyData(IReadOnlyDictionary<RectI, int> EnergyPerTile)
{
    public int TotalEnergyRequirement => EnergyPerTile.Values.Sum();

    /// <summary>Without its fraction.</summary>
    public int AverageEnergy => EnergyPerTile.Count == 0 ? 0 : TotalEnergyRequirement / EnergyPerTile.Count;
}
