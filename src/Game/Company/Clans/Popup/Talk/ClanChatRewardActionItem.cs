/*
 * Shows a clan member's achievement with a gift to collect. Refresh looks up text and reward by
 * the action type in the message and takes the button's state from Line.IsTaken; a click runs
 * Collect, which asks the manager for the gift, marks the line and refreshes the row.
 */
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Somebody has achieved something, and everybody gets a small gift for it.</summary>
public sealed class ClanChatRewardActionItem : ChatRow
{
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly MemberNames _memberNames = null!;

    public Avatar Avatar { get; set; } = null!; // all of these are set by the template
    public Label Name { get; set; } = null!;
    public Label Message { get; set; } = null!;
    public RowDeed Deed { get; set; } = null!;

    private WispClanRewardableActionMessage News => (WispClanRewardableActionMessage)Line.Entry.WispMessageInfo!.Message;

    protected override void OnStart() => Deed.Button.Clicked.Add(Collect);

    protected override void Refresh()
    {
        Avatar.Init(Line.Entry.WispId);
        Name.Text = _memberNames.Of(Line.Entry.WispId, News.name);
        Message.Text =
            Text(_clanRewardableActionManager.GetClanRewardableAction(News.clanRewardableActionType).ReceiveMessageTranslationKey);
        Deed.Name("clan.help.collect", "clan.help.collected");
        Deed.Show(Line.IsTaken ? DeedState.Done : DeedState.Ready, _clanRewardableActionManager.GetReward(News.clanRewardableActionType));
    }

    private void Collect()
    {
        if (_clanRewardableActionManager.Collect(Line.Entry.WispMessageInfo!) is { } gift)
            _flyingRewards.Fly([gift], Deed.GiftIcon.Transform.Position);
        // Set even when the manager gave null and nothing flew, so the button turns to done either
        // way. The mark sits on the line and not on the row, so it outlasts the row when that
        // scrolls out of sight.
        Line.IsTaken = true;
        Refresh();
    }
}
