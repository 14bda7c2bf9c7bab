using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Moments;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>Where beds of a kind are bought. An arrow calls while the player may have more of them.</summary>
public abstract class BedPostItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject(Optional = true)] private readonly IStationaryGuideManager? _stationaryGuideManager = null;

    private bool _isListening;

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrow;

    public override void Init()
    {
        if (_stationaryGuideManager == null) return;
        Switch(true);
        IsInitialized = true;
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        Switch(false);
        RemoveArrow();
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!IsLevelUnlocked() || _mapLoadManager.GetActiveMap() is not { } map) return;
        if (map.MapItemsController.GetAllMapItems().Count(item => item.GetTypeTuple() == Bed) < Limit)
            _stationaryGuideManager?.AddStationaryGuide(MapItem, ReadyInfoArrowTemplate);
        else RemoveArrow();
    }

    /// <summary>So many beds the player may have now.</summary>
    protected abstract int Limit { get; }

    /// <summary>What is bought there.</summary>
    protected abstract MapItemTypeTuple Bed { get; }

    protected virtual void Listen(bool on)
    {
        if (on)
        {
            SignalBus.Subscribe<LevelChangedSignal>(RefreshInteractionArrow);
            SignalBus.Subscribe<ExpeditionChangedSignal>(RefreshInteractionArrow);
            SignalBus.Subscribe<MainSceneReadySignal>(RefreshInteractionArrow);
            SignalBus.Subscribe<GuideResetSignal>(RefreshInteractionArrow);
            SignalBus.Subscribe<ExpeditionChangeStartedSignal>(RemoveArrow);
        }
        else
        {
            SignalBus.TryUnsubscribe<LevelChangedSignal>(RefreshInteractionArrow);
            SignalBus.TryUnsubscribe<ExpeditionChangedSignal>(RefreshInteractionArrow);
            SignalBus.TryUnsubscribe<MainSceneReadySignal>(RefreshInteractionArrow);
            SignalBus.TryUnsubscribe<GuideResetSignal>(RefreshInteractionArrow);
            SignalBus.TryUnsubscribe<ExpeditionChangeStartedSignal>(RemoveArrow);
        }
    }

    protected override void OnDestroy() => Switch(false);

    private void Switch(bool on)
    {
        if (_isListening == on) return;
        _isListening = on;
        Listen(on);
    }

    private void RemoveArrow() => _stationaryGuideManager?.RemoveStationaryGuide(MapItem);
}
