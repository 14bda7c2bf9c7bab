namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>What it takes to clear an island.</summary>
/// <param name="EnergyPerTile">By the cells of each thing.</param>
public sealed record MapEnergyData(IReadOnlyDictionary<RectI, int> EnergyPerTile)
{
    public int totalEnergyRequirement => EnergyPerTile.Values.Sum();
    public int totalEnergyItemCount => EnergyPerTile.Count;

    /// <summary>Without its fraction.</summary>
    public int AverageEnergy => totalEnergyItemCount == 0 ? 0 : totalEnergyRequirement / totalEnergyItemCount;
}
