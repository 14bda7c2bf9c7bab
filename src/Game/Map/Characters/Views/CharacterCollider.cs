using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody can be touched.</summary>
public sealed class CharacterCollider : Component, IPointerDown, IPointerUp, IPointerHeld
{
    [Inject] private readonly CharacterInteractionManager _characterInteractionManager = null!;
    [Inject(Optional = true)] private readonly MapTouch? _mapTouch = null;

    public string CharacterName { get; set; } = ""; // both set by the template
    public Collider Collider { get; set; } = null!;

    public void OnPointerDown(PointerEvent e) => _characterInteractionManager.OnCharacterTouchBegin(CharacterName);
    public void OnPointerHeld(PointerEvent e) => _characterInteractionManager.OnCharacterTouchDrag(CharacterName);

    /// <summary>Whoever has dragged the island by somebody had nothing to ask them.</summary>
    public void OnPointerUp(PointerEvent e)
    {
        if (_mapTouch?.IsClick() != false) _characterInteractionManager.OnCharacterTouchEnd(CharacterName);
    }
}
