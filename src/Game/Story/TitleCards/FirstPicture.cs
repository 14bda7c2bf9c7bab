using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sky;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// How somebody sees an island that is new to them: the party from near by, below a sky. It lasts as long as the island's name stands.
/// Then the sky rises out of sight, and the camera goes where it was meant to be.
/// </summary>
public sealed class FirstPicture
{
    /// <summary>No longer than the name needs to fade: then the island is the player's.</summary>
    private const float SecondsToLeave = 0.5f;

    /// <summary>How much of the island is seen from below to above, in units: less where the party stands close together.</summary>
    private const float Nearest = 6.8f;
    private const float Farthest = 10.5f;

    /// <summary>
    /// As shares of the view's height: who stands farthest off has little between them and the sea, and all boots stay over the name.
    /// </summary>
    private const float FarthestFeet = 0.56f;
    private const float RoomForFeet = 0.12f;

    /// <summary>And so much of its width the party may take.</summary>
    private const float RoomAcross = 0.4f;

    /// <summary>
    /// Where nobody has come yet, one sees what they come with: its keel lies over the name, and more of the island than of the sea
    /// beside it.
    /// </summary>
    private const float NearestToBoat = 8;
    private const float KeelOverName = 0.69f;
    private const float LandBesideShip = 1.6f;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SkyController _skyController = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly CloudsController _cloudsController = null!;
    [Inject] private readonly ShipInSight _shipInSight = null!;
    [Inject] private readonly PartyPortrait _party = null!;
    [Inject] private readonly ThingsInTheWay _thingsInTheWay = null!;

    private readonly List<Vector2> _feet = [];
    private IslandSky? _sky;
    private PictureFrame? _frame;
    private Vector3 _place;
    private float _zoom;

    /// <summary>The camera has just been placed. It comes back to there.</summary>
    public void Show()
    {
        TakeAway(); // a scene may choose another view for it
        var (position, zoom) = (_cameraController.CameraPositionController, _cameraController.CameraZoomController);
        (_place, _zoom) = (position.GetWorldPosition(), zoom.GetZoom());
        var map = _mapLoadManager.GetActiveMapIndex()!;
        _cameraLastStateManager.ViewBehindPicture = new(map, position.GetCellPosition(), zoom.GetNormalizedZoom());
        var vista = Vista.Of(map);
        if (!_party.Begin(vista)) vista = null;
        var party = FrameParty();
        if (vista != null) party = (vista.Middle, vista.Height);
        if ((party ?? FrameShip()) is var (middle, height))
        {
            position.SetPosition(IsometricHelper.IsometricToWorld(middle * MathF.Sqrt(2)));
            zoom.SetZoom(height / 2);
            _thingsInTheWay.Hide(middle.Y - (height / 2), _feet, vista);
        }

        _shipInSight.Alpha = party != null ? 0 : 1; // an edge would cut through her
        _cloudsController.Alpha = 0;
        _sky = NewSky();
        _cameraController.GetCamera().Horizon = _sky;
        _skyController.SunPlace = _sky.Light;
        _frame = new SceneObject(nameof(PictureFrame), _cameraController.GetCamera().Transform).Add<PictureFrame>();
        _frame.Show(_sky);
        _settlingMap.Bubbles.Alpha = 0; // they would hang before faces
    }

    /// <param name="comesBack">Else somebody else will place the camera.</param>
    public void Leave(bool comesBack)
    {
        if (_sky is not { } sky || _frame is not { } frame) return;
        (_sky, _frame) = (null, null);
        var (camera, view) = (_cameraController.GetCamera(), _cameraLastStateManager.ViewBehindPicture);
        _party.End(SecondsToLeave);
        _thingsInTheWay.Show(SecondsToLeave);
        Tween.Value(1f, 0, SecondsToLeave, share =>
        {
            sky.Line = share * IslandSky.FullLine;
            frame.Share = share;
            if (_sky != null) return; // the next island is there already
            _skyController.SunPlace = Vector2.Lerp(SkyLight.Corner, sky.Light, share);
            _settlingMap.Bubbles.Alpha = _cloudsController.Alpha = 1 - share;
            _shipInSight.Alpha = Math.Max(_shipInSight.Alpha, 1 - share);
        }).Eased(Ease.InOutSine).On(camera).OnComplete(() =>
        {
            if (_cameraLastStateManager.ViewBehindPicture == view) _cameraLastStateManager.ViewBehindPicture = null;
            if (camera.Horizon == sky) camera.Horizon = null;
            frame.Object.Destroy();
            sky.Dispose();
        });
        if (!comesBack) return;
        _cameraController.CameraPositionController.MoveToPosition(_place, SecondsToLeave, null, Ease.InOutSine);
        _cameraController.CameraZoomController.Zoom(_zoom, () => { }, SecondsToLeave, Ease.InOutSine);
    }

    private void TakeAway()
    {
        if (_sky is not { } sky || _frame is not { } frame) return;
        (_sky, _frame) = (null, null);
        frame.Object.Destroy();
        sky.Dispose();
    }

    /// <summary>Both in units of the screen.</summary>
    private (Vector2 Middle, float Height)? FrameParty()
    {
        _feet.Clear();
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var name in ICharacterManager.MainCharacterList)
        {
            if (_characterManager.GetCharacterController(name) is not { } person) continue;
            var feet = IsometricHelper.WorldToIsometric(person.Transform.Position) / MathF.Sqrt(2); // in units of the screen
            _feet.Add(feet);
            (low, high) = (Vector2.Min(low, feet), Vector2.Max(high, feet));
        }

        if (low.X > high.X) return null;
        var needed = Math.Max((high.Y - low.Y) / RoomForFeet, (high.X - low.X) / RoomAcross * Screen.Size.Y / Screen.Size.X);
        var height = Math.Clamp(needed, Nearest, Farthest);
        return (new((low.X + high.X) / 2, high.Y + ((FarthestFeet - 0.5f) * height)), height);
    }

    private (Vector2 Middle, float Height)? FrameShip()
    {
        if (_shipInSight.Mooring is not { } mooring) return null;
        var height = _shipInSight.IsBoat ? NearestToBoat : Farthest;
        var keel = IsometricHelper.WorldToIsometric(new(mooring.X, 0, mooring.Y)) / MathF.Sqrt(2);
        return (keel + new Vector2(mooring.FromEast ? -LandBesideShip : LandBesideShip, (KeelOverName - 0.5f) * height), height);
    }

    /// <summary>The camera stands where it will stay.</summary>
    private IslandSky NewSky()
    {
        var (camera, map) = (_cameraController.GetCamera(), _mapLoadManager.GetActiveMap()!);
        var size = camera.PixelSize;
        var land = new bool[FarWoods.Places];
        for (var i = 0; i < land.Length; i++)
        {
            var place = camera.OnGround(new Vector2(i / (land.Length - 1f), 1 - IslandSky.FullLine - IslandSky.FarEdge) * size);
            var cell = new Vector2I((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));
            land[i] = map.MapDefinitions.MapRect.Contains(cell) && !map.GroundCollidersController.IsWater(cell);
        }

        return new(_mapLoadManager.GetActiveMapIndex()!, land);
    }
}
