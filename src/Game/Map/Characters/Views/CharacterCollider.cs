using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody can be touched.</summary>
public sealed class CharacterCollider : Component, IPointerDown, IPointerUp, IPointerHeld
{
    [Inject] private readonly CharacterInteractionManager _characterInteractionManager = null!;

    public string CharacterName { get; set; } = ""; // both set by the template
    public Collider Collider { get; set; } = null!;

    public void OnPointerDown(PointerEvent e) => _characterInteractionManager.OnCharacterTouchBegin(CharacterName);
    public void OnPointerHeld(PointerEvent e) => _characterInteractionManager.OnCharacterTouchDrag(CharacterName);

    /// <summary>Whoever has dragged the island by somebody had nothing to ask them.</summary>
    public void OnPointerUp(PointerEvent e)
    {
        if (e.IsCanceled || InputWrapper.IsPan(e.PressPosition, e.Position)) return;
        _characterInteractionManager.OnCharacterTouchEnd(CharacterName);
    }
}
