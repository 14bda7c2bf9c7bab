using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Behaviours;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>What stands in the main scene before any island does.</summary>
public static class MainSceneObjects
{
    public static void Build(SceneBuilder b)
    {
        AddCamera(b);
        var canvas = b.New<Canvas>(SceneNames.MainCanvas);
        b.New<RectTransform>(SceneNames.PopupContainer, canvas.Transform).Filling();
        AddTooltip(b, canvas);
        b.Container.BindSelf<MapItemOnClickTweenReferences>().AsComponent().Single();
        TransitionScreen.AddTo(b);
        Installer.Install<MainSceneInstaller>(b.Container);

        var loader = b.New<MainSceneLoader>(nameof(MainSceneLoader));
        b.Container.BindSelf<MainSceneLoader>().AsInstance(loader);
        loader.Object.Add<MainSceneBackButtonListener>();
    }

    private static void AddCamera(SceneBuilder b)
    {
        var camera = b.New<Camera>("Camera", b.New<Transform>(SceneNames.CameraRoot));
        camera.Object.Tag = "MainCamera";
        camera.Transform.Rotation = MapConstants.CameraLookRotation;
        camera.OrthographicSize = 8;
        camera.Background = Color.FromHex("#1784b8");
    }

    private static void AddTooltip(SceneBuilder b, Canvas canvas)
    {
        var label = b.Label(canvas, TextStyle.Counter, "", 1100, 120).At(Align.MiddleCenter, 0, 160).Named("Tooltip");
        var tooltip = label.Object.Add<TooltipComponent>();
        (tooltip.Text, tooltip.CanvasGroup) = (label, label.Object.Add<CanvasGroup>());
        b.Container.BindSelf<TooltipComponent>().AsInstance(tooltip);
    }
}
