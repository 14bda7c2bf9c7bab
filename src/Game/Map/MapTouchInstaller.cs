using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map;

/// <summary>The finger on the map: what it touches, how it moves the camera, and how it clears things. Needs <see cref="MapTouchScene"/>.</summary>
public sealed class MapTouchInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelf<InputWrapper>().AsObject().Single();
        Container.BindSelfAndInterfaces<ScreenInteractionHandler>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<MainMapInteractionManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CameraLastStateManager>().AsComponent().Single().Eager();
        Container.BindSelf<MapItemOnClickTweenReferences>().AsComponent().Single();
        InstallFreezer();
        InstallClearing();
        DeclareSignals();
    }

    private void InstallFreezer()
    {
        Container.BindSelfAndInterfaces<CameraFreezer>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<PopupFrameFreezeHandler>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<MapCameraFreezeListener>().AsComponent().Single().Eager();
    }

    private void InstallClearing()
    {
        Container.BindSelfAndInterfaces<MainMapItemRemoveManager>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<ClearingQueue>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<MainMapItemRequirementChecker>().AsObject().Single();
        Container.BindSelfAndInterfaces<MapFxManager>().AsComponent().Single();
        Container.BindSelf<ClearingArrival>().AsObject().Single();
        Container.BindSelf<ClearingCrew>().AsObject().Single();
        Container.BindSelf<ClearingLocks>().AsObject().Single();
        Container.BindSelf<ClearingPrices>().AsObject().Single();
        Container.BindSelf<ClearingReports>().AsObject().Single();
        Container.BindSelf<ClearingRewards>().AsObject().Single();
        Container.BindSelf<InstantClearings>().AsObject().Single();
        Container.BindSelf<PowerUpClearing>().AsObject().Single();
        Container.BindSelf<ItemRemoval>().AsObject().Single();
        Container.BindSelf<ItemWork>().AsObject().Single();
        Container.BindSelf<PricePayment>().AsObject().Single();
        Container.BindSelf<NoActionMadeSequence>().AsObject().Single();
        Container.BindSelf<ClearableItems>().AsObject().Single();
    }

    private void DeclareSignals() => Container
        .DeclareSignal<MapItemTouchSuccessSignal>().DeclareSignal<MapItemHoldStartedSignal>().DeclareSignal<MapItemHoldSuccessSignal>()
        .DeclareSignal<MapItemHoldCanceledSignal>().DeclareSignal<MapItemHoldEndedSignal>().DeclareSignal<GroundTouchSuccessSignal>()
        .DeclareSignal<GroundTouchSuccessPostSignal>().DeclareSignal<StaticItemTouchSuccessSignal>().DeclareSignal<GroundTouchPositionsCalculatedSignal>()
        .DeclareSignal<AnyScreenInteractionStartedSignal>().DeclareSignal<AnyScreenInteractionSignal>().DeclareSignal<ScreenInteractionSignal>()
        .DeclareSignal<HudTouchUpSignal>()
        .DeclareSignal<CameraDragStartedWithTouchSignal>().DeclareSignal<CameraZoomStartedSignal>().DeclareSignal<CameraOrthographicSizeChangedSignal>()
        .DeclareSignal<CameraFreezeStarted>().DeclareSignal<CameraFreezeCompleted>().DeclareSignal<CameraUnfreezeStarted>()
        .DeclareSignal<CameraUnfreezeCompleted>()
        .DeclareSignal<BasicMapItemUIClickedSignal>().DeclareSignal<BasicMapItemFocusedSignal>().DeclareSignal<MapItemShowUISignal>()
        .DeclareSignal<MapItemRemoveProcessStartedSignal>().DeclareSignal<MapItemRemoveProcessEndedSignal>()
        .DeclareSignal<MapItemCreationsEndedAfterRemoveSignal>();
}
