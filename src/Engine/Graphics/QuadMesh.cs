using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Many standing pictures drawn as one thing in the order given: the ground, the clouds. They are laid out when
/// something changes and kept until then.
/// </summary>
public sealed class QuadMesh : Renderer
{
    /// <summary>A picture that nothing replaces grows a little while it fades, like a cloud that dissolves.</summary>
    private const float GrowthWhileFading = 0.3f;

    // Kept, and a little larger than needed: fog opens and closes all the time.
    private Quad[] _room = [];
    private int _given;
    private PaintedQuad[] _painted = [];
    private PlaneBox[] _boxes = [];
    private int _count;

    /// <summary>The numbers of those that the last view shows.</summary>
    private int[] _seen = [];
    private int _seenCount;
    private Vector128<float>? _seenFrom;
    private float _transition = 1;

    /// <summary>0 shows the old sprite of every quad, 1 the new one.</summary>
    public float Transition { get => _transition; set => Change(ref _transition, value); }

    public override Bounds Bounds
    {
        get
        {
            var place = Transform.Position;
            var bounds = new Bounds(place, place);
            foreach (ref readonly var quad in Quads)
            {
                var size = (quad.New ?? quad.Old)?.Area.Size.Length() * quad.Scale ?? 0;
                var (center, reach) = (Transform.ToWorld(quad.Position), new Vector3(size));
                bounds = bounds.With(center - reach).With(center + reach);
            }
            return bounds;
        }
    }

    internal override bool DrawsItself => true;

    public void SetQuads(ReadOnlySpan<Quad> quads)
    {
        if (_room.Length < quads.Length) _room = new Quad[WithReserve(quads.Length)];
        else if (quads.Length < _given) Array.Clear(_room, quads.Length, _given - quads.Length); // they hold on to pictures
        quads.CopyTo(_room);
        _given = quads.Length;
        Invalidate();
    }

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        if (_painted.Length < _given * 2)
        {
            var most = WithReserve(_given * 2);
            (_painted, _boxes, _seen) = (new PaintedQuad[most], new PlaneBox[most], new int[most]);
        }

        var before = _count;
        (_count, _seenFrom) = (0, null);
        foreach (ref readonly var one in Quads) Place(one, plane);
        if (_count < before) Array.Clear(_painted, _count, before - _count); // they hold on to pictures, too

        var all = PlaneBox.Empty;
        for (var i = 0; i < _count; i++) all = all.With(_boxes[i] = _painted[i].Box());
        return all;
    }

    private ReadOnlySpan<Quad> Quads => _room.AsSpan(0, _given);

    internal override void Draw(Brush brush)
    {
        var view = brush.View.AsView();
        if (_seenFrom != view) See(view);
        brush.Batch.Add(_painted, _seen.AsSpan(0, _seenCount));
    }

    private static int WithReserve(int count) => count + (count / 4);

    /// <summary>Most cameras rest most of the time.</summary>
    private void See(Vector128<float> view)
    {
        (_seenFrom, _seenCount) = (view, 0);
        for (var i = 0; i < _count; i++)
        {
            if (_boxes[i].Meets(view)) _seen[_seenCount++] = i;
        }
    }

    private void Place(in Quad quad, ViewPlane plane)
    {
        if (quad.Old == quad.New)
        {
            Place(quad, quad.New, plane, 1, 1);
            return;
        }

        // Both stand fully in the middle of a change, so that nothing behind them shines through.
        var done = quad.Delay < 1 ? Math.Clamp((_transition - quad.Delay) / (1 - quad.Delay), 0, 1) : MathF.Floor(_transition);
        if (quad.New == null) Place(quad, quad.Old, plane, 1 - done, quad.KeepsSize ? 1 : 1 + (GrowthWhileFading * done));
        else Place(quad, quad.Old, plane, Math.Min(1, 2 - (2 * done)), 1);
        Place(quad, quad.New, plane, quad.Old == null ? done : Math.Min(1, 2 * done), 1);
    }

    private void Place(in Quad quad, Sprite? sprite, ViewPlane plane, float alpha, float growth)
    {
        if (sprite == null || alpha <= 0) return;
        ref var painted = ref _painted[_count++];
        painted = default;
        var place = plane.Place(Transform.ToWorld(quad.Position));
        var (sine, cosine) = MathF.SinCos(quad.Angle);
        painted.Set(sprite, place, new Vector2(cosine, sine) * (quad.FlipX ? -quad.Scale : quad.Scale),
            new Vector2(-sine, cosine) * quad.Scale);
        painted.Grow(growth);
        painted.SetLook(Material, Tint.WithAlpha(Tint.A * alpha * quad.Opacity));
        painted.Move(sprite.Motion);
    }
}
