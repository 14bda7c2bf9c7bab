using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>Somebody who is one picture, or a few: it looks to the left, and its mirror image to the right.</summary>
public sealed class SpriteCharacterView : CharacterView
{
    /// <summary>The picture that each of them has. Others are shown by clips, who know them by their names.</summary>
    internal const string Stand = "stand";
    private const string Shadow = "shadow";

    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;

    private float _shownRotation;

    public SpriteRenderer Renderer { get; set; } = null!; // these are set by the template
    public Transform Hand { get; set; } = null!;

    /// <summary>Turns all that isn't their picture.</summary>
    public Transform RotationRoot { get; set; } = null!;

    /// <summary>The sprite of each of their looks.</summary>
    public IReadOnlyDictionary<string, string> SpriteNames { get; set; } = new Dictionary<string, string>();

    /// <summary>The same to be shown. None until they have come for the first time.</summary>
    public SpriteAtlas? Looks { get; private set; }

    public override Renderer Body => Renderer;
    public override Transform? GetHand() => Hand;

    /// <summary>Whoever looks straight up or down the screen is seen from their left.</summary>
    public static bool LooksRight(float rotation)
    {
        var (x, y) = MathF.SinCos(float.DegreesToRadians(rotation));
        return x - y > 0.01f;
    }

    public override void Init(CharacterModel model)
    {
        Looks ??= _characterFigureManager.GetLooks(Object.Name, SpriteNames);
        (Renderer.Sprite, ShadowSpriteRenderer.Sprite) = (Looks.Get(Stand), Looks.Get(Shadow));
        base.Init(model);
        Turn(model.TargetRotation);
    }

    protected override void OnUpdate()
    {
        if (Model != null && Model.TargetRotation != _shownRotation) Turn(Model.TargetRotation);
    }

    private void Turn(float rotation)
    {
        _shownRotation = rotation;
        var isRight = LooksRight(rotation);
        (Renderer.FlipX, ShadowSpriteRenderer.FlipX) = (isRight, isRight);
        RotationRoot.LocalScale = new(isRight ? -1 : 1, 1, 1);
    }
}
