using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products;

/// <summary>Keeps a narrow window to the right of its building, on a tall screen below it. It follows when the screen changes.</summary>
public sealed class BesideBuilding : Component
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private BasePopup _popup = null!; // these four are set by Stand
    private MapItem _building = null!;
    private RectTransform _window = null!;
    private float _below;
    private Vector2 _fittedScreen;

    /// <param name="popup">From its end on nothing follows any more.</param>
    /// <param name="building">What it is about.</param>
    /// <param name="window">What is to be moved.</param>
    /// <param name="below">How far the middle of the window lies below that of a wide screen.</param>
    public static void Stand(BasePopup popup, MapItem building, RectTransform window, float below = 20)
    {
        var place = popup.Object.Add<BesideBuilding>();
        (place._popup, place._building, place._window, place._below) = (popup, building, window, below);
        place.Fit();
    }

    protected override void OnUpdate()
    {
        if (!_popup.IsClosing && Screen.Size != _fittedScreen) Fit();
    }

    private void Fit()
    {
        _fittedScreen = Screen.Size;
        if (BuildingSight.IsTall(_cameraController.GetCamera())) _window.At(Align.LowerRight, -60, 30);
        else _window.At(Align.MiddleRight, -60, -_below);
        _cameraController.ShowBesideWindow(_building);
    }
}
