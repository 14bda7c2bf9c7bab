using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>
/// Makes the save that somebody has who has just come to a quest, and starts the game with it. All islands to which they can sail back are
/// as the story has left them.
/// </summary>
internal sealed class QuestJump
{
    /// <summary>What was gathered and made for earlier ones has been used up.</summary>
    private const int QuestsWithGoods = 3;

    /// <summary>The story asks for nearly all that it pays: nobody holds much more at any of its quests.</summary>
    private const int MostCoins = 400;

    private static readonly List<ExchangeData> Riches =
    [
        new(ExchangeType.Score, ScoreType.Coin, 999_999), new(ExchangeType.Score, ScoreType.Gem, 999_999),
        new(ExchangeType.Score, ScoreType.Energy, 9_999),
    ];

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IslandRewards _islandRewards = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MainNavGroupController _navigationGroupsController = null!;
    [Inject] private readonly CharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly IMapItemCustomStateDataManager _customStateDataManager = null!;
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly List<IDataResettable> _dataResettables = [];
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly Belongings _belongings = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ChangedContent _changedContent = null!;

    private readonly HashSet<string> _executedCutscenes = new(StringComparer.Ordinal);

    /// <summary>What islands gave at their end. The player has seen that.</summary>
    private readonly List<ExchangeData> _thanks = [];

    public bool IsLevelIgnored { get; set; }

    /// <summary>With more money and energy than anybody can spend.</summary>
    public bool IsRich { get; set; }

    /// <summary>The last quest of all is done, too.</summary>
    public bool IsStoryOver { get; set; }

    /// <summary>What comes before a quest, in the order in which it is played.</summary>
    public StoryQuestCheatOrderedResult GetSortedQuestList(StoryQuestInfo target) =>
        new(new StoryLine(_storyQuestManager.GetCollection(), LevelFor(target), IsLevelIgnored || IsStoryOver)
            .Before(IsStoryOver ? 0 : target.QuestId));

    public IEnumerator Run(StoryQuestInfo target, bool resetData, bool isRequiredItemsNeeded)
    {
        var making = _changedContent.Make(); // it takes no longer than the rest, unless something has changed
        _signalBus.Fire(new StoryQuestCheatStartedSignal());
        _popupManager.HideActivePopups(); // they would go on showing what is about to vanish
        var timers = new List<WispTimeEntryInfoData>(); // of what the player no longer has
        if (resetData || (!IsStoryOver && _storyQuestManager.IsFinished(target.QuestId)))
        {
            timers.AddRange(Record<WispTimeEntryData>(WispDataConstants.WISPDATA_KEYWORD_TIMEENTRY).TimeEntryList.Values
                .Where(timer => !SoftDataReset.IsKept(timer)));
            yield return BeginAnew();
        }

        var before = GetSortedQuestList(target).OrderedQuests.Where(item => item.QuestId > 0).ToList();
        var place = PlaceFor(target, before);
        string[] playing = [MapTypeHelper.BaseMapIndex, target.MapIndex, place];
        List<string> open = [.. playing.Concat(before.Select(item => Info(item).MapIndex).Where(MapTypeHelper.IsExpeditionMap)).Distinct()];
        yield return _mapPlacementDataManager.LoadMaps(open);
        var (level, experience) = (_levelManager.GetLevel(), Experience + ExperienceOf(before));
        SetLevel(Math.Max(level, LevelOf(experience, target)));
        var rewards = FinishAll(before, open, playing);

        string[] visited = [MapTypeHelper.TutorialMapIndex, target.MapIndex, .. before.Select(item => Info(item).MapIndex)];
        _expeditionManager.FixMapStatesForCheat(place, visited.ToHashSet(StringComparer.Ordinal));
        _navigationGroupsController.ClearAllCache();
        GatherParty(place);
        var goods = before.Where(item => !_earlyGameAbTestManager.IsOppositeQuestline(item.QuestId)).TakeLast(QuestsWithGoods)
            .SelectMany(item => RequiredItems.MadeFor(Info(item))).ToList();
        if (isRequiredItemsNeeded) goods.AddRange([.. RequiredItems.Of(target, _buildingInfoManager), .. FindsFor(target, before)]);
        _mergeEnergyManager.SetToMaxEnergy(); // it came back while they played
        Fill(rewards, level, experience, goods);
        foreach (var timer in timers) _timerManager.DeleteTimer(new(timer.ClientName ?? "", timer.ClientObjectKey ?? ""));
        yield return Save();
        while (!making.IsCompleted) yield return null;
        yield return Tell(making.Result);
        _changedContent.TakeNews();
        PreloaderSceneLoader.GoStraightIn();
        _quitHelper.RestartGame(nameof(CheatStoryQuest));
    }

