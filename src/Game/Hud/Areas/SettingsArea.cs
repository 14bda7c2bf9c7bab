/*
 * Opens the settings popup on a click and shows a warning while the support desk counts updates.
 * Enabling listens for new comments and starts a routine that waits for the popup manager, then
 * wires the button and refreshes; disabling drops the click handlers.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Hud.Areas;

public sealed class SettingsArea : HudAreaBaseComponent
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ISupportDesk _supportDesk = null!;

    public Button Button = null!; // both are set by the scene

    /// <summary>Somebody has answered the player, and they haven't read it.</summary>
    public SceneObject SupportMessageWarning = null!;

    public override void RefreshView() => SupportMessageWarning.SetActive(_supportDesk.UpdateCount > 0);

    protected override void OnEnable()
    {
        Listen<ZendeskCommentUpdatedSignal>(RefreshView);
        StartRoutine(Activate());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }

    private IEnumerator Activate()
    {
        while (!_popupManager.IsReady()) yield return null;
        // Replace rather than add, so enabling again can't queue through two handlers.
        Button.Clicked.Replace(() => _popupManager.QueueOnce(new SettingsPopupData()));
        RefreshView();
    }
}
