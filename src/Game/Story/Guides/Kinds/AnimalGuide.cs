using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to one animal of a house.</summary>
public sealed class AnimalGuide : MapGuide
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;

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

        var arrow = Pictures.SetWorldArrow(slot.GetUIAnchorPosition(), House, () =>
        {
            Deafen(); // the house ends all guides
            house.TriggerClickOn(slot);
            Complete();
        });
        Listen<MapUnloadingStartedSignal>(Cancel); // a key can begin a journey, too
        ListenSoon(() =>
        {
            Listen<ScreenInteractionSignal>(signal =>
            {
                var touched = _inputWrapper.GetUIObjectForScreenPos(signal.TouchedPos.X, signal.TouchedPos.Y)?.Transform;
                if (touched == null || !(touched.IsWithin(arrow.Transform) || IsOnSignpost(touched))) Cancel();
            });
            Listen<MapItemTouchSuccessSignal>(Cancel);
            Listen<GroundTouchSuccessSignal>(Cancel);
        });
    }

    private bool IsOnSignpost(Transform touched) => Pictures.Signpost is { } signpost && touched.IsWithin(signpost);
}
