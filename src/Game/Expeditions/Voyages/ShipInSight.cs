using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>
/// The ship beside the island. She sails out of the picture before a journey and comes in after it. At home it is the ship that
/// can be mended; before there is one, and on the first island, it is a little boat, which keeps her place at home for good.
/// </summary>
public sealed class ShipInSight : Component
{
    private const string Boat = "boat";
    private const string BentBoat = "boat-bent";
    private const float ShipScale = 0.86f;
    private const float LookSeconds = 0.6f;
    private const float LongestLookSeconds = 1.4f;
    private const float SecondsPerCell = 0.05f;
    private const float RaiseSeconds = 0.7f;
    private const float LeaveSeconds = 2.6f;

    /// <summary>The fog closes round her while she is still on her way.</summary>
    private const float SeenSeconds = 1.7f;
    private const float ComeSeconds = 2.4f;
    private const float TurnSeconds = 0.3f;
    private const float Distance = 16;

    /// <summary>At home boats lie all around her course. Where all have one order, the nearer is drawn over the farther.</summary>
    private const int OrderAtSea = short.MaxValue;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly Crew _crew = null!;

    /// <summary>Who went on board. Where nobody has been yet, a scene brings them ashore later.</summary>
    private IReadOnlyList<string> _party = [];
    private Routine? _landing;
    private CharacterController[] _landingParty = [];
    private SpriteRenderer? _picture;
    private SpriteRenderer? _shadow;

    /// <summary>The little boat at home, once the ship has taken over: players have given her a name.</summary>
    private SceneObject? _retired;

    /// <summary>Where she lies now, if she does.</summary>
    public Vector3? Place => FindShip()?.Position;

    /// <summary>
    /// How much of her is seen, now and when she comes, or of the little boat before there is a ship. The mended ship at home is always
    /// seen. Where she isn't, nobody stands on her deck: they would stand in the sea.
    /// </summary>
    public float Alpha
    {
        get;
        set
        {
            field = value;
            ShowAlpha();
        }
    } = 1;

