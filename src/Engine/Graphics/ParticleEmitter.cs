using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Throws particles from the place of its object, in the world or, below a canvas, in the interface. There it needs an
/// object without another picture.
/// </summary>
public sealed class ParticleEmitter : Renderer
{
    /// <summary>What fills the view grows no more when the camera comes nearer than this, as if it fell at a distance.</summary>
    private const float WholeSizeFrom = 7;

    /// <summary>So far beyond each edge of the view nothing is seen of a particle any more, in units.</summary>
    private const float OutOfSight = 1;

    private readonly ParticleSwarm _swarm;
    private PaintedQuad[] _painted = [];
    private int _count;
    private float _time;
    private float _owed;
    private bool _isThrowing;
    private ParticleGraphic? _graphic;

    // What fills the view was last moved for this one.
    private Vector3 _viewPlace;
    private Vector2 _viewSize;

    public ParticleEmitter() => _swarm = new(Seed);

    public ParticleEffect Effect { get; set; } = new();

    /// <summary>Begins whenever the object becomes active.</summary>
    public bool PlaysOnEnable { get; set; }

    /// <summary>Multiplied into the colour of every particle born from now on.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Enlarges the particles, their speeds and the area they come from.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Still throwing, or some particle is still to be seen.</summary>
    public bool IsPlaying => _isThrowing || _swarm.Count > 0;

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, Transform.Position);
            foreach (ref readonly var particle in _swarm.Living)
            {
                var reach = new Vector3(particle.Offset.Length());
                bounds = bounds.With(particle.Anchor - reach).With(particle.Anchor + reach);
            }
            return bounds;
        }
    }

    internal override bool DrawsItself => true;

    /// <summary>From the start; those that live stay.</summary>
    public void Play()
    {
        (_time, _owed, _isThrowing) = (0, 0, true);
        GameLoop.Current.Get<ParticleRunner>().Add(this);
    }

    /// <summary>
    /// Plays or stops, as it is wanted. One that throws already goes on; one whose last particles still fly begins anew.
    /// </summary>
    public void SetThrowing(bool isWanted)
    {
        if (!isWanted) Stop(below: false);
        else if (!_isThrowing) Play();
    }

    /// <summary>No new ones; those that live finish. With <paramref name="below"/> also the emitters below.</summary>
    public void Stop(bool below = true)
    {
        foreach (var emitter in below ? Below() : [this]) emitter._isThrowing = false;
    }

    /// <summary>All gone at once, and no new ones. With <paramref name="below"/> so are those of the emitters below.</summary>
    public void Clear(bool below = true)
    {
        foreach (var emitter in below ? Below() : [this])
        {
            emitter._isThrowing = false;
            emitter._swarm.Clear();
            emitter.Redraw();
        }
    }

    /// <summary>Answers whether there is more to come.</summary>
    internal bool Advance(float seconds)
    {
        if (Slot < 0 && _graphic is not { Enabled: true }) return false;
        _swarm.Move(Effect, seconds, Scale);
        if (Effect.FillsView && Camera.Main is { } camera) FollowView(camera);
        if (_isThrowing && seconds > 0) Throw(seconds); // while time stands, a burst at the start would be over before it came
        Redraw();
        return IsPlaying;
    }

    internal override PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad)
    {
        var living = _swarm.Living;
        if (_painted.Length < living.Length) _painted = new PaintedQuad[Math.Max(16, living.Length * 2)];
        _count = living.Length;
        if (_count == 0) return PlaneBox.Empty;

        var (least, most) = (Vector256.Create(float.PositiveInfinity), Vector256.Create(float.NegativeInfinity));
        for (var i = 0; i < living.Length; i++)
        {
            ref readonly var particle = ref living[i];
            ref var painted = ref _painted[i];
            Paint(particle, plane.Place(particle.Anchor) + particle.Offset, ref painted);
            (least, most) = (Vector256.Min(least, painted.Corners), Vector256.Max(most, painted.Corners));
        }

        return PaintedQuad.BoxOf(least).With(PaintedQuad.BoxOf(most));
    }

    internal override void Draw(Brush brush)
    {
        for (var i = 0; i < _count; i++) brush.Batch.Add(_painted[i]);
    }

    /// <summary>In the space of the object, y upwards.</summary>
    internal void DrawOnCanvas(QuadBatch batch)
    {
        foreach (ref readonly var particle in _swarm.Living)
        {
            var start = Transform.ToLocal(particle.Anchor);
            var quad = default(PaintedQuad);
            Paint(particle, new Vector2(start.X, start.Y) + particle.Offset, ref quad);
            batch.Add(quad);
        }
    }

    protected override void OnEnable()
    {
        if (Object.GetAbove<Canvas>() == null) base.OnEnable();
        else ShowOnCanvas();
        if (PlaysOnEnable) Play();
        else if (IsPlaying) GameLoop.Current.Get<ParticleRunner>().Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_graphic.IsAlive()) _graphic.Enabled = false;
    }

    private void FollowView(Camera camera)
    {
        var (place, size) = (camera.Transform.Position, camera.ViewSize + new Vector2(2 * OutOfSight));
        var way = Vector3.Transform(place - _viewPlace, Quaternion.Conjugate(camera.Transform.Rotation));
        _swarm.FollowView(place, new Vector2(way.X, way.Y), size, size / _viewSize);
        (_viewPlace, _viewSize) = (place, size);
    }

    private void ShowOnCanvas()
    {
        _graphic ??= Object.Add<ParticleGraphic>();
        _graphic.Emitter = this;
        _graphic.Enabled = true;
    }

    private void Redraw()
    {
        if (_graphic != null) _graphic.Redraw();
        else Invalidate();
    }

    private void Throw(float seconds)
    {
        var (before, duration) = (_time, Effect.Duration);
        _time += seconds;
        ThrowBursts(before, _time);
        _owed += Effect.Rate * (Effect.Loops ? seconds : Math.Clamp(duration - before, 0, seconds));
        Throw((int)_owed);
        _owed -= (int)_owed;

        if (_time < duration) return;
        _isThrowing = Effect.Loops && duration > 0;
        if (!_isThrowing) return;
        _time %= duration;
        ThrowBursts(0, _time);
    }

    private void ThrowBursts(float from, float to)
    {
        foreach (var burst in Effect.Bursts)
        {
            if (burst.Time >= from && burst.Time < to) Throw(burst.Count);
        }
    }

    private void Throw(int count)
    {
        if (count == 0) return;
        var (anchor, area, scale) = (Transform.Position, Effect.Area, Scale);
        if (Effect.FillsView)
        {
            if (Camera.Main is not { } camera) return; // there is no view to fill yet
            scale *= Math.Min(1, camera.OrthographicSize / WholeSizeFrom);
            var size = camera.ViewSize / scale; // the swarm enlarges every area
            (anchor, area) = (camera.Transform.Position, new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y));
        }
        for (var i = 0; i < count; i++) _swarm.Throw(Effect, anchor, area, scale, StartColor);
    }

    private void Paint(in ParticleSwarm.Particle particle, Vector2 place, ref PaintedQuad quad)
    {
        var share = particle.Age / particle.Life;
        var size = particle.Size * (Effect.SizeOverLife?.Evaluate(share) ?? 1);
        var alpha = Effect.AlphaOverLife?.Evaluate(share) ?? Math.Min(1, (1 - share) * 3);
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(particle.Turn));
        var color =
            Vector4.Lerp(Effect.FirstColor.ToVector(), Effect.LastColor.ToVector(), share) * particle.Color.ToVector() * Tint.ToVector();

        quad = default;
        quad.Set(particle.Sprite, place, new Vector2(cosine, sine) * size, new Vector2(-sine, cosine) * size);
        color.W *= alpha;
        if (Material == null) quad.Tint = Color.ArgbOf(color);
        else quad.SetLook(Material, Color.FromVector(color));
    }

    private List<ParticleEmitter> Below()
    {
        var emitters = new List<ParticleEmitter>();
        Object.GetAll(emitters, below: true, inactive: true);
        return emitters;
    }
}
