using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>The island with its story, the small jobs, and the way of gifts that their tokens open.</summary>
public sealed class EventPopup : LockablePopup<EventPopupData>, IAnimatedTweenReach
{
    private const string WAITING_TOKEN_TWEEN_LOCK_NAME = nameof(WAITING_TOKEN_TWEEN_LOCK_NAME);
    private const float Hop = 1.12f;

    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly EventTokens _tokens = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly EventNotices _notices = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<EventTaskItem> _rows = [];

    /// <summary>
    /// The most that the player has held here: when the island leaves, it takes its tokens along, but not what they have reached.
    /// </summary>
    private int _reached;

    /// <summary>No tokens are awaited, and no gift is being opened.</summary>
    public bool CanClose => !CloseLockBin.IsLocked();

    public IslandPicture Picture { get; set; } = null!; // this and the following: set by the template
    public ClockParts EventTime { get; set; } = null!;
    public RectTransform Story { get; set; } = null!;
    public Label StoryTitle { get; set; } = null!;

    /// <summary>On the story's card: as many steps as it has quests.</summary>
    public StepBar MapProgressBar { get; private set; } = null!; // set by OnStart

    /// <summary>Only where the event has several islands.</summary>
    public EventStepBar Islands { get; set; } = null!;
    public VelButton GoToMapButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public Image BarTokenIcon { get; set; } = null!;
    public Label TokenCount { get; set; } = null!;
    public RewardBar EventRewardBar { get; set; } = null!;
    public ScrollView TaskScrollView { get; set; } = null!;

    /// <summary>All small jobs in their order, also those that are done and paid.</summary>
    public List<EventTaskItem> GetFilteredActiveItems() => [.. _rows];

    /// <summary>A token lands beside its number.</summary>
    public void AnimateTweenReach()
    {
        Tween.Kill(BarTokenIcon);
        BarTokenIcon.Transform.LocalScale = new(Hop);
        BarTokenIcon.Transform.ScaleTo(1, 0.2f).On(BarTokenIcon);
    }

    public override void OnClose()
    {
        base.OnClose();
        EventRewardBar.HandOverRest();
    }

    protected override void OnStart()
    {
        if (_mapEventManager.GetCurrentEventInfo() is not { } island)
        {
            CloseIfOpen();
            return;
        }

        ShowIsland(island);
        ShowTokens(island);
        foreach (var quest in _quests.GetPopupQuests()) AddRow(quest);
        SortRows();
        ChooseAcceptButton();
        Listen<EventRewardProgressSignal>(signal =>
        {
            _reached = signal.RewardProgress;
            if (!CloseLockBin.ContainsLockHash(WAITING_TOKEN_TWEEN_LOCK_NAME)) ShowTokenCount();
        });
        Listen<EventEndSignal>(() => StartRoutine(LeaveWhenFree()));
        _signalBus.Fire(new EventPopupOpenedSignal(this));
    }

    private void ShowIsland(EventInfo island)
    {
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(island.TranslationKey);
        Picture.Show(island);
        EventTime.Count(_mapEventManager.SecondsLeft);
        MapProgressBar = EventTemplates.StoryBar(GetStory().Count).Create(Story);
        ShowStory();
        Listen<EventQuestFinishedSignal>(() => // people go on with their work behind the window
        {
            ShowStory();
            ChooseAcceptButton();
        });
        Islands.Object.SetActive(_travel.GetMapCount() > 1);
        if (_travel.GetMapCount() > 1) Islands.Init(island, LeaveFor);
        GoToMapButton.Object.SetActive(!_mapEventManager.IsEventMapLoaded());
        GoToMapButton.Clicked.Add(() => LeaveFor(_travel.LoadCurrentMap));
        InfoButton.Clicked.Add(OnInfoButtonClick);
    }

    private void OnInfoButtonClick() => _notices.ShowEventStartPopup(queue: false, showPlayButton: false);

    private List<EventQuestInfo> GetStory() =>
        _mapEventManager.GetCurrentEventMapInfo()?.MapEventQuest.FindAll(quest => quest.IsEventStoryQuest) ?? [];

    /// <summary>How far it is, and its next step. Once it is told, the card says whether anything is left to do here.</summary>
    private void ShowStory()
    {
        var open = GetStory().FindAll(quest => !_mapEventManager.IsQuestCompleted(quest.QuestId));
        MapProgressBar.Init(MapProgressBar.TotalSteps - open.Count);
        var next = open.FirstOrDefault();
        StoryTitle.Text = _localizationManager.GetLocalizedString(next?.TranslationKey
            ?? (_quests.CountOpenJobs() > 0 ? "event.told.title" : "event.done.title"));
    }

