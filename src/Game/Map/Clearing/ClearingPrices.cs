using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>What is still owed for an item that may have been paid in part.</summary>
public sealed class ClearingPrices
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;

    private readonly Dictionary<MapItemDefinition, int> _agreed = [];

    /// <summary>
    /// The player has ordered it at the price that they saw: that one stands, however the wind turns while somebody is on their way.
    /// </summary>
    public void Agree(MapItemDefinition definition)
    {
        if (_mapItemInfoManager.GetInfo(definition) != null)
            _agreed.TryAdd(definition, _mapItemInfoManager.GetItemEnergyRequirement(definition));
    }

    /// <summary>It was paid, or nobody goes there any more.</summary>
    public void Forget(MapItemDefinition definition) => _agreed.Remove(definition);

    public int GetRequiredEnergy(MapItemDefinition definition) => _mapItemInfoManager.GetInfo(definition) == null
        ? 0
        : Rest(definition,
            _agreed.TryGetValue(definition, out var agreed) ? agreed : _mapItemInfoManager.GetItemEnergyRequirement(definition));

    public int GetRequiredEnergyNonBuffed(MapItemDefinition definition) =>
        _mapItemInfoManager.GetInfo(definition) == null
            ? 0
            : Rest(definition, _mapItemInfoManager.GetItemEnergyRequirementNonBuffed(definition));

    /// <summary>A price that fell below what was paid doesn't give energy back.</summary>
    private int Rest(MapItemDefinition definition, int price) =>
        Math.Max(0, price - (_mapClearDataManager.GetPartiallyClearedData(definition)?.SpentEnergy ?? 0));
}
