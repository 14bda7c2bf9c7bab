using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Finds a place for somebody who speaks, where he covers the least of what he speaks about.</summary>
internal static class SpeechRoom
{
    /// <summary>What is pointed at counts so much more than the rest of its window.</summary>
    private const float Importance = 1000;

    /// <summary>The bubble with its speaker, round its place.</summary>
    private static readonly Rect Bubble = new(-426, -84, 826, 327);

    /// <summary>Distances from the middle of an edge of the screen. The first of equals is chosen.</summary>
    private static readonly (bool IsTop, Vector2 Place)[] Places =
    [
        (false, new(0, 140)), (true, new(0, -330)), (false, new(-500, 140)), (true, new(-500, -330)), (false, new(520, 140)), (true, new(520, -330)),
    ];

    /// <param name="canvas">Its size.</param>
    /// <param name="goals">What is pointed at, in pixels.</param>
    /// <param name="window">What belongs to it.</param>
    public static (bool IsTop, Vector2 Place) Find(Vector2 canvas, IReadOnlyList<Rect> goals, SceneObject? window)
    {
        var pieces = new List<Graphic>();
        window?.GetAll(pieces, below: true);
        var shown = pieces.ConvertAll(piece => UIUtils.GetWorldRect(piece.RectTransform)).FindAll(piece => piece.Size.X < Screen.Size.X);
        return Places.MinBy(place =>
        {
            var middle = new Vector2(canvas.X / 2, place.IsTop ? canvas.Y : 0) + place.Place;
            var (corner, size) = ((middle + Bubble.Position) / canvas * Screen.Size, Bubble.Size / canvas * Screen.Size);
            var bubble = new Rect(corner.X, corner.Y, size.X, size.Y);
            return (Importance * goals.Sum(goal => Common(goal, bubble))) + shown.Sum(piece => Common(piece, bubble));
        });
    }

    private static float Common(Rect a, Rect b) =>
        Math.Max(0, Math.Min(a.XMax, b.XMax) - Math.Max(a.X, b.X)) * Math.Max(0, Math.Min(a.YMax, b.YMax) - Math.Max(a.Y, b.Y));
}
