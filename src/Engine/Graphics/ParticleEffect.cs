using System.Numerics;
using BrindleCove.Engine.Animation;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// How particles are born, move and fade. They move on the plane of the camera or of the canvas: x to the right, y
/// upwards, in units of the world or of the interface.
/// </summary>
public sealed record ParticleEffect
{
    /// <summary>One of them is picked for each particle.</summary>
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];

    /// <summary>For how many seconds it throws, and whether it then begins anew.</summary>
    public float Duration { get; init; } = 1;
    public bool Loops { get; init; }

    /// <summary>A steady stream: particles per second.</summary>
    public float Rate { get; init; }
    public IReadOnlyList<ParticleBurst> Bursts { get; init; } = [];

    /// <summary>Never more at a time.</summary>
    public int Most { get; init; } = 200;

    /// <summary>They are born anywhere in here, round the place of the emitter.</summary>
    public Rect Area { get; init; }

    /// <summary>Born anywhere in the view instead, wherever the camera looks: rain and snow.</summary>
    public bool FillsView { get; init; }

    public Spread Life { get; init; } = 1;

    /// <summary>Degrees; 0 to the right, 90 upwards.</summary>
    public Spread Direction { get; init; } = new(0, 360);
    public Spread Speed { get; init; } = 1;

    /// <summary>What pulls at them all the time, such as weight.</summary>
    public Vector2 Force { get; init; }

    /// <summary>How hard the air holds a particle back. At 1 it keeps about a third of its speed after a second.</summary>
    public float Drag { get; init; }

    /// <summary>1 is the sprite's own size.</summary>
    public Spread Size { get; init; } = 1;

    /// <summary>Degrees at birth, and degrees per second.</summary>
    public Spread Turn { get; init; }
    public Spread Spin { get; init; }

    /// <summary>Multiplied into the size, from birth at 0 to the end at 1.</summary>
    public Curve? SizeOverLife { get; init; }

    /// <summary>Multiplied into the opacity; none lets the last third of life fade.</summary>
    public Curve? AlphaOverLife { get; init; }

    /// <summary>From birth to the end.</summary>
    public Color FirstColor { get; init; } = Color.White;
    public Color LastColor { get; init; } = Color.White;
}

/// <summary>Some particles at once, that many seconds after the start.</summary>
public readonly record struct ParticleBurst(float Time, int Count);

/// <summary>Any value from the lowest to the highest.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);
}
