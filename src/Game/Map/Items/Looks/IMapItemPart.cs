using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>A part of an item's object that depends on the place where the item stands.</summary>
public interface IMapItemPart
{
    /// <param name="definition">What the object stands for from now on.</param>
    /// <param name="sprites">Finds a sprite; none if there is none.</param>
    void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites);
}
