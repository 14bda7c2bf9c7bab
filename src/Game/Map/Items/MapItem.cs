using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.Items;

/// <summary>One thing that stands on the active map: its pictures, where it can be touched and what it can do.</summary>
public sealed class MapItem : Component
{
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    private readonly MapItemLook _look = new();
    private MapItemTapTween? _tapTween;
    private MapItemCollider? _activeMapItemCollider;
    private bool _destroyed;

    public MapItemDefinition Definition { get; private set; } = null!; // set by Init, before anybody else meets the item

    /// <summary>Where bubbles hang when there is no anchor, seen from the item's place.</summary>
    public Vector3 UIAnchorOffset { get; set; }
    public Transform? UIAnchor { get; set; }

    /// <summary>One for each stage of an item that changes; the first active one counts.</summary>
    public List<Transform> StageAnchors { get; } = [];

    /// <summary>In the order in which they are drawn over one another.</summary>
    public List<Renderer> Renderers => _look.Renderers;

    /// <summary>They lie under all items, not only under this one.</summary>
    public List<Renderer> Shadows => _look.Shadows;

    /// <summary>What must be fitted to each place where the object comes to stand.</summary>
    public List<IMapItemPart> Parts { get; } = [];

    /// <summary>One object for each stage of an item that changes, the first one for how it begins: a building as a ruin.</summary>
    public List<SceneObject> StageRoots { get; } = [];

    /// <summary>Measures the item for the order of drawing; without one its colliders do.</summary>
    public PolygonCollider? SortingReferenceCollider { get; set; }
    public List<MapItemCollider> Colliders { get; } = [];
    public List<MapItemBehaviour> Behavivours { get; } = [];
    public string OnClickTweenName { get; set; } = MapItemOnClickTweenReferences.DefaultTweenName;
    public bool PlayOnClickTween { get; set; } = true;
    public Template<ParticleEmitter>? ClearAnimationTemplate { get; set; }
    public float ClearAnimationDespawnDuration { get; set; } = 2;

    /// <summary>A picture of what it hung on, which stays when the item is cleared.</summary>
    public string? Remains { get; set; }

    public MapItemViewState ViewState => _look.State;
    public MapItemViewState GetViewState() => _look.State;

    /// <param name="definition">What it stands for from now on.</param>
    /// <param name="mapMaterialReferences">How items are drawn on this map.</param>
    /// <param name="mapInteractionManager">Hears of every touch.</param>
    /// <param name="mapItemOnClickTweenReferences">How items answer a tap.</param>
    /// <param name="foggySpriteIndex">Which foggy look it has.</param>
    public void Init(
        MapItemDefinition definition, MapMaterialReferences mapMaterialReferences, IMapInteractionManager mapInteractionManager,
        MapItemOnClickTweenReferences mapItemOnClickTweenReferences, int foggySpriteIndex)
    {
        Definition = definition;
        foreach (var part in Parts) part.Fit(definition, _templateManager.GetSprite);
        _look.TakeMaterials(mapMaterialReferences, definition.ItemType, foggySpriteIndex);
        _activeMapItemCollider = Colliders.Count > 0 ? Colliders[0] : null;
        _tapTween = new(Transform, mapItemOnClickTweenReferences.GetTweenInfo(OnClickTweenName));
        RefreshSortings();
        SetNormalView();
        EnableColliders();
        Behavivours.Sort();
        foreach (var mapItemCollider in ExistingColliders()) mapItemCollider.Init(mapInteractionManager);
    }

    /// <summary>Something grows on it now and lies above what it had before.</summary>
    public void AddPlant(SpriteRenderer plant) => _look.AddPlant(plant);

    public void SetNormalView() => _look.SetNormal();
    public void SetGhostView() => _look.SetGhost();
    public void SetFoggyView() => _look.SetFoggy();

    /// <summary>Waits to be cleared.</summary>
    public void SetTransparentView() => _look.SetTransparent();

    /// <summary>Is being cleared and can't be touched any more.</summary>
    public void SetRemoveView()
    {
        _look.SetRemoving();
        DisableColliders();
    }

    /// <summary>The view it is in, without the outline or highlight that somebody gave it.</summary>
    public void RefreshView() => _look.Refresh();

    /// <summary>As the normal view, with whatever material it has.</summary>
    public void ResetView() => _look.Reset();
    public void AnimateZeroToGhostView() => _look.FadeZeroToGhost();
    public void AnimateGhostToNormalView() => _look.FadeGhostToNormal();
    public void AnimateZeroToNormalView() => _look.FadeZeroToNormal();

    /// <summary>For outlines and highlights; the next view takes it away again.</summary>
    public void SetMaterial(Material? material) => _look.SetMaterial(material);

    /// <summary>Outlined, and before its neighbours if they mustn't hide it. The next view takes that away again.</summary>
    public void Mark(Material outline, bool isInFront) => _look.Mark(outline, isInFront);

    /// <summary>Whoever stands in front of a marked item isn't covered by it.</summary>
    /// <param name="value">Where they belong in the order of drawing.</param>
    /// <param name="person">Round their body.</param>
    /// <param name="camera">Sees both.</param>
    /// <returns>Where they are drawn meanwhile.</returns>
    public int GetOrderInFront(int value, PolygonCollider person, Camera camera) =>
        _look.IsInFront && value > Definition.BaseSortingValue && _activeMapItemCollider is { } shape && shape.IsAlive()
            && shape.GetScreenBox(camera).Overlaps(camera.PlaceOf(person))
            ? _look.OrderBefore(value)
            : value;

