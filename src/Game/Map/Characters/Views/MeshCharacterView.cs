using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody with a body that turns towards where he goes.</summary>
public sealed class MeshCharacterView : Component, ICharacterView
{
    /// <summary>Nobody stands quite like his neighbour when he has arrived.</summary>
    private const float CasualTurn = 25;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject(Optional = true)] private readonly MapSortingManager? _mapSortingManager = null;
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;

    private CharacterModel? _model;
    private bool _refreshLock;
    private bool _isDressed;

    public Rig Renderer { get; set; } = null!; // all of them set by the template
    public SpriteRenderer ShadowSpriteRenderer { get; set; } = null!;
    public CharacterMapAttachmentsController MapAttachmentsController { get; set; } = null!;
    public string Figure { get; set; } = "";

    /// <summary>The share of the turn still to go that he makes in each frame.</summary>
    public float RotationInertia { get; set; } = 0.5f;

    public void Init(CharacterModel model)
    {
        _model = model;
        if (!_isDressed) _characterFigureManager.Dress(Renderer, ShadowSpriteRenderer, Figure);
        _isDressed = true;
        Renderer.Heading = model.TargetRotation;
        SetRenderersEnabled();
        Refresh();
    }

    public void OnCharacterFacingChange(CharacterFacingChangeSignal signal)
    {
        if (signal.CharacterModel != _model) return;
        var step = signal.StepEnd - signal.StepStart;
        _model.TargetRotation = 90 - float.RadiansToDegrees(MathF.Atan2(step.Y, step.X));
        Refresh();
    }

    public void OnCharacterModelPositionChanged(CharacterModelPositionChangedSignal signal)
    {
        if (signal.CharacterModel == _model) Refresh();
    }

    public void OnMapItemSortingsRefreshedSignal(MapItemSortingsRefreshedSignal signal) => Refresh();

    /// <summary>Who was sent by the player looks at him again.</summary>
    public void OnCharacterMoveEnded(CharacterMoveEndedSignal signal)
    {
        if (signal.CharacterModel != _model) return;
        if (signal.IsUserMove && signal.Path.GetLength() > 1) LookAtPlayer(signal.Path.GetLastCell() - signal.Path.Get(signal.Path.GetLength() - 2));
        Refresh();
    }

    public void Refresh()
    {
        if (_refreshLock || _model == null || !_mapSortingManager.IsAlive()) return;
        if (!_mapSortingManager!.TryGetSortingValue(_model.CellPosition, out var value))
        {
            LogManager.sendLogErrorEvent(
                $"Character sorting value not found! {_model.CellPosition.X} {_model.CellPosition.Y}", LogPriority.NORMAL,
                nameof(MeshCharacterView), nameof(Refresh));
            return;
        }

        Renderer.Order = value;
        MapAttachmentsController.RefreshAttachmentSorting();
    }

    /// <summary>Whoever gives him a place of his own in the order of drawing holds this lock meanwhile.</summary>
    public void SetRefreshLock(bool set) => _refreshLock = set;

    public void SetRenderersEnabled() => SetRenderers(true);
    public void SetRenderersDisabled() => SetRenderers(false);

    protected override void OnEnable()
    {
        Listen<CharacterFacingChangeSignal>(OnCharacterFacingChange);
        Listen<CharacterModelPositionChangedSignal>(OnCharacterModelPositionChanged);
        Listen<CharacterMoveEndedSignal>(OnCharacterMoveEnded);
        Listen<MapItemSortingsRefreshedSignal>(OnMapItemSortingsRefreshedSignal);
    }

    protected override void OnUpdate()
    {
        if (_model == null || Renderer.Heading == _model.TargetRotation) return;
        var rest = MathF.IEEERemainder(_model.TargetRotation - Renderer.Heading, 360);
        var turn = Time.Share(Math.Clamp(RotationInertia, 0, 1)) * rest;
        Renderer.Heading = MathF.Abs(rest) < 0.5f ? _model.TargetRotation : Renderer.Heading + turn;
    }

    private void LookAtPlayer(Vector2I lastStep)
    {
        var facing = CharacterFacingExtensions.GetTargetRotationFromDiff(lastStep).TowardsPlayer();
        var casually = Chance.Looks.Next(0f, CasualTurn);
        _model!.TargetRotation = facing.ToRotation() + (facing == CharacterFacing.RightDown ? casually : -casually);
    }

    private void SetRenderers(bool isVisible)
    {
        (Renderer.Enabled, ShadowSpriteRenderer.Enabled) = (isVisible, isVisible);
        MapAttachmentsController.SetRenderersEnabled(isVisible);
        _signalBus.Fire(new CharacterRendererStatusChangedSignal(isVisible));
    }
}
