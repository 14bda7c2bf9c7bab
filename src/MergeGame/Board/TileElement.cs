using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Board;

/// <summary>
/// The piece that lies in a cell and can be moved to another: empty, or a thing. What the thing can do is up to its behaviour;
/// fingers are the business of <see cref="TileTouch"/>.
/// </summary>
public sealed class TileElement : Component, ITileElementSubscriber, IInteractionSubscriber
{
    private const float SlideSeconds = 0.2f;

    /// <summary>Colliders are so much smaller than cells that neighbours don't touch.</summary>
    private const float ColliderShare = 1 / 1.1f;

    private static readonly PerGame<TileElement?> Dragged = new();

    private bool _isTouchable = true;
    private bool _isFlying;

    /// <summary>What the player drags now.</summary>
    public static TileElement? CurrentlyDraggingTile { get => Dragged.Value; internal set => Dragged.Value = value; }

    // Set by the template.
    public BoxCollider Collider { get; set; } = null!;
    public SceneObject SelectedSprite { get; set; } = null!;
    public SceneObject IntersectionParticle { get; set; } = null!;

    /// <summary>Bears the picture. It may lag behind the element, tilt and lean; only the element's own place counts.</summary>
    public Transform Body { get; set; } = null!;

    public TileMap TileMap { get; internal set; } = null!; // these two are set when the board is built
    public TileCell Cell { get; internal set; } = null!;

    /// <summary>None: the cell is empty.</summary>
    public TileElementSave? SaveData
    {
        get;
        set
        {
            field = value;
            TileBehaviour.OnSetData();
        }
    }

    public BaseTileBehaviour TileBehaviour { get; private set; } = null!; // set in OnCreate

    /// <summary>Follows the finger.</summary>
    public bool isMoving { get; internal set; }
    public bool isIntersectionParticleActive { get; private set; }

    /// <summary>In each frame in which the thing is held down.</summary>
    public event Action? MouseDragStartedCallback;

    /// <summary>On its way from where it was made to its cell. Nobody can touch it meanwhile.</summary>
    public bool IsFlying
    {
        get => _isFlying;
        internal set
        {
            _isFlying = value;
            RefreshCollider();
        }
    }

    /// <summary>The one before ends for good.</summary>
    public void SetTileBehaviour(BaseTileBehaviour newBehaviour)
    {
        TileBehaviour.Leave();
        TileBehaviour.Destroy();
        TileBehaviour = newBehaviour;
    }

    /// <summary>Fills an empty element.</summary>
    /// <param name="generatorId">What brings the thing; 0 makes one to begin with.</param>
    /// <param name="isBubbleElement">It comes in a bubble.</param>
    /// <param name="source">Where it flies in from.</param>
    public void Appear(int generatorId, bool isBubbleElement, Transform? source)
    {
        if (generatorId != 0) TileElementFactory.GenerateTile(this, generatorId, isBubbleElement);
        else TileElementFactory.CreateTile(this);
        UpdateTileElement(source);
    }

    /// <summary>Fills an empty element with a certain thing.</summary>
    public void AppearFixed(int definitionId)
    {
        TileElementFactory.GenerateFixedTile(this, definitionId);
        UpdateTileElement(null);
    }

    /// <summary>Shows what the record says now.</summary>
    public void UpdateTileElement(Transform? source)
    {
        TileBehaviour.Initialize();
        TileBehaviour.TweenTo(source);
        if (SaveData is { State: not (TileElementState.Locked or TileElementState.SpecialLocked) } tile)
            MergeDiscoverManager.Instance.TryAddToDiscoveries(tile.DefinitionId);
    }

    /// <summary>The thing leaves; the element is empty from now on.</summary>
    public void Hide()
    {
        Object.Get<TileTouch>()?.LetGo(); // what comes next into this cell isn't in the player's hand
        TileMap.Deselect(this);
        ShowIntersection(false);
        Tween.Kill(Transform);
        Transform.LocalScale = Vector3.One;
        IsFlying = false;
        ResetData();
        MoveBackToParent();
    }

    public void ResetData()
    {
        SetTileBehaviour(new EmptyTileBehaviour(this));
        SaveData = null;
    }

    /// <summary>Slides to the middle of its cell. An empty one is there at once, or it would catch touches on its way.</summary>
    public void MoveBackToParent()
    {
        MergeHost.Triggers.OnMergeItemMoved();
        if (SaveData == null) Transform.LocalPosition = Vector3.Zero;
        else if (Transform.LocalPosition != Vector3.Zero) Transform.LocalMoveTo(Vector3.Zero, SlideSeconds);
    }

    /// <summary>Dropped on another element: merges with it, changes places with it, or goes back.</summary>
    public void MoveToLocation(TileElement target)
    {
        if (target.TileBehaviour.CanMerge(this))
        {
            Merge(target);
            return;
        }

        if (TileBehaviour.CanSwap() && target.TileBehaviour.CanSwap()) Swap(target);
        else MoveBackToParent();
        TileMap.TriggerMouseAction(this);
    }

    public void Merge(TileElement target) => target.TileBehaviour.Merge(this);
    public void Swap(TileElement target) => TileBehaviour.Swap(target);
    public void OnTileClicked() => TileBehaviour.OnClicked();
    public void OnTileDoubleClicked() => TileBehaviour.OnDoubleClicked(this);

    /// <summary>Of all that what is dragged can be merged into, only this one is marked.</summary>
    public void OnIntersectionAction(TileElement element) =>
        ShowIntersection(element == this && SaveData?.State != TileElementState.SpecialLocked);

    public void DeactivateAllButOne(IReadOnlyList<TileElement> tileElements)
    {
        _isTouchable = SaveData != null && tileElements.Any(element => element.SaveData?.InstanceId == SaveData.InstanceId);
        RefreshCollider();
    }

    public void Deactivate()
    {
        _isTouchable = false;
        RefreshCollider();
    }

    public void Activate()
    {
        _isTouchable = true;
        RefreshCollider();
    }

    protected override void OnCreate() => TileBehaviour = new EmptyTileBehaviour(this);

    protected override void OnDestroy()
    {
        TileBehaviour.Destroy();
        if (CurrentlyDraggingTile == this) CurrentlyDraggingTile = null;
        if (TileMap.IsManagerActive()) TileMap.RemoveDelegate(this);
        if (InteractionManager.IsManagerActive()) InteractionManager.Instance.RemoveDelegate(this);
    }

    /// <summary>The board stands, and this element lies in that cell of it.</summary>
    internal void InitTileElement(TileMap map, TileCell cell, TileElementSave? saved)
    {
        (TileMap, Cell) = (map, cell);
        Collider.Size = new(map.TileSize * ColliderShare, 0);
        map.AddDelegate(this);
        InteractionManager.Instance.AddDelegate(this);
        if (saved != null) TileElementFactory.SetTile(this, saved);
    }

    internal void TellDrag() => MouseDragStartedCallback?.Invoke();

    internal void ShowIntersection(bool isShown)
    {
        isIntersectionParticleActive = isShown;
        IntersectionParticle.SetActive(isShown);
    }

    private void RefreshCollider() => Collider.Enabled = _isTouchable && !_isFlying;
}
