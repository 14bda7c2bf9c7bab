namespace BrindleCove.MergeGame.Looks;

/// <summary>
/// Fits the board to the window: what was designed for one size is seen as a whole in every other, and the picture behind it
/// always fills the rest.
/// </summary>
public sealed class MergeGameAdjustBoard : Component
{
    private Vector2 _window;
    private Sprite? _picture;

    // Set where the scene is built.
    public Camera Camera { get; set; } = null!;
    public SpriteRenderer Background { get; set; } = null!;

    /// <summary>What has to be seen, in units of the world.</summary>
    public Vector2 Size { get; set; }

    protected override void OnStart() => Fit();

    protected override void OnUpdate()
    {
        if (_window != Camera.PixelSize || _picture != Background.Sprite) Fit();
    }

    private void Fit()
    {
        (_window, _picture) = (Camera.PixelSize, Background.Sprite);
        Camera.OrthographicSize = Math.Max(Size.Y, Size.X * _window.Y / _window.X) / 2;
        if (_picture is not { Area.Size: var picture }) return;
        var seen = Camera.ViewSize;
        Background.Transform.LocalScale = new(Math.Max(seen.X / picture.X, seen.Y / picture.Y));
    }
}
