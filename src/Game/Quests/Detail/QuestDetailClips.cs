/*
 * Defines the seal's states and the clips they play. Unsealed keeps it invisible, Finish stamps it
 * down and leads on to Finished, which has no clip of its own.
 */
namespace BrindleCove.Game.Quests.Detail;

/// <summary>How the seal comes down on a finished quest.</summary>
internal static class QuestDetailClips
{
    public const string Unsealed = "Unsealed";
    public const string Finish = "Finish";
    public const string Finished = "Finished";

    private static readonly Clip UnsealedClip = Clip.Build(Unsealed, 0, clip => clip.Animate("", Property.Alpha, new Keyframe(0, 0)));

    /// <summary>
    /// The scale drops from 2.2 to 0.9 at 0.22 s, springs to 1.06 and rests at 1 from 0.5 s on.
    /// </summary>
    private static readonly Clip FinishClip = Clip.Build(Finish, 1.3f, clip => clip
        .Animate("", Property.Alpha, new(0, 0), new(0.12f, 1))
        .Animate("", Property.Scale, new(0, 2.2f), new(0.22f, 0.9f, Ease.InQuad), new(0.36f, 1.06f, Ease.OutQuad),
            new(0.5f, 1, Ease.InOutSine))
        .Animate("", Property.Rotation, new(0, 24), new(0.22f, -4, Ease.InQuad), new(0.4f, 0, Ease.OutQuad)));

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Unsealed, UnsealedClip);
        graph.Add(Finish, FinishClip).Then(Finished);
        graph.Add(Finished);
        return graph;
    }
}
