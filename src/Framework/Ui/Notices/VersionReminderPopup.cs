using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.State;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>There is a newer version. The player may go on with this one.</summary>
public sealed class VersionReminderPopup : BrcBasePopup
{
    [Inject] private UserManager _userManager = null!;

    public VelButton UpdateButton = null!; // set by the template

    public override bool ComesByItself => true;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) Data.Callback?.Invoke(); // the game ends: they may not have read it
    }

    protected override void OnStart()
    {
        LogManager.LogAction(LogConstants.UPDATE_POPUP_OPEN);
        this.ShowFooter(StoreHelper.HasStoreLink(_userManager)); // else the button would lead nowhere
        UpdateButton.Clicked.Add(() =>
        {
            LogManager.LogAction(LogConstants.UPDATE_POPUP_FORWARDED_STORE);
            StoreHelper.OpenStoreLink(_userManager);
        });
    }
}
