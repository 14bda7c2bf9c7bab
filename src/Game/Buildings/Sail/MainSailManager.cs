/*
 * Keeps how far each ship is built, decides whether her next stage may be built, and builds it.
 * The ships live in one ordered dictionary, filled from the saved record at the start and written
 * back as a whole. Questions about stages go through ModelOf, which finds the ship, and
 * NextStageOf, which finds what she needs next; questions about islands go on to the expeditions
 * and the story. An upgrade moves the stage first, then gives the rewards, saves, and only then
 * tells quests and listeners. What the player has given belongs to one stage, so it is checked
 * against the current requirements before it is used.
 */
using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>
/// A ship's Stage is at once the number of stages built and the index of the next one in the list
/// of requirements. With three stages, 0 looks up the first and 2 the last, while 3 finds none, and
/// that is what finished means here.
/// </summary>
public sealed class MainSailManager : Manager, ISailManager, IDataResettable
{
    /// <summary>
    /// Read once, when the manager starts. If there is no such value, an empty text goes to the
    /// building infos.
    /// </summary>
    private const string RequirementGroupKey = "sail_building_upgrade_req_group";

    /// <summary>The player looks at her new sails, and a scene about them begins. Much later a window would interrupt them.</summary>
    private const float SecondsToLook = 4;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IItemReachabilityManager _itemReachabilityManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    /// <summary>By subtype. The first one is the ship with which the player travels.</summary>
    private readonly OrderedDictionary<string, SailBuildingModel> _models = new(StringComparer.Ordinal);

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _dataManager, _mapPlacementDataManager, _itemReachabilityManager, _popupManager, _buildingInfoManager, _levelManager,
        _expeditionManager, _taskNotifyService, _remoteConfig, _exchangeManagerWrapper,
    ];

    /// <summary>
    /// The order of the dictionary carries meaning: the entry at index 0 is the ship for travel. If
    /// it is empty, as after ResetData, a ship of the default subtype is made here, so callers
    /// needn't deal with having none.
    /// </summary>
    public SailBuildingModel GetDefaultSailModel() =>
        _models.Count > 0 ? _models.GetAt(0).Value : ModelOf(SailBuildingModel.DefaultSubtype);
    public SailBuildingInfo GetDefaultSaiInfo() => GetSailBuildingInfo(GetDefaultSailModel().Subtype);
    public SailBuildingModel GetSailModel(MapItemDefinition mapItemDefinition) => ModelOf(mapItemDefinition.ItemSubType);
    public MapItemType GetManagerMapItemType() => MapItemType.SailBuilding;
    public int GetStage(MapItemDefinition mapItemDefinition) => GetSailModel(mapItemDefinition).Stage;
    public bool IsSailUpgradeFinished(MapItemDefinition mapItemDefinition) => NextStageOf(GetSailModel(mapItemDefinition)) == null;
    public bool IsDefaultSailUpgradeFinished() => NextStageOf(GetDefaultSailModel()) == null;
    public SailBuildingInfo GetSailBuildingInfo(string subtype) => _buildingInfoManager.GetSailBuildingInfo(subtype);

    /// <summary>
    /// Does nothing, and leaves other guides alone, if the ship isn't found on the base map.
    /// Otherwise the old guides are cleared first, since a reset at the end would take the new ones
    /// with it. From another map the way home is added before the ship herself.
    /// </summary>
    public void HintDefaultSail()
    {
        if (_mapPlacementDataManager.FindMapItem(
            MapTypeHelper.BaseMapIndex, MapItemType.SailBuilding, GetDefaultSailModel().Subtype) is not { } ship) return;
        _guideManager.ResetGuide();
        if (!_mapLoadManager.IsActiveMapBase()) _guideManager.AddExpeditionGuide(MapTypeHelper.BaseMapIndex, indicateExpeditionArea: false);
        _guideManager.AddMapItemGuide(ship);
    }

    /// <summary>
    /// An island is in reach if its order isn't above that of the island to complete before the
    /// next stage. If that one has order 3, an island of order 3 passes and one of order 4 has to
    /// wait for the stage. A finished ship passes for everything. A map without infos fails while
    /// she is unfinished, since a comparison with null is false.
    /// </summary>
    public bool IsMapRequirementMet(string mapIndex) =>
        !MapTypeHelper.IsExpeditionMap(mapIndex) || IsDefaultSailUpgradeFinished()
        || GetMapRequirement(GetDefaultSailModel().Subtype)?.Order >= _mapInfoManager.GetMapInfo(mapIndex)?.Order;

    /// <summary>
    /// Besides the two states of an island that is done, an active farewell quest counts, so the
    /// next stage can be built before the island's own state has changed.
    /// </summary>
    public bool IsMapCompleted(string? mapIndex) =>
        !MapTypeHelper.IsExpeditionMap(mapIndex)
        || _expeditionManager.GetExpeditionState(mapIndex!) is ExpeditionState.Completed or ExpeditionState.Finished
        || IsFarewellActive(mapIndex!);

    /// <summary>
    /// Goes from the next stage to the island it leads to, and from there to the one before. Asked
    /// right after an upgrade it already answers for the following stage, and the window relies on
    /// that to show the way on.
    /// </summary>
    public MapInfo? GetMapRequirement(string sailSubtype) =>
        NextStageOf(ModelOf(sailSubtype)) is { } next ? _mapInfoManager.FindMapInfoBefore(next.RequiredMapIndex) : null;

    public string? GetMapRequirement(MapItemDefinition mapItemDefinition) => GetMapRequirement(mapItemDefinition.ItemSubType)?.TemplateName;

    /// <summary>
    /// Without progress data a new model, with nothing given yet, is judged instead. Asking can
    /// change data: GetPartialProgressModel may give things back and save.
    /// </summary>
    public bool IsReadyToUpgradeStage(MapItemDefinition mapItemDefinition) =>
        NextStageOf(GetSailModel(mapItemDefinition)) is { } next && IsMapCompleted(GetMapRequirement(mapItemDefinition))
        && _partialProgressManager.IsModelCompletable(
            GetPartialProgressModel(mapItemDefinition) ?? new PartialProgressModel(next.Ingredients));

    /// <summary>
    /// Nothing is changed until the checks have passed, and paying is the last of them, reached
    /// only if there is a stage to build. Without spendImmediately the price isn't looked at here:
    /// the caller must have had it given before, as the window does.
    /// </summary>
    public bool UpgradeSailStage(MapItemDefinition mapItemDefinition, bool spendImmediately)
    {
        var model = GetSailModel(mapItemDefinition);
        if (NextStageOf(model) is not { } reached || (spendImmediately && !Pay(reached, model.Stage))) return false;

        // From stage 2 to 3, the exchange and the reward window get 2, and the action log below
        // gets 3. The new progress model has to follow the increase, because NextStageOf reads the
        // stage; after the last stage it gets no ingredients.
        var built = model.Stage;
        model.Stage++;
        model.PartialProgressModel = new(NextStageOf(model)?.Ingredients);
        var rewards = _exchangeManagerWrapper.Commit(
            reached.Rewards.ExchangeRewards, LogConstants.SAIL_UPGRADED, built, title: SailUpgradeRewardPopupData.Title);
        var window = SailUpgradeRewardPopupData.For(reached, built, rewards);
        window.IsFestive = true;
        // Runs on beside this method: the window comes seconds later, the signals below are fired
        // at once.
        StartRoutine(ShowWhenSeen(window));
        Save();

        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.MAP_INDEX, mapItemDefinition.MapIndex),
            (TaskParameterConstants.MAP_ITEM_TYPE, MapItemType.SailBuilding),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, model.Subtype));
        _taskNotifyService.NotifyProgress(TaskType.UpgradeSail, parameters, 1, QuestNotifyStrategy.Adding);
        LogManager.LogAction(LogConstants.SAIL_UPGRADED, model.Stage);
        // Stage and rewards are settled by now, so a listener who asks for the stage gets the new
        // one. The signal for a finished ship follows this one, and only after the last stage.
        _signalBus.Fire(new SailUpgradeStageCompleteSignal(mapItemDefinition));
        if (NextStageOf(model) == null) _signalBus.Fire(new SailUpgradeFinishedSignal(mapItemDefinition));
        return true;
    }

    /// <summary>
    /// Gives no rewards and fires no upgrade signals. The number isn't checked against the list: at
    /// its length or beyond, the ship counts as finished.
    /// </summary>
    public void HardSetStage(MapItemDefinition mapItemDefinition, int stage)
    {
        GetSailModel(mapItemDefinition).Stage = stage;
        GetPartialProgressModel(mapItemDefinition); // the player gets back what they had given for another one
        Save();
    }

    /// <summary>
    /// A model that already asks for something is kept, with all that was given. A missing or empty
    /// one is replaced if the next stage costs anything. It isn't saved here, as it can be made
    /// again from the requirements.
    /// </summary>
    public void AddProgressDataIfNotExists(MapItemDefinition? mapItemDefinition)
    {
        if (mapItemDefinition is null) return;
        var model = GetSailModel(mapItemDefinition);
        if (model.PartialProgressModel is not { Caps.Count: > 0 } && NextStageOf(model) is { Ingredients.Count: > 0 } next)
            model.PartialProgressModel = new(next.Ingredients);
    }

    /// <summary>
    /// Reading can write: what no longer fits the next stage is given back first, and only then is
    /// there a save. So the result fits the current stage, but callers must be ready for null.
    /// </summary>
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        if (mapItemDefinition is null) return null;
        var model = GetSailModel(mapItemDefinition);
        if (GiveBackUnwanted(model)) Save();
        return model.PartialProgressModel;
    }

    /// <summary>
    /// The gift goes into progress that has just been checked, and is saved before the signal.
    /// Without a definition there is no ship to name, so no signal is fired.
    /// </summary>
    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(GetPartialProgressModel(mapItemDefinition), givenIngredients,
            LogConstants.SAIL_PARTIAL_COMPLETE, 0);
        Save();
        if (mapItemDefinition is not null) _signalBus.Fire(new SailWorkSignal(mapItemDefinition));
    }

    /// <summary>
    /// Drops what is in memory. If a subtype is saved twice, the later entry wins but keeps the
    /// place of the first, so the default ship remains the same one.
    /// </summary>
    public override void LoadData()
    {
        _models.Clear();
        foreach (var model in (Record?.SailBuildings ?? []).Select(saved => new SailBuildingModel(saved))) _models[model.Subtype] = model;
        if (_models.Count == 0) ModelOf(SailBuildingModel.DefaultSubtype);
    }

    /// <summary>
    /// Replaces the whole list, in the order of the dictionary, which keeps the default ship first
    /// at the next loading. Without a record nothing is written.
    /// </summary>
    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.SailBuildings = [.. _models.Values.Select(model => model.ToWispData())];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SAILBUILDINGS, record, isImmediate);
    }

    /// <summary>
    /// Leaves no ship at all: the next question about one makes a new model.
    /// </summary>
    public IEnumerator ResetData()
    {
        _models.Clear();
        Save();
        yield break;
    }

    /// <summary>
    /// The order matters. The stages from the remote value must be set before CatchUp looks into
    /// them, and CatchUp must have moved the stage before goods are given back, or they would be
    /// compared with the wrong one. Models whose subtype is no ship by now stay in the dictionary,
    /// but their goods aren't checked.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        LoadData();
        Listen<MapLoadStartedSignal>(() => _popupManager.RemoveAllPopupTypeFromQueue(nameof(SailUpgradePopup)));
        _buildingInfoManager.SetSailBuildingUpgradeRequirements(_remoteConfig.GetString(RequirementGroupKey, ""));
        CatchUp();
        foreach (var model in _models.Values.Where(model => _buildingInfoManager.IsSailBuilding(model.Subtype)))
            GiveBackUnwanted(model); // nobody looks at what lies in a finished ship
        SetManagerReady();
        Save();
        yield break;
    }

    private WispSailBuildingsData? Record => _dataManager.GetData<WispSailBuildingsData>(WispDataConstants.WISPDATA_KEYWORD_SAILBUILDINGS);

    /// <summary>
    /// Looking up also creates: an unknown subtype gets a new model that stays and goes into the
    /// next save. Calling this with a new subtype while going through _models would break the loop.
    /// </summary>
    private SailBuildingModel ModelOf(string subtype)
    {
        if (!_models.TryGetValue(subtype, out var model)) _models[subtype] = model = new(subtype);
        return model;
    }

    private SailUpgradeRequirement? NextStageOf(SailBuildingModel model) =>
        GetSailBuildingInfo(model.Subtype).ActiveUpgradeRequirements.ElementAtOrDefault(model.Stage);

    /// <summary>What was given for a stage that isn't the next one any more, or asks for other things by now.</summary>
    private bool GiveBackUnwanted(SailBuildingModel model) =>
        _partialProgressManager.CheckAndFixChangedRequirements(model.PartialProgressModel, NextStageOf(model)?.Ingredients);

    /// <summary>The list of stages may have changed. Whoever has begun with their ship can go at least as far as they have been.</summary>
    private void CatchUp()
    {
        // With stages to A, B and C and B unlocked last, the index 1 plus 1 gives 2: a ship at 1
        // is lifted to 2, one at 3 stays. An island that isn't in the list gives -1 plus 1, so 0,
        // and changes nothing. A ship at 0 hasn't been begun and is left alone.
        var model = GetDefaultSailModel();
        var reached = _expeditionManager.GetLastUnlockedExpeditionMapIndex();
        var target = GetDefaultSaiInfo().ActiveUpgradeRequirements.ToList().FindIndex(stage => stage.RequiredMapIndex == reached) + 1;
        if (model.Stage != 0 && model.Stage < target) model.Stage = target;
    }

    /// <summary>The story says goodbye to the island: its own quest asks the player to sail on.</summary>
    private bool IsFarewellActive(string mapIndex) => _storyQuestManager.GetActiveQuests()
        .Exists(quest => quest.QuestInfo.MapIndex == mapIndex
            && _storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.GoToExpedition));

    /// <summary>
    /// The first wait is fixed, the second looks again each frame for as long as the player is away
    /// at the merge table.
    /// </summary>
    private IEnumerator ShowWhenSeen(SailUpgradeRewardPopupData window)
    {
        yield return Wait.Seconds(SecondsToLook);
        while (_mergeLaunchManager.IsAway) yield return null; // it would lie over the merge table
        _popupManager.Queue(window);
    }

    /// <summary>
    /// Requirements hold positive amounts, so each is negated to be taken from the player.
    /// </summary>
    private bool Pay(SailUpgradeRequirement stage, int number) => _exchangeManagerWrapper.ProcessAtomic(
        stage.Ingredients.ConvertAll(ingredient => ingredient.Negative()),
        LogConstants.SAIL_UPGRADED, number);
}
