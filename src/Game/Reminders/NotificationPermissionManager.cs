using System.Collections;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Reminders;

/// <summary>
/// The fishing cabin calls when the fish bite again. Whoever has mended it and hears no calls is asked whether they want them.
/// </summary>
public sealed class NotificationPermissionManager : Manager
{
    private const string Texts = "notification.permission.confirmation.popup.";

    [Inject] private readonly NativeNotificationStatus _nativeNotificationStatus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_notificationManager];

    protected override IEnumerator InitializeManager()
    {
        Listen<RestorationStageCompletedSignal>(OnStageCompleted);
        SetManagerReady();
        yield break;
    }

    private void OnStageCompleted(RestorationStageCompletedSignal signal)
    {
        if (signal is { IsRestorationFinished: true, MapItemDefinition.ItemSubType: FurnaceManager.FISHING_CABIN_KEY })
            _nativeNotificationStatus.CheckSystemStatus(AskIfSilent);
    }

    /// <summary>Where the system lets no reminder through, the game could do nothing for whoever wants them.</summary>
    private void AskIfSilent(bool hasPermission)
    {
        if (!hasPermission || _notificationManager.NotificationEnabled) return;
        _popupManager.Queue(new ConfirmationPopupData(
            Texts + "title", Texts + "message", null,
            Texts + "yes", () => _popupManager.Queue(new SettingsPopupData()), Texts + "no", null)
        {
            ComesUnasked = true,
        });
    }
}
