using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Table;

/// <summary>
/// Orders, trunk and card hang before the board, and who holds bread carries it to whoever wants it. So what is held beside
/// the cells is drawn once more before them, until it has slid back.
/// </summary>
public sealed class HeldThing : Component
{
    /// <summary>In cells, from the middles of the outer ones: so far out a thing still lies on the table alone.</summary>
    private const float Rim = 0.2f;

    private Image _picture = null!; // set by Build
    private TileElement? _thing;

    internal void Build(Builder b)
    {
        _picture = b.Picture(this, null, MergeTableScene.PixelsPerCell).CenteredAt(Align.MiddleCenter).Named("HeldPicture");
        _picture.Object.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        _thing = TileElement.CurrentlyDraggingTile ?? _thing;
        if (!_thing.IsAlive() || !IsBesideCells(_thing)) _thing = null; // or the next one in its cell would fly in front of everything
        var renderer = _thing?.Object.GetBelow<TileAnimationView>()?.MainRenderer;
        var isShown = renderer?.Sprite != null;
        if (_picture.Object.ActiveSelf != isShown) _picture.Object.SetActive(isShown);
        if (renderer?.Sprite is { } sprite) Copy(renderer, sprite);
    }

    private static bool IsBesideCells(TileElement thing)
    {
        var cells = thing.TileMap.GetBoardValuesList();
        var (first, last, place) = (cells[0].Transform.Position, cells[^1].Transform.Position, thing.Transform.Position);
        return place.X < first.X - Rim || place.X > last.X + Rim || place.Y < first.Y - Rim || place.Y > last.Y + Rim;
    }

    private void Copy(SpriteRenderer renderer, Sprite sprite)
    {
        if (_picture.Sprite != sprite)
        {
            _picture.Sprite = sprite;
            _picture.Sized(sprite.Area.Width * MergeTableScene.PixelsPerCell, sprite.Area.Height * MergeTableScene.PixelsPerCell);
        }

        ref readonly var world = ref renderer.Transform.WorldMatrix;
        var (right, up) = (new Vector2(world.M11, world.M12), new Vector2(world.M21, world.M22));
        var middle = sprite.Area.Center;
        var place = _thing!.TileMap.Camera.WorldToScreen(Vector3.Transform(new(middle.X, middle.Y, 0), world));
        _picture.Color = renderer.Tint;
        _picture.Transform.Position = new(place.X, place.Y, 0);
        _picture.Transform.LocalScale = new(right.Length(), up.Length(), 1);
        _picture.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(right.Y, right.X));
    }
}