    public void SetRenderersActive(bool isActive) => _look.SetActive(isActive);

    /// <summary>Puts the renderers where the item's sorting value and its view want them.</summary>
    public void RefreshSortings() => _look.RefreshSortings(Definition.BaseSortingValue);

    public void SetBaseSortingValue(int value)
    {
        Definition.BaseSortingValue = value;
        RefreshSortings();
    }

    /// <summary>No touch reaches it, whoever enables its colliders meanwhile.</summary>
    public bool IsDeaf { get; set; }

    public void EnableColliders() => SetCollidersEnabled(!IsDeaf);
    public void DisableColliders() => SetCollidersEnabled(false);

    /// <summary>Looks for them anew, after parts of the item were exchanged.</summary>
    public void RefreshMapItemColliderList()
    {
        Colliders.Clear();
        Object.GetAll(Colliders, below: true, inactive: true);
    }

    public MapItemCollider? GetActiveMapItemCollider() => _activeMapItemCollider;
    public void SetActiveMapItemCollider(MapItemCollider? mapItemCollider) => _activeMapItemCollider = mapItemCollider;

    /// <summary>Answers a tap with a little movement.</summary>
    public void OnClick()
    {
        if (IsValidObj() && PlayOnClickTween) _tapTween?.Play();
    }

    public Transform? GetUIAnchor() => StageAnchors.Find(anchor => anchor.IsAlive() && anchor.Object.ActiveInHierarchy) ?? UIAnchor.Alive();
    public Vector3 GetUIAnchorPosition() => GetUIAnchor()?.Position ?? Transform.Position + UIAnchorOffset;
    public Vector3 GetRectCenterWorldPosition() => Definition.GetRectCenterWorldPosition();
    public bool ContainsPosition(Vector2I cell) => Definition.Rect.Contains(cell);

    /// <summary>Where the camera's ray through a point of the item meets the ground on which it stands.</summary>
    public Vector3 GetProjectionOntoMapItemGrid(Camera camera, Vector3 localPoint)
    {
        var (point, direction) = (Transform.ToWorld(localPoint), camera.Forward);
        return point + (direction * ((Transform.Position.Y - point.Y) / direction.Y));
    }

    /// <summary>The same for the middle of the item. Without an item, a collider or a camera it is the best that is left.</summary>
    public Vector3 GetLocalCenterProjectionOntoMapItemGrid(Camera? camera)
    {
        if (!IsValidObj())
        {
            LogManager.sendLogErrorEvent(
                "MapItem collider and transform is null: " + Definition?.Id, LogPriority.HIGH, nameof(MapItem),
                nameof(GetLocalCenterProjectionOntoMapItemGrid));
            return Vector3.Zero;
        }

        if (camera.IsAlive() && _activeMapItemCollider.IsAlive())
            return GetProjectionOntoMapItemGrid(camera, _activeMapItemCollider.GetLocalCenter());
        LogManager.sendLogErrorEvent(
            "GetLocalCenterProjectionOntoMapItemGrid has exception", LogPriority.HIGH, nameof(MapItem),
            nameof(GetLocalCenterProjectionOntoMapItemGrid), new Dictionary<string, object?>
            {
                ["Active collider: "] = !_activeMapItemCollider.IsAlive(),
                ["Camera: "] = !camera.IsAlive(),
                ["Transform: "] = false,
                ["Definition: "] = Definition?.Id ?? "DefinitionNull",
            });
        return Transform.Position;
    }

    /// <summary>By exact class: an heir doesn't count.</summary>
    public T? GetMapItemBehaviour<T>() where T : MapItemBehaviour
    {
        foreach (var behaviour in Behavivours)
        {
            if (behaviour.GetType() == typeof(T)) return (T)behaviour;
        }

        return null;
    }

    public void DisposeBehaviours()
    {
        foreach (var behaviour in Behavivours) behaviour.Dispose();
    }

    public bool IsDestroyed() => _destroyed;
    public bool IsValidObj() => this.IsAlive() && Object.IsAlive();

    /// <summary>Neither cleared, nor hidden by the story, nor gone with its island.</summary>
    public bool IsThere => IsValidObj() && Object.ActiveInHierarchy;

    public override string ToString() => Definition?.Id ?? base.ToString();

    protected override void OnDestroy()
    {
        _destroyed = true;
        Renderers.Clear();
        Shadows.Clear();
        Colliders.Clear();
        Behavivours.Clear();
    }

    private void SetCollidersEnabled(bool isEnabled)
    {
        foreach (var mapItemCollider in ExistingColliders()) mapItemCollider.SetEnabled(isEnabled);
    }

    private IEnumerable<MapItemCollider> ExistingColliders()
    {
        foreach (var mapItemCollider in Colliders)
        {
            if (mapItemCollider.IsAlive()) yield return mapItemCollider;
            else App.Log(LogKind.Error, "Collider is null " + Definition.Id);
        }
    }
}
