/*
 * Shows a sprite of the world atlas in a window: the builder method adds the component and names
 * the picture, which is looked up when the component starts.
 */
namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>A thing of the island, in a window.</summary>
public sealed class WorldPicture : Component
{
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    public string Picture { get; set; } = ""; // set by the builder

    protected override void OnStart()
    {
        var image = Object.Get<Image>()!;
        image.Sprite = _templateManager.GetSprite(new(Picture, MapItemBuilder.WorldAtlas));
        // Without a sprite, because the atlas isn't held or lacks it, the object is hidden.
        Object.SetActive(image.Sprite != null);
    }
}

public static class WorldPictureBuilders
{
    public static Image WorldPicture(this Builder b, Component parent, string picture, float height)
    {
        var image = b.Picture(parent, null, height);
        image.Object.Add<WorldPicture>().Picture = picture;
        return image;
    }
}
