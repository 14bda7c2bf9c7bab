/*
 * Links the help window's buttons to tips, answers, a new letter, the house pages and account
 * deletion, and shows the game's version. Everything is wired once in OnStart. The answer count
 * belongs to ZendeskManager: ShowCount only copies it to the screen, at the start and again
 * whenever ZendeskCommentUpdatedSignal arrives.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>The ways to help: tips, answers, a letter, and the pages of the house.</summary>
public sealed class ZendeskSupportPopup : BrcBasePopup
{
    private const string DeletionSetting = "DeleteAccountEnableAndroid";

    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    public VelButton InfoAndTipsButton { get; set; } = null!; // all of these are set by the template
    public VelButton MyTicketsButton { get; set; } = null!;
    public VelButton SendATicketButton { get; set; } = null!;
    public VelButton TermOfUseButton { get; set; } = null!;
    public VelButton PrivacyPolicyButton { get; set; } = null!;
    public VelButton DeleteAccountButton { get; set; } = null!;

    /// <summary>A red disc with the number of new answers.</summary>
    public SceneObject NewComment { get; set; } = null!;
    public Label NewCommentText { get; set; } = null!;
    public Label VersionText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        InfoAndTipsButton.Clicked.Add(() => PopupManager.Show<TipsPopup>());
        MyTicketsButton.Clicked.Add(() => PopupManager.Show<AnswersPopup>());
        SendATicketButton.Clicked.Add(() => PopupManager.Show<WriteLetterPopup>());
        TermOfUseButton.Clicked.Add(() => HousePage.Terms.Open(PopupManager));
        PrivacyPolicyButton.Clicked.Add(() => HousePage.Privacy.Open(PopupManager));
        DeleteAccountButton.Clicked.Add(() => PopupManager.Show(new PopupData(nameof(DeleteAccountPopup))));
        // Read once as the window opens, so a setting that changes meanwhile shows only at the
        // next opening.
        DeleteAccountButton.Object.SetActive(_userManager.IsSettingOn(DeletionSetting));
        VersionText.Text = $"{ZendeskManager.GameName} {App.Version}";
        Listen<ZendeskCommentUpdatedSignal>(ShowCount);
        ShowCount();
        // The result is ignored because the manager counts the new answers and fires the signal
        // that ShowCount listens for. Until then, or if nobody answers, the last known count
        // stays. It asks even if HasWritten is false, since a list with questions in it can set
        // that.
        _zendeskManager.ReadLetters(_ => { });
    }

    /// <summary>There is no way to an empty letterbox.</summary>
    private void ShowCount()
    {
        MyTicketsButton.Object.SetActive(_zendeskManager.HasWritten);
        NewComment.SetActive(_zendeskManager.UpdateCount > 0);
        // With a count of 0 the text becomes "0", but its disc is hidden.
        NewCommentText.Text = _zendeskManager.UpdateCount.ToString(CultureInfo.InvariantCulture);
    }
}
