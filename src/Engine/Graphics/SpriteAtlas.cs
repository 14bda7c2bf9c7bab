namespace BrindleCove.Engine.Graphics;

/// <summary>Sprites by name, packed on a few pages.</summary>
public class SpriteAtlas(string name, IReadOnlyDictionary<string, Sprite> sprites)
{
    public string Name { get; } = name;
    public IReadOnlyCollection<string> Names => (IReadOnlyCollection<string>)sprites.Keys;

    public Sprite? Get(string name) => sprites.GetValueOrDefault(name);
}
