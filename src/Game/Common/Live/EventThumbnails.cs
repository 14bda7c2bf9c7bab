using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Common.Live;

/// <summary>The picture of an event's island. It bears the name of the event's token.</summary>
public static class EventThumbnails
{
    public static string NameOf(string token) => "EventThumbnail_" + token;

    /// <summary>Without a picture of its own the token stands for the island.</summary>
    public static void SetEventIsland(this ThumbnailProvider thumbnails, Image image, string token) => thumbnails.SetSprite(
        image, DynamicSpriteBundleNames.EVENT_THUMBNAILS_BUNDLENAME, NameOf(token), isFound =>
        {
            if (!isFound) thumbnails.SetSprite(image, DynamicSpriteBundleNames.EVENT_THUMBNAILS_BUNDLENAME, token);
        });
}
