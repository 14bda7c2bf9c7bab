/*
 * Names the animation states of a thing and builds the one graph that plays them. Build runs once,
 * when the class is first used. States added through AddOnce play their clip and lead back to
 * Idle, Depleted and CountDown loop, and Idle and Freeze have no clip. The clips move the part
 * named Container, so a view's template needs a part of that name.
 */
namespace BrindleCove.MergeGame.Looks;

/// <summary>The states of a thing. All views share them.</summary>
public static class TileClips
{
    public const string Idle = "Idle";
    public const string Create = "Create";
    public const string Merge = "Merge";

    /// <summary>Hops out of where it was made and bounces into its cell.</summary>
    public const string Fly = "Fly";
    public const string CompleteQuest = "CompleteQuest";
    public const string Click = "Click";
    public const string Hint = "Hint";
    public const string Freeze = "Freeze";
    public const string Charged = "Charged";
    public const string Depleted = "Depleted";
    public const string Unlock = "Unlock";
    public const string CountDown = "CountDown";
    public const string TimeFinish = "TimeFinish";

    /// <summary>The part of a view that the clips move.</summary>
    public const string Container = "Container";

    /// <summary>Over somebody who sleeps.</summary>
    public static Color AsleepColor { get; } = Color.FromHex("c9cdf2");

    /// <summary>
    /// One graph serves all views, so a change to it while the game runs would reach each of them.
    /// </summary>
    public static StateGraph Graph { get; } = Build();

    private static StateGraph Build()
    {
        var graph = new StateGraph();
        graph.Add(Idle);
        graph.Add(Freeze);
        // A key holds a time in seconds, a value and the easing towards it. Here the size goes
        // from 0.7 past full size to 1.1 at 0.14 s and settles at 1 when the clip ends.
        AddOnce(Create, 0.28f,
            clip => clip.Animate(Container, Property.Scale, new(0, 0.7f), new(0.14f, 1.1f, Ease.OutQuad), new(0.28f, 1, Ease.InOutQuad)));
        AddOnce(Merge, 0.4f,
            clip => clip.Animate(Container, Property.Scale, new(0, 0.6f), new(0.18f, 1.18f, Ease.OutQuad), new(0.4f, 1, Ease.InOutQuad)));
        // Two tracks have to keep step: the thing is 0.7 up at 0.25 s and lands at 0.5 s, and it
        // is flattest, at 0.84, just afterwards at 0.53 s. The small second hop ends at 0.7 s, and
        // the height settles by 0.8 s.
        AddOnce(Fly, 0.8f, clip => clip
            .Animate(Container, Property.Y, new(0, 0), new(0.25f, 0.7f, Ease.OutQuad), new(0.5f, 0, Ease.InQuad),
                new(0.6f, 0.07f, Ease.OutQuad), new(0.7f, 0, Ease.InQuad))
            .Animate(Container, Property.ScaleY, new(0, 1), new(0.48f, 1, Ease.Linear), new(0.53f, 0.84f, Ease.OutQuad),
                new(0.62f, 1.05f, Ease.InOutQuad), new(0.8f, 1, Ease.InOutQuad)));
        // Width and height move against each other, 1.1 by 0.9 and then 0.96 by 1.06, so the thing
        // looks squeezed and not resized.
        AddOnce(Click, 0.26f, clip => clip
            .Animate(Container, Property.ScaleX, new(0, 1), new(0.08f, 1.1f, Ease.OutQuad), new(0.17f, 0.96f, Ease.InOutQuad),
                new(0.26f, 1, Ease.InOutQuad))
            .Animate(Container, Property.ScaleY, new(0, 1), new(0.08f, 0.9f, Ease.OutQuad), new(0.17f, 1.06f, Ease.InOutQuad),
                new(0.26f, 1, Ease.InOutQuad)));
        // Two equal pulses with a rest from 0.8 to 1 s. At 1.8 s the clip fits into the 2 seconds
        // that MergeHintManager allows for a hint.
        AddOnce(Hint, 1.8f, clip => clip.Animate(
            Container, Property.Scale, new(0, 1), new(0.4f, 1.2f, Ease.InOutSine), new(0.8f, 1, Ease.InOutSine), new(1, 1),
            new(1.4f, 1.2f, Ease.InOutSine), new(1.8f, 1, Ease.InOutSine)));
        // Ends enlarged at 1.3, not at 1; Unlock and TimeFinish end enlarged too.
        AddOnce(CompleteQuest, 0.25f, clip => clip.Animate(Container, Property.Scale, new(0, 1), new(0.25f, 1.3f, Ease.OutQuad)));
        AddOnce(Charged, 0.5f,
            clip => clip.Animate(Container, Property.Y, new(0, 0), new(0.2f, 0.16f, Ease.OutQuad), new(0.4f, 0, Ease.InQuad)));
        AddOnce(Unlock, 0.35f, clip => clip
            .Animate(Container, Property.Scale, new(0, 1), new(0.35f, 1.35f, Ease.OutQuad))
            .Animate(Container, Property.Rotation, new(0, 0), new(0.1f, -6, Ease.OutQuad), new(0.2f, 6, Ease.InOutQuad),
                new(0.35f, 0, Ease.InQuad)));
        AddOnce(TimeFinish, 0.16f, clip => clip.Animate(Container, Property.Scale, new(0, 1), new(0.16f, 1.25f, Ease.OutQuad)));
        // The first and last keys are equal, so the loop has no jump where it starts again. It is
        // added directly because it must not lead back to Idle.
        graph.Add(Depleted, Clip.Build(Depleted, 2.4f, clip => clip
            .Animate(Container, Property.ScaleY, new(0, 0.9f), new(1.2f, 0.94f, Ease.InOutSine),
                new(2.4f, 0.9f, Ease.InOutSine)), loops: true));
        // The easings join into one full sine wave of 2 seconds, so speed as well as position
        // match at the seam.
        graph.Add(CountDown, Clip.Build(CountDown, 2, clip => clip
            .Animate(Container, Property.Y, new(0, 0), new(0.5f, 0.032f, Ease.OutSine), new(1.5f, -0.032f, Ease.InOutSine),
                new(2, 0, Ease.InSine)), loops: true));
        return graph;

        void AddOnce(string name, float length, Action<ClipBuilder> build) => graph.Add(name, Clip.Build(name, length, build)).Then(Idle);
    }
}
