using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>The small marks that show what somebody feels.</summary>
public sealed class EmojiSpriteProvider
{
    public const string BUNDLE_NAME = DynamicSpriteBundleNames.DIALOGUE_EMOJIS_BUNDLENAME;

    [Inject] private readonly DynamicSpriteProvider _dynamicSpriteProvider = null!;

    /// <summary>Calls back once it is there, or can't be found.</summary>
    public void CacheSprite(string spriteName, Action onComplete)
    {
        _dynamicSpriteProvider.CacheSprite(BUNDLE_NAME, spriteName);
        _dynamicSpriteProvider.GetSprite(BUNDLE_NAME, spriteName, _ => onComplete());
    }

    /// <param name="image">Keeps what it shows if there is no such mark.</param>
    /// <param name="spriteName">The mark.</param>
    /// <param name="callback">Told whether it is shown.</param>
    public void SetSprite(Image? image, string spriteName, Action<bool>? callback = null)
    {
        if (!image.IsAlive() || spriteName == "")
        {
            callback?.Invoke(false);
            return;
        }

        _dynamicSpriteProvider.GetSprite(BUNDLE_NAME, spriteName, sprite =>
        {
            var isShown = image.IsAlive() && sprite != null;
            if (isShown) image!.Sprite = sprite;
            callback?.Invoke(isShown);
        });
    }
}
