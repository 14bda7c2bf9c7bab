using BrindleCove.Game.Buildings;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>
/// What the player is pointed at can be touched wherever it stands: behind a neighbour, under the edge of the fog, and a little
/// beside it. A neighbour only wins where it is smaller or nearer to the finger. And people don't get in the player's way: whoever walks
/// by leaves the click to what lies behind them, and so does everybody before something ready, or while the player has things cleared or
/// looks for the place of something. Only ornaments must be hit themselves, and what somebody clears already wants no more clicks.
/// </summary>
public sealed class MarkedItems : IInitializable, IDisposable, IAimAid
{
    /// <summary>So far beside it, as a share of the screen's height.</summary>
    private const float Reach = 0.025f;

    /// <summary>So far beside somebody who walks, before them or behind, in widths of their body from its middle.</summary>
    private const float Late = 1.2f;

    /// <summary>In energy. For a find that costs more, a click must be meant.</summary>
    private const int MostForFind = 2;

    /// <summary>After a clearing the next one is soon ordered.</summary>
    private const double SecondsToGoOn = 5;

    [Inject] private readonly List<IItemMarker> _markers = [];
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapItemRemoveManager _removeManager = null!;
    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IMapInteractionManager _interactionManager = null!;
    [Inject] private readonly PeepingThings _peepingThings = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    private readonly List<MapItem> _marked = [];
    private readonly List<MapItem> _seen = []; // those of them that the player sees marked
    private readonly List<Hit> _hits = [];
    private double _clearedAt = double.NegativeInfinity;

    public void Initialize()
    {
        EventSystem.AimAid = this;
        _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(() => _clearedAt = Time.SceneNow);
    }

    public void Dispose()
    {
        if (EventSystem.AimAid == this) EventSystem.AimAid = null;
    }

    public SceneObject Aim(Vector2 pixels, SceneObject hit)
    {
        if (hit.Get<CharacterCollider>() is { } person) hit = FindBehind(person, pixels) ?? hit;
        var neighbour = hit.Get<MapItemCollider>();
        if (neighbour == null && !IsBackgroundOrPerson(hit)) return hit;
        Collect();
        if (neighbour != null && FindJustPassed(neighbour.MapItem, pixels) is { } walker) return walker;
        if (neighbour != null && !_marked.Contains(neighbour.MapItem) && _peepingThings.Find(neighbour.MapItem, pixels) is { } peeping)
            return peeping.Object;
        if (_marked.Count == 0 || (neighbour != null && _marked.Contains(neighbour.MapItem))) return hit;

        var (aim, least) = (hit, neighbour == null ? float.MaxValue : ToFarEdge(OnScreen(neighbour)));
        foreach (var item in Input.HasMouse && hit.Get<CharacterCollider>() != null ? _seen : _marked)
        {
            if (!item.IsValidObj() || item.GetActiveMapItemCollider() is not { MeshCollider.Enabled: true } mark) continue;
            if (_ornaments.Contains(item) || _interactionManager.GetMapItemInteractionsLockBin().ContainsLockHash(item)) continue;
            var box = OnScreen(mark);
            var reach = (box.Size / 2) + new Vector2(Reach * Screen.Size.Y);
            if (((pixels - box.Center) / reach).LengthSquared() > 1 || ToFarEdge(box) >= least) continue;
            (aim, least) = (mark.Object, ToFarEdge(box));
        }

        return aim;

        float ToFarEdge(Rect box) => Vector2.Distance(pixels, box.Center) + (box.Size.Length() / 2);
    }

    private bool IsClearing => !_removeManager.IsQueueEmpty() || Time.SceneNow < _clearedAt + SecondsToGoOn;

    /// <summary>What the click is meant for; none: the person.</summary>
    private SceneObject? FindBehind(CharacterCollider person, Vector2 pixels)
    {
        _cameraController.GetCamera().HitAll(pixels, _hits);
        var seen = _hits.Select(hit => hit.Collider.Object).FirstOrDefault(thing => thing.Get<CharacterCollider>() == null);
        if (Scenes.First<FingerFollower>() != null) return seen;
        var walksBy = person.Object.Get<CharacterController>()?.MoveController.IsMoving() == true;
        if (seen?.Get<ClickableBoxCollider>() is { } part) return walksBy || part.IsReadyForPlayer ? seen : null;
        if (seen?.Get<MapItemCollider>()?.MapItem is not { } item) return null;
        var isMeant = item.Behavivours.Exists(behaviour => behaviour.IsReadyForPlayer)
            || ((IsClearing || (walksBy && IsSeenBehind(item))) && _clearableItems.IsReachableBasicItem(item.Definition))
            || (walksBy && item.Definition.ItemType.IsBuilding() && BuildingMapItemBehaviour.CanBeOpened(item));
        return isMeant ? seen : null;
    }

    /// <summary>
    /// Of a mouse one click clears, so the thing must have been marked before somebody came by. Fingers are asked first.
    /// </summary>
    private bool IsSeenBehind(MapItem item)
    {
        if (!Input.HasMouse) return true;
        Collect();
        return _seen.Contains(item);
    }

    /// <summary>
    /// Whoever clicks on somebody who walks is easily late, and would fell the tree that has just been behind them. A book that lies there
    /// is worth a click of its own, and costs hardly more.
    /// </summary>
    private SceneObject? FindJustPassed(MapItem item, Vector2 pixels)
    {
        if (!Input.HasMouse || IsClearing || _seen.Contains(item) || !item.Definition.ItemType.IsBasicMapItem() || IsSmallFind(item))
            return null;
        var camera = _cameraController.GetCamera();
        foreach (var figure in _characterManager.Present)
        {
            if (!figure.MoveController.IsMoving() || figure.View is not CharacterView { IsVisible: true } view) continue;
            var body = camera.PlaceOf(view.Outline);
            if (Math.Abs(pixels.X - body.Center.X) < body.Width * Late && Math.Abs(pixels.Y - body.Center.Y) < body.Height / 2)
                return figure.Object.GetBelow<CharacterCollider>()?.Object;
        }

        return null;
    }

    private bool IsSmallFind(MapItem item) => !item.Definition.ItemType.IsPlantOrRock()
        && _mapItemInfoManager.GetInfo(item.Definition) is { NeededGoods: null, GemRequirement: 0 }
        && _mapItemInfoManager.GetItemEnergyRequirement(item.Definition) <= MostForFind;

    private void Collect()
    {
        _marked.Clear();
        _seen.Clear();
        foreach (var marker in _markers) marker.AddMarkedItems(marker.IsSeen ? _seen : _marked);
        _marked.AddRange(_seen);
    }

    private static bool IsBackgroundOrPerson(SceneObject hit) =>
        hit.Get<GroundCollider>() != null || hit.Get<StaticItemCollider>() != null || hit.Get<CharacterCollider>() != null;

    private Rect OnScreen(MapItemCollider collider) => collider.GetScreenBox(_cameraController.GetCamera());
}
