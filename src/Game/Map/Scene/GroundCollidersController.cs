using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;

namespace BrindleCove.Game.Map.Scene;

/// <summary>Lets the ground of the map hear of touches.</summary>
public sealed class GroundCollidersController : Component
{
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    public List<GroundCollider> Colliders { get; } = [];

    /// <summary>Nobody stands here, though stones or a bridge may lead across.</summary>
    public bool IsWater(Vector2I cell) => IsWet(cell) || IsOf(GroundColliderType.Ford, cell);

    /// <summary>Whoever goes here gets wet feet.</summary>
    public bool IsWet(Vector2I cell) => IsOf(GroundColliderType.Water, cell);

    public void Init()
    {
        foreach (var ground in Colliders) ground.Init(_mapInteractionManager);
    }

    private bool IsOf(GroundColliderType kind, Vector2I cell)
    {
        var middle = cell.ToVector2() + new Vector2(0.5f);
        return Colliders.Exists(ground => ground.GroundColliderType == kind && ground.Collider is PlaneCollider plane && plane.Areas.Any(area => area.Contains(middle)));
    }
}
