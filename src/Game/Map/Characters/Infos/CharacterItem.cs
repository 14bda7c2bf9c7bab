namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>Something in somebody's hands.</summary>
public sealed class CharacterItem : Component
{
    public SpriteRenderer Renderer { get; set; } = null!; // set by the template

    /// <summary>None for most things.</summary>
    public CharacterItemVfxHandler? VfxHandler { get; set; }
}
