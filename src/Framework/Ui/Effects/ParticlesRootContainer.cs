namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Particle effects that belong together.</summary>
public sealed class ParticlesRootContainer : Component
{
    public List<ParticleEmitter> Particles = [];

    public void Play()
    {
        foreach (var particles in Particles) particles.Play();
    }

    public void Stop()
    {
        foreach (var particles in Particles) particles.Stop();
    }
}
