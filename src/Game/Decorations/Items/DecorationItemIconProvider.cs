using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>Puts pictures of decorations on the screen.</summary>
public sealed class DecorationItemIconProvider : Service
{
    private const string Bundle = DynamicSpriteBundleNames.DECORATION_ITEMS_THUMBNAILS_BUNDLENAME;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_thumbnailProvider];

    public void SetIcon(Image image, string? thumbnailName, Action<bool>? onLoaded = null) =>
        _thumbnailProvider.SetSprite(image, Bundle, thumbnailName ?? "", onLoaded);

    /// <summary>As <see cref="SetIcon"/>, and keeps the picture for the next time.</summary>
    public void SetAndCacheIcon(Image image, string? thumbnailName, Action<bool>? onLoaded = null) =>
        _thumbnailProvider.CacheAndSetSprite(image, Bundle, thumbnailName ?? "", onLoaded);
}
