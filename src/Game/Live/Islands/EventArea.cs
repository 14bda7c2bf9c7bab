using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The button of the island that is in sight, or will be soon.</summary>
public sealed class EventArea : DockButton
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventOutlook _outlook = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly EventTokens _tokens = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    protected override bool IsReady => _mapEventManager.IsReady() && _configurationManager.IsReady();

    protected override DockLook? GetLook()
    {
        if (_outlook.Find() is not { } view) return null;
        view.SetIcon(_thumbnailProvider, Parts.Picture);
        return view.State switch
        {
            EventVisualState.EventActive => DockLook.Now(
                view.Until, _quests.All.Count(quest => quest.State == QuestState.Finished), _tokens.CanEarnNextRewardWithUnclaimedTokens()),
            EventVisualState.EventLockedByLevel => DockLook.Waiting(view.Label, view.Remark),
            _ => DockLook.Soon(view.Until, view.Remark),
        };
    }

    protected override void Open() => _mapEventManager.ShowEventPopup();

    protected override void Begin()
    {
        Listen<EventStartedSignal>(RefreshView);
        Listen<EventGroupEndSignal>(RefreshView);
        Listen<EventRefreshSignal>(RefreshView);
        Listen<EventQuestFinishedSignal>(RefreshView);
        Listen<EventQuestClaimedSignal>(RefreshView);
        Listen<LevelChangedSignal>(RefreshView);
        Listen<LanguageChangedSignal>(RefreshView);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score && signal.SubType == ScoreType.EventToken) RefreshView();
        });
    }
}
