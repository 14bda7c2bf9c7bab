using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Finds a place for somebody who speaks, where they cover the least of what they speak about.</summary>
internal static class SpeechRoom
{
    /// <summary>What is pointed at counts so much more than the rest of its window.</summary>
    private const float Importance = 1000;

    /// <summary>And what the window may still show so much less.</summary>
    private const float Chance = 0.1f;

    /// <summary>Distances from the middle of an edge of the screen. The outer ones lie beyond the sides of a narrow window.</summary>
    private static readonly (bool IsTop, Vector2 Place)[] UsualPlaces =
    [
        (false, new(0, 80)), (true, new(0, -230)), (false, new(-560, 80)), (true, new(-560, -230)), (false, new(520, 80)),
        (true, new(520, -230)),
    ];

    /// <summary>Where these are taken, any other will do.</summary>
    private const float Step = 30;

    /// <summary>Between the bubble and the edges of the screen.</summary>
    private const float SideMargin = 16;
    private const float Margin = 14;

    private static readonly Rect Paper = TutorialBubbleController.Paper, Face = TutorialBubbleController.Face;

    /// <summary>The least distances of its place from the edges.</summary>
    private static readonly float Left = SideMargin - Face.X, Right = SideMargin + Paper.XMax, Below = Margin - Paper.Y,
        Above = Margin + Face.YMax;

    /// <summary>The first of equals is chosen.</summary>
    /// <param name="canvas">Its size.</param>
    /// <param name="goals">What is pointed at, in pixels.</param>
    /// <param name="window">Its pieces should stay in sight, too; none: no window is open.</param>
    /// <param name="sights">What else they should leave in sight, in pixels.</param>
    public static (bool IsTop, Vector2 Place) Find(Vector2 canvas, IReadOnlyList<Rect> goals, SceneObject? window,
        IReadOnlyList<Rect> sights)
    {
        var things =
            new CoveredThings([.. goals.Select(goal => (goal, Importance)), .. sights.Select(sight => (sight, 1f)), .. PiecesOf(window)],
            [Paper, Face], Screen.Size / canvas);
        var (best, least) = (UsualPlaces[0], float.MaxValue);
        foreach (var place in UsualPlaces)
        {
            var (x, y) = ((canvas.X / 2) + place.Place.X, (place.IsTop ? canvas.Y : 0) + place.Place.Y);
            if (x >= Left && x <= canvas.X - Right) Try(place, things.WidthsAt(x), things.HeightsAt(y));
        }

        if (least <= 0) return best;

        var columns = new List<(float X, float[] Widths)>();
        for (var x = Left; x <= canvas.X - Right; x += Step) columns.Add((x, things.WidthsAt(x)));
        for (var y = Below; y <= canvas.Y - Above; y += Step)
        {
            var heights = things.HeightsAt(y);
            foreach (var (x, widths) in columns) Try((false, new(x - (canvas.X / 2), y)), widths, heights);
        }

        return best;

        void Try((bool IsTop, Vector2 Place) place, float[] widths, float[] heights)
        {
            var covered = CoveredThings.Area(widths, heights);
            if (covered < least) (best, least) = (place, covered);
        }
    }

    private static IEnumerable<(Rect Place, float Weight)> PiecesOf(SceneObject? window)
    {
        var pieces = new List<Graphic>();
        window?.GetAll(pieces, below: true, inactive: true);
        return pieces.Select(piece =>
            (Place: UIUtils.GetWorldRect(piece.RectTransform), Weight: piece.Object.ActiveInHierarchy ? 1 : Chance))
            .Where(piece => piece.Place.Size.X < Screen.Size.X);
    }
}
