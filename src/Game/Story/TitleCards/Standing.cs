namespace BrindleCove.Game.Story.TitleCards;

/// <summary>Somebody who throws a shadow on a first picture.</summary>
/// <param name="Feet">Where they are, in pixels of the painting.</param>
/// <param name="Size">How large they are.</param>
/// <param name="Body">Draws them.</param>
public readonly record struct Standing(Vector2 Feet, float Size, Renderer Body)
{
    /// <summary>How much of them there is to see: they may still fade in, or their pictures be on their way.</summary>
    public float Seen => Body.IsAlive() && Body.Enabled && Body is not Rig { HasPictures: false } ? Body.Tint.A : 0;
}
