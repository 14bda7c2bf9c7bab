using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;
using static BrindleCove.Framework.Ui.Notices.ConfirmationPopupData;
using Layout = BrindleCove.Framework.Ui.Notices.ConfirmationPopupData.Layout;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>
/// Asks the player one thing. Every answer closes it first and is reported then. If it goes without one while the game runs on, the data's
/// callback is called instead.
/// </summary>
public class ConfirmationPopup : GamePopup<ConfirmationPopupData>
{
    public Button CloseButton = null!; // all of these are set by the template
    public LocalizedLabelUI TitleLabel = null!;
    public Image Picture = null!;
    public LocalizedLabelUI InformationLabel = null!;
    public VelButton GreenButton = null!;
    public LocalizedLabelUI GreenButtonLabel = null!;
    public VelButton RedButton = null!;
    public LocalizedLabelUI RedButtonLabel = null!;

    private bool _isAnswered;

    public virtual void Close() => PopupManager.Hide(this);

    public override void OnCrossPressed() => Close();

    public override void OnEscapePressed()
    {
        switch (Data.EscapeBehaviour)
        {
            case EscapeAction.CallAccept:
                Answer(Data.AcceptCallback);
                break;
            case EscapeAction.CallDecline:
                Answer(Data.DeclineCallback);
                break;
            case EscapeAction.ClosePopup:
                Close();
                break;
        }
    }

    public override void OnClose()
    {
        base.OnClose();
        if (_isAnswered || IsDestroying) return;
        Data.Callback?.Invoke();
        if (Data.ComesUntilGameEnds) PopupManager.Queue(Data);
    }

    /// <summary>Only a click agrees to what can't be undone: whoever closes windows with the Enter key hasn't read it.</summary>
    public override void OnEnterPressed()
    {
        if (!Data.IsReversedColor) base.OnEnterPressed();
    }

    protected override void OnStart()
    {
        TitleLabel.SetLocalizationTextKey(Data.Title);
        InformationLabel.SetLocalizationTextKey(Data.Message, Data.MessageReplacementList);
        Picture.Sprite = Data.Picture;
        Picture.Object.SetActive(Data.Picture != null);
        CloseButton.Object.SetActive(Data.ShowCloseButton);
        ShowButtons();
    }

    private void ShowButtons()
    {
        var (accept, decline) = ((GreenButton, GreenButtonLabel), (RedButton, RedButtonLabel));
        if (Data.IsReversedColor) (accept, decline) = (decline, accept);
        Wire(accept, Data.PopupLayout == Layout.NoButton ? null : Data.AcceptText, Data.AcceptCallback);
        Wire(decline, Data.PopupLayout == Layout.TwoButton ? Data.DeclineText : null, Data.DeclineCallback);

        // Whatever its colour, accepting stands on the same side.
        if (Data.PopupLayout == Layout.TwoButton) accept.Item1.Transform.MoveToFront();
        if (Data.PopupLayout != Layout.NoButton) AcceptButton = accept.Item1;
    }

    private void Wire((VelButton Button, LocalizedLabelUI Label) answer, string? text, Action? callback)
    {
        answer.Button.Object.SetActive(text != null);
        if (text == null) return;
        answer.Label.SetLocalizationTextKey(text);
        answer.Button.Clicked.Add(() => Answer(callback));
    }

    private void Answer(Action? callback)
    {
        if (IsClosing) return;
        _isAnswered = true;
        Close();
        callback?.Invoke();

        // The game may only be minimised. If it starts again, its windows have gone.
        if (Data.ComesUntilGameEnds && !PopupManager.IsDisposed && !QuitHelper.GetInstance().IsQuitting) PopupManager.Queue(Data);
    }
}
