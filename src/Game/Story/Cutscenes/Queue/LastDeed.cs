using System.Collections;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>A building that rises in this moment has it for itself, before anybody speaks about it.</summary>
public sealed class NewBuilding : IInitializable
{
    private const float SecondsToLook = 2.5f;

    /// <summary>Whoever puts the last hand to it may have a long way.</summary>
    private const float LongestRise = 12;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private MapItemDefinition? _last;
    private double _seenAt = double.NegativeInfinity;

    public void Initialize()
    {
        _signalBus.Subscribe<RestorationFinishedSignal>(signal => _last = signal.MapItemDefinition);
        _signalBus.Subscribe<RestorationAnimationFinishedSignal>(() => _seenAt = Time.Now + SecondsToLook);
    }

    public IEnumerator WaitUntilSeen()
    {
        var latest = Time.Now + LongestRise;
        while (Time.Now < latest && IsRising) yield return null;
        while (Time.Now < _seenAt) yield return null;
    }

    private bool IsRising => _last is { } building && _mapLoadManager.GetActiveMap() is { } map && map.MapDefinitions.Index == building.MapIndex
        && map.MapItemsController.GetMapItemAtCell(building.Rect.Position)?.Behavivours.OfType<RestorableItemBehaviour>().Any(ruin => ruin.IsRising) == true;
}
