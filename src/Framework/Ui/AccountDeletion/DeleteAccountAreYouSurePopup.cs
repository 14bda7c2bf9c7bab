/*
 * Asks for a typed keyword before it has UserManager delete the account. Each change of the text
 * decides which of two buttons is active: the one that deletes, or the grey one that only draws
 * attention to the hint. The request is answered through one of two callbacks, and both take the
 * loading panel away before they show a popup.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.AccountDeletion;

/// <summary>Deletes the account on the backend, but only for somebody who has typed that they mean it.</summary>
public sealed class DeleteAccountAreYouSurePopup : BrcBasePopup
{
    private const string confirmationKeyword = "OKAY";

    [Inject] private readonly UserManager _userManager = null!;

    public VelButton CancelButton { get; set; } = null!; // all of these are set by the template
    public VelButton ConfirmButton { get; set; } = null!;

    /// <summary>Stands in the place of the confirm button until the word is right.</summary>
    public VelButton GrayedOutButton { get; set; } = null!;
    public InputField ConfirmationInputField { get; set; } = null!;
    public LocalizedLabelUI DeleteHint { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        CancelButton.Clicked.Add(OnOutsideClick);
        ConfirmButton.Clicked.Add(DeleteAccount);
        GrayedOutButton.Clicked.Add(PointAtHint);
        ConfirmationInputField.Changed.Add(OnTextChanged);
        // The hint gets its word from the same constant that the input is compared with, so the
        // two can't drift apart.
        DeleteHint.SetReplacementList("ConfirmKeyword", confirmationKeyword);
        // Nothing has been typed yet, and this call puts the grey button in place before the first
        // change.
        OnTextChanged("");
    }

    private void OnTextChanged(string text)
    {
        // Case doesn't matter but everything else does: "okay" is accepted, "okay " with a space
        // isn't.
        var isConfirmed = text.ToUpperInvariant() == confirmationKeyword;
        ConfirmButton.Object.SetActive(isConfirmed);
        GrayedOutButton.Object.SetActive(!isConfirmed);
    }

    private void PointAtHint()
    {
        // A click during the bounce would otherwise start a second tween from a half-grown label,
        // so the old one is ended and the scale set back to 1.
        Tween.Kill(DeleteHint.Transform);
        DeleteHint.Transform.LocalScale = Vector3.One;
        DeleteHint.Transform.ScaleTo(1.12f, 0.12f).Repeat(4, LoopKind.Yoyo).On(DeleteHint.Transform);
    }

    private void DeleteAccount()
    {
        LoadingPanel.Show();
        _userManager.RequestUserDeletion(null, () =>
        {
            LoadingPanel.Hide();
            if (!PopupManager.IsOpen<OptOutPopup>()) PopupManager.Show<OptOutPopup>(); // a login may have told first
        }, error =>
        {
            LoadingPanel.Hide();
            // No answer at all is told as a lost connection, without closing the game; an answer
            // that refuses gets the message that deletion failed.
            PopupManager.Show(error.IsUnanswered()
                ? new NoConnectionPopupData(closeGame: false)
                : new ErrorPopupData("ui.popup.deleteaccount.failed"));
        });
    }
}
