/*
 * Builds the windows of the notices in code and files them as templates, so that they can be found
 * by name. Register hands one maker for each window to Templates and builds none itself. A maker
 * lays out frame, body and footer with the Builder and stores the labels and buttons in the
 * popup's own fields. Texts left empty here are filled in later by the popup, mostly from its data
 * when it starts, as ErrorPopup and ConsentPopup do.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>How the game's own notices look.</summary>
public static class NoticeTemplates
{
    private const float Width = 700;
    private const float PictureSize = 150;

    public static void Register()
    {
        AddPopup(Confirmation<ConfirmationPopup>);
        AddPopup(MakeError);
        AddPopup(MakeNoConnection);
        AddPopup(MakeNetworkIntercepted);
        AddPopup(MakeBanned);
        AddPopup(MakeOptOut);
        AddPopup(MakeConsent);
        AddPopup(MakeHousePage);
        AddPopup(MakeVersionReminder);
    }

    /// <summary>
    /// The key comes from the maker's declared return type: one that returns ErrorPopup is filed
    /// under the path plus "ErrorPopup", the name that its data passes to PopupData. A maker
    /// declared with a base type would be filed under the wrong name.
    /// </summary>
    private static void AddPopup<T>(Func<Builder, T> make) where T : BasePopup =>
        Templates.Add(PopupTemplateManager.Path + typeof(T).Name, make);

    /// <summary>For questions that have a window of their own, too.</summary>
    public static T Confirmation<T>(Builder b) where T : ConfirmationPopup
    {
        var popup = b.Popup<T>(Width, 0, ribbon: RibbonColor.Teal);
        popup.CloseButton = popup.Frame().CloseButton;
        popup.TitleLabel = popup.TitleText();
        popup.Picture = b.Picture(popup.Body, null, PictureSize);
        popup.InformationLabel = b.Text(popup.Body, TextStyle.Body, "");
        // Both buttons are made for every question, because the number of answers and the reversed
        // colours are known only from the data.
        popup.RedButton = b.Button(popup.Footer, ButtonColor.Red, "");
        popup.GreenButton = b.Button(popup.Footer, ButtonColor.Green, "");
        popup.RedButtonLabel = popup.RedButton.Text();
        popup.GreenButtonLabel = popup.GreenButton.Text();
        b.PerchHen(popup);
        return popup;
    }

    private static ErrorPopup MakeError(Builder b)
    {
        var popup = b.Popup<ErrorPopup>(Width, 0, "ui.popup.error.title");
        popup.Text = b.Text(popup.Body, TextStyle.Body, "");
        // The callback of the data hangs on ErrorPopup.OnClose, so this button needs only to hide
        // the window.
        popup.AcceptButton = b.CloseButtonBelow(popup);
        return popup;
    }

    private static NoConnectionPopup MakeNoConnection(Builder b)
    {
        var popup = b.Popup<NoConnectionPopup>(Width, 0, "ui.popup.noconnection.title");
        b.Text(popup.Body, TextStyle.Body, "ui.popup.noconnection.text");
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.generic.text.ok");
        // OnInteract quits the game if the data says CloseGame, and otherwise hides the window. A
        // button that only hides would let the player past that.
        popup.AcceptButton.Clicked.Add(popup.OnInteract);
        popup.Frame().CloseButton.Object.SetActive(false);
        return popup;
    }

    private static NetworkInterceptedPopup MakeNetworkIntercepted(Builder b)
    {
        var popup = b.Popup<NetworkInterceptedPopup>(Width, 0, "ui.popup.noconnection.title");
        b.Text(popup.Body, TextStyle.Body, "ui.popup.networkintercepted.text");
        popup.AcceptButton = b.CloseButtonBelow(popup);
        return popup;
    }

    private static BannedPopup MakeBanned(Builder b)
    {
        var popup = b.Popup<BannedPopup>(Width, 0, "ui.popup.banned.title");
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Text(popup.Body, TextStyle.Body, "ui.popup.banned.text");
        popup.PlayerId = b.Text(popup.Body, TextStyle.Small, "ui.popup.banned.playerid");
        popup.ExitButton = b.Button(popup.Footer, ButtonColor.Red, "ui.popup.generic.text.quit");
        // Both fields hold the same button, so a change through one shows in the other.
        popup.AcceptButton = popup.ExitButton;
        return popup;
    }

    private static OptOutPopup MakeOptOut(Builder b)
    {
        var popup = b.Popup<OptOutPopup>(Width, 0, "ui.popup.optout.title");
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Text(popup.Body, TextStyle.Body, "ui.popup.optout.text");
        popup.QuitButton = b.Button(popup.Footer, ButtonColor.Grey, "ui.popup.generic.text.quit");
        popup.StartNewGameButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.optout.newgame");
        return popup;
    }

    private static ConsentPopup MakeConsent(Builder b)
    {
        // The two of the title picture look over its edge
        var popup = b.Popup<ConsentPopup>(980, 0, ribbon: RibbonColor.Teal).At(Align.LowerCenter, 0, 4);
        popup.Footer.AnchoredPosition = new(0, 36);
        // The last inset grows with the button height, which keeps room for the footer if that
        // height changes.
        popup.SetMargins(new Insets(46, 32, 46, 34 + ButtonBuilders.Height)); // flat
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.Title = popup.TitleText();
        popup.Info = b.Text(popup.Body, TextStyle.Body, "");
        // ConsentPopup adds the click itself in OnStart, and beckons with this button on Escape or
        // an outside click, so the field must be set.
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.consent.accept");
        return popup;
    }

    private static HousePagePopup MakeHousePage(Builder b)
    {
        var popup = b.Page<HousePagePopup>(940, 0, ribbon: RibbonColor.Teal, footer: false);
        popup.SetMargins(new Insets(96, 92, 96, 56));
        // A plain label, since HousePagePopup writes finished text into it and not a key. The
        // style is changed on a copy.
        popup.Text = b.Label(popup.Body, TextStyle.Body.Sized(28).Aligned(Align.UpperLeft) with { IsBalanced = false });
        return popup;
    }

    private static VersionReminderPopup MakeVersionReminder(Builder b)
    {
        var popup = b.Popup<VersionReminderPopup>(Width, 0, "ui.popup.versionreminder.title", RibbonColor.Gold);
        b.Text(popup.Body, TextStyle.Body, "ui.popup.versionreminder.text");
        popup.UpdateButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.versionupdate.button");
        popup.AcceptButton = popup.UpdateButton;
        return popup;
    }

    private static VelButton CloseButtonBelow(this Builder b, BasePopup popup)
    {
        var button = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.generic.text.ok");
        // The manager is read from the popup at the click, not while the template is built.
        button.Clicked.Add(() => popup.PopupManager.Hide(popup));
        return button;
    }

    /// <summary>
    /// Adds a component at each call, so call it once for a popup, and only where the title's key
    /// is set later.
    /// </summary>
    private static LocalizedLabelUI TitleText(this BasePopup popup) => popup.Frame().Title.Object.Add<LocalizedLabelUI>();
    /// <summary>
    /// The button's label must already carry a LocalizedLabelUI; if not, null ends up in the
    /// popup's field and fails only when used.
    /// </summary>
    private static LocalizedLabelUI Text(this VelButton button) => button.Face().Label.Object.Get<LocalizedLabelUI>()!;
}
