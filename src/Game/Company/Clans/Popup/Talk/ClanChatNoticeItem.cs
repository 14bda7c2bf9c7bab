using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>A small line in the middle: somebody has come, left or was sent away.</summary>
public sealed class ClanChatNoticeItem : ChatRow
{
    private const string Keys = "ui.popup.clan.chatitem.";

    [Inject] private readonly MemberNames _memberNames = null!;

    public Avatar Avatar { get; set; } = null!; // both are set by the template
    public Label Message { get; set; } = null!;

    protected override void Refresh()
    {
        var notice = (WispClanChatMessage)Line.Entry.WispMessageInfo!.Message;
        var (id, key) = (notice.id ?? Line.Entry.WispId, notice.chatMessageType switch
        {
            ClanChatMessageTypes.Join => "join",
            ClanChatMessageTypes.Kick => "kick",
            _ => "left",
        });
        Avatar.Init(id);
        Message.Text = Text(Keys + key, PlayerPlaceholders.Name, _memberNames.Of(id, notice.name));
    }
}
