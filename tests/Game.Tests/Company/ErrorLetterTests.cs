/*
 * Checks the way from the error screen to a letter for the help desk, and the player number shown
 * beside the letter. The error screen is created from its template and not through PopupManager,
 * so it lives on when popups close. Its support button goes once a letter about the error is sent,
 * but not when an older letter arrives.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Help;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Tests.Company;

public class ErrorLetterTests
{
    [Fact]
    public void Whoever_sees_the_game_break_can_write_about_it_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var cover = Templates.Get<ExceptionPopup>(ExceptionPopup.TemplatePath)!.Create();
        cover.SetError("The tide got in", "at Somewhere");
        game.Seconds(1);
        // A tap at the button's place on the screen, unlike OnSubmit, fails if something else lies
        // in front of it.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(cover.SupportButton.Rect()));
        game.Seconds(2);
        var letter = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        letter.Field.Text = "My feet are wet.";
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(letter.SendButton.Rect())); // it lies in front of the other screen
        // The field is emptied once the letter has gone, so the desk can be read after this.
        game.RunUntil(() => letter.Field.Text == "");

        using var desk = game.OpenDesk();
        var facts = desk.ReadQuestions().Single().Facts;
        Assert.Equal("The tide got in", facts[ZendeskTicketKeys.REPORT_INFO]);
        Assert.Equal("The tide got in\nat Somewhere", facts[ZendeskTicketKeys.ERROR_LOG]);
        Assert.False(cover.SupportButton.Object.ActiveSelf);

        game.Press(Key.Escape);
        game.Seconds(1);
        // Escape closes the letter alone; the error screen isn't among the manager's popups and
        // stays.
        Assert.Equal((false, true), (game.Get<PopupManager>().IsAnyPopupOpen(), cover.IsAlive()));

        game.CloseFor(60); // nothing was saved since the error
        Assert.True(game.Get<ZendeskManager>().HasWritten); // or they would never hear of an answer
    }

    [Fact]
    public void A_letter_that_was_on_its_way_does_not_take_the_place_of_one_about_the_error()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        // Being offline holds the first letter back until the error has appeared, so that it
        // arrives only afterwards.
        game.IsOnline = false;
        var letter = game.Get<PopupManager>().Show<WriteLetterPopup>()!;
        game.Seconds(1);
        letter.Field.Text = "Who ate my carrots?";
        letter.SendButton.OnSubmit();
        var cover = Templates.Get<ExceptionPopup>(ExceptionPopup.TemplatePath)!.Create();
        cover.SetError("The tide got in", "at Somewhere");
        game.Seconds(1);
        game.IsOnline = true;
        game.RunUntil(() => game.Get<ZendeskManager>().HasWritten, maxSeconds: 60);
        // The button and the noted error must both remain, or the player couldn't write about the
        // error any more.
        Assert.Equal((true, "The tide got in\nat Somewhere"), (cover.SupportButton.Object.ActiveSelf, ExceptionPopup.LastMishap));
    }

    [Fact]
    public void Whoever_writes_can_copy_the_number_by_which_they_are_found()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var number = game.Get<PopupManager>().Show<WriteLetterPopup>()!.OwnNumber;
        game.Seconds(2);
        number.CopyTextButton.OnSubmit();
        // The notice is fully visible right after copying and has faded to 0 three seconds later.
        Assert.Equal((number.PlayerIdText.Text, 1), (game.Loop.Window.Clipboard, number.CopyTextTween.Alpha));
        game.Seconds(3);
        Assert.Equal(0, number.CopyTextTween.Alpha);
    }
}
