using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Night;

/// <summary>
/// Lets night fall for a scene: windows are lit, everybody carries a lantern, the whole lamp sends its beams round, and boats may
/// come. The night ends with the scene.
/// </summary>
public sealed class Nightfall : Component
{
    private const string Name = "Nightfall";
    private const float DawnSeconds = 1.5f;
    private const float SecondsForTurn = 18;
    private const float BetweenBoats = 4.2f;

    /// <summary>The first light goes out to sea.</summary>
    private const float FirstAngle = -0.7f;

    private const float ShineOfLantern = 1.8f;

    /// <summary>They can't hold theirs. It must reach the nose of whoever is as long as a tortoise.</summary>
    private const float ShineBesideAnimals = 3;

    /// <summary>Of shards and of the light that is held against the horizon, in units.</summary>
    private const float ShineOfThings = 2.1f;

    private static readonly Vector2 LampRoom = new(0, LightHouseBehaviour.LampHeight);
    private static readonly Vector2 Lantern = new(0, 0.8f);
    private static readonly string[] ShiningThings = ["shard-1", "shard-2", "shard-3", "shard-4", "far-light"];
    private static readonly Vector2 Masthead = new(0, 1.6f);

    /// <summary>Where the water throws the lantern's light back.</summary>
    private static readonly Vector2 BelowKeel = new(0, -0.45f);

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly HarbourBoats _harbourBoats = null!;

    /// <summary>The lamp's lesser lights, with the places in the order of drawing that they have by day.</summary>
    private readonly List<(SpriteRenderer Light, string Layer, int Order)> _raised = [];
    private NightSky _sky = null!; // made by OnCreate
    private LightHouseBehaviour? _lighthouse;
    private bool _holdsWindows;
    private bool _lasts; // until the morning comes

    /// <summary>It grows dark, or is, or the morning comes.</summary>
    public bool IsNight => _sky.Object.ActiveSelf;

    /// <param name="darkness">From 0 for day to 1.</param>
    /// <param name="seconds">How long the dusk takes.</param>
    /// <param name="onDark">Called when it is over, and never if the scene ends before.</param>
    public void Fall(float darkness, float seconds, Action onDark)
    {
        Clear();
        HoldWindows(true); // none that waits opens before it is day again
        _lasts = true;
        _sky.Object.SetActive(true);
        LightIsland();
        Change(darkness, seconds, onDark);
    }

    /// <summary>They come one behind the other, each with a lantern at her mast that shines on the water.</summary>
    /// <param name="stay">Otherwise they are gone in the morning.</param>
    public void SendBoats(int count, Vector2I from, Vector2I to, float seconds, bool stay)
    {
        var place = stay ? _harbourBoats.MakeRoom() : _sky.Transform;
        var water = new SceneObject("NightWater", _sky.Transform).Add<NightWater>();
        for (var i = 0; i < count; i++)
        {
            var boat = _harbourBoats.Launch(place);
            boat.SetSail(CellPlaces.CenterOf(from), CellPlaces.CenterOf(to), i * BetweenBoats, seconds);
            water.Boats.Add(boat.Transform);
            _sky.Lights.Add(new(boat.Transform, Masthead, 2.2f));
            _sky.Lights.Add(new(boat.Transform, BelowKeel, 1.5f));
        }
    }

    public void End()
    {
        if (!_sky.Object.ActiveSelf) return;
        _lasts = false;
        _signalBus.Fire(new NightSignal(false));
        var guests = new List<Renderer>(); // and their shadows
        foreach (var guest in _sky.Transform.Children) guest.Object.GetAll(guests);
        guests.ForEach(guest => guest.FadeTo(0, DawnSeconds));
        Change(0, DawnSeconds, Clear);
    }

    protected override void OnCreate()
    {
        _sky = new SceneObject("NightSky", Transform).Add<NightSky>();
        _sky.Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Listen<MapUnloadingStartedSignal>(PutOut);
        Listen<MapLoadingCompletedSignal>(() =>
        {
            if (_lasts) LightIsland(); // its scene goes on there
        });
    }

