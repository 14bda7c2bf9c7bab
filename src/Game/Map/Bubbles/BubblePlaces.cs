using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// Where a bubble hangs: over its item, but whole, below the counters and off people's faces, as long as anything of the item is
/// seen. All places are counted from the middle of the canvas.
/// </summary>
public sealed class BubblePlaces
{
    private const float ToEdge = 24;
    private const float TailHeight = 22;
    private const float HighestLift = 70;
    private const float ToFace = 8;

    /// <summary>The part of a person's height that must stay free.</summary>
    private const float Face = 0.45f;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <param name="item">What the bubble speaks of.</param>
    /// <param name="canvas">Its size.</param>
    /// <param name="bubble">The size without the tail.</param>
    /// <param name="isLow">See <see cref="CoversBuilding"/>.</param>
    public Vector2 Find(MapItem item, Vector2 canvas, Vector2 bubble, bool isLow = false)
    {
        var (top, foot) = (PlaceOf(item.GetUIAnchorPosition(), canvas), PlaceOf(item.GetRectCenterWorldPosition(), canvas));
        if (isLow) top = foot;
        var edge = canvas / 2;
        var isOutOfView = MathF.Abs(foot.X) > edge.X || foot.Y > edge.Y || top.Y < -edge.Y;
        if (isOutOfView || IsInFog(item.Definition.Rect)) return BesideScreen(canvas, top);

        var side = Math.Max(0, edge.X - ToEdge - (bubble.X / 2));
        var highest = edge.Y - BelowCounters.CountersHeight - TailHeight - bubble.Y;
        var place = new Vector2(Math.Clamp(top.X, -side, side), top.Y);
        return place with { Y = Math.Min(place.Y + LiftOverFaces(place, canvas, bubble), highest) };
    }

    /// <summary>
    /// Over its item the bubble would lie on a building behind it, and catch the touches that are meant for that. Then it hangs before
    /// the item instead.
    /// </summary>
    public bool CoversBuilding(MapItem item, Vector2 canvas, Vector2 bubble)
    {
        var top = PlaceOf(item.GetUIAnchorPosition(), canvas);
        var covered = new Rect(top.X - (bubble.X / 2), top.Y + TailHeight, bubble.X, bubble.Y);
        return _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems().Exists(other =>
            other != item && other.Definition.ItemType.IsBuilding() && covered.Contains(PlaceOf(other.GetRectCenterWorldPosition(), canvas))) == true;
    }

    /// <summary>Grows and shrinks softly while somebody walks by.</summary>
    private float LiftOverFaces(Vector2 place, Vector2 canvas, Vector2 bubble)
    {
        var lift = 0f;
        for (var i = 0; i < _characterManager.Present.Count; i++)
        {
            var character = _characterManager.Present[i];
            var (head, feet) = (PlaceOf(character.GetBubbleAnchor(), canvas), PlaceOf(character.Transform.Position, canvas));
            var face = (head.Y - feet.Y) * Face;
            var covered = head.Y + ToFace - place.Y - TailHeight;
            var above = bubble.Y + face - covered; // who looks out over the bubble needs no room
            var nearness = Math.Clamp(((bubble.X / 2) + face - MathF.Abs(head.X - place.X)) / face, 0, 1);
            lift = Math.Max(lift, Math.Min(covered, above) * nearness);
        }

        return Math.Min(lift, HighestLift);
    }

    private bool IsInFog(RectI rect)
    {
        foreach (var cell in rect)
        {
            if (!_cloudManager.IsVisuallyUnderCloud(cell)) return false;
        }

        return true;
    }

    private Vector2 PlaceOf(Vector3 position, Vector2 canvas) => UIUtils.WorldToCanvasPointAnchoredCenter(position, _cameraController.GetCamera(), canvas);

    /// <summary>A price without its item would be half a riddle.</summary>
    private static Vector2 BesideScreen(Vector2 canvas, Vector2 top) => top + new Vector2(top.X < 0 ? -canvas.X : canvas.X, 0);
}
