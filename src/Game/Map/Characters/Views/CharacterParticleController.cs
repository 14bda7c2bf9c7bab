namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>
/// The dust and sparks round somebody. Clips can start and stop them by the names of these methods, once a template gives this to people:
/// today none does.
/// </summary>
public sealed class CharacterParticleController : Component
{
    public List<ParticleEmitter> Particles { get; } = [];

    public void PlayParticle()
    {
        foreach (var particle in Particles)
        {
            particle.Object.SetActive(true); // whoever has been away comes back without them
            particle.Play();
        }
    }

    public void StopParticle()
    {
        foreach (var particle in Particles) particle.Stop();
    }

    protected override void OnDisable()
    {
        foreach (var particle in Particles) particle.Alive()?.Object.SetActive(false);
    }
}
