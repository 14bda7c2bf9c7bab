/*
 * Keeps what the rows of the chat share: the line and list being shown, the text for the age, and
 * access to localized words. Show stores line and list first, because ShowAge and a subclass's
 * Refresh read them. Afterwards ShowAge can be called alone to renew the age.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Shows lines of one kind, one after the other while the chat scrolls.</summary>
public abstract class ChatRow : Component
{
    private const int JustNowSeconds = 60;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label? Time { get; set; } // set by the template

    protected ChatLine Line { get; private set; } = null!; // both are set by Show
    protected ClanChatList List { get; private set; } = null!;

    public void Show(ChatLine line, ClanChatList list)
    {
        (Line, List) = (line, list);
        ShowAge();
        Refresh();
    }

    /// <summary>Says how long ago it was.</summary>
    public void ShowAge()
    {
        if (Time == null) return;
        // An entry stamped ahead of the server's clock counts as 0 seconds old, and so as just
        // now.
        var age = TimeSpan.FromSeconds(Math.Max(0, Timestamp.GetServerTimeInSeconds() - Line.Entry.Timestamp));
        var text = age.TotalSeconds < JustNowSeconds
            ? Text("ui.popup.clan.chatitem.justnow")
            : Text("ui.popup.clan.chatitem.timediff", "timespan", new DurationText(TimeFormat.Short, 1, TimeSpanKey.Day)
                .Write(age, _localizationManager));
        if (text == Time.Text) return;
        Time.Text = text;
        OnAgeChanged();
    }

    protected abstract void Refresh();
    /// <summary>
    /// Called only when the age text has changed. Within Show that is before Refresh, so a
    /// subclass's own parts may still hold the previous line.
    /// </summary>
    protected virtual void OnAgeChanged() { }
    protected string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);
}
