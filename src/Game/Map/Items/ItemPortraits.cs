using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.Items;

/// <summary>Knows how an item looks that lies too deep in the fog to stand on the map yet.</summary>
public sealed class ItemPortraits
{
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;

    /// <summary>Its largest picture. None if it isn't loaded, or if the item consists of other things.</summary>
    public Sprite? Find(MapItemDefinition definition) => Find(definition, _ => true);

    /// <summary>The same as nobody has touched it yet: what can be mended is a ruin.</summary>
    public Sprite? FindUntouched(MapItemDefinition definition) => Find(definition, picture => picture.Renderer.Object.ActiveSelf);

    private Sprite? Find(MapItemDefinition definition, Func<MapItemPicture, bool> counts)
    {
        if (_mapItemTemplateManager.GetTemplate(definition) is not { } template) return null;
        var item = template.Create();
        var pictures = item.Parts.OfType<MapItemPicture>().Where(counts).ToList();
        foreach (var picture in pictures) picture.Fit(definition, _mapItemTemplateManager.GetSprite);
        var sprite = pictures.Select(picture => picture.Renderer.Sprite).OfType<Sprite>().MaxBy(sprite => sprite.Size.X * sprite.Size.Y);
        item.Object.Destroy();
        return sprite;
    }
}