    /// <summary>Ends when she has nearly left the picture. Nothing happens where no ship lies.</summary>
    /// <param name="board">Called when one looks at the ship, and no longer at those who go on board.</param>
    public IEnumerator SailAway(Action board)
    {
        _party = _crew.FindFigures();
        if (FindShip() is not { } ship) yield break;
        var way = Vector3.Distance(_cameraController.CameraPositionController.GetWorldPosition(), ship.Position);
        var seconds = Math.Clamp(way * SecondsPerCell, LookSeconds, LongestLookSeconds);
        _cameraController.CameraPositionController.MoveToPosition(ship.Position, seconds, null, Ease.InOutSine);
        yield return Wait.Seconds(seconds);
        board();
        PutToSea(ship.Object.Get<MapItem>());
        _landing?.Stop();
        _landingParty = [];
        _crew.Board(_party, ship, OrderOf(ship), IsBoat);
        if (_picture.IsAlive() && _picture!.Sprite?.Name == BentBoat) yield return RaiseSail(ship);

        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.SHIP_LEAVE_SOUND);
        var from = ship.LocalPosition;
        Tween.Value(0f, Distance, LeaveSeconds, way => ship.LocalPosition = from + Drift(way) - new Vector3(way, 0, 0)).Eased(Ease.InQuad)
            .On(ship);
        yield return Wait.Seconds(SeenSeconds);
        Tween.Kill(ship); // the view becomes a still picture now, and beside it she would be seen twice
    }

    /// <summary>She comes from the open sea to her place. Until she is there, whoever sails on her isn't ashore.</summary>
    public void ComeIn()
    {
        if (FindShip() is not { } ship || Mooring is not { } mooring) return;
        var item = ship.Object.Get<MapItem>();
        PutToSea(item);
        _soundManager.PlaySoundIfExists(CargoPortSoundKeys.SHIP_ARRIVE_SOUND);
        if (Alpha > 0 || !_picture.IsAlive())
        {
            _crew.Board(_party, ship, OrderOf(ship), IsBoat);
            _landing = StartRoutine(Land());
        }

        item?.DisableColliders(); // a tap would put her back to where she is just then
        var (place, size) = (ship.LocalPosition, ship.LocalScale);
        var way = mooring.FromEast ? new Vector3(Distance, 0, 0) : new Vector3(0, 0, Distance);
        if (!mooring.FromEast) ship.LocalScale = size with { X = -size.X };
        ship.LocalPosition = place + way;
        Tween.Value(1f, 0f, ComeSeconds, left => ship.LocalPosition = place + (way * left) + Drift(left * Distance)).Eased(Ease.OutSine)
            .On(ship)
            .OnComplete(() => Tween.Value(ship.LocalScale.X, size.X, TurnSeconds, x => ship.LocalScale = size with { X = x }).On(ship)
                .OnComplete(() =>
                {
                    item?.EnableColliders();
                    item?.RefreshSortings();
                }));
    }

    /// <param name="ship">None: she is only a picture beside the island.</param>
    private static void PutToSea(MapItem? ship)
    {
        foreach (var part in ship?.Renderers ?? []) part.Order = OrderAtSea;
    }

    private IEnumerator Land()
    {
        _landingParty =
            [.. ICharacterManager.MainCharacterList.Select(_characterManager.GetCharacterController).OfType<CharacterController>()];
        for (var end = Time.Now + ComeSeconds; Time.Now < end;)
        {
            foreach (var sailor in _landingParty) // each time anew, for a window that opens or closes lets everybody fade
                if (sailor.IsAlive()) sailor.AnimationController.SetColor(MapConstants.TransparentColor);
            yield return null;
        }

        GoAshore();
    }

    private void GoAshore()
    {
        _landing?.Stop();
        _landing = null;
        _crew.GoAshore();
        foreach (var sailor in _landingParty.Where(sailor => sailor.IsAlive())) sailor.AnimationController.FadeIn(() => { });
        _landingParty = [];
    }

    /// <summary>They are needed there, or are to be seen there.</summary>
    private void HurryAshore()
    {
        if (_landingParty.Length > 0) GoAshore();
    }

    protected override void OnEnable()
    {
        Listen<MapUnloadingStartedSignal>(Remove);
        Listen<ExpeditionChangedSignal>(Moor);
        Listen<MainSceneReadySignal>(Moor);
        Listen<SailUpgradeStageCompleteSignal>(Moor);
        Listen<CutsceneQueuePlayStartedSignal>(HurryAshore);
        Listen<MapItemRemoveProcessStartedSignal>(HurryAshore);
    }

    /// <summary>Her place beside this island, if there is one. At home it is that of the little boat.</summary>
    private Mooring? Mooring => _mapInfoManager.GetMapInfo(_mapLoadManager.GetActiveMapIndex() ?? "")?.Mooring;

    /// <summary>No ship yet.</summary>
    private bool IsBoat =>
        _sailManager.GetDefaultSailModel().Stage == 0 || MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex());

    private int OrderOf(Transform ship) => _picture.IsAlive() ? _picture!.Order
        : ship.Object.Get<MapItem>() is { Renderers.Count: > 0 } item ? item.Renderers.Max(renderer => renderer.Order) : 0;

    private static Vector3 Drift(float way) => new(0, MathF.Sin(way * 1.4f) * 0.05f, 0);

    private Transform? FindShip() => _picture.IsAlive() ? _picture!.Transform : FindShipAtHome()?.Transform;

    /// <summary>Once she is mended.</summary>
    private MapItem? FindShipAtHome() =>
        _sailManager.GetDefaultSailModel().Stage == 0 ? null : _mapLoadManager.GetActiveMap()?.MapItemsController
        .GetAllMapItems().Find(item => item.Definition.ItemType == MapItemType.SailBuilding && item.Object.ActiveInHierarchy);

    private void Moor()
    {
        Remove();
        if (Mooring is not { } mooring) return;
        if (FindShipAtHome() != null)
        {
            var (boat, shadow) = Lay("RetiredBoat", mooring, 1);
            Show(Boat, boat, shadow);
            boat.Order = OrderAtSea;
            _retired = boat.Object;
            return;
        }

        var stage = _sailManager.GetDefaultSailModel().Stage;
        var isFirstIsland = MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex());
        (_picture, _shadow) = Lay(nameof(ShipInSight), mooring, IsBoat ? 1 : ShipScale);
        Show(isFirstIsland ? BentBoat : stage == 0 ? Boat : ShipLook.At(stage, _templateManager), _picture, _shadow);
        ShowAlpha();
    }

    private void ShowAlpha()
    {
        if (_picture.IsAlive()) _picture.Tint = _shadow!.Tint = Color.White.WithAlpha(Alpha);
        if (Alpha == 0) GoAshore();
    }

    private (SpriteRenderer Picture, SpriteRenderer Shadow) Lay(string name, Mooring mooring, float scale)
    {
        var ship = new SceneObject(name);
        ship.Transform.SetParent(_mapLoadManager.GetActiveMap()!.Transform, keepWorld: false);
        ship.Transform.Position = new(mooring.X, 0, mooring.Y);
        ship.Transform.Rotation = MapConstants.CameraLookRotation;
        ship.Transform.LocalScale = new(scale);
        var (picture, shadow) = (ship.Add<SpriteRenderer>(), ship.Add<SpriteRenderer>());
        (picture.SortingLayer, shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        return (picture, shadow);
    }

    private void Show(string name, SpriteRenderer picture, SpriteRenderer shadow)
    {
        picture.Sprite = _templateManager.GetSprite(new(name, MapItemBuilder.WorldAtlas));
        var isShip = name.StartsWith(ShipLook.Name, StringComparison.Ordinal);
        var below = isShip && Mooring is { OnIce: true } ? MapItemPicture.ShadowOnIceEnding : MapItemPicture.ShadowEnding;
        shadow.Sprite = _templateManager.GetSprite(new(name + below, MapItemBuilder.WorldAtlas));
    }

    private void Remove()
    {
        if (_picture.IsAlive()) _picture!.Object.Destroy();
        if (_retired.IsAlive()) _retired!.Destroy();
        (_picture, _shadow, _retired) = (null, null, null);
    }

    /// <summary>The mast is straight again, more or less, and the sail goes up.</summary>
    private IEnumerator RaiseSail(Transform boat)
    {
        _mapFxManager.CreateFX(ClearingEffects.Sparkles, boat.Position, 1, 2);
        Show(Boat, _picture!, _shadow!);
        var size = boat.LocalScale;
        boat.LocalScale = size with { Y = size.Y * 0.7f };
        boat.ScaleTo(size, RaiseSeconds).Eased(Ease.OutBack);
        yield return Wait.Seconds(RaiseSeconds);
    }
}
