using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody with a body that turns towards where they go.</summary>
public sealed class MeshCharacterView : CharacterView
{
    /// <summary>The joint that holds what somebody carries.</summary>
    public const string ItemJoint = "item_joint";

    /// <summary>The slot of the figure that shows it.</summary>
    public const string Tool = "tool";

    /// <summary>The joint that wears what belongs to an island.</summary>
    public const string HeadJoint = "Head_M";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;

    private bool _isDressed;

    public Rig Renderer { get; set; } = null!; // all of them set by the template
    public CharacterMapAttachmentsController MapAttachmentsController { get; set; } = null!;
    public string Figure { get; set; } = "";

    /// <summary>The share of the turn still to go that they make in each frame, at 60 of them a second.</summary>
    public float RotationInertia { get; set; } = 0.5f;

    public override Renderer Body => Renderer;
    public override Transform? GetHand() => Renderer.Joint(ItemJoint);

    public override void Init(CharacterModel model)
    {
        if (!_isDressed) _characterFigureManager.Dress(Renderer, ShadowSpriteRenderer, Figure);
        _isDressed = true;
        Renderer.Heading = model.TargetRotation;
        base.Init(model);
    }

    protected override void OnUpdate()
    {
        if (Model == null || Renderer.Heading == Model.TargetRotation) return;
        var rest = MathF.IEEERemainder(Model.TargetRotation - Renderer.Heading, 360);
        var turn = Time.Share(Math.Clamp(RotationInertia, 0, 1)) * rest;
        Renderer.Heading = MathF.Abs(rest) < 0.5f ? Model.TargetRotation : Renderer.Heading + turn;
    }

    protected override void OnSorted() => MapAttachmentsController.RefreshAttachmentSorting();

    /// <summary>Whoever hears of it may fail. People come and go all the same, and those who wait for them go on.</summary>
    protected override void SetRenderers(bool isVisible)
    {
        try
        {
            base.SetRenderers(isVisible);
            if (isVisible) MapAttachmentsController.SetRenderersEnabled();
            else MapAttachmentsController.SetRenderersDisabled();
            _signalBus.Fire(new CharacterRendererStatusChangedSignal(Model!, isVisible));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "MeshCharacterView Error", LogPriority.HIGH, nameof(MeshCharacterView),
                isVisible ? nameof(SetRenderersEnabled) : nameof(SetRenderersDisabled),
                new Dictionary<string, object?>
                {
                    [nameof(Renderer)] = Renderer.IsAlive().ToString(),
                    [nameof(ShadowSpriteRenderer)] = ShadowSpriteRenderer.IsAlive().ToString(),
                    [nameof(MapAttachmentsController)] = MapAttachmentsController.IsAlive().ToString(),
                    [nameof(SignalBus)] = (_signalBus != null).ToString(),
                }.AppendExceptionExtra(e));
        }
    }
}
