namespace BrindleCove.Game.Map.Interaction.Ground;

/// <summary>For effects: the object is gone after a while.</summary>
public sealed class AutoDestroyComponent : Component
{
    public float Seconds { get; set; } = 1;

    protected override void OnStart() => Object.Destroy(Seconds);
}
