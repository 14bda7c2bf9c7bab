namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>
/// The atlases that every screen uses, by the names of their files. They stay known; of their pictures some are let go when nobody
/// shows them any more, such as portraits.
/// </summary>
internal sealed class InterfaceAtlases : EngineSystem
{
    private readonly Dictionary<string, SpriteAtlas> _atlases = new(StringComparer.Ordinal);

    public SpriteAtlas Get(string name)
    {
        if (!_atlases.TryGetValue(name, out var atlas))
        {
            atlas = Assets.Atlas(name) ?? throw new InvalidOperationException($"The content has no atlas \"{name}\"");
            _atlases.Add(name, atlas);
        }

        return atlas;
    }
}
