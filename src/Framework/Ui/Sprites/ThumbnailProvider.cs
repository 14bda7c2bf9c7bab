using System.Runtime.CompilerServices;

namespace BrindleCove.Framework.Ui.Sprites;

/// <summary>Puts fetched pictures on the screen. A stand-in is shown until they arrive.</summary>
public sealed class ThumbnailProvider : Service
{
    private readonly ConditionalWeakTable<Image, Request> _lastRequests = [];

    [Inject] private DynamicSpriteProvider _dynamicSpriteProvider = null!;

    /// <summary>Nothing to be seen, unless a game wants something else.</summary>
    public Sprite DummyImage = Sprite.Of(new Texture2D(1, 1), "Dummy");

    public override IReadOnlyList<IService?> GetDependencies() => [_dynamicSpriteProvider];

    /// <param name="image">
    /// Shows what was asked for last, whichever picture arrives first. One that its owner gives it in the meantime stays. What it shows
    /// already isn't fetched again: it would be empty for a moment.
    /// </param>
    /// <param name="callback">Told whether there was such a sprite; not called if the image is gone or has another task by then.</param>
    public void SetSprite(Image image, string bundleName, string spriteName, Action<bool>? callback = null)
    {
        if (_lastRequests.TryGetValue(image, out var former) && former.IsShownBy(image, bundleName, spriteName))
        {
            callback?.Invoke(true);
            return;
        }

        var (request, standIn) = (new Request(bundleName, spriteName), DummyImage);
        _lastRequests.AddOrUpdate(image, request);
        image.Sprite = standIn;
        _dynamicSpriteProvider.GetSprite(bundleName, spriteName, sprite =>
        {
            if (!image.IsAlive() || image.Sprite != standIn || !_lastRequests.TryGetValue(image, out var last) || last != request) return;
            if (sprite != null) image.Sprite = request.Found = sprite;
            callback?.Invoke(sprite != null);
        });
    }

    /// <summary>As <see cref="SetSprite"/>, and keeps the sprite for others.</summary>
    public void CacheAndSetSprite(Image image, string bundleName, string spriteName, Action<bool>? callback = null)
    {
        _dynamicSpriteProvider.CacheSprite(bundleName, spriteName);
        SetSprite(image, bundleName, spriteName, callback);
    }

    private sealed class Request(string bundleName, string spriteName)
    {
        public Sprite? Found { get; set; }

        public bool IsShownBy(Image image, string bundle, string sprite) =>
            Found != null && image.Sprite == Found && bundle == bundleName && sprite == spriteName;
    }
}
