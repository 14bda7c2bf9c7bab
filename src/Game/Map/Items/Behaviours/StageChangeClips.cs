/*
 * Gives a look its own state graph and the behaviour that reports on it. AddTo sets up the
 * StatePlayer, whose graph is built around the two clips that all looks share. Show runs on into
 * Idle, while Hide has no state after it.
 */
namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>How a look gives way, and how the next one arrives.</summary>
internal static class StageChangeClips
{
    public const string Idle = "Idle";
    public const string Show = "RestorableShow";
    public const string Hide = "RestorableHide";

    // It is shaken by hammers, then gives way.
    private static readonly Clip HideClip = Clip.Build(Hide, 0.6f, clip => clip
        .Animate("", Property.Rotation, new(0, 0), new(0.08f, 2, Ease.OutSine), new(0.2f, -2, Ease.InOutSine),
            new(0.32f, 2, Ease.InOutSine),
            new(0.44f, 0, Ease.InOutSine))
        .Animate("", Property.ScaleY, new(0, 1), new(0.44f, 1), new(0.6f, 0.82f, Ease.InQuad))
        .Animate("", Property.ScaleX, new(0, 1), new(0.44f, 1), new(0.6f, 1.05f, Ease.InQuad)));

    /// <summary>
    /// The height starts at 0.7, overshoots to 1.12 at 0.2 and settles at 1, while the width starts
    /// at 1.08. Both end at 1, so no scaling is left over.
    /// </summary>
    private static readonly Clip ShowClip = Clip.Build(Show, 0.7f, clip => clip
        .Animate("", Property.ScaleY, new(0, 0.7f), new(0.2f, 1.12f, Ease.OutQuad), new(0.4f, 0.95f, Ease.InOutSine),
            new(0.56f, 1.02f, Ease.InOutSine),
            new(0.7f, 1, Ease.InOutSine))
        .Animate("", Property.ScaleX, new(0, 1.08f), new(0.2f, 0.95f, Ease.OutQuad), new(0.4f, 1.03f, Ease.InOutSine),
            new(0.7f, 1, Ease.InOutSine)));

    /// <summary>For each look of an item that changes.</summary>
    public static void AddTo(SceneObject look)
    {
        look.Add<StatePlayer>().Graph = CreateGraph();
        // Added after the player, because its OnCreate throws when the object has no StatePlayer.
        look.Add<StageChangeItemAnimationBehaviour>();
    }

    private static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Idle);
        graph.Add(Show, ShowClip).Then(Idle);
        graph.Add(Hide, HideClip);
        return graph;
    }
}
