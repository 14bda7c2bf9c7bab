using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// Where a bubble hangs: over its item and off people's faces, or below it, but whole and below the counters. It leaves the screen when the
/// middle of its item does, at a side or above, or its tip below, and when fog covers all of it. All places are counted from the middle of
/// the canvas.
/// </summary>
public sealed class BubblePlaces
{
    private const float ToEdge = 24;
    private const float TailHeight = BubbleFace.TailHeight;
    private const float HighestLift = 70;

    /// <summary>So much of an item's tip may disappear behind its bubble.</summary>
    private const float Overlap = 30;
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
    public Vector2 Find(MapItem item, Vector2 canvas, Vector2 bubble)
    {
        var top = PlaceOf(item.GetUIAnchorPosition(), canvas);
        if (!IsSeen(item, canvas, top)) return BesideScreen(canvas, top);

        var place = new Vector2(KeepInside(top.X, canvas, bubble), top.Y);
        return place with { Y = Math.Min(place.Y + LiftOverFaces(place, canvas, bubble), HighestIn(canvas, bubble)) };
    }

    /// <summary>
    /// Where its tail points up at the item: near the upper edge of the screen a bubble over the item would come down on it, or hang below
    /// it and point away. None, if it hangs well above the item or has no room below.
    /// </summary>
    /// <inheritdoc cref="Find"/>
    /// <param name="isBetter">The bubble would rather hang there, see <see cref="CoversBuilding"/>.</param>
    public Vector2? FindBelow(MapItem item, Vector2 canvas, Vector2 bubble, bool isBetter)
    {
        var top = PlaceOf(item.GetUIAnchorPosition(), canvas);
        if (!isBetter && top.Y <= HighestIn(canvas, bubble) + Overlap && !IsTopInFog(item)) return null;
        var foot = FootOf(item, canvas);
        var place = new Vector2(KeepInside(foot.X, canvas, bubble), Math.Min(foot.Y, (canvas.Y / 2) - BelowCounters.CountersHeight));
        return place.Y - TailHeight - bubble.Y > -canvas.Y / 2 && IsSeen(item, canvas, top) ? place : null;
    }

    /// <summary>
    /// Over its item the bubble would lie on a building behind it, and catch the touches that are meant for that. Below it there is none.
    /// </summary>
    public bool CoversBuilding(MapItem item, Vector2 canvas, Vector2 bubble) =>
        IsBuildingIn(AreaOver(PlaceOf(item.GetUIAnchorPosition(), canvas), bubble), item, canvas)
        && !IsBuildingIn(AreaOver(FootOf(item, canvas) - new Vector2(0, bubble.Y + (2 * TailHeight)), bubble), item, canvas);

    private static Rect AreaOver(Vector2 tail, Vector2 bubble) => new(tail.X - (bubble.X / 2), tail.Y + TailHeight, bubble.X, bubble.Y);

    private bool IsBuildingIn(Rect area, MapItem besides, Vector2 canvas) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems().Exists(other =>
            other != besides && other.Definition.ItemType.IsBuilding()
                && area.Contains(PlaceOf(other.GetRectCenterWorldPosition(), canvas))) == true;

    private Vector2 FootOf(MapItem item, Vector2 canvas) => PlaceOf(CellPlaces.FootOf(item.Definition.Rect), canvas);

    private static float HighestIn(Vector2 canvas, Vector2 bubble) => (canvas.Y / 2) - BelowCounters.CountersHeight - TailHeight - bubble.Y;

    private static float KeepInside(float x, Vector2 canvas, Vector2 bubble)
    {
        var side = Math.Max(0, (canvas.X / 2) - ToEdge - (bubble.X / 2));
        return Math.Clamp(x, -side, side);
    }

    private bool IsSeen(MapItem item, Vector2 canvas, Vector2 top)
    {
        var (middle, edge) = (PlaceOf(item.GetRectCenterWorldPosition(), canvas), canvas / 2);
        return MathF.Abs(middle.X) <= edge.X && middle.Y <= edge.Y && top.Y >= -edge.Y && !IsInFog(item.Definition.Rect);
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

    /// <summary>Over a crown in the clouds it would belong to nothing that is seen.</summary>
    private bool IsTopInFog(MapItem item)
    {
        var camera = _cameraController.GetCamera();
        var behind = camera.OnGround(camera.WorldToScreen(item.GetUIAnchorPosition()));
        return _mapLoadManager.GetActiveMap() is { } map && _cloudManager.IsCovered(map.MapItemsController.Tilemap.WorldToCell(behind));
    }

    private Vector2 PlaceOf(Vector3 position, Vector2 canvas) =>
        UIUtils.WorldToCanvasPointAnchoredCenter(position, _cameraController.GetCamera(), canvas);

    /// <summary>A price without its item would be half a riddle.</summary>
    private static Vector2 BesideScreen(Vector2 canvas, Vector2 top) => top + new Vector2(top.X < 0 ? -canvas.X : canvas.X, 0);
}
