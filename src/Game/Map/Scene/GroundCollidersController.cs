using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;

namespace BrindleCove.Game.Map.Scene;

/// <summary>Lets the ground of the map hear of touches.</summary>
public sealed class GroundCollidersController : Component
{
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    public List<GroundCollider> Colliders { get; } = [];

    public void Init()
    {
        foreach (var ground in Colliders) ground.Init(_mapInteractionManager);
    }
}
