using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody can be touched. Zooming over them is no question, nor is a click that was meant for something else.</summary>
public sealed class CharacterCollider : Component, IPointerDown, IPointerUp, IPointerHeld
{
    [Inject] private readonly CharacterInteractionManager _characterInteractionManager = null!;
    [Inject(Optional = true)] private readonly SettlingMap? _settlingMap = null;
    [Inject(Optional = true)] private readonly VanishedBubble? _vanishedBubble = null;

    private bool _isHeard;

    public string CharacterName { get; set; } = ""; // both set by the template
    public Collider Collider { get; set; } = null!;

    public void OnPointerDown(PointerEvent e)
    {
        _isHeard = _settlingMap is not { IsDeaf: true } && _vanishedBubble is not { IsMeant: true };
        _characterInteractionManager.OnCharacterTouchBegin(CharacterName);
    }

    public void OnPointerHeld(PointerEvent e)
    {
        // They zoom, whichever finger leaves first, or drag the island, though it may come back to where it was.
        if (Input.TouchCount > 1 || InputWrapper.IsPan(e.PressPosition, e.Position)) _isHeard = false;
        _characterInteractionManager.OnCharacterTouchDrag(CharacterName);
    }

    /// <summary>Whoever has dragged the island by somebody had nothing to ask them.</summary>
    public void OnPointerUp(PointerEvent e)
    {
        if (!_isHeard || e.IsCanceled || InputWrapper.IsPan(e.PressPosition, e.Position)) return;
        _characterInteractionManager.OnCharacterTouchEnd(CharacterName);
    }
}
