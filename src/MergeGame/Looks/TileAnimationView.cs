using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Draws a thing.</summary>
public class TileAnimationView : Component
{
    /// <summary>Below the host's folder of templates, by name.</summary>
    public const string AnimatedThings = "Tiles/CustomTiles/";

    /// <summary>How far below its middle the shadow of a thing is, and how much farther when it is held. In cells.</summary>
    private const float LyingShadow = 0.36f, HeldShadow = 0.5f;

    private readonly List<Renderer> _renderers = [];

    // Set by the template.
    public SceneObject TileContainer { get; set; } = null!;
    public ContainerColorModifier ContainerColorModifier { get; set; } = null!;
    public SpriteRenderer MainRenderer { get; set; } = null!;
    public Transform Shadow { get; set; } = null!;

    /// <summary>How wide the picture is, in cells.</summary>
    public float Width { get; set; } = 122 / BoardTemplates.PixelsPerCell;

    public TileAnimationModel? TileAnimationModel { get; private set; }

    /// <summary>Of a thing that moves by itself.</summary>
    public StatePlayer? IdleAnimator { get; private set; }

    public virtual void SetView(TileAnimationModel model)
    {
        TileAnimationModel = model;
        if (model.ViewType == TileViewType.Animated)
        {
            IdleAnimator?.Object.Destroy();
            IdleAnimator = MergeHost.Templates.InstantiatePrefab<StatePlayer>(
                AnimatedThings + model.TemplateName, Vector3.Zero, MainRenderer.Transform);
            return;
        }

        MainRenderer.Sprite = MergeHost.Sprites.GetSprite(model.TemplateName);
        MainRenderer.Fit(Width);
    }

    public void Lift(float height) => Shadow.LocalPosition = new(0, -LyingShadow - (height * HeldShadow), 0);

    public void SetLayer(string layer)
    {
        _renderers.Clear();
        Object.GetAll(_renderers, below: true, inactive: true);
        foreach (var renderer in _renderers) renderer.SortingLayer = layer;
    }
}
