/*
 * Finds the canvas by name among the active scene's roots, and the popup container beneath it.
 * Both are looked up when first read and kept while they are alive; a search that found nothing is
 * repeated at the next read.
 */
namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Where popups go in the active scene. Found anew whenever the one it knew is gone.</summary>
internal sealed class PopupCanvas
{
    private const string DefaultCanvasName = SceneNames.MainCanvas;
    private const string DefaultContainerName = SceneNames.PopupContainer;

    private Transform? _defaultCanvas;
    private Transform? _defaultPopupContainer;

    public Transform? Canvas
    {
        get
        {
            if (!_defaultCanvas.IsAlive())
                _defaultCanvas = Scenes.Active.Roots.FirstOrDefault(root => root.Name == DefaultCanvasName)?.Transform;
            return _defaultCanvas;
        }
    }

    public Transform? Container
    {
        get
        {
            if (!_defaultPopupContainer.IsAlive()) _defaultPopupContainer = Canvas?.Find(DefaultContainerName);
            return _defaultPopupContainer;
        }
    }

    public void Update(bool isForce)
    {
        // Both must go, as the container is remembered apart from the canvas and would otherwise
        // stay the old one. Without force, a canvas that is still alive is kept even if another
        // scene is active.
        if (isForce) (_defaultCanvas, _defaultPopupContainer) = (null, null);
        if (Canvas == null) Report("Cannot update DefaultCanvas. Check Details!");
        if (Container == null) Report("Cannot update DefaultContainer. Check Details!");
    }

    private static void Report(string message) => LogManager.sendLogErrorEvent(
        message, LogPriority.NORMAL, nameof(PopupManager), "UpdatePopupCanvas",
        new Dictionary<string, object?> { ["sceneName"] = Scenes.Active.Name });
}
