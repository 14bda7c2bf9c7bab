using System.Collections;

namespace BrindleCove.Framework.Ui.Kit.Showing;

/// <summary>
/// Shows what windows are made of once, where nobody sees it. What the first window would have to wait for is done then: its letters
/// are drawn in all sizes, its pictures are with the graphics card and its effects are translated.
/// </summary>
public static class Rehearsal
{
    /// <summary>So many parts of a large window fade in at the same time, each on a layer of its own.</summary>
    private const int FadingParts = 6;

    /// <summary>
    /// What windows cover, as shares of the screen. Once a layer of such a size was needed, the graphics card keeps memory for the next.
    /// </summary>
    private static readonly Vector2[] WindowSizes =
    [
        new(0.35f, 0.35f), new(0.35f, 0.7f), new(0.35f, 1), new(0.7f, 0.35f), new(0.7f, 0.7f), new(0.7f, 1), new(1, 0.35f), new(1, 0.7f),
    ];

    /// <param name="stage">A canvas with something in front that hides everything.</param>
    /// <param name="others">What else the first windows show.</param>
    public static IEnumerator Run(Component stage, params IReadOnlyList<Action<Builder, Component>> others)
    {
        if (!App.IsSeen) yield break;
        Action<Canvas>[] scenes =
        [
            .. Gallery.Pages.Select(page => (Action<Canvas>)(canvas => Gallery.Open(page, canvas))),
            ShowBlurred,
            ShowOutlined,
            .. CutRows.Scenes,
            ShowFading,
            ShowGrowing,
            .. WindowSizes.Select(size => (Action<Canvas>)(canvas => ShowFading(canvas, size))),
            .. others.Select(other => (Action<Canvas>)(canvas => Gallery.Build("Other", other, canvas))),
        ];
        foreach (var scene in scenes)
        {
            var widgets = new SceneObject(nameof(Rehearsal), stage.Transform).Add<Canvas>();
            widgets.RectTransform.Filling();
            widgets.Transform.MoveToBack();
            scene(widgets);
            yield return null;
            widgets.Object.Destroy();
        }
    }

    /// <summary>As the game is behind most windows, and while they open.</summary>
    private static void ShowBlurred(Canvas canvas)
    {
        foreach (var alpha in new[] { 1, 0.5f })
        {
            var picture = new SceneObject("Blurred", canvas.Transform).Add<Image>().Filling();
            (picture.Sprite, picture.Material) = (Sprite.Of(new Texture2D(64, 64)), Material.Get("Blur").Copy());
            picture.Material.Set(MaterialKeys.BlurTint, Color.White.WithAlpha(alpha));
        }
    }

    /// <summary>As what is chosen on the map.</summary>
    private static void ShowOutlined(Canvas canvas)
    {
        var picture = new SceneObject("Outlined", canvas.Transform).Add<Image>().Filling(new Insets(10.3f));
        (picture.Sprite, picture.Material) = (Sprite.Of(new Texture2D(64, 64)), Material.Get("Outline").Copy());
    }

    /// <summary>As a window that opens.</summary>
    private static void ShowGrowing(Canvas canvas)
    {
        var window = new SceneObject("Growing", canvas.Transform).Add<CanvasGroup>().Filling();
        (window.Alpha, window.Transform.LocalScale) = (0.5f, new(0.9f));
        var whole = new SceneObject("Window", window.Transform).Add<Canvas>().Filling();
        whole.IsOnePiece = true;
        new SceneObject("Picture", whole.Transform).Add<Image>().Filling(new Insets(10.3f));
    }

    private static void ShowFading(Canvas canvas)
    {
        for (var i = 0; i < FadingParts; i++) ShowFading(canvas, Vector2.One);
    }

    private static void ShowFading(Canvas canvas, Vector2 share)
    {
        var part = new SceneObject("Fading", canvas.Transform).Add<CanvasGroup>().Filling();
        part.Alpha = 0.5f;
        part.Rect().AnchorMax = share;
        // A single one needs no layer
        for (var image = 0; image < 2; image++) new SceneObject("Picture", part.Transform).Add<Image>().Filling();
    }
}
