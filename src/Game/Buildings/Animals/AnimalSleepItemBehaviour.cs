using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Restoration;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A house dozes as long as one of its animals waits for something to eat.</summary>
public sealed class AnimalSleepItemBehaviour : BuildingSleepItemBehaviour
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;

    private bool _isWindowOpen;

    protected override void RegisterEvents()
    {
        Listen<AnimalProductionStartedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalProductionReadySignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalProductionClaimedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<RestorationFinishedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalPopupShownSignal>(() => ShowFor(isWindowOpen: true));
        Listen<AnimalPopupClosedSignal>(() => ShowFor(isWindowOpen: false));
    }

    /// <summary>The feed hangs where it snores: the window says itself who is hungry.</summary>
    protected override bool IsSleeping() => !_isWindowOpen && _animalBuildingManager.IsAnySlotWaitingInBuilding(MapItem.Definition);

    private void ShowFor(bool isWindowOpen)
    {
        _isWindowOpen = isWindowOpen;
        if (IsInitialized) RefreshView();
    }
}
