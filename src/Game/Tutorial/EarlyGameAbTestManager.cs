/*
 * Settles at start-up which opening path a player follows, and marks the quests of the other path
 * as finished. InitializeManager takes the group from the remote config, or keeps somebody who
 * already has finished quests out of the test by finishing both paths. An unlock flag records that
 * the quest data has been adjusted, so later starts leave it alone. The group then answers the
 * questions about quests, and decides which map items RemoveAbTestMapItems takes away; both need
 * initialization to have run first.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tutorial;

/// <summary>
/// The home island can be opened on two paths. Here it is settled which one a player gets; the quests of the other one count as
/// finished from then on, so that the story passes them over.
/// </summary>
public sealed class EarlyGameAbTestManager : Manager, IEarlyGameAbTestManager
{
    public const string CONFIG_KEY = "base_tutorial_scenario";
    public const string CONFIG_INDEX_KEY = "base_tutorial_scenario_index";
    private const string TestGroupKey = "tutorial_test_group";
    private const string UNLOCK_KEY_PREFIX = "BaseAB";
    private const string UNLOCK_KEY = "BaseTestQuestsSet";
    private const string DEFAULT_GROUP = OpeningPaths.DefaultGroup;

    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly RemoteConfigSyncManager _remoteConfigSyncManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    /// <summary>
    /// Holds the default group until InitializeManager has run, so earlier callers get the answers
    /// of the default path.
    /// </summary>
    private string _userGroup = DEFAULT_GROUP;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_mapClearDataManager, _remoteConfigSyncManager, _userManager, _dataManager, _unlockManager];

    public bool IsDefaultTutorial() => _userGroup == DEFAULT_GROUP;
    public string GetGroupKey() => _userGroup;
    public IReadOnlyList<int> GetDefaultQuests() => OpeningPaths.DefaultPathQuests;
    public IReadOnlyList<int> GetAlternativeQuests() => OpeningPaths.AlternativePathQuests;

    /// <summary>It belongs to one of the two paths.</summary>
    public bool IsABRelatedQuest(int questId) =>
        OpeningPaths.DefaultPathQuests.Contains(questId) || OpeningPaths.AlternativePathQuests.Contains(questId);

    public bool IsOppositeQuestline(int questId) => OtherPathQuests.Contains(questId);

    /// <summary>
    /// Does nothing for a map without a data model. The matches are copied into a list first, so
    /// that removing them can't disturb the collection being walked.
    /// </summary>
    public void RemoveAbTestMapItems(string mapIndex)
    {
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } map) return;
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values.Where(IsOfAnotherGroup).ToList())
            _mapPlacementDataManager.RemoveMapItem(item);
    }

    protected override IEnumerator InitializeManager()
    {
        // A stored config value wins even for players with finished quests: those kept out earlier
        // have one, and so read back their group here on later starts.
        if (_remoteConfigSyncManager.IsDataExists(CONFIG_KEY) || IsNewUserWithNoQuests)
        {
            _userGroup = _remoteConfigSyncManager.GetRemoteConfig(
                CONFIG_KEY, CONFIG_INDEX_KEY, DEFAULT_GROUP, isImmutable: true, overrideGroupKey: TestGroupKey) ?? DEFAULT_GROUP;
        }
        else
        {
            KeepOutOfTest();
        }

        // Needs the group settled above. After KeepOutOfTest it returns at once, because the flag
        // is already set.
        SetDefaultStoryQuests();
        App.Log(LogKind.Warning, "User Group:" + _userGroup);
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Any group but the default one counts as the alternative path, so its opposite is the default
    /// path.
    /// </summary>
    private IReadOnlyList<int> OtherPathQuests => IsDefaultTutorial() ? OpeningPaths.AlternativePathQuests : OpeningPaths.DefaultPathQuests;
    private WispStoryQuestsData? Record => _dataManager.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS);
    /// <summary>
    /// True as well when there is no record at all, not only when its finished list is empty.
    /// </summary>
    private bool IsNewUserWithNoQuests => Record is not { FinishedQuestsDict.Count: > 0 };

    /// <summary>
    /// Items without this meta belong to both paths and stay. With it, the first entry must equal
    /// the group exactly; an empty list matches no group.
    /// </summary>
    private bool IsOfAnotherGroup(MapItemDefinition item) =>
        _metaManager.GetMetaDataByType(item, MetaType.AbTestSpawn) is { } meta && meta.Data.FirstOrDefault() != _userGroup;

    /// <summary>They have played before there were two paths: both lie behind them.</summary>
    private void KeepOutOfTest()
    {
        _remoteConfigSyncManager.AddConfigData(
            CONFIG_KEY, DEFAULT_GROUP, CONFIG_INDEX_KEY, ABTestConstants.GroupKeyOf(CONFIG_KEY), "OldUser",
            configIndexValue: 0, immutable: true);
        AddAlternativeTutorialQuests();
        _unlockManager.SetUnlocked(UNLOCK_KEY_PREFIX, UNLOCK_KEY);
    }

    /// <summary>To the finished ones, and with them those of the first path.</summary>
    private void AddAlternativeTutorialQuests()
    {
        if (Record is not { } record) return;
        LogManager.LogAction(LogConstants.TUTORIAL_OLDUSER_IGNORED);
        Finish(record, [.. OpeningPaths.AlternativePathQuests, .. OpeningPaths.DefaultPathQuests]);
        Store(record);
    }

    private void SetDefaultStoryQuests()
    {
        // Without a record the flag stays unset, so the next start tries again.
        if (Record is not { } record || _unlockManager.IsUnlocked(UNLOCK_KEY_PREFIX, UNLOCK_KEY)) return;
        LogManager.LogAction(LogConstants.TUTORIAL_QUEST_AUTOCOMPLETE, IsDefaultTutorial() ? 0 : 1);
        Finish(record, OtherPathQuests);
        // Must follow Finish: if quest 7 is on the other path and already open, Finish adds the
        // key "7", and this drops the open quest.
        record.Quests.RemoveAll(quest => record.FinishedQuestsDict.ContainsKey(TextOf(quest.QuestId)));
        _unlockManager.SetUnlocked(UNLOCK_KEY_PREFIX, UNLOCK_KEY);
        Store(record);
    }

    private static void Finish(WispStoryQuestsData record, IReadOnlyList<int> quests)
    {
        // TryAdd leaves quests that are already finished as they are, so overlapping lists do no
        // harm.
        foreach (var quest in quests) record.FinishedQuestsDict.TryAdd(TextOf(quest), quest);
    }

    /// <summary>
    /// Keys are written and looked up through this, in the same form whatever the device's
    /// language.
    /// </summary>
    private static string TextOf(int questId) => questId.ToString(CultureInfo.InvariantCulture);

    private void Store(WispStoryQuestsData record) => _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, record, true);
}
