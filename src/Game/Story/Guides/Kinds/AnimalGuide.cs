using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to one animal of a house.</summary>
public sealed class AnimalGuide : MapGuide
{
    public MapItemDefinition House { get; private set; } = null!; // both are set by Init
    public AnimalSlotModel Animal { get; private set; } = null!;

    public AnimalGuide Init(MapItemDefinition definition, AnimalSlotModel slot)
    {
        (House, Animal) = (definition, slot);
        return this;
    }

    protected override void Show()
    {
        if (ItemAt(House.Rect.Position)?.GetMapItemBehaviour<AnimalBuildingItemBehaviour>() is not { } house
            || house.GetSlot(Animal.Id) is not { } slot)
        {
            // Its house lies in the fog
            Path.ShowPath(House.Rect.Position, placePointer: true, ShowAgain);
            ListenToTouches(item => item.Definition == House);
            return;
        }

        Pictures.SetWorldArrow(slot.GetUIAnchorPosition(), House, () =>
        {
            house.TriggerClickOn(slot);
            Complete(); // the house ends all guides, unless it doesn't answer now
        });
        ListenToTouches(_ => false); // whoever moves the view is still looking for it
    }
}
