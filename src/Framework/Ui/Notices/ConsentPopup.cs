using BrindleCove.Framework.Core.Analytics;
using BrindleCove.Framework.Core.Consent;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Asks for agreement to the terms. There is no other way on.</summary>
public sealed class ConsentPopup : BrcBasePopup, IPointerClick
{
    public VelButton AcceptButtonUI = null!; // all of these are set by the template
    public Label FirstTimeTitle = null!;
    public Label FirstTimeInfo = null!;
    public Label UpdatedTitle = null!;
    public Label UpdatedInfo = null!;

    private Label _activeInfo = null!;

    public override void OnEscapePressed() { }

    public void OnPointerClick(PointerEvent e)
    {
        switch (_activeInfo.LinkAt(e.Position))
        {
            case null:
                break;
            case "terms":
                Open(ConsentInfo.TermsOfServiceUrl, LogConstants.PRIVACY_REDIRECT_TERMSOFSERVICE_LVL1);
                break;
            case "privacy":
                Open(ConsentInfo.PrivacyPolicyUrl, LogConstants.PRIVACY_REDIRECT_POLICY_LVL1);
                break;
            case var other:
                App.Log(LogKind.Info, $"No page for the link \"{other}\"");
                break;
        }
    }

    protected override void OnStart()
    {
        var isUpdated = Data is ConsentPopupData { IsUpdated: true };
        FirstTimeTitle.Object.SetActive(!isUpdated);
        FirstTimeInfo.Object.SetActive(!isUpdated);
        UpdatedTitle.Object.SetActive(isUpdated);
        UpdatedInfo.Object.SetActive(isUpdated);
        _activeInfo = isUpdated ? UpdatedInfo : FirstTimeInfo;
        AcceptButtonUI.Clicked.Add(Accept);
    }

    private void Accept()
    {
        if (IsClosing) return;
        (Data as ConsentPopupData)?.ConsentCallback();
        LogManager.LogAction(LogConstants.PRIVACY_ACCEPTANCE);
        LogManager.LogAction(LogConstants.PRIVACY_ACCEPTANCE_LVL1);
        PopupManager.Hide(this);
    }

    private static void Open(string url, int actionId)
    {
        LogManager.LogAction(actionId);
        if (url != "") App.OpenUrl(url);
    }
}
