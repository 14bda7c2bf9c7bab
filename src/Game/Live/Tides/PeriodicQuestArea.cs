using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Tides.Popup;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Live.Tides;

/// <summary>The way to the quests of the day. Beside it slides out what is new and what is done.</summary>
public sealed class PeriodicQuestArea : DockButton
{
    [Inject] private readonly PeriodicQuestManager _periodicQuestManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly QuestRewardFlight _rewardFlight = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public PeriodicQuestAreaNotificationItem NotificationItem { get; set; } = null!; // set by the scene

    protected override bool IsReady => _periodicQuestManager.IsReady() && _popupManager.IsReady();

    protected override DockLook? GetLook() =>
        _periodicQuestManager.EventActive ? DockLook.Now() with { Text = TellNews(_periodicQuestManager.ActiveNewBadgedQuestCount) } : null;

    private string TellNews(int count) =>
        count > 0 ? Texts.GetLocalizedString("tide.new", "amount", count.ToString(CultureInfo.InvariantCulture)) : "";

    protected override void Open()
    {
        if (!_popupManager.IsOpen<PeriodicQuestsPopup>()) _popupManager.Show<PeriodicQuestsPopup>();
    }

    protected override void Begin()
    {
        Listen<PeriodicQuestActivatedSignal>(AnimateNewQuest);
        Listen<PeriodicQuestCompletedSignal>(AnimateQuestCompleted);
        Listen<PeriodicQuestEventActivatedSignal>(RefreshView);
        Listen<PeriodicQuestGroupChangedSignal>(RefreshView);
        Listen<PeriodicQuestGroupActivatedSignal>(RefreshView);
        Listen<PeriodicQuestEventEndSignal>(RefreshView);
        Listen<PeriodicQuestPopupClosedSignal>(RefreshView);
    }

    private void AnimateNewQuest(PeriodicQuestActivatedSignal signal) => Tell(signal.QuestModel, isNew: true);

    /// <summary>Its rewards fly from its row, or from here.</summary>
    private void AnimateQuestCompleted(PeriodicQuestCompletedSignal signal)
    {
        var place = _popupManager.GetActivePopup<PeriodicQuestsPopup>()?.FindRewardPlace(signal.QuestModel) ?? SeenPlace.Position;
        _rewardFlight.Start(signal.QuestModel, place, place, () => { });
        Tell(signal.QuestModel, isNew: false);

        // Behind a window that dims it, and while the bell is hidden or open, nobody sees the card, and coins would come out of nowhere.
        if ((_popupManager.HidesCounters || !Dock.Bell.IsShown() || Dock.IsUnfolded) && !_popupManager.IsOpen<PeriodicQuestsPopup>())
            _tooltip.AnimateShow("tide.done", ["quest", Texts.GetLocalizedString(signal.QuestModel.QuestData.TranslationKey)]);
    }

    /// <summary>Who looks at the list sees it there.</summary>
    private void Tell(PeriodicQuestModel quest, bool isNew)
    {
        if (_popupManager.IsOpen<PeriodicQuestsPopup>()) return;
        RefreshView();
        NotificationItem.QueueAndPlay(quest, isNew);
    }
}
