using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Tells the player that something went wrong.</summary>
public sealed class ErrorPopup : GamePopup<ErrorPopupData>
{
    public LocalizedLabelUI Text = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart() => Text.SetLocalizationTextKey(Data.ErrorText, Data.ErrorTextReplacements);
}

/// <param name="errorText">A text key.</param>
/// <param name="errorTextReplacements">Name, value, name, value.</param>
public sealed class ErrorPopupData(string errorText, string[]? errorTextReplacements = null) : PopupData(nameof(ErrorPopup))
{
    public string ErrorText => errorText;
    public string[]? ErrorTextReplacements => errorTextReplacements;
}
