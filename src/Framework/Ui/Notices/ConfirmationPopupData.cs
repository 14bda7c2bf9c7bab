using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>A question with one or two answers. All texts are keys; a finished text stands as it is.</summary>
public class ConfirmationPopupData : PopupData
{
    public const string PopupName = nameof(ConfirmationPopup);

    public enum EscapeAction
    {
        Ignore = 0,
        CallAccept = 1,
        CallDecline = 2,
        ClosePopup = 3,
    }

    public enum Layout
    {
        NoButton = 0,
        OneButton = 1,
        TwoButton = 2,
    }

    /// <summary>With one button.</summary>
    public ConfirmationPopupData(
        string title, string message, string[]? messageReplacementList, string acceptText, Action? acceptCallback,
        bool isReversedColor = false, EscapeAction escapeBehaviour = EscapeAction.CallAccept, bool showCloseButton = false)
        : base(PopupName)
    {
        (Title, Message, MessageReplacementList) = (title, message, messageReplacementList);
        (AcceptText, AcceptCallback) = (acceptText, acceptCallback);
        (IsReversedColor, EscapeBehaviour, ShowCloseButton) = (isReversedColor, escapeBehaviour, showCloseButton);
        PopupLayout = Layout.OneButton;
    }

    /// <summary>With two buttons.</summary>
    public ConfirmationPopupData(
        string title, string message, string[]? messageReplacementList, string acceptText, Action? acceptCallback, string declineText,
        Action? declineCallback, bool isReversedColor = false, EscapeAction escapeBehaviour = EscapeAction.CallDecline,
        bool showCloseButton = false, string popupName = PopupName) : base(popupName)
    {
        (Title, Message, MessageReplacementList) = (title, message, messageReplacementList);
        (AcceptText, AcceptCallback) = (acceptText, acceptCallback);
        (DeclineText, DeclineCallback) = (declineText, declineCallback);
        (IsReversedColor, EscapeBehaviour, ShowCloseButton) = (isReversedColor, escapeBehaviour, showCloseButton);
        PopupLayout = Layout.TwoButton;
    }

    public bool ShowCloseButton { get; }
    public string Title { get; }
    public string Message { get; }

    /// <summary>What it is about.</summary>
    public Sprite? Picture { get; init; }

    /// <summary>Name, value, name, value.</summary>
    public string[]? MessageReplacementList { get; }
    public string AcceptText { get; }
    public Action? AcceptCallback { get; }
    public string? DeclineText { get; }
    public Action? DeclineCallback { get; }

    /// <summary>Makes accepting the red answer, for what can't be undone.</summary>
    public bool IsReversedColor { get; }
    public EscapeAction EscapeBehaviour { get; }

    /// <summary>
    /// The game can't go on as it was: if a journey closes it with all other windows, or its answer doesn't end the game, it comes again.
    /// </summary>
    public bool ComesUntilGameEnds { get; init; }

    /// <summary>As many buttons as it was given answers, unless its owner wants none and closes it.</summary>
    public Layout PopupLayout { get; init; }
}
