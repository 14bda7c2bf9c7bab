using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Story.Guides;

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
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    public override string FindName(LocalizationManager texts) =>
        _outlook.Find() is { } view ? texts.GetLocalizedString(view.Island.TranslationKey) : "";

    /// <summary>The player can go there.</summary>
    public bool Activated() => _outlook.Find()?.State == EventVisualState.EventActive;

    /// <summary>It is there, and the player is too young for it.</summary>
    public bool IsLockedByLevel() => _outlook.Find()?.State == EventVisualState.EventLockedByLevel;

    protected override bool IsReady => _mapEventManager.IsReady() && _configurationManager.IsReady();

    public override void RefreshView()
    {
        base.RefreshView();
        if (IsOn) _outlook.Find()?.SetIcon(_thumbnailProvider, Parts.Picture);
        RefreshArrow();
    }

    protected override DockLook? GetLook()
    {
        if (_outlook.Find() is not { } view) return null;
        return view.State switch
        {
            EventVisualState.EventActive =>
                DockLook.Now(view.Until, _quests.GetQuestsInState(QuestState.Finished).Count()) with
                { Glows = _tokens.CanEarnNextRewardWithUnclaimedTokens() },
            EventVisualState.EventLockedByLevel => DockLook.Waiting(view.Label, view.Remark),
            _ => DockLook.Soon(view.Until, view.Remark),
        };
    }

    /// <summary>
    /// The story of the island is done, and one of its steps still waits for the player to take their pay. Only a step that is a job of the
    /// window, too, ever waits; so far no island has one.
    /// </summary>
    private void RefreshArrow()
    {
        var isTold = IsOn && _mapEventManager.GetCurrentEventMapName() is { } map && _quests.AreAllStoryQuestOfMapFinished(map)
            && !_quests.AreAllStoryQuestOfMapClaimed(map);
        if (isTold)
            _stationaryGuideManager.AddStationaryUIGuide(Parts.Button, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2),
                new(-0.375f, 0, 0));
        else HideArrow();
    }

    private void HideArrow() => _stationaryGuideManager.RemoveStationaryUIGuide(Parts.Button);

    protected override void Open() => _mapEventManager.ShowEventPopup();

    protected override void Begin()
    {
        Listen<EventStartedSignal>(RefreshView);
        Listen<EventGroupEndSignal>(RefreshView);
        Listen<EventRefreshSignal>(RefreshView);
        Listen<EventQuestFinishedSignal>(RefreshView);
        Listen<EventQuestClaimedSignal>(RefreshView);
        Listen<LevelChangedSignal>(RefreshView);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score && signal.SubType == ScoreType.EventToken) RefreshView();
        });
        StartRoutine(FollowTheHour());
    }
}
