namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>Makes a control a little smaller while it is pressed.</summary>
public sealed class PressScale : Component, IPointerDown, IPointerUp
{
    private const float Share = 0.93f;

    private Vector3 _usual = Vector3.One;
    private Vector3 _pressed;
    private bool _isDown;

    public void OnPointerDown(PointerEvent e)
    {
        if (_isDown || Object.Get<Selectable>() is not { CanInteract: true }) return;
        _isDown = true;
        _usual = Transform.LocalScale;
        Transform.LocalScale = _pressed = _usual * Share;
    }

    public void OnPointerUp(PointerEvent e) => LetGo();

    protected override void OnDisable() => LetGo();

    private void LetGo()
    {
        if (!_isDown) return;
        _isDown = false;
        if (Transform.LocalScale == _pressed) Transform.LocalScale = _usual; // else it has grown by itself meanwhile
    }
}
