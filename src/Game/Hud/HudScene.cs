using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Hud;

/// <summary>What the counters and buttons add to the main scene.</summary>
public static class HudScene
{
    /// <summary>
    /// Call it when the container for popups stands on the canvas: the counters lie behind it. Other features add their areas
    /// to the answer, see <see cref="HudAreaBuilders"/>.
    /// </summary>
    public static HudController AddTo(SceneBuilder b, Canvas canvas)
    {
        var behind = b.New<RectTransform>("HudLayer", canvas.Transform).Filling();
        behind.MoveToBack();
        var inFront = b.New<RectTransform>("HudLayerInFrontOfPopups", canvas.Transform).Filling();

        var hud = b.New<RectTransform>("Hud", behind).Filling().Object.Add<HudController>();
        hud.Object.Tag = HudController.HudTag;
        hud.CanvasGroup = hud.Object.Add<CanvasGroup>();
        (hud.DefaultLayer, hud.InFrontOfPopupsLayer) = (behind, inFront);
        b.Container.BindSelfAndInterfaces<HudController>().AsInstance(hud);
        return hud;
    }
}
