/*
 * Binds what turns touches on the map into taps, marks, refusals and camera moves, and what
 * freezes the camera's picture. Plain classes are bound as objects, the others as components, and
 * each has a single instance. Those marked Eager don't wait until somebody asks for them, which
 * suits handlers that no other class needs to inject. The handlers and camera controllers that
 * stand in the scene are bound by MapTouchScene instead.
 */
using BrindleCove.Framework.Core.Device;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map;

/// <summary>The finger on the map: what it touches, and how it moves the camera. Needs <see cref="MapTouchScene"/>.</summary>
public sealed class MapTouchInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<InputWrapper>().AsObject().Single();
        Container.BindSelf<BubblePlaces>().AsObject().Single();
        Container.BindSelf<CallsOverItems>().AsObject().Single();
        Container.BindSelf<FleetingThings>().AsObject().Single();
        Container.BindSelfAndInterfaces<ScreenInteractionHandler>().AsObject().Single().Eager();
        Container.BindSelf<GameInputModule>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<MainMapInteractionManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CameraLastStateManager>().AsComponent().Single().Eager();
        // MapItemsController injects this one instance and passes it to every item it sets up, so
        // all items share the same references.
        Container.BindSelf<MapItemOnClickTweenReferences>().AsComponent().Single();
        Container.BindSelf<ClickBeside>().AsObject().Single();
        Container.BindSelf<ItemTaps>().AsObject().Single();
        Container.BindSelfAndInterfaces<VanishedBubble>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<MapTouch>().AsObject().Single().Eager();
        Container.BindSelf<ClearableItems>().AsObject().Single();
        Container.BindSelf<ItemsInSight>().AsObject().Single();
        Container.BindSelf<PeepingThings>().AsObject().Single();
        Container.BindSelf<Ornaments>().AsObject().Single();
        Container.BindSelf<ClearingDoubts>().AsObject().Single();
        Container.BindSelf<ClearingRefusals>().AsObject().Single();
        Container.BindSelf<LastOrder>().AsObject().Single();
        Container.BindSelf<ReadPrices>().AsObject().Single();
        Container.BindSelf<SecondClickHint>().AsObject().Single();
        Container.BindSelfAndInterfaces<MarkedItems>().AsObject().Single().Eager();
        InstallFreezer();
    }

    /// <summary>
    /// The capturer is the only one of the four without Eager: it is made when something first asks
    /// for it. The other three are there from the start.
    /// </summary>
    private void InstallFreezer()
    {
        Container.BindSelf<CameraFrameCapturer>().AsObject().Single();
        Container.BindSelfAndInterfaces<CameraFreezer>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<PopupFrameFreezeHandler>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<MapCameraFreezeListener>().AsComponent().Single().Eager();
    }
}
