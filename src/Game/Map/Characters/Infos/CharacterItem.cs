using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>Something in somebody's hands.</summary>
public sealed class CharacterItem : Component
{
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;

    public SpriteRenderer Renderer { get; set; } = null!; // both set by the template
    public string Picture { get; set; } = "";

    /// <summary>So far no thing has effects.</summary>
    public CharacterItemVfxHandler? VfxHandler => Object.Get<CharacterItemVfxHandler>();

    protected override void OnCreate() => Renderer.Sprite = _characterFigureManager.GetPicture(Picture);
}
