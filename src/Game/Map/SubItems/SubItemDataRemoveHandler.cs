using System.Collections;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>The player is done with the encounter that stood there. What the save knows of it is still there.</summary>
public sealed record SubItemEncounterCompletedSignal(MapItemDefinition MapItemDefinition, int SubItemIndex);

/// <summary>The ruin that stood there is whole.</summary>
public sealed record SubItemRestorationFinishedSignal(MapItemDefinition MapItemDefinition, int SubItemIndex);

/// <summary>All that stand on one place share an id: what is kept of one of them must be gone before the next one comes.</summary>
public sealed class SubItemDataRemoveHandler : Service
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_mapPlacementDataManager, _encounters, _restorationManager];

    protected override IEnumerator InitializeManager()
    {
        Listen<SubItemEncounterCompletedSignal>(OnEncounterCompleted);
        Listen<SubItemRestorationFinishedSignal>(OnRestorationFinished);
        SetManagerReady();
        yield break;
    }

    private void OnEncounterCompleted(SubItemEncounterCompletedSignal signal) =>
        _encounters.RemoveEncounterData(signal.MapItemDefinition);

    /// <summary>The last one stays, and stays whole.</summary>
    private void OnRestorationFinished(SubItemRestorationFinishedSignal signal)
    {
        var item = signal.MapItemDefinition;
        var all = _mapPlacementDataManager.GetMapDataModel(item.MapIndex)
            ?.MapDefinitionsRawData.MultipleItemDefinitionById.GetValueOrDefault(item.Id!);
        if (signal.SubItemIndex != all?.FinalSubItemIndex) _restorationManager.RemoveRestorationData(item);
    }
}
