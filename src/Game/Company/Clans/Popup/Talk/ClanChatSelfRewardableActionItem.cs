using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>The player has achieved something. The others see it, too.</summary>
public sealed class ClanChatSelfRewardableActionItem : ChatRow
{
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;

    public Avatar Avatar { get; set; } = null!; // both are set by the template
    public Label Message { get; set; } = null!;

    protected override void Refresh()
    {
        var news = (WispClanRewardableActionMessage)Line.Entry.WispMessageInfo!.Message;
        Avatar.Init(Line.Entry.WispId);
        Message.Text = Text(_clanRewardableActionManager.GetClanRewardableAction(news.clanRewardableActionType).SentMessageTranslationKey);
    }
}
