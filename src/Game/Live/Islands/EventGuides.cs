using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Live.Islands;

/// <summary>Leads to a step of the island's story.</summary>
public sealed class EventQuestGuide : QuestGuide, IEventQuestGuide
{
    [Inject] private readonly EventQuestsArea _eventQuestsArea = null!;

    protected override BaseQuestsArea GetQuestArea() => _eventQuestsArea;

    IEventQuestGuide IEventQuestGuide.Init(int questId)
    {
        QuestID = questId;
        return this;
    }
}

/// <summary>Leads to the gift of the event in which there is some of the wanted goods.</summary>
public sealed class EventRewardTrackGuide : Guide, IEventRewardTrackGuide
{
    [Inject] private readonly EventArea _eventArea = null!;

    private int _resourceItemType;
    private bool _isPointing;

    public IEventRewardTrackGuide Init(int resourceItemType)
    {
        _resourceItemType = resourceItemType;
        return this;
    }

    protected override void Show()
    {
        if (!_eventArea.IsOn)
        {
            Complete(); // whatever else the player is to be shown comes now
            return;
        }

        _isPointing = true;
        _eventArea.Dock.Unfold();
        Pictures.SetUIArrow(_eventArea.Parts.Button.Rect(), 90, new(-0.6f, 0), _eventArea.Parts.Button.Clicked.Invoke);
        Listen<GroundTouchSuccessSignal>(CancelGuide);
        Listen<MapItemTouchSuccessSignal>(CancelGuide);
        Listen<BasicMapItemUIClickedSignal>(CancelGuide);
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData is { Name: not nameof(EventPopup) }) CancelGuide();
        });
        Listen<EventPopupOpenedSignal>(signal =>
        {
            signal.Popup.EventRewardBar.ShowRewardHint(ExchangeType.ResourceItem, _resourceItemType);
            Complete();
        });
    }

    /// <summary>What is unfolded after that, the player has unfolded.</summary>
    protected override void OnEnded()
    {
        if (_isPointing) _eventArea.Dock.Fold();
        _isPointing = false;
    }
}
