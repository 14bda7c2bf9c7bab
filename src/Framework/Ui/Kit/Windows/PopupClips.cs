/*
 * Builds three pairs of enter and exit clips and wraps one pair at a time in a state graph. Both
 * clips of a pair take their names from PopupManager, so the graphs have the same states and
 * differ only in how they move. The clips are static and shared, while each call makes a new
 * graph.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>How windows come and go.</summary>
internal static class PopupClips
{
    /// <summary>
    /// Scale goes from 0.8 past full size to 1.03 at 0.16 s and settles at 1 by 0.25 s. Alpha is
    /// full at 0.1 s already, so the overshoot is seen clearly.
    /// </summary>
    private static readonly Clip Enter = Clip.Build(PopupManager.EnterState, 0.25f, clip => clip
        .Animate("", Property.Scale, new(0, 0.8f), new(0.16f, 1.03f, Ease.OutQuad), new(0.25f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.1f, 1, Ease.OutQuad)));

    private static readonly Clip Exit = Clip.Build(PopupManager.ExitState, 0.15f, clip => clip.ShrinkAway(0.15f));

    private static readonly Clip FadeIn =
        Clip.Build(PopupManager.EnterState, 0.25f, clip => clip.Animate("", Property.Alpha, new(0, 0), new(0.25f, 1, Ease.OutQuad)));
    private static readonly Clip FadeOut =
        Clip.Build(PopupManager.ExitState, 0.2f, clip => clip.Animate("", Property.Alpha, new(0, 1), new(0.2f, 0, Ease.InQuad)));

    private static readonly Clip GrowOut = Clip.Build(PopupManager.EnterState, 0.45f, clip => clip
        .Animate("", Property.Scale, new(0, 0.1f), new(0.33f, 1.03f, Ease.OutQuad), new(0.45f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.15f, 1, Ease.OutQuad)));
    /// <summary>
    /// Alpha stays at 1 until 0.25 s and only then falls, so the shrinking is seen before the
    /// window fades out at a twentieth of its size.
    /// </summary>
    private static readonly Clip ShrinkBack = Clip.Build(PopupManager.ExitState, 0.4f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.4f, 0.05f, Ease.InQuad))
        .Animate("", Property.Alpha, new(0, 1), new(0.25f, 1), new(0.4f, 0, Ease.InQuad)));

    public static StateGraph CreateGraph() => CreateGraph(Enter, Exit);

    /// <summary>For what covers the screen: it keeps its size.</summary>
    public static StateGraph CreateFadeGraph() => CreateGraph(FadeIn, FadeOut);

    /// <summary>For what comes out of its pivot and goes back into it.</summary>
    public static StateGraph CreateCardGraph() => CreateGraph(GrowOut, ShrinkBack);

    private static StateGraph CreateGraph(Clip enter, Clip exit)
    {
        var graph = new StateGraph();
        graph.Add("Idle");
        graph.Add(enter.Name, enter);
        graph.Add(exit.Name, exit);
        return graph;
    }
}
