using System.Collections;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>What is being done in this moment comes to its end, and is looked at, before anybody speaks about it.</summary>
public sealed class LastDeed : IInitializable
{
    private const float SecondsToLook = 2.5f;

    /// <summary>Whoever puts the last hand to it may have a long way.</summary>
    private const float LongestDeed = 12;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ClearingQueue _clearingQueue = null!;
    [Inject] private readonly Awakening _awakening = null!;

    private MapItemDefinition? _lastBuilding;
    private double _risesUntil = double.NegativeInfinity;
    private double _seenAt = double.NegativeInfinity;

    /// <summary>It was mended, and still looks like a ruin: somebody is on their way there. Nobody waits for them for ever.</summary>
    public MapItem? RisingBuilding => Time.Now < _risesUntil && _lastBuilding is { } building
        && _mapLoadManager.GetActiveMap() is { } map && map.MapDefinitions.Index == building.MapIndex
        && map.MapItemsController.Find(building) is { } item
        && RestorableItemBehaviour.IsRisingIn(item) ? item : null;

    public void Initialize()
    {
        _signalBus.Subscribe<RestorationStageCompletedSignal>(signal => Note(signal.MapItemDefinition)); // before quests know it is whole
        _signalBus.Subscribe<RestorationFinishedSignal>(signal => Note(signal.MapItemDefinition));
        _signalBus.Subscribe<RestorationAnimationFinishedSignal>(() => _seenAt = Time.Now + SecondsToLook);
    }

    public IEnumerator WaitUntilSeen()
    {
        var latest = Time.Now + LongestDeed;
        var cleared = _clearingQueue.GetItemsAtWork();
        while (Time.Now < latest && (RisingBuilding != null || _clearingQueue.IsAnyAtWork(cleared))) yield return null;
        while (Time.Now < latest && _awakening.IsPlaying) yield return null;
        while (Time.Now < _seenAt) yield return null;
    }

    private void Note(MapItemDefinition building) => (_lastBuilding, _risesUntil) = (building, Time.Now + LongestDeed);
}
