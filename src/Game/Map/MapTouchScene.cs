/*
 * Builds the objects that touch needs in the map's scene and binds them as ready instances, so
 * that injected classes get exactly the components that stand there. AddTo first makes the camera
 * on its rig, then the canvas of the bubbles with the interaction handlers, and last the canvas of
 * the still background picture. Components are wired to each other by hand as they are made, so
 * each must exist before the one that refers to it. The canvas orders decide what covers what.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Ground;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map;

/// <summary>What stands in the scene of the map for the finger: the camera, the bubbles, and the still picture behind windows.</summary>
public static class MapTouchScene
{
    /// <summary>What comes up over the island takes no click that was meant for what lay there.</summary>
    public const float SecondsToNotice = 0.4f;

    /// <summary>
    /// Background colour of the camera, seen wherever the scene draws nothing.
    /// </summary>
    private static readonly Color Sea = Color.FromHex("#1784b8");

    /// <summary>Bubbles lie under counters and windows.</summary>
    private const int BubblesOrder = -10;

    private const float ToolSize = 60;

    /// <summary>The still picture covers bubbles too.</summary>
    private const int BackgroundOrder = -5;

    /// <summary>Far enough above the ground for every line of sight to meet it.</summary>
    private const float Distance = 100;

    /// <summary>
    /// Expects a fresh scene: each call makes a new camera, new canvases and new bindings.
    /// </summary>
    public static void AddTo(SceneBuilder b)
    {
        AddCamera(b);
        AddHandlers(b);
        var background = b.New<Canvas>("GameBackground");
        background.Order = BackgroundOrder;
        // The picture starts without an image and is handed to GameBackgroundUI as its RawImage.
        // It gives up its aspect so that it fills the canvas at any screen shape.
        var picture = b.Picture(background, null, 1080).Filling();
        picture.KeepsAspect = false;
        var still = picture.Object.Add<GameBackgroundUI>();
        still.RawImage = picture;
        b.Container.BindSelf<GameBackgroundUI>().AsInstance(still);
    }

    private static void AddCamera(SceneBuilder b)
    {
        var rig = b.New(SceneNames.CameraRoot);
        var camera = b.New<Camera>("Camera", rig.Transform);
        camera.Object.Tag = Camera.MainTag;
        camera.Transform.LocalRotation = MapConstants.CameraLookRotation;
        // Steps back from the rig against the line of sight, so the camera looks at the rig's own
        // place. The rotation must be set before, because Forward follows from it. Looking
        // straight down, (0, -1, 0), would give (0, 100, 0).
        camera.Transform.LocalPosition = -Distance * camera.Forward;
        (camera.OrthographicSize, camera.Background) = (8, Sea);
        // The position controller moves the rig and the zoom controller works on the camera, so
        // the camera keeps its offset from the rig while the map is dragged.
        var (controller, position, zoom) =
            (rig.Add<CameraController>(), rig.Add<CameraPositionController>(), rig.Add<CameraZoomController>());
        rig.Add<CameraKeys>();
        (controller.CameraPositionController, controller.CameraZoomController) = (position, zoom);
        (position.Cam, position.TransformToMove, zoom.Cam) = (camera, rig.Transform, camera);
        b.Container.BindSelfAndInterfaces<CameraController>().AsInstance(controller);
        b.Container.BindSelf<CameraPositionController>().AsInstance(position);
        b.Container.BindSelf<CameraZoomController>().AsInstance(zoom);
    }

    private static void AddTool(SceneBuilder b, Canvas canvas, PriceUnderPointer pointer)
    {
        var place = b.New<Canvas>("ToolAtPointer", canvas.Transform).Sized(0, 0).At(Align.LowerLeft); // it moves, and is drawn once
        var tool = place.Object.Add<ToolAtPointer>();
        (tool.Pointer, tool.Canvas) = (pointer, canvas.RectTransform);
        // Starts hidden, and takes no touches, so that it can't catch a tap meant for what lies
        // under the pointer.
        tool.Tool = b.Picture(place, Pictures.Ui("mattock"), ToolSize).CenteredAt(Align.MiddleCenter);
        (tool.Tool.Enabled, tool.Tool.TakesTouches) = (false, false);
    }

    private static void AddHandlers(SceneBuilder b)
    {
        var canvas = b.New<Canvas>("MapBubbles");
        (canvas.Order, canvas.HangsOverWorld) = (BubblesOrder, true);
        var bubbles = canvas.Object.Add<ItemBubbles>();
        bubbles.CanvasRT = canvas.RectTransform;
        // Made after the bubbles and before the tool, since it refers to the first and the tool
        // refers to it.
        var pointer = canvas.Object.Add<PriceUnderPointer>();
        pointer.Bubbles = bubbles;
        AddTool(b, canvas, pointer);
        var settling = canvas.Object.Add<SettlingMap>();
        // The group sits on the canvas itself, so it covers all bubbles at once, the tool
        // included.
        settling.Bubbles = canvas.Object.Add<CanvasGroup>();
        settling.Bubbles.SecondsToNotice = SecondsToNotice;
        canvas.Object.Add<WorkUnderCounters>();
        var items = b.New<BasicMapItemInteractionHandler>(nameof(BasicMapItemInteractionHandler));
        items.Bubbles = bubbles;
        var buildings = b.New<BuildingInteractionHandler>(nameof(BuildingInteractionHandler));
        buildings.CanvasRT = canvas.RectTransform;
        b.Container.BindSelf<SettlingMap>().AsInstance(settling);
        // Whoever asks for an IItemMarker gets the component that also knows the price under the
        // pointer.
        b.Container.Bind<IItemMarker>().AsInstance(pointer);
        b.Container.BindSelfAndInterfaces<BasicMapItemInteractionHandler>().AsInstance(items);
        b.Container.BindSelfAndInterfaces<BuildingInteractionHandler>().AsInstance(buildings);
        b.Container.BindSelf<GroundInteractionHandler>().AsInstance(b.New<GroundInteractionHandler>(nameof(GroundInteractionHandler)));
    }
}
