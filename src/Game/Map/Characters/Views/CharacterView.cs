using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>
/// What bodies of parts and flat pictures have in common: their place in the order of drawing, and where they mean to look.
/// </summary>
public abstract class CharacterView : Component, ICharacterView
{
    /// <summary>Nobody stands quite like their neighbour when they have arrived.</summary>
    private const float CasualTurn = 25;

    [Inject(Optional = true)] private readonly MapSortingManager? _mapSortingManager = null;

    private int _refreshLocks;
    private int? _sortingValue;

    public SpriteRenderer ShadowSpriteRenderer { get; set; } = null!; // set by the template

    /// <summary>Round their body; set by the template.</summary>
    public PolygonCollider Outline { get; set; } = null!;

    /// <summary>Draws them.</summary>
    public abstract Renderer Body { get; }
    public bool IsVisible => Body.Enabled;
    protected CharacterModel? Model { get; private set; }

    /// <summary>Holds what they carry.</summary>
    public abstract Transform? GetHand();

    public virtual void Init(CharacterModel model)
    {
        Model = model;
        SetRenderersEnabled();
        Refresh();
    }

    public void OnCharacterFacingChange(CharacterFacingChangeSignal signal)
    {
        if (signal.CharacterModel != Model) return;
        Model.TargetRotation = CharacterFacingExtensions.RotationOf(signal.StepEnd - signal.StepStart);
        Refresh();
    }

    public void OnCharacterModelPositionChanged(CharacterModelPositionChangedSignal signal)
    {
        if (signal.CharacterModel == Model) Refresh();
    }

    public void OnMapItemSortingsRefreshedSignal(MapItemSortingsRefreshedSignal signal) => Refresh();

    /// <summary>Who was sent by the player looks at them again.</summary>
    public void OnCharacterMoveEnded(CharacterMoveEndedSignal signal)
    {
        if (signal.CharacterModel != Model) return;
        if (signal.IsUserMove && signal.Path.GetLength() > 1)
            LookAtPlayer(signal.Path.GetLastCell() - signal.Path.Get(signal.Path.GetLength() - 2));
        Refresh();
    }

    public void Refresh()
    {
        if (_refreshLocks > 0 || Model == null || !_mapSortingManager.IsAlive()) return;
        if (!_mapSortingManager!.TryGetValueOfPerson(Model.CellPosition, out var value))
        {
            LogManager.sendLogErrorEvent(
                $"Character sorting value not found! {Model.CellPosition.X} {Model.CellPosition.Y}", LogPriority.NORMAL,
                GetType().Name, nameof(Refresh));
            return;
        }

        _sortingValue = value;
        Sort();
        OnSorted();
    }

    /// <summary>
    /// Whoever gives them a place of their own in the order of drawing sets a lock, and takes it back afterwards. Others may hold one, too.
    /// </summary>
    public void SetRefreshLock(bool set) => _refreshLocks += set ? 1 : -1;

    public void SetRenderersEnabled() => SetRenderers(true);
    public void SetRenderersDisabled() => SetRenderers(false);

    protected virtual void OnSorted() { }

    /// <summary>Whoever isn't seen takes no click from what is.</summary>
    protected virtual void SetRenderers(bool isVisible) =>
        (Body.Enabled, ShadowSpriteRenderer.Enabled, Outline.Enabled) = (isVisible, isVisible, isVisible);

    protected override void OnEnable()
    {
        Listen<CharacterFacingChangeSignal>(OnCharacterFacingChange);
        Listen<CharacterModelPositionChangedSignal>(OnCharacterModelPositionChanged);
        Listen<CharacterMoveEndedSignal>(OnCharacterMoveEnded);
        Listen<MapItemSortingsRefreshedSignal>(OnMapItemSortingsRefreshedSignal);
    }

    protected override void OnLateUpdate()
    {
        if (_refreshLocks > 0 || _sortingValue == null || !_mapSortingManager.IsAlive()) return;
        var before = Body.Order;
        Sort();
        if (Body.Order != before) OnSorted();
    }

    /// <summary>
    /// They aren't covered by the marked thing behind them, though it lies before its neighbours. A house before them still hides them.
    /// </summary>
    private void Sort()
    {
        var value = _sortingValue!.Value;
        var order = _mapSortingManager!.LastMarked is { } marked && marked.IsValidObj() && Camera.Main is { } camera
            ? marked.GetOrderInFront(value, Outline, camera)
            : value;
        Body.Order = order == value || _mapSortingManager.IsBehindHouse(Model!.CellPosition) ? value : order;
    }

    private void LookAtPlayer(Vector2I lastStep)
    {
        var facing = CharacterFacingExtensions.GetTargetRotationFromDiff(lastStep).TowardsPlayer();
        var casually = Chance.Looks.Next(0f, CasualTurn);
        Model!.TargetRotation = facing.ToRotation() + (facing == CharacterFacing.RightDown ? casually : -casually);
    }
}
