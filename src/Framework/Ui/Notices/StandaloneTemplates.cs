/*
 * Builds in code four notices and a restart backdrop. Register files each under its path in
 * Templates, together with the method that makes it. A maker calls Cover to get a canvas with the
 * popup on it, hangs a window in that, and puts the controls it creates into the popup's members.
 * The two version popups use their buttons in OnCreate without a null check, so their makers must
 * fill both.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Screens that stand outside the popup service, over whatever else there is.</summary>
public static class StandaloneTemplates
{
    /// <summary>A full-screen backdrop for the moment in which the game starts again.</summary>
    public const string RestartBackground = "StaticPopups/RestartBg";

    /// <summary>Of their canvases.</summary>
    internal const int Order = 32000;

    /// <summary>Three stand side by side.</summary>
    private const float ErrorButtonWidth = 240;

    public static void Register()
    {
        Templates.Add(ExceptionPopup.TemplatePath, MakeException);
        Templates.Add(MultipleSessionPopup.TemplatePath, MakeMultipleSession);
        Templates.Add(VersionUpdatePopup.TemplatePath, MakeVersionUpdate);
        Templates.Add(VersionUpdaterFailedPopup.TemplatePath, MakeVersionUpdaterFailed);
        // A bare veil that doesn't go through Cover: neither a canvas nor Order is set for it
        // here.
        Templates.Add(RestartBackground, b => b.New<Veil>("RestartBg").Filling());
    }

    private static ExceptionPopup MakeException(Builder b)
    {
        var popup = b.Cover<ExceptionPopup>();
        var window = b.Window(popup, 860, 520, "ui.popup.exception.title");
        b.Text(window, TextStyle.Body, "ui.popup.exception.text", 740, 120).At(Align.MiddleCenter, 0, 60);
        // Measured from the window's middle, the text above takes 0 to 120 and this label -108 to
        // -12, so 12 remain between them. Whoever makes one taller must move the other.
        popup.GameInfoText = b.Label(window, TextStyle.Small, "", 740, 96).At(Align.MiddleCenter, 0, -60);
        popup.CloseButton = b.CloseButton<Button>(window).CenteredAt(Align.UpperRight, -16, -22);
        var buttons = b.RowOfButtons(window);
        popup.QuitButton = b.QuitButton(buttons, ErrorButtonWidth);
        popup.ShowDetailButton = b.Button<Button>(buttons, ButtonColor.Grey, "ui.popup.exception.details", ErrorButtonWidth);
        popup.SupportButton = b.Button<Button>(buttons, ButtonColor.Wood, "support.write", ErrorButtonWidth);
        popup.RestartButton = b.Button<Button>(buttons, ButtonColor.Green, "ui.popup.exception.restart", ErrorButtonWidth);

        popup.Window = window.RectTransform;

        var details = b.Slice(popup, "panel", 1380, 430).At(Align.LowerCenter, 0, 24); // the narrowest canvas has room for it
        // The sizes are nested and change together: the inset leaves 40 of the panel free on each
        // side (1380 to 1300), the list 20 of the inset (1300 to 1260), and the text 20 of the
        // list (1260 to 1220).
        var list = b.ScrollList(b.Inset(details, 1300, 350).At(Align.MiddleCenter), 1260, 318).At(Align.MiddleCenter);
        popup.DetailText = b.Label(list.Content, TextStyle.Small.Sized(18).Aligned(Align.UpperLeft), "", 1220);
        // Details are shown letter by letter: anything in them that looks like a tag stays
        // readable instead of being taken for formatting.
        popup.DetailText.Markup = false;
        popup.DetailCloseButton = b.CloseButton<Button>(details).CenteredAt(Align.UpperRight, -16, -22);
        popup.DetailContainer = details.Object;
        return popup;
    }

    private static MultipleSessionPopup MakeMultipleSession(Builder b)
    {
        var popup = b.Cover<MultipleSessionPopup>();
        popup.BlockerButton = popup.Object.Add<Button>();
        var window = b.Window(popup, 760, 400, "ui.popup.multiplesession.title");
        // BlockerButton sits on the cover, behind the window. As the panel takes no touches, a
        // press on it isn't stopped there and can reach that button too.
        window.TakesTouches = false;
        b.Text(window, TextStyle.Body, "ui.popup.multiplesession.text", 640, 200).At(Align.MiddleCenter, 0, -10);
        return popup;
    }

    private static VersionUpdatePopup MakeVersionUpdate(Builder b)
    {
        var popup = b.Cover<VersionUpdatePopup>();
        (popup.QuitButton, popup.UpdateButton) = b.WindowWithButtons(popup, "ui.popup.versionupdate.");
        return popup;
    }

    private static VersionUpdaterFailedPopup MakeVersionUpdaterFailed(Builder b)
    {
        var popup = b.Cover<VersionUpdaterFailedPopup>();
        (popup.QuitButton, popup.RestartButton) = b.WindowWithButtons(popup, "ui.popup.versionupdaterfailed.");
        return popup;
    }

    /// <summary>
    /// Canvas, veil and popup share one object, named after the popup's type. The popup component
    /// is added last and returned, so what a maker hangs on it lies within this canvas and is drawn
    /// at Order.
    /// </summary>
    private static T Cover<T>(this Builder b) where T : Component
    {
        var canvas = b.New<Canvas>(typeof(T).Name);
        canvas.Order = Order;
        canvas.Object.Add<Veil>();
        canvas.Object.Add<ScreenCover>();
        return canvas.Object.Add<T>();
    }

    /// <param name="texts">The beginning of their keys.</param>
    private static (Button Quit, Button GoOn) WindowWithButtons(this Builder b, Component cover, string texts)
    {
        // The keys are joined as they stand, so the prefix must end with its dot:
        // "ui.popup.versionupdate." gives "ui.popup.versionupdate.title".
        var window = b.Window(cover, 760, 440, texts + "title");
        b.Text(window, TextStyle.Body, texts + "text", 640, 160).At(Align.MiddleCenter, 0, 30);
        var buttons = b.RowOfButtons(window);
        // Callers unpack the pair by position, and both are plain Buttons: if the order changed,
        // it would still compile, but quitting and going on would change places.
        return (b.QuitButton(buttons), b.Button<Button>(buttons, ButtonColor.Green, texts + "button"));
    }

    /// <summary>On the full screen there is no other way out for whoever has only a mouse in their hand.</summary>
    private static Button QuitButton(this Builder b, Component row, float width = 280) =>
        b.Button<Button>(row, ButtonColor.Grey, "ui.popup.generic.text.quit", width).Named("QuitButton");

    private static Row RowOfButtons(this Builder b, Component window)
    {
        var row = b.New<Row>("Buttons", window.Transform).Sized(740, ButtonBuilders.Height).At(Align.LowerCenter, 0, 42);
        (row.Spacing, row.ChildAlignment) = (24, Align.MiddleCenter);
        return row;
    }

    /// <summary>
    /// Texts and buttons are hung on the returned panel rather than on the cover, so their offsets
    /// count from the panel's edges.
    /// </summary>
    private static Image Window(this Builder b, Component cover, float width, float height, string title)
    {
        var window = b.Slice(cover, "panel", width, height, 1.1f).At(Align.MiddleCenter);
        b.Ribbon(window, RibbonColor.Coral, title, 500);
        return window;
    }
}
