using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>A small line in the middle: somebody has come, left, was sent away, or may not play any more.</summary>
public sealed class ClanChatNoticeItem : ChatRow
{
    private const string Keys = "ui.popup.clan.chatitem.";
    private const string Banned = "ClanChatPanel.BannedFromTheGame.Description";

    [Inject] private readonly MemberNames _memberNames = null!;
    [Inject] private readonly UserManager _userManager = null!;

    public Avatar Avatar { get; set; } = null!; // both are set by the template
    public Label Message { get; set; } = null!;

    protected override void Refresh()
    {
        if (Line.Entry.WispMessageInfo!.Message is WispClanMessageBanned ban) ShowBan(Line, ban.appuid ?? "");
        else ShowMove((WispClanChatMessage)Line.Entry.WispMessageInfo.Message);
    }

    private void ShowMove(WispClanChatMessage notice)
    {
        var (id, key) = (notice.id ?? Line.Entry.WispId, notice.chatMessageType switch
        {
            ClanChatMessageTypes.Join => "join",
            ClanChatMessageTypes.Kick => "kick",
            _ => "left",
        });
        Avatar.Init(id);
        Message.Text = Text(Keys + key, PlayerPlaceholders.Name, _memberNames.Of(id, notice.name));
    }

    /// <summary>Their name is asked for until somebody has answered, also that there is nobody of that number any more.</summary>
    private void ShowBan(ChatLine line, string userId)
    {
        Avatar.Init(userId);
        Message.Text = Text(Banned, PlayerPlaceholders.BannedName, _memberNames.Show(line.Name));
        if (line.Name != null || userId == "" || _userManager.DataProvider is not { } profiles) return;
        line.Name = "";
        profiles.getDataByIdAsync(userId, documents =>
        {
            const string Profile = WispDataConstants.WISPDATA_KEYWORD_COMMON;
            line.Name = (documents.ContainsKey(Profile) ? PlayerLook.Read(documents[Profile]).Name : null) ?? "";
            List.Redraw(line);
        }, error => line.Name = error.MayPass() ? null : "");
    }
}
