/*
 * Shrinks a control on press and restores it on release or disabling, with one flag pairing the
 * two.
 */
namespace BrindleCove.Framework.Ui.Kit;

/// <summary>Makes a control a little smaller while it is pressed.</summary>
public sealed class PressScale : Component, IPointerDown, IPointerUp
{
    private const float Share = 0.93f;

    private Vector3 _usual = Vector3.One;
    private bool _isDown;

    public void OnPointerDown(PointerEvent e)
    {
        // A second press while held would otherwise store the reduced scale as the usual one.
        if (_isDown || Object.Get<Selectable>() is not { CanInteract: true }) return;
        _isDown = true;
        _usual = Transform.LocalScale;
        Transform.LocalScale = _usual * Share;
    }

    public void OnPointerUp(PointerEvent e) => LetGo();

    /// <summary>
    /// Without this, a control disabled while held could stay small.
    /// </summary>
    protected override void OnDisable() => LetGo();

    private void LetGo()
    {
        if (!_isDown) return;
        _isDown = false;
        Transform.LocalScale = _usual;
    }
}
