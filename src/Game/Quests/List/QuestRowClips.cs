/*
 * Defines the animations of a quest row and joins them in a state graph, which QuestListTemplates
 * gives to the row's StatePlayer. The path "" means the object that holds the player, "Glow" its
 * child of that name. Times are in seconds from the start of a clip, and a clip's length matches
 * its last key. Apart from Idle itself, each state leads back to Idle.
 */
namespace BrindleCove.Game.Quests.List;

/// <summary>How a row comes, calls, celebrates and goes.</summary>
internal static class QuestRowClips
{
    public const string Idle = "Idle";
    public const string New = "New";
    public const string NewNoFlare = "NewNoFlare";
    public const string Progress = "Progress";
    public const string Ready = "Ready";
    public const string Finish = "Finish";

    /// <summary>
    /// Beyond the 386 of a row and the 40 that the mask shows past the edge, 426 together, so
    /// nothing of the row peeps in.
    /// </summary>
    private const float Outside = -440;

    /// <summary>
    /// The single key holds the glow at 0; the template creates it with an alpha of 1.
    /// </summary>
    private static readonly Clip IdleClip = Clip.Build(Idle, 0, clip => clip.Animate("Glow", Property.Alpha, new Keyframe(0, 0)));

    /// <summary>
    /// The row slides 14 too far and settles at 0.55. Scale is held at 1 until then, so that it
    /// swells only after it has arrived, while the glow flares.
    /// </summary>
    private static readonly Clip NewClip = Clip.Build(New, 0.95f, clip => clip
        .Animate("", Property.X, new(0, Outside), new(0.4f, 14, Ease.OutQuad), new(0.55f, 0, Ease.InOutSine))
        .Animate("", Property.Scale, new(0, 1), new(0.55f, 1), new(0.7f, 1.08f, Ease.OutQuad), new(0.95f, 1, Ease.InOutSine))
        .Animate("Glow", Property.Alpha, new(0, 0), new(0.5f, 0), new(0.68f, 1, Ease.OutQuad), new(0.95f, 0, Ease.InQuad)));

    /// <summary>
    /// The same slide as in NewClip, but it ends at 0.55 since no swelling follows.
    /// </summary>
    private static readonly Clip NewNoFlareClip = Clip.Build(NewNoFlare, 0.55f, clip => clip
        .Animate("", Property.X, new(0, Outside), new(0.4f, 14, Ease.OutQuad), new(0.55f, 0, Ease.InOutSine))
        .Animate("Glow", Property.Alpha, new Keyframe(0, 0)));

    private static readonly Clip ProgressClip = Clip.Build(Progress, 0.4f, clip => clip
        .Animate("Glow", Property.Alpha, new Keyframe(0, 0))
        .Animate("", Property.Scale, new(0, 1), new(0.12f, 1.07f, Ease.OutQuad), new(0.28f, 0.98f, Ease.InOutSine),
            new(0.4f, 1, Ease.InOutSine)));

    /// <summary>
    /// The rocking is over at 0.65; the glow stays full until 0.8 and fades by 1.2.
    /// </summary>
    private static readonly Clip ReadyClip = Clip.Build(Ready, 1.2f, clip => clip
        .Animate("", Property.Rotation, new(0, 0), new(0.1f, 2, Ease.OutSine), new(0.3f, -2, Ease.InOutSine), new(0.5f, 2, Ease.InOutSine),
            new(0.65f, 0, Ease.InOutSine))
        .Animate("Glow", Property.Alpha, new(0, 0), new(0.3f, 1, Ease.OutQuad), new(0.8f, 1), new(1.2f, 0, Ease.InQuad)));

    // It rejoices while the rewards take off, then makes room.
    private static readonly Clip FinishClip = Clip.Build(Finish, 1.9f, clip => clip
        .Animate("", Property.Scale, new(0, 1), new(0.15f, 1.14f, Ease.OutQuad), new(0.35f, 0.97f, Ease.InOutSine),
            new(0.5f, 1, Ease.InOutSine))
        .Animate("", Property.X, new(0, 0), new(1.45f, 0), new(1.55f, 16, Ease.OutSine), new(1.9f, Outside, Ease.InQuad))
        .Animate("Glow", Property.Alpha, new(0, 0), new(0.15f, 1, Ease.OutQuad), new(1.1f, 1), new(1.4f, 0, Ease.InQuad)));

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Idle, IdleClip);
        // Clips are added under their own names, so the constants above serve as state names, too.
        foreach (var clip in (Clip[])[NewClip, NewNoFlareClip, ProgressClip, ReadyClip, FinishClip]) graph.Add(clip.Name, clip).Then(Idle);
        return graph;
    }
}
