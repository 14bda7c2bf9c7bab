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

    /// <summary>Whoever only taps a key sees that it does something, also where it is up again within the frame.</summary>
    private const float ZoomOfTap = 1.1f;
    private const float SecondsOfTap = 0.1f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly CameraPositionController _position = null!;
    [Inject] private readonly CameraZoomController _zoom = null!;

    protected override void OnUpdate()
    {
        var way = (Way(Held) * Time.UnscaledDelta) + (Way(Down) * SecondsOfTap);
        var nearer = Held(Key.Plus) - Held(Key.Minus);
        var tapped = Down(Key.Plus) - Down(Key.Minus);
        if ((way == Vector2.Zero && nearer == 0 && tapped == 0) || _position.UpdateLockBin.IsLocked() || _popupManager.IsAnyPopupOpen()
            || _mapLoadManager.GetActiveMap() == null) return;
        _signalBus.Fire<CameraMovedWithKeysSignal>();
        if (way != Vector2.Zero) _position.Push(way * (_zoom.GetZoom() * 2 * ScreensPerSecond));
        if (nearer != 0 || tapped != 0) _zoom.Push(MathF.Pow(ZoomPerSecond, -nearer * Time.UnscaledDelta) * MathF.Pow(ZoomOfTap, -tapped));
    }

    private static Vector2 Way(Func<Key, int> sees) => new(
        Math.Max(sees(Key.Right), sees(Key.D)) - Math.Max(sees(Key.Left), sees(Key.A)),
        Math.Max(sees(Key.Up), sees(Key.W)) - Math.Max(sees(Key.Down), sees(Key.S)));

    private static int Down(Key key) => Input.KeyDown(key) ? 1 : 0;
    private static int Held(Key key) => Input.KeyHeld(key) ? 1 : 0;
}
