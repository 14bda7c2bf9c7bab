using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>Asks before the window closes on cells or a scene that are in no file yet.</summary>
public sealed class UnsavedWork : Component
{
    [Inject] private readonly IslandBrush _brush = null!;
    [Inject] private readonly SceneDraft _draft = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    /// <summary>The next request would close the window at once, as long as this one isn't forgotten.</summary>
    private bool _wasRefused;

    /// <param name="what">"What you have painted".</param>
    /// <param name="stay">The work goes on. None: nothing more is to be done for that.</param>
    /// <param name="leave">The work is lost.</param>
    public static ConfirmationPopupData Question(string what, Action? stay, Action leave) => new(
        "Not saved", $"{what} is in no file yet.", [], "Stay", stay, "Leave it", leave,
        escapeBehaviour: ConfirmationPopupData.EscapeAction.CallAccept);

    public static string ChangesIn(SceneDraft draft) => $"What you have changed in {draft.Scene.Name}";

    protected override void OnStart() => _quitHelper.WindowClosing += MayClose;
    protected override void OnDestroy() => _quitHelper.WindowClosing -= MayClose;

    protected override void OnUpdate()
    {
        if (!_wasRefused) return;
        _wasRefused = false;
        App.StayOpen();
    }

    private bool MayClose()
    {
        var work = _draft.IsChanged ? ChangesIn(_draft) : _brush.Strokes.Count > 0 ? "What you have painted" : null;
        if (work == null) return true;
        if (!_popupManager.IsOpen<ConfirmationPopup>()) _popupManager.Show(Question(work, null, App.Quit));
        _wasRefused = true;
        return false;
    }
}
