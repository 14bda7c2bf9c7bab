using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <param name="isUpdated">The player has accepted earlier terms.</param>
/// <param name="consentCallback">Called when he accepts.</param>
public sealed class ConsentPopupData(bool isUpdated, Action consentCallback) : PopupData("ConsentPopup")
{
    public bool IsUpdated => isUpdated;
    public Action ConsentCallback => consentCallback;
}
