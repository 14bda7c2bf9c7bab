using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A house dozes as long as one of its animals waits for something to eat.</summary>
public sealed class AnimalSleepItemBehaviour : BuildingSleepItemBehaviour
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;

    private bool _isWindowOpen;

    protected override void RegisterEvents()
    {
        UnRegisterEvents();
        SignalBus.Subscribe<AnimalProductionStartedSignal>(OnStarted);
        SignalBus.Subscribe<AnimalProductionReadySignal>(OnReady);
        SignalBus.Subscribe<AnimalProductionClaimedSignal>(OnClaimed);
        SignalBus.Subscribe<RestorationFinishedSignal>(OnRestored);
        SignalBus.Subscribe<AnimalPopupShownSignal>(OnWindowOpened);
        SignalBus.Subscribe<AnimalPopupClosedSignal>(OnWindowClosed);
    }

    protected override void UnRegisterEvents()
    {
        SignalBus.TryUnsubscribe<AnimalProductionStartedSignal>(OnStarted);
        SignalBus.TryUnsubscribe<AnimalProductionReadySignal>(OnReady);
        SignalBus.TryUnsubscribe<AnimalProductionClaimedSignal>(OnClaimed);
        SignalBus.TryUnsubscribe<RestorationFinishedSignal>(OnRestored);
        SignalBus.TryUnsubscribe<AnimalPopupShownSignal>(OnWindowOpened);
        SignalBus.TryUnsubscribe<AnimalPopupClosedSignal>(OnWindowClosed);
    }

    /// <summary>The feed hangs where it snores: the window says itself who is hungry.</summary>
    protected override bool IsSleeping() => !_isWindowOpen && _animalBuildingManager.IsAnySlotWaitingInBuilding(MapItem.Definition);

    private void OnStarted(AnimalProductionStartedSignal signal) => RefreshIfMine(signal.MapItemDefinition);
    private void OnReady(AnimalProductionReadySignal signal) => RefreshIfMine(signal.MapItemDefinition);
    private void OnClaimed(AnimalProductionClaimedSignal signal) => RefreshIfMine(signal.MapItemDefinition);
    private void OnRestored(RestorationFinishedSignal signal) => RefreshIfMine(signal.MapItemDefinition);

    private void OnWindowOpened() => ShowFor(isWindowOpen: true);
    private void OnWindowClosed() => ShowFor(isWindowOpen: false);

    private void ShowFor(bool isWindowOpen)
    {
        _isWindowOpen = isWindowOpen;
        RefreshView();
    }

    private void RefreshIfMine(MapItemDefinition building)
    {
        if (building.Id == MapItem.Definition.Id) RefreshView();
    }
}
