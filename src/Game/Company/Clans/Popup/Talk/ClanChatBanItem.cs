using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>A small line in the middle: somebody may not play any more.</summary>
public sealed class ClanChatBanItem : ChatRow
{
    [Inject] private readonly MemberNames _memberNames = null!;
    [Inject] private readonly UserManager _userManager = null!;

    public Avatar Avatar { get; set; } = null!; // both are set by the template
    public Label Message { get; set; } = null!;

    protected override void Refresh()
    {
        var userId = ((WispClanMessageBanned)Line.Entry.WispMessageInfo!.Message).appuid ?? "";
        Avatar.Init(userId);
        Message.Text = Text(
            "ClanChatPanel.BannedFromTheGame.Description", PlayerPlaceholders.BannedName, _memberNames.Show(Line.Name));
        if (Line.Name == null && userId != "") RefreshName(Line, userId);
    }

    /// <summary>Their name is asked for until somebody has answered, also that there is nobody of that number any more.</summary>
    private void RefreshName(ChatLine line, string userId)
    {
        if (_userManager.DataProvider is not { } profiles) return;
        line.Name = "";
        profiles.getDataByIdAsync(userId, documents =>
        {
            const string Profile = WispDataConstants.WISPDATA_KEYWORD_COMMON;
            line.Name = (documents.ContainsKey(Profile) ? PlayerLook.Read(documents[Profile]).Name : null) ?? "";
            List.Redraw(line);
        }, error => line.Name = error.MayPass() ? null : "");
    }
}
