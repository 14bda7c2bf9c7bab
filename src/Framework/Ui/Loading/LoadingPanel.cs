namespace BrindleCove.Framework.Ui.Loading;

/// <summary>The shared panel over everything while the game waits for something.</summary>
public sealed class LoadingPanel : Component
{
    public const string TemplatePath = "Popups/LoadingPanel";
    private const string DEFAULT_CANVAS_NAME = SceneNames.MainCanvas;

    /// <summary>It lives as long as the main canvas, and is made anew on another one.</summary>
    private static readonly PerGame<LoadingPanel?> Panel = new();

    public static bool IsLoadingActive => Panel.Value.Alive() is { Object.ActiveInHierarchy: true };

    public static void Show()
    {
        if (!Panel.Value.IsAlive())
        {
            if (Scenes.Find(DEFAULT_CANVAS_NAME) is not { } canvas) return;
            Panel.Value = Templates.Get<LoadingPanel>(TemplatePath)?.Create(canvas.Transform);
        }

        Panel.Value?.Transform.MoveToFront();
        Panel.Value?.Object.SetActive(true);
    }

    public static void Hide() => Panel.Value.Alive()?.Object.SetActive(false);
}
