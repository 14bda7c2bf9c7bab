namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Puts a picture into a material, which then shows it instead of the sprite's own. In the world only.</summary>
public static class MaterialTextureSetter
{
    public static void Set(Material material, Texture texture) => material.MainTexture = texture;

    public static void SetForSprite(Material material, Sprite sprite)
    {
        Set(material, sprite.Texture);

        // Sprites count from the upper side of their texture, materials from the lower one.
        var area = sprite.TextureRect;
        MaterialRectSetter.Set(material, area with { Y = sprite.Texture.Size.Y - area.YMax });
    }
}

public static class MaterialRectSetter
{
    /// <summary>Shows only this part of the material's texture, in pixels from its lower left corner.</summary>
    public static void Set(Material material, Rect pixels)
    {
        var size =
            material.MainTexture?.Size.ToVector2() ?? throw new ArgumentException($"{material.Name} has no texture", nameof(material));
        material.MainTextureScale = pixels.Size / size;
        material.MainTextureOffset = pixels.Position / size;
    }
}
