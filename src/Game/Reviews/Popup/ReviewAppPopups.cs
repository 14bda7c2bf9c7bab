using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Reviews.Popup;

/// <param name="popupName">Which of the two questions.</param>
/// <param name="yesCallback">
/// One of the two is called, unless it closes without an answer, as by the Escape key: then they are asked another time.
/// </param>
/// <param name="noCallback">The cross says no, too.</param>
public abstract class BaseReviewAppPopupData(string popupName, Action yesCallback, Action noCallback)
    : PopupData(popupName, PopupQueueOrders.ReviewApp)
{
    public Action YesCallback => yesCallback;
    public Action NoCallback => noCallback;
}

public sealed class LikeAppConfirmationPopupData(Action yesCallback, Action noCallback)
    : BaseReviewAppPopupData(nameof(LikeAppConfirmationPopup), yesCallback, noCallback);

public sealed class RateAppConfirmationPopupData(Action yesCallback, Action noCallback)
    : BaseReviewAppPopupData(nameof(RateAppConfirmationPopup), yesCallback, noCallback);

/// <summary>A question about the game. Enter says nothing here: nobody shall agree by accident.</summary>
/// <param name="log">The action for the log when it opens; those for yes, no and the cross follow it.</param>
public abstract class BaseReviewAppPopup(int log) : GamePopup<BaseReviewAppPopupData>
{
    public VelButton YesButton { get; set; } = null!; // both are set by the template
    public VelButton NoButton { get; set; } = null!;

    public override void OnCrossPressed() => Answer(Data.NoCallback, log + 3);

    protected override void OnStart()
    {
        LogManager.LogAction(log);
        YesButton.Clicked.Add(() => Answer(Data.YesCallback, log + 1));
        NoButton.Clicked.Add(() => Answer(Data.NoCallback, log + 2));
    }

    private void Answer(Action answer, int action)
    {
        if (IsClosing) return;
        answer();
        PopupManager.Hide(this);
        LogManager.LogAction(action);
    }
}

public sealed class LikeAppConfirmationPopup() : BaseReviewAppPopup(LogConstants.LIKEUS_POPUP_OPENED);

public sealed class RateAppConfirmationPopup() : BaseReviewAppPopup(LogConstants.RATEUS_POPUP_OPENED);

public static class ReviewTemplates
{
    private const int Stars = 5;

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(LikeAppConfirmationPopup), b =>
        {
            var popup = b.Question<LikeAppConfirmationPopup>("review.like", "maren-happy");
            b.Icon(popup.Body, "heart", 132);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(RateAppConfirmationPopup), b =>
        {
            var popup = b.Question<RateAppConfirmationPopup>("review.rate", "arlen-happy");
            var row = b.Row(popup.Body, 16);
            for (var i = 0; i < Stars; i++) b.Picture(row, Pictures.Ui("level-star"), i == Stars / 2 ? 104 : 86);
            return popup;
        });
    }

    private static T Question<T>(this Builder b, string title, string person) where T : BaseReviewAppPopup
    {
        var popup = b.Popup<T>(640, 440, title, RibbonColor.Teal);
        popup.Frame().Window.AnchoredPosition -= new Vector2(0, 84);
        popup.Frame().WidenRibbon(by: 60);
        var somebody = b.Picture(popup, Pictures.FindPortrait(person), 340).CenteredAt(Align.UpperCenter, 0, 68);
        somebody.Transform.MoveToBack();
        popup.NoButton = b.Button(popup.Footer, ButtonColor.Grey, "review.no", 240);
        popup.YesButton = b.Button(popup.Footer, ButtonColor.Green, "review.yes", 260);
        return popup;
    }
}