    /// <summary>What can't be made stays as it was.</summary>
    private IEnumerator Tell(string mistakes)
    {
        if (mistakes == "") yield break;
        yield return WaitForAnswer(); // another question may still stand there
        _popupManager.Show(new ConfirmationPopupData("Not made", mistakes, [], "Go on", null));
        yield return WaitForAnswer();
    }

    private IEnumerator WaitForAnswer()
    {
        while (_popupManager.IsOpen<ConfirmationPopup>()) yield return null;
    }

    private int LevelFor(StoryQuestInfo quest) =>
        Math.Max(quest.RequiredLevel, _mapInfoManager.GetMapInfo(quest.MapIndex)?.UnlockLevel ?? 0);

    /// <summary>What lies on an island only once, and was picked up there on the way for something that is mended later.</summary>
    private IEnumerable<ExchangeData> FindsFor(StoryQuestInfo target, List<StoryQuestCheatOrderedResultItem> before)
    {
        var done = before.Select(item => item.QuestId).ToHashSet();
        var quests = _storyQuestManager.GetCollection().StoryQuests.Where(quest => quest.MapIndex == target.MapIndex).ToList();
        if (!quests.Exists(quest => done.Contains(quest.QuestId))) return [];
        return quests.Where(quest => quest != target && !done.Contains(quest.QuestId))
            .SelectMany(quest => RequiredItems.Of(quest, _buildingInfoManager))
            .Where(item => item.Type == ExchangeType.ResourceItem && _resourceItemManager.FindResourceItemInfo(item.SubType)
                is { Category: ResourceItemCategory.Special, IsExpeditionItem: true });
    }

    // Its id was taken from the quests of the story
    private StoryQuestInfo Info(StoryQuestCheatOrderedResultItem item) => _storyQuestManager.GetStoryQuestInfo(item.QuestId)!;

    /// <summary>Who is to sail to an island can't be there already.</summary>
    private string PlaceFor(StoryQuestInfo target, List<StoryQuestCheatOrderedResultItem> before)
    {
        var isJourneyHere = target.Tasks.Exists(task => task.IsOf(TaskType.GoToExpedition) && task.MapIndex() == target.MapIndex);
        return isJourneyHere && before.Select(item => Info(item).MapIndex).LastOrDefault(map => map != target.MapIndex) is { } last
            ? last
            : target.MapIndex;
    }

    private T Record<T>(string keyword) where T : SerializableData =>
        _dataManager.GetData<T>(keyword) ?? throw new InvalidOperationException($"The save has no record \"{keyword}\"");

    private IEnumerator BeginAnew()
    {
        App.Log(LogKind.Info, "Resetting data");
        SoftDataReset.Reset(_dataManager, []);
        _levelManager.LoadData();
        foreach (var service in _dataResettables) yield return service.ResetData();
        _keptDoors.KeepFormer(); // now, at level 1: the next start would else take them for somebody who has long been at the quest's level
    }

