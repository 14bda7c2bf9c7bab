using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sky;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// How somebody sees an island that is new to them: from nearer by than they will play on it, and below a sky. It lasts as long as its name
/// stands there, and then the sky rises out of sight.
/// </summary>
public sealed class FirstPicture
{
    private const float SecondsToLeave = 0.9f;

    /// <summary>In units, where the island doesn't say it.</summary>
    private const float UsualHeight = 10;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SkyController _skyController = null!;

    private IslandSky? _sky;
    private Vector3 _place;
    private float _zoom;

    /// <summary>The camera has just been placed. It comes back to there.</summary>
    public void Show()
    {
        var (position, zoom) = (_cameraController.CameraPositionController, _cameraController.CameraZoomController);
        var map = _mapLoadManager.GetActiveMap()!.MapDefinitions;
        (_place, _zoom) = (position.GetWorldPosition(), zoom.GetZoom());
        var picture = map.FirstPicture ?? new MapPicture(new(_place.X, _place.Z), Math.Min(UsualHeight, _zoom * 2));
        position.SetPosition(new Vector3(picture.Cell.X, 0, picture.Cell.Y));
        zoom.SetZoom(picture.Height / 2);
        _sky = new(map.Index) { Line = IslandSky.FullLine };
        _cameraController.GetCamera().Horizon = _sky;
        _skyController.SunPlace = _sky.Sun;
    }

    /// <param name="comesBack">Else somebody else will place the camera.</param>
    public void Leave(bool comesBack)
    {
        if (_sky is not { } sky) return;
        _sky = null;
        var camera = _cameraController.GetCamera();
        Tween.Value(1f, 0, SecondsToLeave, share =>
        {
            sky.Line = share * IslandSky.FullLine;
            _skyController.SunPlace = Vector2.Lerp(SkyLight.Corner, sky.Sun, share);
        }).Eased(Ease.InOutSine).On(camera).OnComplete(() =>
        {
            if (camera.Horizon == sky) camera.Horizon = null;
        });
        if (!comesBack) return;
        _cameraController.CameraPositionController.MoveToPosition(_place, SecondsToLeave, null, Ease.InOutSine);
        _cameraController.CameraZoomController.Zoom(_zoom, () => { }, SecondsToLeave, Ease.InOutSine);
    }
}
