namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>A piece of scenery that answers touches.</summary>
public sealed class StaticItemCollider : Component, IPointerDown
{
    private IMapInteractionManager? _mapInteractionManager;

    public GroundColliderType GroundColliderType { get; set; }
    public Collider MeshCollider { get; set; } = null!; // set by whoever makes one; no island has any yet

    public void Init(IMapInteractionManager mapInteractionManager) => _mapInteractionManager = mapInteractionManager;
    public void OnPointerDown(PointerEvent e) => _mapInteractionManager?.OnStaticItemTouch(GroundColliderType);
}
