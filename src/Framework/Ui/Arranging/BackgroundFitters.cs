namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Enlarges a picture of the world until it covers what a camera sees.</summary>
public sealed class BackgroundFitterScene : Component
{
    private Vector2 _lastScreen;

    public Camera? SceneCamera;

    /// <summary>The size of the picture in units, unscaled.</summary>
    public float ImageWidthInUnits = 17.5f;
    public float ImageHeightInUnits = 10;

    public void FitBackgroundImage()
    {
        _lastScreen = Screen.Size;
        if (SceneCamera == null) return;
        var height = 2 * SceneCamera.OrthographicSize;
        var width = height * Screen.Size.X / Screen.Size.Y;
        Transform.LocalScale = new Vector3(Math.Max(width / ImageWidthInUnits, height / ImageHeightInUnits));
    }

    protected override void OnCreate() => FitBackgroundImage();

    // A window can take another shape at any time.
    protected override void OnUpdate()
    {
        if (Screen.Size != _lastScreen) FitBackgroundImage();
    }
}

/// <summary>
/// Enlarges a picture of the interface until it covers its canvas. What is too high is cut off above rather than below, where people stand.
/// </summary>
public sealed class BackgroundFitterUI : Component
{
    private const float CutBelow = 1 / 6f;

    public RectTransform CanvasRectTransform = null!; // both are set by the template
    public RectTransform ImageRectTransform = null!;

    public void FitBackgroundImage()
    {
        var (canvas, image) = (CanvasRectTransform.Rect, ImageRectTransform.Rect);
        if (image.Width <= 0 || image.Height <= 0) return;
        var (scale, up) = Fit(new(canvas.Width, canvas.Height), new(image.Width, image.Height));
        ImageRectTransform.LocalScale = new Vector3(scale);
        ImageRectTransform.AnchoredPosition = new(0, up);
    }

    /// <summary>How large the picture must be, and how far its middle lies above that of the room.</summary>
    public static (float Scale, float Up) Fit(Vector2 room, Vector2 picture)
    {
        var scale = Math.Max(room.X / picture.X, room.Y / picture.Y);
        return (scale, ((picture.Y * scale) - room.Y) * (0.5f - CutBelow));
    }

    // A window can take another shape at any time.
    protected override void OnStart()
    {
        FitBackgroundImage();
        RectSizeWatcher.On(CanvasRectTransform).AddChangeCallback(_ =>
        {
            if (this.IsAlive()) FitBackgroundImage();
        });
    }
}
