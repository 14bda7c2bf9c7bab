using BrindleCove.Engine.Graphics.Loading;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The pictures that every screen uses, by the names of their files.</summary>
public sealed class InterfaceAtlases : EngineSystem
{
    private readonly Dictionary<string, SpriteAtlas> _atlases = new(StringComparer.Ordinal);

    public SpriteAtlas Get(string name)
    {
        if (!_atlases.TryGetValue(name, out var atlas))
        {
            atlas = AtlasReader.Open(name, Path.Combine(Loop.Host.ContentFolder, name, name + ".json"));
            _atlases.Add(name, atlas);
        }

        return atlas;
    }
}
