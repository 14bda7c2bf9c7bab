namespace BrindleCove.Engine.Graphics;

/// <summary>How particles are born, move and fade.</summary>
public sealed record ParticleEffect
{
    /// <summary>One of them is picked for each particle.</summary>
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];
}
