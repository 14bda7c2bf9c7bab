using System.Collections;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Buildings that one can walk across once they are whole. What lies behind them comes out of the fog.</summary>
internal sealed class Crossings : Component
{
    /// <summary>Whoever mends it may have a long way, but nobody waits for them for ever.</summary>
    private const float MostSecondsOfWork = 12;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    /// <summary>One can walk across it now, or no longer.</summary>
    public void Announce(MapItemDefinition building)
    {
        _signalBus.Fire(new NavigatableRestorationUpdatedSignal(building));
        if (_mapLoadManager.GetActiveMap() is not { } map || map.MapDefinitions.Index != building.MapIndex) return;
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        StartRoutine(ShowWay(building, map));
    }

    /// <summary>It was paid for at once, but somebody still has to go there and put their hand to it.</summary>
    private IEnumerator ShowWay(MapItemDefinition building, ProcessedMap map)
    {
        var latest = Time.Now + MostSecondsOfWork;
        while (Time.Now < latest && RestorableItemBehaviour.IsRisingIn(map.MapItemsController.Find(building)))
            yield return null;
        if (_mapLoadManager.GetActiveMap() == map)
            _cloudManager.RefreshComponentsAsync(animateComplete: _mapSortingManager.RefreshSortings);
    }
}
