/*
 * Names the reasons that ThrowException takes in place of a free text; a new one also needs its
 * text in the dictionary of AutoPlayFailureHandler.
 */
namespace BrindleCove.Tools.Bot.Reports;

/// <summary>Where the machine player couldn't go on.</summary>
public enum AutoPlayFailureReasons
{
    PositionRevealFail = 0,
    ProductionItemIsNull = 1,
    LockedProductionItem = 2,
    NotResourceItem = 3,
    NeededItemIsNotCollected = 4,
    ItemIsNotProduced = 5,
    MapItemIsNull = 6,
    BuildingIsNotRestored = 7,
    ClickableIsNotCollected = 8,
    BuildingIsNotUpgraded = 9,
    FurnaceNotCompleted = 10,
    FurnaceNeededItemNotCooked = 11,
    ExpectedPopupNotOpened = 12,
    EncounterNotCompleted = 13,
}
