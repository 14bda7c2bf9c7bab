using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Finds a place for somebody who speaks, where he covers the least of what he speaks about.</summary>
internal static class SpeechRoom
{
    /// <summary>What is pointed at counts so much more than the rest of its window.</summary>
    private const float Importance = 1000;

    /// <summary>And what the window may still show so much less.</summary>
    private const float Chance = 0.1f;

    /// <summary>The paper and the speaker's face, round the place of the bubble.</summary>
    private static readonly Rect[] Bubble = [new(-400, -84, 800, 168), new(-426, -75, 300, 318)];

    /// <summary>Distances from the middle of an edge of the screen.</summary>
    private static readonly (bool IsTop, Vector2 Place)[] UsualPlaces =
    [
        (false, new(0, 140)), (true, new(0, -330)), (false, new(-500, 140)), (true, new(-500, -330)), (false, new(520, 140)), (true, new(520, -330)),
    ];

    /// <summary>Where these are taken, any other will do: between the least distances from the left, right, lower and upper edge.</summary>
    private const float Step = 30;
    private const float Left = 460;
    private const float Right = 434;
    private const float Below = 110;
    private const float Above = 251;

    /// <summary>The first of equals is chosen.</summary>
    /// <param name="canvas">Its size.</param>
    /// <param name="goals">What is pointed at, in pixels.</param>
    /// <param name="window">What belongs to it.</param>
    /// <param name="sights">What else he should leave in sight, in pixels.</param>
    public static (bool IsTop, Vector2 Place) Find(Vector2 canvas, IReadOnlyList<Rect> goals, SceneObject? window, IReadOnlyList<Rect> sights)
    {
        var pieces = new List<Graphic>();
        window?.GetAll(pieces, below: true, inactive: true);
        var shown = pieces.ConvertAll(piece => (Place: UIUtils.GetWorldRect(piece.RectTransform), Weight: piece.Object.ActiveInHierarchy ? 1 : Chance))
            .FindAll(piece => piece.Place.Size.X < Screen.Size.X);
        return UsualPlaces.Concat(OtherPlaces(canvas)).MinBy(place =>
        {
            var middle = new Vector2(canvas.X / 2, place.IsTop ? canvas.Y : 0) + place.Place;
            return Bubble.Sum(part =>
            {
                var (corner, size) = ((middle + part.Position) / canvas * Screen.Size, part.Size / canvas * Screen.Size);
                var covered = new Rect(corner.X, corner.Y, size.X, size.Y);
                return (Importance * goals.Sum(goal => Common(goal, covered))) + sights.Sum(sight => Common(sight, covered)) + shown.Sum(piece => piece.Weight * Common(piece.Place, covered));
            });
        });
    }

    private static IEnumerable<(bool IsTop, Vector2 Place)> OtherPlaces(Vector2 canvas)
    {
        for (var y = Below; y <= canvas.Y - Above; y += Step)
        {
            for (var x = Left; x <= canvas.X - Right; x += Step) yield return (false, new(x - (canvas.X / 2), y));
        }
    }

    private static float Common(Rect a, Rect b) =>
        Math.Max(0, Math.Min(a.XMax, b.XMax) - Math.Max(a.X, b.X)) * Math.Max(0, Math.Min(a.YMax, b.YMax) - Math.Max(a.Y, b.Y));
}
