using System.Collections;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// How somebody sees an island that is new to them: painted, with the party in it. It lasts as long as the island's name stands. Then the
/// painting dissolves, and the island lies there as the camera was meant to show it.
/// </summary>
public sealed class FirstPicture
{
    /// <summary>No longer than the name needs to fade: then the island is the player's.</summary>
    private const float SecondsToLeave = 0.5f;

    /// <summary>Among the resources.</summary>
    public const string Folder = "Skies/";

    private const string LockName = nameof(FirstPicture);
    private const string NearPlants = "-near";

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly ShipInSight _shipInSight = null!;
    [Inject] private readonly PartyPortrait _party = null!;

    private PictureLayer? _island;
    private PictureLayer? _plants;
    private Routine? _following;
    private float _zoom;

    /// <summary>It covers the island.</summary>
    public bool Stands => _island != null;

    /// <summary>
    /// The camera has just been placed, and looks there again when the picture goes. Until then nobody moves the view: people would slide
    /// off the picture.
    /// </summary>
    public void Show() => Show(_mapLoadManager.GetActiveMapIndex()!);

    /// <param name="name">Of the picture: an island's, or <see cref="Vista.LastPage"/>.</param>
    public void Show(string name)
    {
        TakeAway(); // a scene may choose another view for it
        if (Vista.Of(name) is not { } vista) return;
        var zoom = _cameraController.CameraZoomController;
        _zoom = zoom.GetZoom();
        var cell = _cameraController.CameraPositionController.GetCellPosition();
        _cameraLastStateManager.ViewBehindPicture = new(_mapLoadManager.GetActiveMapIndex()!, cell, zoom.GetNormalizedZoom());
        Paint(name, vista);
        _following = Routine.Start(FollowWindow(name, vista));
        _settlingMap.Bubbles.Alpha = 0; // they would hang before faces
        _cameraController.LockMove(LockName);
    }

    /// <param name="comesBack">Else somebody else will place the camera.</param>
    public void Leave(bool comesBack)
    {
        if (LetGo() is not var (island, plants)) return;
        var view = _cameraLastStateManager.ViewBehindPicture;
        _party.End(SecondsToLeave);
        Tween.Value(1f, 0, SecondsToLeave, share =>
        {
            island.Share = plants.Share = share;
            if (_island != null) return; // the next island is there already
            _settlingMap.Bubbles.Alpha = 1 - share;
            _shipInSight.Alpha = Math.Max(_shipInSight.Alpha, 1 - share);
        }).Eased(Ease.InOutSine).On(_cameraController.GetCamera()).OnComplete(() =>
        {
            if (_cameraLastStateManager.ViewBehindPicture == view) _cameraLastStateManager.ViewBehindPicture = null;
            island.Object.Destroy();
            plants.Object.Destroy();
        });
        if (comesBack) _cameraController.CameraZoomController.Zoom(_zoom, () => { }, SecondsToLeave, Ease.InOutSine);
    }

    private void Paint(string name, Vista vista)
    {
        var camera = _cameraController.GetCamera();
        _cameraController.CameraZoomController.SetZoom(camera.PixelSize.Y / (2 * vista.Unit * Vista.Fill(camera.PixelSize).Scale));
        var light = Light.Of(name);
        var standing = _party.Begin(vista, light, camera);
        _island = new SceneObject(nameof(PictureLayer), camera.Transform).Add<PictureLayer>();
        _island.ShowIsland(Assets.Resource<Sprite>(Folder + name), light, standing);
        _plants = new SceneObject(nameof(PictureLayer), camera.Transform).Add<PictureLayer>();
        _plants.ShowPlants(Assets.Resource<Sprite>(Folder + name + NearPlants));
        _shipInSight.Alpha = standing.Count > 0 || vista.IsPeopled ? 0 : 1; // or they would come ashore from her
    }

    /// <summary>The painting fills a window of another shape in another way, and people have to stand where it wants them.</summary>
    private IEnumerator FollowWindow(string name, Vista vista)
    {
        var camera = _cameraController.GetCamera();
        var size = camera.PixelSize;
        while (camera.IsAlive())
        {
            yield return null;
            if (camera.PixelSize == size) continue;
            size = camera.PixelSize;
            _island!.Object.Destroy();
            _plants!.Object.Destroy();
            Paint(name, vista);
        }
    }

    private void TakeAway()
    {
        if (LetGo() is not var (island, plants)) return;
        island.Object.Destroy();
        plants.Object.Destroy();
    }

    /// <summary>The view can be moved again. What is painted is left to the caller.</summary>
    private (PictureLayer Island, PictureLayer Plants)? LetGo()
    {
        if (_island is not { } island || _plants is not { } plants) return null;
        (_island, _plants) = (null, null);
        _following?.Stop();
        _cameraController.UnlockMove(LockName);
        return (island, plants);
    }
}
