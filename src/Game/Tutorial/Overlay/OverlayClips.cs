/*
 * Holds the clips and builds the state graphs that play them. Each call gives a new graph, while
 * the clips are shared. Controllers start a state by its name, so names and states must match.
 */
namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>How bubble, arrow and hand move.</summary>
internal static class OverlayClips
{
    public const string Idle = "Idle";
    public const string Show = "Show";
    public const string Hide = "Hide";
    public const string Tap = "Tap";
    public const string DoubleTap = "DoubleTap";

    /// <summary>
    /// Stays unseen for 0.12 seconds, grows a little too large, and settles at full size.
    /// </summary>
    private static readonly Clip ShowClip = Clip.Build(Show, 0.4f, clip => clip
        .Animate("", Property.Scale, new(0, 0.7f), new(0.12f, 0.7f), new(0.3f, 1.04f, Ease.OutQuad), new(0.4f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.12f, 0), new(0.24f, 1, Ease.OutQuad)));

    private static readonly Clip HideClip = Clip.Build(Hide, 0.15f, clip => clip.ShrinkAway(0.15f));

    /// <summary>
    /// Follows the hide clip and keeps the bubble at alpha 0 until it is shown again.
    /// </summary>
    private static readonly Clip HiddenClip = Clip.Build("Hidden", 0, clip => clip.Animate("", Property.Alpha, new Keyframe(0, 0)));

    /// <summary>
    /// Begins and ends at scale 1, so the loop doesn't jump; the last 0.4 seconds are a rest.
    /// </summary>
    private static readonly Clip TapClip = Clip.Build(Tap, 1.1f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.3f, 1.1f, Ease.InOutSine), new(0.45f, 0.9f, Ease.InQuad), new(0.7f, 1, Ease.OutQuad),
            new(1.1f, 1)), loops: true);

    /// <summary>
    /// Two dips, at 0.42 and 0.7 seconds, then a longer rest to tell the pairs apart.
    /// </summary>
    private static readonly Clip DoubleTapClip = Clip.Build(DoubleTap, 1.5f, clip => clip
        .Animate(
            "", Property.Scale, new(0, 1), new(0.3f, 1.1f, Ease.InOutSine), new(0.42f, 0.9f, Ease.InQuad), new(0.58f, 1.06f, Ease.OutQuad),
            new(0.7f, 0.9f, Ease.InQuad), new(0.95f, 1, Ease.OutQuad), new(1.5f, 1)), loops: true);

    public static StateGraph CreateBubbleGraph()
    {
        var graph = new StateGraph();
        graph.Add(HiddenClip.Name, HiddenClip);
        graph.Add(Show, ShowClip).Then(Idle);
        graph.Add(Idle);
        graph.Add(Hide, HideClip).Then(HiddenClip.Name);
        return graph;
    }

    /// <summary>For whatever taps.</summary>
    public static StateGraph CreatePointerGraph()
    {
        var graph = new StateGraph();
        // Has no clip: playing it ends a looping tap, as before a drag.
        graph.Add(Idle);
        graph.Add(Tap, TapClip);
        graph.Add(DoubleTap, DoubleTapClip);
        return graph;
    }
}
