using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>The living particles of one emitter. Their chance is their own, so that they change no random number of the game.</summary>
internal sealed class ParticleSwarm(int seed)
{
    private readonly Chance _chance = new(seed);
    private Particle[] _particles = [];

    public struct Particle
    {
        /// <summary>
        /// Where the emitter was at the birth, or the middle of the view that it fills; the particle itself is off by <see cref="Offset"/>
        /// on the plane.
        /// </summary>
        public Vector3 Anchor;
        public Vector2 Offset;
        public Vector2 Speed;
        public Color Color;
        public Sprite Sprite;
        public float Size;
        public float Turn;
        public float Spin;
        public float Age;
        public float Life;
    }

    public int Count { get; private set; }
    public ReadOnlySpan<Particle> Living => _particles.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public void Throw(ParticleEffect effect, Vector3 anchor, Rect area, float scale, Color color)
    {
        if (Count >= effect.Most || effect.Sprites.Count == 0) return;
        if (Count == _particles.Length) Array.Resize(ref _particles, Math.Min(Math.Max(Count * 2, 16), effect.Most));

        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(Pick(effect.Direction)));
        _particles[Count++] = new()
        {
            Anchor = anchor,
            Offset = new Vector2(_chance.Next(area.X, area.XMax), _chance.Next(area.Y, area.YMax)) * scale,
            Speed = new Vector2(cosine, sine) * Pick(effect.Speed) * scale,
            Color = color,
            Sprite = effect.Sprites[_chance.Next(0, effect.Sprites.Count)],
            Size = Pick(effect.Size) * scale,
            Turn = Pick(effect.Turn),
            Spin = Pick(effect.Spin),
            Life = MathF.Max(0.001f, Pick(effect.Life)),
        };
    }

    public void Move(ParticleEffect effect, float seconds, float scale)
    {
        var force = effect.Force * (scale * seconds);
        var kept = MathF.Exp(-effect.Drag * seconds);
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            particle.Speed = (particle.Speed * kept) + force;
            particle.Offset += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            if (particle.Age >= particle.Life) RemoveAt(i);
        }
    }

    /// <summary>
    /// Particles stay in the world while the view moves over them. Those that it leaves behind come in again on its other side, and one
    /// that grows or shrinks takes them along. Whatever has left it by itself stays away.
    /// </summary>
    /// <param name="place">The middle of the view.</param>
    /// <param name="way">How far it has moved on the plane.</param>
    /// <param name="size">Of the view.</param>
    /// <param name="growth">How many times larger it is than before.</param>
    public void FollowView(Vector3 place, Vector2 way, Vector2 size, Vector2 growth)
    {
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref _particles[i];
            var before = particle.Offset * growth;
            var after = before - way;
            (particle.Anchor, particle.Offset) = (place, after - (size * (Vector2.Round(after / size) - Vector2.Round(before / size))));
        }
    }

    // The rest keep their order, or they would jump in front of each other.
    private void RemoveAt(int index)
    {
        Count--;
        Array.Copy(_particles, index + 1, _particles, index, Count - index);
        _particles[Count] = default;
    }

    private float Pick(Spread range) => range.Min == range.Max ? range.Min : _chance.Next(range.Min, range.Max);
}
