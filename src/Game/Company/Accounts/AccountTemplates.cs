/*
 * Builds three popups in code: the harbour book, the advice to save progress and the notice that a
 * saved game was found. Register files each builder under the popup path and the popup's class
 * name. A builder places the parts and hands those that change later to the popup's properties; a
 * text given as "" is left for later code to fill. The book is laid out as if it had no pages, and
 * HarbourBookPopup.OnStart then moves the remark and the new-game buttons below the pages it
 * shows.
 */
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Accounts.Book;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// How the windows about accounts look. They also open on the loading screen, where nobody knows yet who has the pass of the season.
/// </summary>
public static class AccountTemplates
{
    /// <summary>
    /// HarbourBookPopup takes its limit from the lines made here: it shows four pages at most and
    /// offers a new one only while one of the four is free.
    /// </summary>
    private const int Lines = 4;

    // Of the drawing of the book: its first line, and from one to the next.
    private const float FirstLine = 189;
    /// <summary>
    /// Handed to the popup as well, which moves the remark and two buttons by this much for each
    /// page shown. The lines stand 189, 326, 463 and 600 below the top.
    /// </summary>
    private const float LineHeight = 137;
    private const float RibbonWidth = 610;

    public static void Register()
    {
        // HarbourBookPopupData passes the same class name to its base, so the two must stay equal.
        Templates.Add(PopupTemplateManager.Path + nameof(HarbourBookPopup), MakeBook);
        Templates.Add(PopupTemplateManager.Path + nameof(SaveProgressPopup), MakeAdvice);
        Templates.Add(PopupTemplateManager.Path + nameof(UserCloudDataFoundPopup), MakeFound);
    }

    private static HarbourBookPopup MakeBook(Builder b)
    {
        var popup = b.Popup<HarbourBookPopup>(1335, 890, "harbourbook.title").At(Align.MiddleCenter, 0, 14);
        var (window, panel) = (popup.Frame().Window, popup.Frame().Panel);
        (panel.Sprite, panel.Kind) = (Pictures.Ui("harbour-book"), ImageKind.Simple);
        var ribbon = popup.Frame().Title.Transform.Parent!.Rect();
        ribbon.AnchoredPosition += new Vector2(0, -58);
        // The ribbon has a width already, so only the difference to 610 is passed.
        popup.Frame().WidenRibbon(by: RibbonWidth - ribbon.SizeDelta.X);
        popup.Frame().CloseButton.Rect().AnchoredPosition += new Vector2(-10, -48);
        popup.LineHeight = LineHeight;
        for (var i = 0; i < Lines; i++) popup.Lines.Add(MakeLine(b, window, FirstLine + (i * LineHeight)));

        // Starts on the first line, its place in an empty book. With two pages OnStart moves it by
        // 2 x 137 = 274, from 189 to 463, which is the third line.
        popup.Remark = b.Text(window, TextStyle.Hint.Sized(25), "harbourbook.remark", 490, 90)
            .CenteredAt(Align.UpperCenter, -290, -FirstLine);
        // Has no text yet, because OnStart picks one by whether the player's game has a page.
        popup.NewPageButton = b.Button(window, ButtonColor.Green, "", 314).CenteredAt(Align.UpperCenter, 300, -FirstLine);
        // Sits one line below NewPageButton, and OnStart shows it only while at least two lines
        // are free.
        popup.NewGameButton = b.Button(window, ButtonColor.Wood, "harbourbook.newgame", 314)
            .CenteredAt(Align.UpperCenter, 300, -FirstLine - LineHeight).Named("NewGameButton");
        popup.LaterButton = b.Button(window, ButtonColor.Grey, "harbourbook.later", 270, 78).CenteredAt(Align.LowerCenter, 0, -46);
        return popup;
    }

    private static BookLine MakeLine(Builder b, Component window, float down)
    {
        // Heights count upwards, so the distance down is negated.
        var line = b.Group(window, "Page").Sized(1140, 120).CenteredAt(Align.UpperCenter, 0, -down).Object.Add<BookLine>();
        line.Face = b.PlainFace(line, 108);
        var ring = line.Face.Transform.Parent!.Rect().CenteredAt(Align.MiddleCenter, -474, 0);
        line.OwnRing = b.Picture(ring, Pictures.Ui("avatar-frame-own"), 115).CenteredAt(Align.MiddleCenter, 0, 3).Object;
        line.NameText = b.Label(line, TextStyle.Heading.Sized(36).Aligned(Align.MiddleLeft), "", 270, 50).AsName()
            .At(Align.MiddleLeft, 174, 0);
        line.LevelText = b.LevelStar(line, 74);
        line.LevelText.Transform.Parent!.Rect().CenteredAt(Align.MiddleCenter, -80, 4);
        line.OpenedText = b.Text(line, TextStyle.Hint.Sized(28).Aligned(Align.MiddleLeft), "", 220, 40).At(Align.MiddleLeft, 634, 0);
        // The button and the tick share one place. BookLine.Show turns on the tick for the open
        // page and the button for the others, so they never overlap.
        line.OpenButton = b.Button(line, ButtonColor.Wood, "harbourbook.open.short", 204, 76).CenteredAt(Align.MiddleCenter, 420, 4);
        line.Tick = b.Icon(line, "check", 76).CenteredAt(Align.MiddleCenter, 420, 4).Object;
        return line;
    }

    private static SaveProgressPopup MakeAdvice(Builder b)
    {
        var popup = b.Popup<SaveProgressPopup>(780, 750, "harbourbook.title");
        b.Picture(popup.Body, Pictures.Ui("harbour-book"), 360);
        popup.InfoText = b.Text(popup.Body, TextStyle.Body, "", 660, 110);
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "harbourbook.open", 390);
        return popup;
    }

    private static UserCloudDataFoundPopup MakeFound(Builder b)
    {
        var popup = b.Popup<UserCloudDataFoundPopup>(780, 600, "harbourbook.back", RibbonColor.Gold);
        // With the close button hidden, the player answers with AcceptButton.
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.Face = b.PlainFace(popup.Body, 180);
        popup.LevelText = b.LevelStar(popup.Face.Transform.Parent!.Rect(), 84);
        popup.LevelText.Transform.Parent!.Rect().CenteredAt(Align.LowerRight, -8, 22);
        popup.NameText = b.Label(popup.Body, TextStyle.Heading, "", 640, 50);
        // A name is somebody's own text, so signs in it that look like markup are to be shown as
        // typed.
        popup.NameText.Markup = false;
        b.Text(popup.Body, TextStyle.Body, "harbourbook.found", 600, 90);
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, QuestionTexts.Understood, 290);
        return popup;
    }
}
