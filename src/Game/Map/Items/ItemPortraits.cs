using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items;

/// <summary>Knows how an item looks, also one that lies too deep in the fog to stand on the map yet.</summary>
public sealed class ItemPortraits
{
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly MapInPlay _inPlay = null!;

    /// <summary>
    /// As the player sees it now, or else its largest picture. None if it isn't loaded, or if the item consists of other things.
    /// </summary>
    public Sprite? Find(MapItemDefinition definition) => FindStanding(definition) ?? Find(definition, _ => true);

    /// <summary>The same as nobody has touched it yet: what can be mended is a ruin.</summary>
    public Sprite? FindUntouched(MapItemDefinition definition) => Find(definition, picture => picture.Renderer.Object.ActiveSelf);

    private Sprite? FindStanding(MapItemDefinition definition) => _inPlay.Map.Alive()?.MapItemsController.Find(definition) is { } item
        ? Largest(item.Parts.OfType<MapItemPicture>().Where(picture => picture.Renderer.Object.ActiveInHierarchy))
        : null;

    private static Sprite? Largest(IEnumerable<MapItemPicture> pictures) =>
        pictures.Select(picture => picture.Renderer.Sprite).OfType<Sprite>().MaxBy(sprite => sprite.Size.X * sprite.Size.Y);

    private Sprite? Find(MapItemDefinition definition, Func<MapItemPicture, bool> counts)
    {
        if (_mapItemTemplateManager.GetTemplate(definition) is not { } template) return null;
        var item = template.Create();
        var pictures = item.Parts.OfType<MapItemPicture>().Where(counts).ToList();
        foreach (var picture in pictures) picture.Fit(definition, _mapItemTemplateManager.GetSprite);
        var sprite = Largest(pictures);
        item.Object.Destroy();
        return sprite;
    }
}
