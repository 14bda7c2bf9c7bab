namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Particle effects that belong together.</summary>
public sealed class ParticlesRootContainer : Component
{
    public List<ParticleEmitter> Particles = [];

    public void Play()
    {
        foreach (var particles in Particles) particles.Play();
    }

    public void Stop() => Stop(clears: false);

    /// <param name="clears">Those in the air go, too. Else they finish.</param>
    /// <param name="below">Also the emitters below each of them.</param>
    public void Stop(bool clears, bool below = true)
    {
        foreach (var particles in Particles)
        {
            if (clears) particles.Clear(below);
            else particles.Stop(below);
        }
    }
}
