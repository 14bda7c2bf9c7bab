using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>What players agree to. They can read it again at any time.</summary>
/// <param name="Key">Its texts in the game end with ".title" and ".text".</param>
/// <param name="Url">Its place on the web, or empty.</param>
public sealed record HousePage(string Key, string Url)
{
    public static readonly HousePage Terms = new("ui.popup.terms", ConsentInfo.TermsOfServiceUrl);
    public static readonly HousePage Privacy = new("ui.popup.privacy", ConsentInfo.PrivacyPolicyUrl);

    /// <summary>In the browser if it is on the web, else in the game.</summary>
    /// <returns>The window in the game, if there is one.</returns>
    public BasePopup? Open(PopupManager popupManager)
    {
        if (Url == "") return popupManager.Show(new HousePagePopupData(Key));
        App.OpenUrl(Url);
        return null;
    }
}
