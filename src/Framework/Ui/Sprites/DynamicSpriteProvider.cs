using System.Collections;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Ui.Sprites;

/// <summary>Fetches pictures by bundle and name, and keeps those that screens ask it to keep.</summary>
public sealed class DynamicSpriteProvider : Service
{
    private readonly Dictionary<(string Bundle, string Sprite), DynamicSprite> _cache = [];

    [Inject] private IAssetLoader _assetLoader = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_assetLoader];

    /// <summary>Loads a sprite to keep it.</summary>
    /// <param name="onComplete">Called when the loading ends, if this call has started it and the sprite is still wanted.</param>
    public void CacheSprite(string bundleName, string spriteName, Action? onComplete = null)
    {
        var key = (bundleName, spriteName);
        if (_cache.TryGetValue(key, out var known))
        {
            if (known.State == DynamicSpriteState.Cancelled) known.State = DynamicSpriteState.Loading;
            return;
        }

        var entry = new DynamicSprite();
        _cache.Add(key, entry);
        _assetLoader.LoadAsset<Sprite>(bundleName, spriteName, sprite =>
        {
            if (entry.State == DynamicSpriteState.Cancelled)
            {
                entry.State = DynamicSpriteState.Unloaded;
                _cache.Remove(key);
                return;
            }

            (entry.Sprite, entry.State) = (sprite, DynamicSpriteState.Loaded);
            onComplete?.Invoke();
        });
    }

    /// <summary>Keeps a sprite that the caller has already.</summary>
    public void CacheSpriteManually(string bundleName, string spriteName, Sprite? spriteToCache)
    {
        if (spriteToCache == null) return; // kept, it would mean that there is no such picture
        var entry = _cache.GetOrCreate((bundleName, spriteName));
        (entry.Sprite, entry.State) = (spriteToCache, DynamicSpriteState.Loaded);
    }

    /// <summary>Calls back once, with none if there is no such sprite.</summary>
    public void GetSprite(string bundleName, string spriteName, Action<Sprite?> callback) =>
        StartRoutine(Find(bundleName, spriteName, callback));

    /// <summary>The screens that kept it don't need it any more.</summary>
    public void RemoveSpriteCache(string bundleName, string spriteName)
    {
        if (!_cache.TryGetValue((bundleName, spriteName), out var entry)) return;
        if (entry.State == DynamicSpriteState.Loading) entry.State = DynamicSpriteState.Cancelled;
        if (entry.State != DynamicSpriteState.Loaded) return;
        (entry.Sprite, entry.State) = (null, DynamicSpriteState.Unloaded);
        _cache.Remove((bundleName, spriteName));
    }

    private IEnumerator Find(string bundleName, string spriteName, Action<Sprite?> callback)
    {
        if (_cache.TryGetValue((bundleName, spriteName), out var entry))
        {
            while (!entry.IsCompleted) yield return null;
            if (entry.State == DynamicSpriteState.Loaded)
            {
                callback(entry.Sprite);
                yield break;
            }
        }

        _assetLoader.LoadAsset(bundleName, spriteName, callback);
    }
}