    private void ShowTokens(EventInfo island)
    {
        BarTokenIcon.Sprite = Pictures.Icon(island.ThumbnailName);
        _reached = _tokens.Count;
        TokenCount.Text = _reached.ToString(CultureInfo.InvariantCulture);
        EventRewardBar.Activate(
            CloseLockBin, _eventInfoManager.GetFilteredRewardTrack(island), _reached, EventTokens.MilestoneTitle, _tokens.Gifts);
    }

    private void AddRow(EventQuestModel quest)
    {
        var row = EventTemplates.Row.Create(TaskScrollView.Content);
        row.Init(quest, () => OnUserClickedClaimQuest(row), LeaveFor);
        _rows.Add(row);
    }

    private void SortRows()
    {
        _rows.Sort((one, other) => (one.Place, one.QuestModel.QuestInfo.DisplayOrder)
            .CompareTo((other.Place, other.QuestModel.QuestInfo.DisplayOrder)));
        foreach (var row in _rows) row.Transform.MoveToFront();
    }

    /// <summary>
    /// While the player takes what they see, no row moves: the next click is on its way to one. When there is no more in view, the rest
    /// comes up.
    /// </summary>
    private void BringUpWhatIsLeft()
    {
        var view = UIUtils.GetWorldRect(TaskScrollView.Viewport);
        var left = _rows.FindAll(row => row.QuestModel.State == QuestState.Finished);
        if (left.Count > 0 && !left.Exists(row => view.Contains(UIUtils.GetWorldRectCenter(row.Parts.SendButton.RectTransform))))
            SortRows();
    }

    private void ChooseAcceptButton() => AcceptButton =
        _rows.Find(row => row.QuestModel.State == QuestState.Finished)?.Parts.SendButton ?? GoToMapButton;

    private void OnUserClickedClaimQuest(EventTaskItem row)
    {
        if (row.QuestModel.State != QuestState.Finished) return;
        var from = row.Parts.SendButton.Transform.Position;
        _signalBus.Fire(new EventQuestUserClickedClaimSignal(row.QuestModel, from));
        var bringsTokens = row.QuestModel.QuestInfo.Rewards.Exists(EventTokens.IsToken);
        if (bringsTokens) CloseLockBin.Add(WAITING_TOKEN_TWEEN_LOCK_NAME);
        _quests.ClaimQuest(row.QuestModel, submitRewards: false);
        row.RefreshState();
        ShowStory();
        ChooseAcceptButton();
        if (!bringsTokens) BringUpWhatIsLeft(); // else when they have arrived
        CreateRewardTokens(row.QuestModel, from);
    }

    /// <summary>Coins, gems and the like are handed over when they arrive. Everything else is the player's at once.</summary>
    private void CreateRewardTokens(EventQuestModel quest, Vector3 startPosition)
    {
        foreach (var promise in quest.Promises)
        {
            var reward = promise.ExchangeData;
            if (EventTokens.IsToken(reward))
                _tweenManager.CreateRewardTweenBetweenPositions<UIRewardTween>(
                    startPosition, BarTokenIcon.Transform.Position, new(reward), OnTokensArrived, target: this);
            else if (reward.Type != ExchangeType.ResourceItem) _flyingRewards.Fly([promise], startPosition);
        }
    }

    private void OnTokensArrived()
    {
        if (!this.IsAlive()) return;
        ShowTokenCount();
        BringUpWhatIsLeft();
        CloseLockBin.Remove(WAITING_TOKEN_TWEEN_LOCK_NAME);
    }

    private void ShowTokenCount()
    {
        TokenCount.Text = _reached.ToString(CultureInfo.InvariantCulture);
        EventRewardBar.OnProgress(_reached);
    }

    /// <summary>Tokens and gifts arrive first: a journey closes all windows.</summary>
    private void LeaveFor(Action deed)
    {
        GoToMapButton.Interactable = false;
        StartRoutine(LeaveWhenFree(deed));
    }

    private IEnumerator LeaveWhenFree(Action? deed = null)
    {
        while (!CanClose) yield return null;
        if (TryHide()) deed?.Invoke();
    }
}

/// <summary>It stands there with everything in it.</summary>
public sealed record EventPopupOpenedSignal(EventPopup Popup);
