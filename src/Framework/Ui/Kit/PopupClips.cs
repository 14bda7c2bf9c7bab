/*
 * Builds the state graph for windows from two shared clips, each filed under its own name beside
 * an idle state without a clip.
 */
namespace BrindleCove.Framework.Ui.Kit;

/// <summary>How windows come and go.</summary>
internal static class PopupClips
{
    /// <summary>
    /// Overshoots to 1.03 at 0.16 s, then settles at 1.
    /// </summary>
    private static readonly Clip Enter = Clip.Build("Popup_Enter", 0.25f, clip => clip
        .Animate("", Property.Scale, new(0, 0.8f), new(0.16f, 1.03f, Ease.OutQuad), new(0.25f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.1f, 1, Ease.OutQuad)));

    /// <summary>
    /// Starts at the scale and alpha where Enter ends, so an open window doesn't jump.
    /// </summary>
    private static readonly Clip Exit = Clip.Build("Popup_Exit", 0.15f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.15f, 0.85f, Ease.InQuad))
        .Animate("", Property.Alpha, new(0, 1), new(0.15f, 0, Ease.InQuad)));

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add("Idle");
        graph.Add(Enter.Name, Enter);
        graph.Add(Exit.Name, Exit);
        return graph;
    }
}
