using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>
/// The arrow keys or W, A, S and D move the view of the map, plus and minus bring it nearer or farther. A window has the keys for itself.
/// Who holds the view holds it against them, too.
/// </summary>
public sealed class CameraKeys : Component
{
    private const float ScreensPerSecond = 0.9f;
    private const float ZoomPerSecond = 1.96f;

    /// <summary>Whoever only taps the key sees that it does something.</summary>
    private const float ZoomOfTap = 1.1f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly CameraPositionController _position = null!;
    [Inject] private readonly CameraZoomController _zoom = null!;

    protected override void OnUpdate()
    {
        var way = new Vector2(Held(Key.Right, Key.D) - Held(Key.Left, Key.A), Held(Key.Up, Key.W) - Held(Key.Down, Key.S));
        var nearer = Held(Key.Plus) - Held(Key.Minus);
        var tapped = Down(Key.Plus) - Down(Key.Minus);
        if ((way == Vector2.Zero && nearer == 0 && tapped == 0) || _position.UpdateLockBin.IsLocked() || _popupManager.IsAnyPopupOpen()
            || _mapLoadManager.GetActiveMap() == null) return;
        _signalBus.Fire<CameraMovedWithKeysSignal>();
        if (way != Vector2.Zero) _position.Push(way * (_zoom.GetZoom() * 2 * ScreensPerSecond * Time.UnscaledDelta));
        if (nearer != 0 || tapped != 0) _zoom.Push(MathF.Pow(ZoomPerSecond, -nearer * Time.UnscaledDelta) * MathF.Pow(ZoomOfTap, -tapped));
    }

    private static int Down(Key key) => Input.KeyDown(key) ? 1 : 0;
    private static int Held(Key key, Key other = Key.None) => Input.KeyHeld(key) || Input.KeyHeld(other) ? 1 : 0;
}
