using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>
/// A figure of layered pictures that turn about its joints: people, and what moves at a thing on the map. It is drawn as one thing, its
/// foot on the object's place. A <see cref="States.StatePlayer"/> on the same object moves the joints by their names.
/// </summary>
public sealed class Rig : Renderer, IFigureHost
{
    private readonly Dictionary<int, Transform> _hooks = [];
    private Figure? _figure;
    private ClipTrack? _track0;
    private PaintedQuad[] _painted = [];
    private int[] _numbers = []; // of all of them
    private bool _hasMaterial; // it has left its marks in them
    private int _count;
    private PlaneBox _box;
    private Vector2? _reach;
    private float _step = float.PositiveInfinity;
    private float _heading;

    /// <summary>Degrees; the view nearest to it is shown, mirrored where there is no picture of that side.</summary>
    public float Heading
    {
        get => _heading;
        set
        {
            _heading = value;
            _figure?.Turn(value);
            PlaceHooks();
        }
    }

    /// <summary>False before <see cref="Become"/>, and as long as one of its pictures is still being read.</summary>
    public bool HasPictures
    {
        get
        {
            if (_figure == null) return false;
            if (!App.IsSeen) return true;
            foreach (var sprite in _figure.Sprites)
            {
                if (sprite is { IsOnItsWay: true }) return false;
            }

            return true;
        }
    }

    public ClipTrack Track0 => _track0 ??= new(this, this);

    /// <summary>A generous box: limbs may reach far out.</summary>
    public override Bounds Bounds => Bounds.Around(Transform.Position, new Vector3(4));

    internal override bool DrawsItself => true;
    Figure? IFigureHost.Figure => _figure;
    Vector2? IFigureHost.Reach => _reach;
    float IFigureHost.Step => _step;

    /// <summary>Makes it this figure. Once, before anything plays on it: that would go on moving the former one.</summary>
    /// <param name="shape">Its joints and views.</param>
    /// <param name="pictures">Holds the sprites that the shape names.</param>
    /// <param name="clips">What its track can play.</param>
    public void Become(RigShape shape, SpriteAtlas pictures, IEnumerable<Clip> clips)
    {
        _figure = new(shape, pictures, clips, Invalidate);
        _painted = new PaintedQuad[shape.Views.Max(view => view.Slots.Length)];
        _numbers = [.. Enumerable.Range(0, _painted.Length)];
        Heading = _heading;
        Invalidate(); // it may have that heading already
    }

    /// <summary>Shows another picture in a slot of all views, or none.</summary>
    public void SetPart(string slot, Sprite? sprite) => _figure?.SetSprite(slot, sprite);

    /// <summary>What the slot shows at this moment.</summary>
    public Sprite? Part(string slot)
    {
        if (_figure == null) return null;
        foreach (var known in _figure.Slots)
        {
            if (known.Name == slot) return _figure.SpriteIn(known);
        }

        return null;
    }

    /// <summary>Things hung here move with the figure.</summary>
    public Transform? Joint(string name)
    {
        var joint = _figure?.Shape.IndexOf(name) ?? -1;
        if (joint < 0) return null;
        if (_hooks.TryGetValue(joint, out var known) && known.IsAlive()) return known;
        var hook = new SceneObject(name, Transform).Transform;
        _hooks[joint] = hook;
        PlaceHook(joint, hook);
        return hook;
    }

    /// <summary>How large a clip makes the pictures at a joint; 1 is their own size.</summary>
    public float SizeAt(string joint)
    {
        if (_figure?.Shape.IndexOf(joint) is not ({ } number and >= 0)) return 1;
        ref readonly var place = ref _figure.PlaceOf(number);
        return new Vector2(place.M21, place.M22).Length();
    }

    Pose IFigureHost.CreatePose() => _figure?.CreatePose(Transform, PlaceHooks) ?? Pose.Of(Transform, null);

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        (_count, _reach) = (0, null);
        if (_figure is not { } figure) return PlaneBox.Empty;

        ref readonly var world = ref Transform.WorldMatrix;
        var foot = plane.Place(world.Translation);
        var right = plane.Direction(new Vector3(world.M11, world.M12, world.M13));
        var up = plane.Direction(new Vector3(world.M21, world.M22, world.M23));
        var slots = figure.Slots;
        var sprites = figure.Sprites;
        var (material, tint) = (Material, Tint.WithAlpha(1));
        var plainTint = tint.ToArgb();
        if (material != null || _hasMaterial) Array.Clear(_painted);
        _hasMaterial = material != null;
        var (low, high) = (Vector256.Create(float.PositiveInfinity), Vector256.Create(float.NegativeInfinity));
        var step = Vector256<float>.Zero;
        for (var i = 0; i < slots.Length; i++)
        {
            if (sprites[i] is not { } sprite) continue;
            ref readonly var place = ref figure.PlaceOf(slots[i].Joint);
            ref var painted = ref _painted[_count++];
            var before = painted.Corners;
            painted.Set(
                sprite,
                foot + (right * place.M31) + (up * place.M32),
                (right * place.M11) + (up * place.M12),
                (right * place.M21) + (up * place.M22));
            painted.Tint = plainTint;
            step = Vector256.Max(step, Vector256.Abs(painted.Corners - before));
            var sway = default(Vector256<float>);
            if (material != null)
            {
                painted.SetLook(material, tint);
                sway = Vector256.Abs(painted.Way);
            }

            low = Vector256.Min(low, painted.Corners - sway);
            high = Vector256.Max(high, painted.Corners + sway);
        }

        _step = LargestOf(step);
        if (_count == 0) return _box = PlaneBox.Empty;
        var all = PaintedQuad.BoxOf(low).With(PaintedQuad.BoxOf(high));
        _reach = Vector2.Max(foot - all.Min, all.Max - foot);
        return _box = all;
    }

    internal override void Draw(Brush brush)
    {
        if (Tint.A >= 1) DrawParts(brush);
        else if (Tint.A > 0) DrawFaded(brush);
    }

    private void DrawParts(Brush brush) => brush.Batch.Add(_painted, _numbers.AsSpan(0, _count));

    /// <summary>As one picture: otherwise each part would show what lies behind it.</summary>
    private void DrawFaded(Brush brush)
    {
        brush.Batch.Flush();
        using (var paint = new SKPaint { Color = Color.White.ToSkia(Tint.A) })
            brush.Canvas.SaveLayer(_box.ToCanvas().Standardized, paint);
        DrawParts(brush);
        brush.Batch.Flush();
        brush.Canvas.Restore();
    }

    private static float LargestOf(Vector256<float> values)
    {
        var four = Vector128.Max(values.GetLower(), values.GetUpper());
        return MathF.Max(MathF.Max(four[0], four[1]), MathF.Max(four[2], four[3]));
    }

    private void PlaceHooks()
    {
        foreach (var (joint, hook) in _hooks)
            if (hook.IsAlive()) PlaceHook(joint, hook);
    }

    private void PlaceHook(int joint, Transform hook)
    {
        var place = _figure!.PlaceOf(joint);
        var side = place.GetDeterminant() < 0 ? -1 : 1; // the ground isn't mirrored with the rest
        hook.LocalPosition = new Vector3(place.M31, place.M32, 0);
        hook.LocalScale = new Vector3(side, 1, 1);
        hook.LocalEulerAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(place.M12 * side, place.M11 * side)));
    }
}
