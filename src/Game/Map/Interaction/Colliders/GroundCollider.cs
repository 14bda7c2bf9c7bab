/*
 * Passes presses, drags and releases on to the interaction manager together with its own ground
 * type, and ignores them until Init has supplied that manager.
 */
namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>A part of the ground that answers touches.</summary>
public sealed class GroundCollider : Component, IPointerDown, IPointerUp, IDrag
{
    private IMapInteractionManager? _mapInteractionManager;

    public GroundColliderType GroundColliderType { get; set; }
    public Collider Collider { get; set; } = null!; // set by whoever makes one

    /// <summary>
    /// GroundCollidersController.Init calls this for what its list holds then; a collider added
    /// later needs its own call.
    /// </summary>
    public void Init(IMapInteractionManager mapInteractionManager) => _mapInteractionManager = mapInteractionManager;
    public void OnPointerDown(PointerEvent e) => _mapInteractionManager?.OnGroundTouchBegin(GroundColliderType);
    public void OnPointerUp(PointerEvent e) => _mapInteractionManager?.OnGroundTouchEnd(GroundColliderType);
    public void OnDrag(PointerEvent e) => _mapInteractionManager?.OnGroundTouchDrag(GroundColliderType);
}