    protected override void OnUpdate()
    {
        if (!_sky.Object.ActiveSelf) return;
        FindLightsOfPeople();
        _sky.Lamp = _lighthouse.IsAlive() && _lighthouse.LampShare > 0 ? new(_lighthouse.Transform, LampRoom, 2) : null;
        _sky.Beacon = _lighthouse.IsAlive() && _lighthouse.LampShare == 1 ? new(_lighthouse.Transform, LampRoom, 5) : null;
        _sky.BeamAngle = _sky.Beacon == null ? FirstAngle : _sky.BeamAngle + (Time.Delta * MathF.Tau / SecondsForTurn);
    }

    private void LightIsland()
    {
        var map = _mapLoadManager.GetActiveMap()!;
        _lighthouse = LightHouseBehaviour.FindOn(map);
        RaiseLampLight();
        _sky.Lights.AddRange(map.MapItemsController.GetAllMapItems().Where(IsInhabited).Select(LightOf));
        _signalBus.Fire(new NightSignal(true));
    }

    /// <summary>Takes away all that shines, and the boats that don't stay.</summary>
    private void PutOut()
    {
        _sky.Transform.RemoveChildren();
        LowerLampLight();
        (_lighthouse, _sky.Lamp, _sky.Beacon) = (null, null, null);
        _sky.Lights.Clear();
        _sky.LightsOfPeople.Clear();
    }

    /// <summary>The night mustn't darken them. The whole lamp has beams of its own.</summary>
    private void RaiseLampLight()
    {
        var looks = _lighthouse?.LampLooks ?? [];
        foreach (var light in looks.SkipLast(1).Select(look => look.Get<SpriteRenderer>()).OfType<SpriteRenderer>())
        {
            _raised.Add((light, light.SortingLayer, light.Order));
            (light.SortingLayer, light.Order) = (MapLayers.MapUI, NightSky.OverFog + 1);
        }
    }

    private void LowerLampLight()
    {
        foreach (var (light, layer, order) in _raised)
        {
            if (light.IsAlive()) (light.SortingLayer, light.Order) = (layer, order);
        }

        _raised.Clear();
    }

    /// <summary>They come and go in the night, and clips put things into their hands and take them away again.</summary>
    private void FindLightsOfPeople()
    {
        _sky.LightsOfPeople.Clear();
        var people = _characterManager.Present;
        for (var i = 0; i < people.Count; i++)
        {
            var (place, body) = (people[i].Transform, people[i].AnimationController.View.Body);
            var rig = body as Rig;
            _sky.LightsOfPeople.Add(new(place, Lantern, (rig == null ? ShineBesideAnimals : ShineOfLantern) * body.Tint.A));
            if (rig?.Part(MeshCharacterView.Tool) is not { } thing || Array.IndexOf(ShiningThings, thing.Name) < 0) continue;
            if (rig.Joint(MeshCharacterView.ItemJoint) is { } hand)
                _sky.LightsOfPeople.Add(new(hand, default, ShineOfThings * rig.SizeAt(MeshCharacterView.ItemJoint)));
        }
    }

    /// <summary>From its windows, in the middle of its cells.</summary>
    private static NightLight LightOf(MapItem building)
    {
        var size = building.Definition.Rect.Width + building.Definition.Rect.Height;
        return new(building.Transform, new(0, 0.5f + (size * 0.18f)), 1.2f + (size * 0.2f));
    }

    private bool IsInhabited(MapItem item) =>
        item.Definition.IsHouse() && _restorationManager.IsWhole(item.Definition);

    private void Change(float darkness, float seconds, Action onComplete)
    {
        Tween.Kill(_sky);
        Tween.Value(_sky.Darkness, darkness, seconds, value => _sky.Darkness = value).Eased(Ease.InOutSine).On(_sky).OnComplete(onComplete);
    }

    private void Clear()
    {
        PutOut();
        _sky.Object.SetActive(false);
        HoldWindows(false);
    }

    private void HoldWindows(bool holds)
    {
        if (holds == _holdsWindows) return;
        _holdsWindows = holds;
        if (holds) _popupManager.AddQueueLock(Name);
        else _popupManager.RemoveQueueLock(Name);
    }
}
