using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <param name="errorText">A text key.</param>
/// <param name="errorTextReplacements">Name, value, name, value.</param>
public sealed class ErrorPopupData(string errorText, string[]? errorTextReplacements = null) : PopupData("ErrorPopup")
{
    public string ErrorText => errorText;
    public string[]? ErrorTextReplacements => errorTextReplacements;
}
