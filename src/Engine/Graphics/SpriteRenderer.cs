/*
 * Draws one sprite as a flat quad, or as several when the sprite has parts. Changing the sprite or
 * the flip goes through Change, which has the painter note this renderer for another look. PlaceOn
 * then turns the object's world matrix into axes on the view plane and fills the quad; with parts
 * it also fills an array of its own, which Draw hands to the batch. So PlaceOn must have run
 * before Draw.
 */
using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Shows a sprite on the plane of its object, with the sprite's pivot on the object's place.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? _sprite;
    private bool _flipX;
    private int _choices; // how often somebody has chosen a sprite

    /// <summary>Itself and its parts, if it has any.</summary>
    private PaintedQuad[] _painted = [];

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            // Counted even if the value stays the same, so that setting null again still cancels a
            // pending ShowLate.
            _choices++;
            Change(ref _sprite, value);
        }
    }

    public bool FlipX { get => _flipX; set => Change(ref _flipX, value); }

    public override Bounds Bounds
    {
        get
        {
            var place = Transform.Position;
            if (_sprite == null) return new(place, place);
            var area = _sprite.Area;
            // All four corners are needed, as the object may be turned.
            var bounds = new Bounds(Corner(area.X, area.Y), Corner(area.X, area.Y));
            return bounds.With(Corner(area.XMax, area.Y)).With(Corner(area.X, area.YMax)).With(Corner(area.XMax, area.YMax));
        }
    }

    /// <summary>
    /// Shows a sprite of an atlas that may still be on its way: nothing is drawn until it has arrived, or another sprite is chosen.
    /// </summary>
    public void ShowLate(string atlas, string sprite)
    {
        Sprite = null;
        // Read after the line above, which has itself raised the count; earlier requests no longer
        // match.
        var choice = _choices;
        LateAtlases.Request(atlas, found =>
        {
            if (this.IsAlive() && choice == _choices) Sprite = found?.Get(sprite);
        });
    }

    internal override bool DrawsItself => _sprite is { Parts.Count: > 0 };

    internal override bool ShowsAt(Vector3 point)
    {
        if (_sprite is not { Painted: { } painted } sprite) return true;
        var place = Transform.ToLocal(point);
        var x = _flipX ? -place.X : place.X;
        // From units around the pivot, y upwards, to pixels from the upper left. With an Area from
        // (-0.5, 0) to (0.5, 0.5) and 100 pixels per unit, (0, 0.5) becomes (50, 0).
        return painted.Has(new Vector2(x - sprite.Area.X, sprite.Area.YMax - place.Y) * sprite.PixelsPerUnit);
    }

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        if (_sprite == null) return PlaneBox.Empty;
        ref readonly var world = ref Transform.WorldMatrix;
        // The matrix rows are the object's own x and y axes in the world, scale and turn included.
        var xAxis = plane.Direction(new Vector3(world.M11, world.M12, world.M13));
        var yAxis = plane.Direction(new Vector3(world.M21, world.M22, world.M23));
        // Parts are placed along this axis too, so they are mirrored with the whole.
        if (_flipX) xAxis = -xAxis;
        var place = plane.Place(world.Translation);
        quad.Set(_sprite, place, xAxis, yAxis);
        quad.SetLook(Material, Tint);
        quad.Move(_sprite.Motion);
        return _sprite.Parts.Count == 0 ? quad.Box() : PlaceParts(_sprite.Parts, quad, place, xAxis, yAxis);
    }

    internal override void Draw(Brush brush)
    {
        foreach (ref readonly var quad in _painted.AsSpan()) brush.Batch.Add(quad);
    }

    private PlaneBox PlaceParts(IReadOnlyList<SpritePart> parts, in PaintedQuad whole, Vector2 place, Vector2 xAxis, Vector2 yAxis)
    {
        // The length must fit exactly, because Draw adds every element.
        if (_painted.Length != parts.Count + 1) _painted = new PaintedQuad[parts.Count + 1];
        _painted[0] = whole;
        var box = whole.Box();
        for (var i = 0; i < parts.Count; i++)
        {
            ref var quad = ref _painted[i + 1];
            quad = default;
            var part = parts[i];
            quad.Set(part.Sprite, place + OnPlane(part.Place), OnPlane(part.Right), OnPlane(part.Up));
            quad.SetLook(Material, Tint);
            // With four parts: 0, 0.25, 0.5 and 0.75. Without the cast, whole-number division
            // would give 0 for each.
            quad.Move(part.Sprite.Motion, (float)i / parts.Count);
            box = box.With(quad.Box());
        }

        return box;

        Vector2 OnPlane(Vector2 way) => (xAxis * way.X) + (yAxis * way.Y);
    }

    private Vector3 Corner(float x, float y) => Transform.ToWorld(new Vector3(_flipX ? -x : x, y, 0));
}
