using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Shows a sprite on the plane of its object, with the sprite's pivot on the object's place.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? _sprite;
    private bool _flipX;

    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }
    public bool FlipX { get => _flipX; set => Change(ref _flipX, value); }

    public override Bounds Bounds
    {
        get
        {
            var place = Transform.Position;
            if (_sprite == null) return new(place, place);
            var area = _sprite.Area;
            var bounds = new Bounds(Corner(area.X, area.Y), Corner(area.X, area.Y));
            return bounds.With(Corner(area.XMax, area.Y)).With(Corner(area.X, area.YMax)).With(Corner(area.XMax, area.YMax));
        }
    }

    /// <summary>Shows a sprite of an atlas that may still be on its way: nothing is drawn until it has arrived.</summary>
    public void ShowLate(string atlas, string sprite)
    {
        Sprite = null;
        LateAtlases.Request(atlas, found =>
        {
            if (this.IsAlive()) Sprite = found?.Get(sprite);
        });
    }

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        if (_sprite == null) return PlaneBox.Empty;
        ref readonly var world = ref Transform.WorldMatrix;
        var xAxis = plane.Direction(new Vector3(world.M11, world.M12, world.M13));
        var yAxis = plane.Direction(new Vector3(world.M21, world.M22, world.M23));
        quad.Set(_sprite, plane.Place(world.Translation), _flipX ? -xAxis : xAxis, yAxis);
        quad.SetLook(Material, Tint);
        return quad.Box();
    }

    private Vector3 Corner(float x, float y) => Transform.ToWorld(new Vector3(_flipX ? -x : x, y, 0));
}
