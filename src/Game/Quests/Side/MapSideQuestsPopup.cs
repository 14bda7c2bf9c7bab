using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Quests.Side;

public sealed class MapSideQuestsPopupData(MapSideQuestsModel model) : PopupData(nameof(MapSideQuestsPopup))
{
    public MapSideQuestsModel MapSideQuestsModel => model;

    /// <summary>Where the bar begins; below 0: where it stands.</summary>
    public float SliderStartValue { get; init; } = -1;

    /// <summary>What is in the chest, if all is done. None: not yet, or the player has had it.</summary>
    public IReadOnlyList<PromisedReward>? ChestRewards { get; init; }

    /// <summary>The bar fills, and the chest opens.</summary>
    public bool StartFinishSequence => ChestRewards != null;
}

/// <summary>The wishes of an island, and the chest that they fill together.</summary>
public sealed class MapSideQuestsPopup : LockablePopup<MapSideQuestsPopupData>
{
    private const string FinishLock = "FinishSequence";
    private const float FillSeconds = 1;

    [Inject] private readonly IslandNames _islandNames = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>What is in the chest, until that opens.</summary>
    private IReadOnlyList<PromisedReward> _owed = [];

    public IslandBadge Island { get; set; } = null!; // this and the following: set by the template
    public Label StoryText { get; set; } = null!;
    public RectTransform QuestArea { get; set; } = null!;
    public GoalBar Bar { get; set; } = null!;
    public RectTransform Dividers { get; set; } = null!;
    public PeekableRewardContainerItem Chest { get; set; } = null!;

    public override bool ComesByItself => Data.StartFinishSequence;

    public void AddCloseLock(string key) => CloseLockBin.Add(key);
    public void RemoveCloseLock(string key) => CloseLockBin.Remove(key);

    /// <summary>A journey closes it whatever it shows. The player takes the chest along.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (_owed.Count == 0) return;
        _rewardSettler.Settle(_owed);
        TellTaken();
    }

    /// <summary>The bar fills, and the chest flies into the middle. The window closes when the player has taken what is in it.</summary>
    public void Finish(IReadOnlyList<PromisedReward> chestRewards)
    {
        AddCloseLock(FinishLock);
        _owed = chestRewards;
        Bar.MoveTo(1, FillSeconds, () => OpenChest(chestRewards));
    }

    protected override void OnStart()
    {
        var (map, info) = (Data.MapSideQuestsModel, Data.MapSideQuestsModel.MapSideQuestsInfo);
        Island.Show(_iconManager.GetExpeditionIcon(map.MapIndex), IslandLook.Open);
        this.Frame().Title.Text = _islandNames.Of(map.MapIndex);
        StoryText.Text = _localizationManager.GetLocalizedString(info.StoryTranslationKey);
        foreach (var quest in map.MapSideQuestModels) SideQuestTemplates.Item.Create(QuestArea).Init(quest);
        for (var i = 1; i < map.MapSideQuestModels.Count; i++)
            SideQuestTemplates.AddDivider(Dividers, i / (float)map.MapSideQuestModels.Count);
        Bar.Set(Data is { StartFinishSequence: true, SliderStartValue: >= 0 } ? Data.SliderStartValue : map.Share);
        _mapSideQuestManager.CacheCurrentMapSideQuestsProgress();
        var chest = _mapSideQuestManager.GetChest(info);
        var opensChest = Data.StartFinishSequence || _owed.Count > 0; // the last wish may have come true as the window opened
        Chest.Init(Pictures.Ui("reward-chest-closed"), chest, this.Rect(), map.IsCompleted && !opensChest);
        Listen<MapSideQuestTaskProgressSignal>(() => Bar.MoveTo(map.Share, FillSeconds));
        if (!opensChest) return;
        _owed = Data.ChestRewards ?? _owed;
        AddCloseLock(FinishLock);
        Tween.Delay(0.5f, () => Finish(_owed)).On(this);
    }

    private void OpenChest(IReadOnlyList<PromisedReward> rewards)
    {
        if (IsClosing) return; // they have what is in it
        Chest.SetInvisible();
        _owed = [];
        PopupManager.Show(new AnimatedRewardPopupData
        {
            TranslationKey = "animated.reward.sidequest.title",
            Chest = Chest.IconImage,
            ChestText = FindWayOn(),
            Promises = rewards,
            ComesByItself = true,
            OnRewardsClaimed = () =>
            {
                TellTaken();
                CloseIfOpen();
            },
        });
    }

    private void TellTaken() => _signalBus.Fire(new MapSideQuestsChestTakenSignal(Data.MapSideQuestsModel.MapSideQuestsInfo));

    /// <summary>Whoever has nothing left to do here hears where their story waits.</summary>
    private string? FindWayOn()
    {
        if (_storyAhead.Open.Any(quest => CutscenePlayQueue.MapAfter(quest) == Data.MapSideQuestsModel.MapIndex)) return null;
        if (_storyAhead.Next is not { } next) return null;
        var (quest, island) = (_localizationManager.GetLocalizedString(next.TranslationKey), CutscenePlayQueue.MapAfter(next));
        return _localizationManager.GetLocalizedString(
            "sidequests.story.next", "questName", quest, "island", _islandNames.Of(island)) + TellDistance();
    }

    /// <summary>They may take the next quest for the last one before the next island.</summary>
    private string TellDistance() => _storyAhead.FindWayOn() is not { } way ? "" : "\n" + _localizationManager.GetLocalizedString(
        "sidequests.island.next", "count", way.Quests.ToString(CultureInfo.InvariantCulture), "island", _islandNames.Of(way.MapIndex));
}
