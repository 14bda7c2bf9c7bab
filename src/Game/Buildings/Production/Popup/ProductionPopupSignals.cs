namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>Why the places were shown anew.</summary>
public enum ProductionSlotAreaRefreshSource
{
    Init = 0,
    ProductionStarted = 1,
    ProductionCompleted = 2,
    ProductionClaimed = 3,
    ProductionSlotAdded = 4,
    ProductionTimersUpdated = 5,
    BuildingUpgraded = 6,
    LevelChanged = 7,
}

/// <summary>The window of a workshop is open.</summary>
public sealed record ProductionPopupShownSignal;

/// <summary>A recipe is under the finger.</summary>
public sealed record ProductionPopupDragStartedSignal;
public sealed record ProductionPopupDragEndedSignal;
public sealed record ProductionSlotAreaRefreshedSignal(ProductionSlotAreaRefreshSource RefreshSource);
