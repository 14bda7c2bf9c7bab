namespace BrindleCove.Game.Map.Characters;

/// <summary>The way in which other features come by a new character.</summary>
public sealed class CharacterModelFactory
{
    public CharacterModel Create(string templateName, Vector2I initialPosition, float rotation) =>
        new(templateName, initialPosition, rotation);
}
