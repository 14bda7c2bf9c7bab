using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Puts the pictures of avatars on the screen.</summary>
public sealed class ProfileAvatarProvider
{
    private const string BUNDLE_NAME = DynamicSpriteBundleNames.USER_AVATAR_THUMBNAILS_BUNDLENAME;
    private const string DEFAULT_AVATAR_NAME = "Default";

    [Inject] private readonly ThumbnailProvider _thumbnails = null!;

    /// <param name="callback">Told whether there is such a picture.</param>
    public void SetAvatar(Image? image, string spriteName, Action<bool>? callback)
    {
        if (!image.IsAlive() || spriteName == "") callback?.Invoke(false);
        else _thumbnails.CacheAndSetSprite(image, BUNDLE_NAME, spriteName, callback);
    }

    /// <summary>
    /// For somebody whose own picture can't be had: always the same one of those that everybody may wear. Without an id it is nobody's.
    /// </summary>
    public void SetStandIn(Image? image, string userId, IReadOnlyList<ProfileAvatarInfo> pool, Action<bool>? callback = null) =>
        SetAvatar(image, userId == "" || pool.Count == 0 ? DEFAULT_AVATAR_NAME : pool[(int)(HashOf(userId) % pool.Count)].Thumbnail,
            callback);

    /// <summary>The same on every run and device.</summary>
    private static uint HashOf(string text) => text.Aggregate(2_166_136_261, (hash, letter) => unchecked((hash ^ letter) * 16_777_619));
}
