namespace BrindleCove.Game.Hud;

/// <summary>Builds areas of the screen. Each feature builds its own.</summary>
public static class HudAreaBuilders
{
    /// <summary>
    /// An area with everything that every area has. Place it with <c>At</c> or <c>CenteredAt</c>, fill it, and set its
    /// <see cref="HudAreaBaseComponent.TweenTarget"/> if rewards land on a part of it. It is bound, so that others can ask for it.
    /// </summary>
    public static T HudArea<T>(this SceneBuilder b, HudController hud, HudAreaType type, float width, float height)
        where T : HudAreaBaseComponent
    {
        // A canvas of its own: a counter that rolls doesn't have its neighbours drawn anew.
        var canvas = b.New<Canvas>(typeof(T).Name, hud.Transform).Sized(width, height);
        var area = canvas.Object.Add<T>();
        area.HudAreaType = type;
        area.CanvasGroup = canvas.Object.Add<CanvasGroup>();
        area.Animator = canvas.Object.Add<StatePlayer>();
        area.Animator.Graph = HudClips.CreateGraph();
        area.Animator.IgnoresTimeScale = true;
        area.TweenTarget = canvas.RectTransform;
        b.Container.BindSelf<T>().AsInstance(area);
        return area;
    }
}
