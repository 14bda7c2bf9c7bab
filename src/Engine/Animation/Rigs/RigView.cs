namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>One side of a figure, as it was drawn or mirrored.</summary>
internal readonly record struct RigView(RigShape.View Shape, bool IsMirrored, float TurnShare)
{
    // On the screen, 45 degrees point away from the viewer and 225 towards them. There limbs swing to and from them, and
    // little of their turn is seen. Mirroring turns one side of that line into the other.
    private const float Away = 45;
    private const float Towards = 225;
    private const float TurnSeenFromThere = 1 / 3f;

    public static RigView Nearest(RigShape.View[] views, float heading)
    {
        var (nearest, isMirrored, distance) = (views[0], false, float.PositiveInfinity);
        foreach (var view in views)
        {
            var asDrawn = Distance(view.Heading, heading);
            var mirrored = Distance((2 * Away) - view.Heading, heading);
            if (asDrawn < distance) (nearest, isMirrored, distance) = (view, false, asDrawn);
            if (mirrored < distance) (nearest, isMirrored, distance) = (view, true, mirrored);
        }

        var isSeenAlong = views.Length > 1 && nearest.Heading is Away or Towards;
        return new(nearest, isMirrored, isSeenAlong ? TurnSeenFromThere : 1);
    }

    private static float Distance(float from, float to) => MathF.Abs(MathF.IEEERemainder(from - to, 360));
}
