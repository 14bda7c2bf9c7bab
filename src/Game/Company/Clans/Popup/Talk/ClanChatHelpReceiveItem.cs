/*
 * Fills the row that tells the player who has helped them. Refresh needs an entry whose message is
 * a help notification, since the cast throws on anything else; the sender's id picks the face and,
 * together with the name in the message, the name in the sentence.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Somebody has helped the player.</summary>
public sealed class ClanChatHelpReceiveItem : ChatRow
{
    [Inject] private readonly MemberNames _memberNames = null!;

    public Avatar Avatar { get; set; } = null!; // both are set by the template
    public Label Message { get; set; } = null!;

    protected override void Refresh()
    {
        var help = (WispClanHelpNotificationMessage)Line.Entry.WispMessageInfo!.Message;
        Avatar.Init(Line.Entry.WispId);
        Message.Text = Text("ui.popup.clan.helpitem.helped", PlayerPlaceholders.Name, _memberNames.Of(Line.Entry.WispId, help.name));
    }
}
