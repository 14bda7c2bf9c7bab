namespace BrindleCove.MergeGame.Looks;

public static class SpriteFit
{
    /// <summary>Sizes the object so that its picture is that wide, in units of its parent: on the board, in cells.</summary>
    public static void Fit(this SpriteRenderer renderer, float width)
    {
        if (renderer.Sprite is { } sprite) renderer.Transform.LocalScale = new(width / sprite.Area.Width);
    }
}
