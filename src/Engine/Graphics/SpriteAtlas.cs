using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>Sprites by name, packed on a few pages.</summary>
/// <param name="names">Of the sprites.</param>
/// <param name="find">Gives the sprite of such a name, each time the same one.</param>
/// <param name="pages">The pictures that hold them.</param>
public sealed class SpriteAtlas(IEnumerable<string> names, Func<string, Sprite?> find, IReadOnlyList<Texture> pages)
    : IAssetHolder, IDisposable
{
    public SpriteAtlas(IReadOnlyDictionary<string, Sprite> sprites, IReadOnlyList<Texture> pages)
        : this(sprites.Keys, sprites.GetValueOrDefault, pages) { }

    public IEnumerable<string> Names => names;

    public Sprite? Get(string name) => find(name);
    object? IAssetHolder.Get(string name) => Get(name);

    /// <summary>Lets the pages that stay be read in the background, and not when somebody first draws them.</summary>
    public void ReadAhead()
    {
        if (GameLoop.Current.Host.WorksInline) return;
        foreach (var page in pages.OfType<FileTexture>())
        {
            if (!page.IsPassing) page.Ask();
        }
    }

    /// <summary>Its sprites show nothing from now on.</summary>
    public void Dispose()
    {
        foreach (var page in pages) page.Dispose();
    }
}
