namespace BrindleCove.Game.Hud;

/// <summary>How areas come, go and greet what arrives.</summary>
public static class HudClips
{
    public const string Shown = "Shown";
    public const string Hidden = "Hidden";
    public const string AnimateShow = "AnimateShow";
    public const string AnimateHide = "AnimateHide";
    public const string TweenReach = "TweenReach";

    /// <summary>The maximum of the counter has grown.</summary>
    public const string Upgrade = "Upgrade";

    /// <summary>It has its full size: whoever clicks where it will come finds it.</summary>
    private static readonly Clip HiddenClip = Clip.Build(Hidden, 0, clip => clip
        .Animate("", Property.Scale, new Keyframe(0, 1))
        .Animate("", Property.Alpha, new Keyframe(0, 0)));

    /// <summary>It hardly grows: what stands far from the middle of a large area, such as a quest, would slide away from a click.</summary>
    private static readonly Clip ShowClip = Clip.Build(AnimateShow, 0.25f, clip => clip
        .Animate("", Property.Scale, new(0, 0.95f), new(0.16f, 1.02f, Ease.OutQuad), new(0.25f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.12f, 1, Ease.OutQuad)));

    private static readonly Clip HideClip = Clip.Build(AnimateHide, 0.15f, clip => clip.ShrinkAway(0.15f));

    private static readonly Clip ReachClip = Clip.Build(TweenReach, 0.3f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.08f, 1.12f, Ease.OutQuad), new(0.3f, 1, Ease.OutBack)));

    private static readonly Clip UpgradeClip = Clip.Build(Upgrade, 0.7f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.15f, 1.2f, Ease.OutQuad), new(0.45f, 0.97f, Ease.InOutSine),
            new(0.7f, 1, Ease.InOutSine)));

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Shown);
        graph.Add(Hidden, HiddenClip);
        graph.Add(AnimateShow, ShowClip).Then(Shown);
        graph.Add(AnimateHide, HideClip).Then(Hidden);
        graph.Add(TweenReach, ReachClip).Then(Shown);
        graph.Add(Upgrade, UpgradeClip).Then(Shown);
        return graph;
    }
}
