using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Throws particles from the place of its object.</summary>
public sealed class ParticleEmitter : Renderer
{
    public ParticleEffect Effect { get; set; } = new();

    /// <summary>Multiplied into the colour of every particle born from now on.</summary>
    public Color StartColor { get; set; } = Color.White;
    public float Scale { get; set; } = 1;

    /// <summary>Still throwing, or some particle is still to be seen.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    public override Bounds Bounds => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    /// <summary>No new ones; those that live finish. With <paramref name="below"/> also the emitters below.</summary>
    public void Stop(bool below = true) => throw new NotImplementedException();

    /// <summary>All gone at once.</summary>
    public void Clear() => throw new NotImplementedException();
}
