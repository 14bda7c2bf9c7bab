/*
 * Writes one tint to the sprite renderers below its object, hidden ones too; a picture added later
 * keeps its own until the colour changes again.
 */
namespace BrindleCove.MergeGame.Looks;

/// <summary>One colour over all pictures of a thing.</summary>
public sealed class ContainerColorModifier : Component
{
    public Color ColorModifier
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            var renderers = new List<SpriteRenderer>();
            Object.GetAll(renderers, below: true, inactive: true);
            foreach (var renderer in renderers) renderer.Tint = value;
        }
    } = Color.White;
}