    /// <summary>What the player has now.</summary>
    private int Experience => Record<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY).Score
        .GetValueOrDefault(InventoryKeys.Of(ScoreType.Experience));

    /// <summary>
    /// What those that they haven't done yet will have brought them. The quests of the opening that this player doesn't take bring nothing.
    /// </summary>
    private int ExperienceOf(IEnumerable<StoryQuestCheatOrderedResultItem> quests) => quests
        .Where(item => !_storyQuestManager.IsFinished(item.QuestId) && !_earlyGameAbTestManager.IsOppositeQuestline(item.QuestId))
        .SelectMany(item => Info(item).Rewards).Where(IsExperience).Sum(reward => reward.Value);

    private static bool IsExperience(ExchangeData reward) => reward is { Type: ExchangeType.Score, SubType: ScoreType.Experience };

    /// <summary>What quests bring is enough for everything on the way, even for somebody who has cleared nothing else.</summary>
    private int LevelOf(int experience, StoryQuestInfo target)
    {
        var level = Math.Max(1, LevelFor(target));
        while (_experienceManager.GetExperienceTargetForLevel(level) <= experience) level++;
        return level;
    }

    // Without a signal: the quests that it would open belong to the next start, which also plays their scenes.
    private void SetLevel(int level)
    {
        var common = Record<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
        common.Level = level;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, common);
        _levelManager.LoadData();
    }

    /// <returns>What the quests on the maps that are played have paid. All else has been spent.</returns>
    private List<ExchangeData> FinishAll(IReadOnlyList<StoryQuestCheatOrderedResultItem> before, List<string> open, string[] playing)
    {
        var rewards = new List<ExchangeData>();
        foreach (var item in before)
        {
            var quest = Info(item);
            var isOpen = open.Contains(quest.MapIndex);
            if (isOpen && _storyQuestManager.IsFinished(quest.QuestId)) continue;
            var model = _storyQuestManager.GetStoryQuestModel(quest.QuestId) ?? new(quest);
            // Before its tasks are done: it would else hear of them, end as if it had been played, and pay once more.
            _storyQuestManager.FinishQuestCheat(quest.QuestId);
            if (isOpen)
            {
                if (!_earlyGameAbTestManager.IsOppositeQuestline(quest.QuestId))
                {
                    foreach (var task in model.TaskModels)
                    {
                        _storyQuestManager.GetTaskHandler(task.TaskInfo.Type)?.AutoCompleteTask(quest.MapIndex, task.TaskInfo);
                        _belongings.Get(quest.MapIndex, task);
                    }

                    if (playing.Contains(quest.MapIndex)) rewards.AddRange(quest.Rewards);
                }
            }
            else
            {
                // Found on an island, but kept for good.
                foreach (var task in quest.Tasks.Where(task => task.IsOf(TaskType.HaveDecorationItem)))
                    _storyQuestManager.GetTaskHandler(task.Type)?.AutoCompleteTask(quest.MapIndex, task);
            }

            FinishScenes(item, quest);
        }

        return rewards;
    }

    private void FinishScenes(StoryQuestCheatOrderedResultItem item, StoryQuestInfo quest)
    {
        Finish(item.PreCutsceneQuestInfoTuple, quest.MapIndex);
        Finish(item.PostCutsceneQuestInfoTuple, CutscenePlayQueue.MapAfter(quest));
        foreach (var scene in item.DependentPreCutsceneQuestInfoTuples) Execute(scene, scene.QuestInfo.MapIndex);
    }

    /// <summary>It has been played. Only that changes how things look.</summary>
    private void Finish(CutsceneQuestInfoTuple? scene, string mapIndex)
    {
        if (scene == null || _cutsceneManager.FindCutsceneInfo(scene.CutsceneName) is not { } cutscene) return;
        Execute(scene, mapIndex);
        KeepLooks(mapIndex, cutscene);
    }

    /// <summary>Leaves people and maps as the scene leaves them, which is saved when it is queued.</summary>
    private void Execute(CutsceneQuestInfoTuple scene, string mapIndex)
    {
        if (_cutsceneManager.FindCutsceneInfo(scene.CutsceneName) is not { } cutscene || !_executedCutscenes.Add(cutscene.Name)) return;
        _characterLastStateManager.SetFromCutscene(mapIndex, cutscene);
        foreach (var map in CutsceneMaps.ActivatedBy(cutscene))
        {
            if (_expeditionManager.GetExpeditionState(map) != ExpeditionState.None) continue;
            _expeditionManager.ActivateExpedition(map);
            _thanks.AddRange(_islandRewards.Take(map).Where(promise => promise.Break()).Rewards());
        }
    }

    /// <summary>How things look that the scene changes for good, such as the lamp of the lighthouse.</summary>
    private void KeepLooks(string mapIndex, CutsceneInfo cutscene)
    {
        foreach (var command in new CutsceneCommandIterator(cutscene))
        {
            var parameters = command.Parameters;
            if (command.CommandName == CutsceneCommands.ChangeMap) mapIndex = parameters.GetParam(StepKey.MapIndex);
            if (command.CommandName != CutsceneCommands.SetMapItemCustomState
                || parameters.GetOptionalBoolParam(StepKey.IsForScene, false)) continue;
            _customStateDataManager.AddCustomState(mapIndex, parameters.GetParam(StepKey.MapItemDefinitionId),
                parameters.GetParam(StepKey.CustomStateKey), parameters.GetParam(StepKey.CustomStateValue), notify: false);
        }
    }

    private void GatherParty(string mapIndex)
    {
        var landing = _mapPlacementDataManager.GetMapDataModel(mapIndex)!.MapDefinitionsRawData.GridPivot; // it has just been loaded
        foreach (var name in ICharacterManager.MainCharacterList)
            _characterLastStateManager.CommitSaveState(mapIndex, new(name, landing, 0));
    }

    /// <param name="rewards">Of the quests. New levels have paid, too, above all a larger store of energy.</param>
    /// <param name="reachedLevel">Up to which they had been paid already.</param>
    /// <param name="experience">That the player has by now.</param>
    /// <param name="goods">What else they hold.</param>
    private void Fill(IReadOnlyList<ExchangeData> rewards, int reachedLevel, int experience, IReadOnlyList<ExchangeData> goods)
    {
        var inventory = Record<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY);
        var (coins, gems, energy) = (Score(ScoreType.Coin), Score(ScoreType.Gem), Score(ScoreType.Energy));
        var level = _levelManager.GetLevel();
        SoftDataReset.AddRewards(inventory, [.. rewards.Where(reward => !IsExperience(reward)), .. _thanks]);
        for (var left = reachedLevel; left < level; left++)
            SoftDataReset.AddRewards(inventory, _experienceManager.GetRewardsForLevel(left));

        var (least, next) =
            (_experienceManager.GetExperienceTargetForLevel(level - 1), _experienceManager.GetExperienceTargetForLevel(level));
        SetScore(ScoreType.Experience, Math.Clamp(experience, least, next - 1));
        SetScore(ScoreType.Coin, Math.Min(Score(ScoreType.Coin), Math.Max(coins, MostCoins)));
        SetScore(ScoreType.Energy, Math.Max(energy, Score(ScoreType.MaxEnergy)));
        SoftDataReset.AddRewards(inventory, goods);
        if (IsRich) SoftDataReset.AddRewards(inventory, Riches);
        if (Score(ScoreType.Gem) != gems) _keptDoors.Open(LiveDoor.Gems); // as the screen does when it sees them change
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY, inventory);

        int Score(int type) => inventory.Score.GetValueOrDefault(InventoryKeys.Of(type));
        void SetScore(int type, int value) => inventory.Score[InventoryKeys.Of(type)] = value;
    }

    /// <summary>
    /// The cloud gets it, too: it would else hold the later game after a jump back, and the next start ask which of the two counts.
    /// </summary>
    private IEnumerator Save()
    {
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP, new WispCameraLastStatesByMapData());
        var isWritten = false;
        _dataManager.SaveAndClose(_ => isWritten = true);
        while (!isWritten) yield return null;
    }
}
