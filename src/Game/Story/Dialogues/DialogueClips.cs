/*
 * Builds the state graph that DialogueLayout gives to the dialogue's animator. Show raises the
 * panel and fades in the shade, then leads to Shown; Hide does the reverse and leads nowhere. Both
 * clips report their end to DialogueUI by method name.
 */
namespace BrindleCove.Game.Story.Dialogues;

/// <summary>How the panel of a dialogue comes and goes.</summary>
internal static class DialogueClips
{
    public const string Show = "Show";
    public const string Hide = "Hide";

    private const string Shown = "Shown";
    /// <summary>
    /// This and Shade must match the names that DialogueLayout.Build gives those objects.
    /// </summary>
    private const string Panel = "Panel";
    private const string Shade = "Shade";
    /// <summary>
    /// More than the 258 that the panel's height and the gap below it add up to.
    /// </summary>
    private const float Way = -320;

    private static readonly Clip ShowClip = Clip.Build(Show, 0.35f, clip => clip
        .Animate(Panel, Property.Y, new(0, Way), new(0.35f, 0, Ease.OutBack))
        .Animate(Shade, Property.Alpha, new(0, 0), new(0.3f, 1, Ease.OutQuad))
        .Event(0.35f, nameof(DialogueUI.OnShowUIComplete)));

    private static readonly Clip HideClip = Clip.Build(Hide, 0.3f, clip => clip
        .Animate(Panel, Property.Y, new(0, 0), new(0.25f, Way, Ease.InQuad))
        .Animate(Shade, Property.Alpha, new(0, 1), new(0.3f, 0, Ease.InQuad))
        .Event(0.3f, nameof(DialogueUI.OnHideUIComplete)));

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Shown);
        graph.Add(Show, ShowClip).Then(Shown);
        graph.Add(Hide, HideClip);
        return graph;
    }
}
