namespace BrindleCove.Framework.Ui.Loading;

/// <summary>The shared panel over everything while the game waits for something.</summary>
public sealed class LoadingPanel : Component
{
    public const string TemplatePath = "Popups/LoadingPanel";
    private const string DEFAULT_CANVAS_NAME = SceneNames.MainCanvas;

    public static bool IsLoadingActive => Shown.Panel.IsAlive() && Shown.Panel.Object.ActiveInHierarchy;

    private static Memory Shown => GameLoop.Current.Get<Memory>();

    /// <summary>It lives as long as the main canvas, and is made anew on another one.</summary>
    private sealed class Memory : EngineSystem
    {
        public LoadingPanel? Panel { get; set; }
    }

    public static void Show()
    {
        if (!Shown.Panel.IsAlive())
        {
            if (Scenes.Find(DEFAULT_CANVAS_NAME) is not { } canvas) return;
            Shown.Panel = Templates.Get<LoadingPanel>(TemplatePath)?.Create(canvas.Transform);
        }

        Shown.Panel?.Transform.MoveToFront();
        Shown.Panel?.Object.SetActive(true);
    }

    public static void Hide() => Shown.Panel.Alive()?.Object.SetActive(false);
}
