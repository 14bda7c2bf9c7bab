using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Somebody between the game and its server answers in its place, as the login page of a public network does.</summary>
public sealed class NetworkInterceptedPopup : BrcBasePopup
{
    public override bool ComesByItself => true;

    public void Hide() => PopupManager.Hide(this);
    public override void OnOutsideClick() => Hide();
}
