using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to one animal of a house.</summary>
public sealed class AnimalGuide : MapGuide
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;

    private MapItemDefinition _mapItemDefinition = null!; // both are set by Init
    private AnimalSlotModel _animalSlotModel = null!;

    public AnimalGuide Init(MapItemDefinition definition, AnimalSlotModel slot)
    {
        (_mapItemDefinition, _animalSlotModel) = (definition, slot);
        return this;
    }

    protected override void Show()
    {
        if (ItemAt(_mapItemDefinition.Rect.Position)?.GetMapItemBehaviour<AnimalBuildingItemBehaviour>() is not { } house
            || house.GetSlot(_animalSlotModel.Id) is not { } slot)
        {
            // Its house lies in the fog
            Path.ShowPath(_mapItemDefinition.Rect.Position, placePointer: true, focusDestination: true, ShowAgain);
            ListenToTouches(item => item.Definition == _mapItemDefinition);
            return;
        }

        var arrow = Pictures.SetWorldArrow(slot.GetUIAnchorPosition(), _mapItemDefinition, () =>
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
