using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Animals.Popup;

public sealed class AnimalPopupData(MapItem mapItem, AnimalBuildingSlot animalBuildingSlot) : PopupData(nameof(AnimalPopup))
{
    /// <summary>The house.</summary>
    public MapItem MapItem => mapItem;

    /// <summary>The animal that was tapped, or an empty place.</summary>
    public AnimalBuildingSlot AnimalBuildingSlot => animalBuildingSlot;
}

public sealed record AnimalPopupShownSignal;
public sealed record AnimalPopupClosedSignal;

/// <summary>Basket, feed or oats are under the finger.</summary>
public sealed record AnimalDragStartedSignal(AnimalActionItem AnimalActionItem);
public sealed record AnimalDragEndSignal(AnimalActionItem AnimalActionItem);
