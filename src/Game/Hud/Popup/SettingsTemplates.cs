/*
 * Builds the settings window in code and hands its controls to SettingsPopup. Register files a
 * builder function under the popup's template path; when it runs, it stacks rows in the body's
 * column and fills the properties that SettingsPopup wires up in OnStart. Those are declared
 * without real defaults, so a control left out here stays null until OnStart trips over it. The
 * private helpers each make one kind of row and return the control on it. Nothing here reads or
 * changes a setting.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Hud.Popup;

/// <summary>How the settings look.</summary>
public static class SettingsTemplates
{
    private const float IconSize = 58;
    /// <summary>
    /// The centre of the icon. At 58 wide it reaches from 21 to 79, which leaves 17 before the
    /// captions that start at 96.
    /// </summary>
    private static readonly Vector2 IconPlace = new(50, 3);

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(SettingsPopup), b =>
    {
        var popup = b.Popup<SettingsPopup>(640, 0, "ui.popup.settings.title", footer: false);
        popup.Body.Object.Get<Column>()!.Spacing = 2;
        // SettingsPopup hangs its injected rows into this same body, so they share the column and
        // its spacing with those built here.
        popup.Rows = popup.Body.Rect();
        (popup.SoundToggle, popup.SoundSlider) = b.Volume(popup.Body, "sound", "ui.popup.settings.sound");
        (popup.MusicToggle, popup.MusicSlider) = b.Volume(popup.Body, "music", "ui.popup.settings.music");
        popup.NotificationsToggle = b.Switch(popup.Body, "bell", "ui.popup.settings.notifications");
        // The popup hides a whole row by this object, caption and icon included. It is found as
        // the toggle's parent, so a switch must sit directly on its row: with a holder between
        // them, only the holder would vanish.
        popup.NotificationsRow = popup.NotificationsToggle.Transform.Parent!.Object;
        popup.VibrationToggle = b.Switch(popup.Body, "vibration", "ui.popup.settings.vibration");
        popup.VibrationRow = popup.VibrationToggle.Transform.Parent!.Object;
        popup.FullScreenToggle = b.Switch(popup.Body, "fullscreen", "ui.popup.settings.fullscreen");
        popup.LanguageButton = b.Button<VelButton>(b.Row(popup.Body, "language", "ui.popup.settings.language"), ButtonColor.Wood,
            "ui.popup.settings.languagename", 210, 64)
            .At(Align.MiddleRight, -18, 2);
        popup.GemOffersToggle = b.Switch(popup.Body, "speed", "ui.popup.settings.gemoffers");
        popup.GemSpendToggle = b.Switch(popup.Body, "gem", "ui.popup.settings.gemconfirmation");
        popup.GemRows = [popup.GemOffersToggle.Transform.Parent!.Object, popup.GemSpendToggle.Transform.Parent!.Object];
        popup.CompanyToggle = b.CompanySwitch(popup.Body);
        popup.CompanyRow = popup.CompanyToggle.Transform.Parent!.Object;
        (popup.ThanksButton, popup.QuitButton) = b.LastLine(popup.Body); // however many rows there are
        // Hung on the window's frame and not on the body, so the column doesn't count it as a row.
        b.Text(popup.Frame().Window, TextStyle.Hint.Sized(27), "ui.popup.settings.saved", ISettingsRow.Width, 40)
            .CenteredAt(Align.UpperCenter, 0, -68);
        return popup;
    });

    private static (SettingsToggle Toggle, Slider Slider) Volume(this Builder b, Component body, string icon, string key)
    {
        // The row without an icon, because the toggle stands in that place and is the icon itself:
        // "sound" shows "sound-on" or "sound-off".
        var row = b.Row(body, key);
        var toggle = b.IconToggle(row, icon + "-on", icon + "-off", IconSize).CenteredAt(Align.MiddleLeft, IconPlace.X, IconPlace.Y);
        return (toggle, b.Slider(row, 216).At(Align.MiddleRight, -30, 3));
    }

    private static SettingsToggle Switch(this Builder b, Component body, string icon, string key) =>
        b.SettingsToggle(b.Row(body, icon, key)).At(Align.MiddleRight, -24, 3);

    /// <summary>A second line says who that is.</summary>
    private static SettingsToggle CompanySwitch(this Builder b, Component body)
    {
        // Taller than the other rows, to hold two lines: one is set 18 above the middle and the
        // other 14 below it.
        var row = b.Slice(body, "list-row", ISettingsRow.Width, 88).Named("Setting");
        b.Icon(row, "clan", IconSize).CenteredAt(Align.MiddleLeft, IconPlace.X, IconPlace.Y);
        b.Text(row, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), "ui.popup.settings.company", 300, 42)
            .At(Align.MiddleLeft, 96, 18);
        b.Text(row, TextStyle.Hint.Sized(27).Aligned(Align.MiddleLeft), "ui.popup.settings.company.who", 300, 36)
            .At(Align.MiddleLeft, 96, -14).Object.Add<HonestText>().SharedKey = "ui.popup.settings.company.who.shared";
        return b.SettingsToggle(row).At(Align.MiddleRight, -24, 3);
    }

    /// <summary>Both on one line, or a low window would have no room for them.</summary>
    private static (VelButton Thanks, VelButton Quit) LastLine(this Builder b, Component body)
    {
        var line = b.New<RectTransform>("LastLine", body.Transform).Sized(ISettingsRow.Width, 56);
        // The button goes on this clear image, so the link measures 210 by 56 whatever the length
        // of its text.
        var thanks = b.New<Image>("Link", line).Sized(210, 56).At(Align.MiddleLeft, 96);
        thanks.Color = Color.Clear;
        b.Text(thanks, TextStyle.Hint.Sized(27).Colored(Ink.OnTeal).Aligned(Align.MiddleLeft), "thanks.title", 210, 40)
            .At(Align.MiddleLeft);
        var quit = b.Button<VelButton>(line, ButtonColor.Wood, "ui.popup.confirmation.quit.button.accept", 210, 64)
            .At(Align.MiddleRight, -18, -4);
        return (thanks.Object.Add<VelButton>(), quit);
    }

    private static Image Row(this Builder b, Component body, string icon, string key)
    {
        var row = b.Row(body, key);
        b.Icon(row, icon, IconSize).CenteredAt(Align.MiddleLeft, IconPlace.X, IconPlace.Y);
        return row;
    }

    private static Image Row(this Builder b, Component body, string key)
    {
        // The caption ends at 96 + 280 = 376, and a volume slider begins 30 + 216 = 246 from the
        // right end. In a row narrower than 622 the two would overlap.
        var row = b.Slice(body, "list-row", ISettingsRow.Width, ISettingsRow.Height).Named("Setting");
        b.Text(row, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), key, 280, 42).At(Align.MiddleLeft, 96, 3);
        return row;
    }
}
