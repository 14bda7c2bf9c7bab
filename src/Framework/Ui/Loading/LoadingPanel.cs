namespace BrindleCove.Framework.Ui.Loading;

/// <summary>The shared panel over everything while the game waits for something.</summary>
public sealed class LoadingPanel : Component
{
    public const string TemplatePath = "Popups/LoadingPanel";
    private const string DEFAULT_CANVAS_NAME = SceneNames.MainCanvas;

    /// <summary>It lives as long as the main canvas, and is made anew on another one.</summary>
    private static readonly PerGame<LoadingPanel?> _instance = new();

    public static bool IsLoadingActive => _instance.Value.Alive() is { Object.ActiveInHierarchy: true };

    public static void Show()
    {
        if (!_instance.Value.IsAlive())
        {
            if (Scenes.Find(DEFAULT_CANVAS_NAME) is not { } canvas) return;
            _instance.Value = Templates.Get<LoadingPanel>(TemplatePath)?.Create(canvas.Transform);
        }

        _instance.Value?.Transform.MoveToFront();
        _instance.Value?.Object.SetActive(true);
    }

    public static void Hide() => _instance.Value.Alive()?.Object.SetActive(false);
}
