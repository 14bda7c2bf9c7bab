using System.Collections;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Reminders;

/// <summary>
/// The fishing cabin calls when the catch is in. Whoever has mended it and hears no calls is asked whether they want them.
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
        if (signal is { IsRestorationFinished: true, MapItemDefinition.ItemSubType: FurnaceManager.FISHING_CABIN_KEY } && App.CanRemind)
            _nativeNotificationStatus.CheckSystemStatus(AskIfSilent);
    }

    private void AskIfSilent(bool hasPermission)
    {
        if (!hasPermission) Ask(NativeSettingsHelper.RedirectToSettings);
        else if (!_notificationManager.NotificationEnabled) Ask(() => _popupManager.Queue(new SettingsPopupData()));
    }

    private void Ask(Action onAccepted) => _popupManager.Show(
        new ConfirmationPopupData(Texts + "title", Texts + "message", null, Texts + "yes", onAccepted, Texts + "no", null));
}
