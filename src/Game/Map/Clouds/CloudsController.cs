using System.Collections;
using System.Runtime.InteropServices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>Draws the fog of the active map and lets it open.</summary>
public sealed class CloudsController : Manager
{
    /// <summary>Shares of the time in which the fog opens: one cloud after the other, closer together where there are many.</summary>
    private const float FromCloudToCloud = 0.05f;
    private const float LongestDelay = 0.5f;

    public static readonly string[] RimSprites = ["fog-1", "fog-2", "fog-3", "fog-4", "fog-5"];
    public static readonly string[] DeepSprites = ["fog-deep-1", "fog-deep-2", "fog-deep-3"];
    public static readonly string[] SwellSprites = ["fog-swell-1", "fog-swell-2", "fog-swell-3", "fog-swell-4", "fog-swell-5"];
    private static readonly string[] VeilSprites = ["fog-veil-1", "fog-veil-2"];

    /// <summary>Over all that stands on the map, and still below the fog.</summary>
    private const int BelowFog = -1;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly FogGlimpses _glimpses = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject(Optional = true)] private readonly IMergeLaunchManager? _mergeTable = null;

    private readonly CloudField _field = new();
    private readonly Sprite?[] _rimSprites = new Sprite?[RimSprites.Length];
    private readonly Sprite?[] _deepSprites = new Sprite?[DeepSprites.Length];
    private readonly Sprite?[] _swellSprites = new Sprite?[SwellSprites.Length];
    private readonly Sprite?[] _veilSprites = new Sprite?[VeilSprites.Length];
    private readonly Sprite?[] _shadeSprite = new Sprite?[1];
    private readonly List<Action?> _transitionCompleteCallbacks = [];
    private readonly List<Quad> _quads = [];
    private readonly List<Quad> _glimpseQuads = [];
    private QuadMesh _mesh = null!; // all made by OnCreate
    private QuadMesh _shade = null!;
    private PlaneCollider _ground = null!;
    private Tweener? _transitionTweener;

    /// <inheritdoc cref="ICloudManager.OpenAreas"/>
    public IReadOnlyList<RectI> OpenAreas => _field.OpenAreas;

    /// <inheritdoc cref="ICloudManager.OpenLand"/>
    public IReadOnlyList<RectI> OpenLand => _field.OpenLand;

    /// <summary>No fog hangs over the active map any more, though there is land that nobody can reach.</summary>
    public bool IsLifted { get; private set; }

    public override IReadOnlyList<IService?> GetDependencies() => [_unlockManager];

    /// <summary>Draws the fog of the map that has just become active.</summary>
    public void InitAll(Color cloudTint)
    {
        _mesh.Tint = cloudTint;
        _field.Lay(CloudRect);
        _glimpses.Forget();
        SpreadFog();
        _field.Settle();
        ShowQuads();
    }

    /// <summary>Takes up what has changed. It is seen once <see cref="AnimateTransition"/> is called.</summary>
    public void UpdateAll()
    {
        _field.Settle();
        _glimpses.Settle();
        SpreadFog();
        LookThroughFog();
        ShowTransition(0);
        ShowQuads();
    }

    /// <summary>
    /// Lets the fog open or close, but not behind a window or while the player is at the merge table: nobody would see it. One that runs
    /// already starts over, and all who wait hear of its end.
    /// </summary>
    /// <param name="onComplete">The fog stands still again.</param>
    /// <param name="unionCallback">Who waits already isn't called twice.</param>
    /// <param name="seconds">How long it takes.</param>
    public void AnimateTransition(Action? onComplete, bool unionCallback, float seconds = MapConstants.CLOUD_ANIMATION_DURATION)
    {
        if (!unionCallback || !_transitionCompleteCallbacks.Contains(onComplete)) _transitionCompleteCallbacks.Add(onComplete);
        _transitionTweener?.Kill();
        _transitionTweener = Tween.Value(0f, 1f, seconds, ShowTransition)
            .Eased(Ease.Linear).OnStart(SoundOpening).OnComplete(EndTransition);
        HoldWhileUnseen();
    }

    /// <summary>From now on, and in every game to come. It is seen once <see cref="AnimateTransition"/> is called.</summary>
    public void LiftForGood()
    {
        _unlockManager.SetFogLifted(_mapLoadManager.GetActiveMapIndex()!); // asked for by a scene on it
        UpdateAll();
    }

    public bool Covers(Vector2I cell) => _field.Covers(cell);

    /// <summary>The map is about to go. Whoever waits for its fog hears that it stands still, as long as there is a map.</summary>
    public void Clear()
    {
        if (_transitionTweener != null)
        {
            _transitionTweener.Kill();
            EndTransition();
        }

        IsLifted = false;
        _field.Lay(default);
        _glimpses.Forget();
        _mesh.SetQuads([]);
        _shade.SetQuads([]);
        _ground.Areas = [];
    }

    protected override void OnCreate()
    {
        _mesh = new SceneObject("Clouds", Transform).Add<QuadMesh>();
        _mesh.SortingLayer = MapLayers.Cloud;
        _shade = new SceneObject("CloudShade", Transform).Add<QuadMesh>();
        (_shade.SortingLayer, _shade.Order) = (MapLayers.Cloud, BelowFog);
        var touch = _mesh.Object.Add<GroundCollider>();
        _ground = _mesh.Object.Add<PlaneCollider>();
        _ground.DrawnBy = _mesh;
        (touch.GroundColliderType, touch.Collider) = (GroundColliderType.Cloud, _ground);
        touch.Init(_mapInteractionManager);
        Listen<MapItemsCreatedSignal>(() =>
        {
            LookThroughFog();
            _glimpses.Settle();
            ShowQuads();
        });
    }

    protected override void OnUpdate() => HoldWhileUnseen();

    protected override IEnumerator PreloadAssets()
    {
        LoadSprites(RimSprites, _rimSprites);
        LoadSprites(DeepSprites, _deepSprites);
        LoadSprites(SwellSprites, _swellSprites);
        LoadSprites(VeilSprites, _veilSprites);
        LoadSprites(["fog-shade"], _shadeSprite);
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        ShowQuads(); // a map may have been there before the pictures were
        SetManagerReady();
        yield break;
    }

    private RectI CloudRect => _mapLoadManager.GetActiveMap()!.MapDefinitions.CloudRect; // only asked while a map is active

    private void LoadSprites(string[] names, Sprite?[] sprites)
    {
        foreach (var (index, name) in names.Index()) LoadAsset<Sprite>(MapItemBuilder.WorldAtlas, name, sprite => sprites[index] = sprite);
    }

    private void SpreadFog()
    {
        var clouds = _mapPlacementDataManager.GetActiveMapDataModel()!.CloudsModel!; // built before it is drawn
        IsLifted = _unlockManager.IsFogLifted(_mapLoadManager.GetActiveMapIndex()!);
        _field.Spread(clouds, IsLifted ? IsLand : null);
        _ground.Areas = _field.FindFoggyAreas();
    }

    private bool IsLand(Vector2I cell) => !_mapLoadManager.GetActiveMap()!.GroundCollidersController.IsWater(cell);

    private void LookThroughFog() => _glimpses.Look(_mapPlacementDataManager.GetActiveMapDataModel()!, _field);

    private void SoundOpening()
    {
        if (_field.Places.Any(place => place is { WasFoggy: true, IsFoggy: false })) _soundManager.PlaySoundIfExists("fogLift");
    }

    private void HoldWhileUnseen()
    {
        if (_popupManager.IsAnyPopupOpen() || _mergeTable is { IsAway: true }) _transitionTweener?.Pause();
        else _transitionTweener?.Play();
    }

    private void ShowTransition(float share) => (_mesh.Transition, _shade.Transition) = (share, share);

    private void ShowQuads()
    {
        var delays = DelaysOfOpening();
        _quads.Clear();
        AddAll(place => place.HasRim, place => place.Shade(_shadeSprite[0], DelayOf(place)));
        _shade.SetQuads(CollectionsMarshal.AsSpan(_quads));
        _quads.Clear();

        // The deep ones lie over those at the rim, so that these show only where the fog ends.
        AddAll(place => place.HasRim, place => place.Rim(_rimSprites, DelayOf(place)));
        AddAll(place => place.HasDeep, place => place.Deep(_deepSprites, DelayOf(place)));
        AddSwells(DelayOf);
        AddAll(place => place.HasVeil, place => place.Veil(_veilSprites, DelayOf(place)));
        _mesh.SetQuads(CollectionsMarshal.AsSpan(_quads));

        float DelayOf(CloudPlace place) => delays?.GetValueOrDefault(place) ?? 0;
    }

    private void AddAll(Func<CloudPlace, bool> hangs, Func<CloudPlace, Quad> draw)
    {
        foreach (var place in _field.Places)
        {
            if (hangs(place)) _quads.Add(draw(place));
        }
    }

    /// <summary>What shines through stands behind one swell and before the next one.</summary>
    private void AddSwells(Func<CloudPlace, float> delayOf)
    {
        _glimpseQuads.Clear();
        _glimpses.AddTo(_glimpseQuads);
        var next = 0;
        foreach (var place in _field.Places)
        {
            if (!place.HasSwell) continue;
            var swell = place.Swell(_swellSprites, delayOf(place));
            while (next < _glimpseQuads.Count && FogGlimpses.DepthOf(_glimpseQuads[next]) > FogGlimpses.DepthOf(swell))
                _quads.Add(_glimpseQuads[next++]);
            _quads.Add(swell);
        }

        _quads.AddRange(_glimpseQuads[next..]);
    }

    /// <summary>The clouds nearest to where one could see before go first.</summary>
    private Dictionary<CloudPlace, float>? DelaysOfOpening()
    {
        var opening = _field.Places.Where(place => place is { WasFoggy: true, IsFoggy: false }).ToList();
        if (opening.Count == 0) return null;
        var known = _field.Places.Where(place => !place.WasFoggy).Select(place => place.Cell.ToVector2()).ToList();
        var step = Math.Min(FromCloudToCloud, LongestDelay / opening.Count);
        return opening.OrderBy(place => known.Count == 0 ? 0 : known.Min(cell => Vector2.Distance(cell, place.Cell.ToVector2())))
            .Select((place, index) => (place, index)).ToDictionary(pair => pair.place, pair => pair.index * step);
    }

    private void EndTransition()
    {
        _transitionTweener = null;
        _field.Settle();
        _glimpses.Settle();
        ShowQuads();
        var waiting = _transitionCompleteCallbacks.ToArray();
        _transitionCompleteCallbacks.Clear();
        foreach (var callback in waiting) callback?.Invoke();
    }
}
