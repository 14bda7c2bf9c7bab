using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Live.Islands;

/// <summary>Leads to a step of the island's story.</summary>
public sealed class EventQuestGuide : QuestGuide, IEventQuestGuide
{
    [Inject] private readonly EventQuestsArea _eventQuestsArea = null!;

    protected override BaseQuestsArea Area => _eventQuestsArea;

    IEventQuestGuide IEventQuestGuide.Init(int questId)
    {
        QuestID = questId;
        return this;
    }
}

/// <summary>
/// Leads to the gift of the event in which there is some of the wanted goods. Whoever doesn't want it isn't troubled for long.
/// </summary>
public sealed class EventRewardTrackGuide : Guide, IEventRewardTrackGuide
{
    private const float Seconds = 5;

    [Inject] private readonly EventArea _eventArea = null!;

    private int _resourceItemType;

    public IEventRewardTrackGuide Init(int resourceItemType)
    {
        _resourceItemType = resourceItemType;
        return this;
    }

    protected override void Show()
    {
        if (!_eventArea.IsOn)
        {
            Cancel();
            return;
        }

        _eventArea.Dock.Unfold();
        Pictures.SetUIArrow(_eventArea.Parts.Button.Rect(), 90, new(-0.6f, 0), _eventArea.Parts.Button.Clicked.Invoke);
        Listen<GroundTouchSuccessSignal>(Cancel);
        Listen<MapItemTouchSuccessSignal>(Cancel);
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData is { Name: not nameof(EventPopup) }) Cancel();
        });
        Listen<EventPopupOpenedSignal>(signal =>
        {
            signal.Popup.EventRewardBar.ShowRewardHint(ExchangeType.ResourceItem, _resourceItemType);
            Complete();
        });
        Tween.Delay(Seconds, () =>
        {
            if (!IsRunning) return; // what is unfolded by now, the player has unfolded
            _eventArea.Dock.Fold();
            Cancel();
        }).On(Pictures);
    }
}
