/*
 * Carries what the window of an animal house needs to open, and declares the signals for its
 * opening and closing. The slot may be null, and then no animal is clicked on closing; the shown
 * signal names the house's definition, the closed one carries nothing.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals.Popup;

public sealed class AnimalBuildingPopupData(
    MapItem mapItem, AnimalBuildingInfo buildingInfo, AnimalBuildingSlot? animalBuildingSlot, AnimalSlotModel? animalSlotModel) : PopupData(nameof(AnimalBuildingPopup))
{
    /// <summary>The house.</summary>
    public MapItem MapItem => mapItem;
    public AnimalBuildingInfo BuildingInfo => buildingInfo;

    /// <summary>Whoever closes the window comes back to this animal.</summary>
    public AnimalBuildingSlot? AnimalBuildingSlot => animalBuildingSlot;
    public AnimalSlotModel? AnimalSlotModel => animalSlotModel;
}

public sealed record AnimalBuildingPopupShownSignal(MapItemDefinition MapItemDefinition);
public sealed record AnimalBuildingPopupClosedSignal;
