using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.AccountDeletion;

/// <summary>Tells what it means to delete an account, before anybody does.</summary>
public sealed class DeleteAccountPopup : BrcBasePopup
{
    public VelButton DeleteButton { get; set; } = null!; // both are set by the template
    public VelButton CancelButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        DeleteButton.Clicked.Add(() => PopupManager.Show(new PopupData(nameof(DeleteAccountAreYouSurePopup))));
        CancelButton.Clicked.Add(OnOutsideClick);
    }
}
