/*
 * Keeps how far each encounter on a map has come, as hit points in a model found by map index and
 * item id, and pays out when the goal is reached. A played turn goes through ApplyPlayerAction,
 * which changes the points, saves, commits a bonus and, at the goal, runs Complete for rewards,
 * task progress and the completion signal. AutoCompleteEncounter reaches the goal without turns
 * and pays only under a condition. The overrides at the end turn the models into saved records and
 * back. The encounter table must have been read by PreloadAssets before a type can be looked up.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Encounters;

public sealed class MainEncounterManager
    : SavedByMap<MapEncountersModel, WispEncountersByMapData, WispEncountersOfMapData>, IEncounterManager, IDataResettable
{
    private const int Percent = 100;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IMapItemCustomStateDataManager _customStates = null!;
    [Inject] private readonly ItemRemoval _itemRemoval = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;

    /// <summary>
    /// Stands in until PreloadAssets puts the table that was read in its place, so lookups by type
    /// depend on that having run.
    /// </summary>
    private EncounterInfoCollection _infos = new();

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_ENCOUNTERSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _mapPlacementDataManager, _expeditionManager, _taskNotifyService];

    /// <summary>
    /// For callers that can't go on without the info: an unknown type throws here, while FindInfo
    /// gives null.
    /// </summary>
    public EncounterInfo GetEncounterInfo(string encounterType) =>
        FindInfo(encounterType) ?? throw new KeyNotFoundException($"No encounter of type \"{encounterType}\"");

    /// <summary>
    /// A model that is known comes back as it is, with the points it has reached. Otherwise one is
    /// made at the item's place with the StartingHP of its type and kept under the item's id. This
    /// doesn't save by itself; the new model is written with the next Save.
    /// </summary>
    public EncounterModel GetOrCreateEncounterModel(MapItemDefinition mapItemDefinition)
    {
        var models = GetOrCreateMapModel(mapItemDefinition.MapIndex);
        if (models.Find(mapItemDefinition.Id) is { } known) return known;
        var (x, y) = (mapItemDefinition.Rect.X, mapItemDefinition.Rect.Y);
        return models.ModelDataById[mapItemDefinition.Id!] =
            new(mapItemDefinition.Id!, x, y, GetEncounterInfo(mapItemDefinition.ItemSubType).StartingHP);
    }

    public EnergyBasedPlayerActionDetail RandomlyPickEnergyBasedPlayerActionDetail(EncounterInfo info)
    {
        // The probabilities are whole percents and serve as weights. 70 and 30 pass, 70 and 20
        // throw before anything is picked.
        var details = info.EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails;
        if (details.Sum(detail => detail.Probability) != Percent)
            throw new InvalidOperationException("Energy Based Encounter Actions probability sum must be equal to 100");
        return Chance.Play.Pick(details, detail => detail.Probability);
    }

    public EncounterGains ApplyPlayerAction(EnergyBasedPlayerActionDetail detail, EncounterModel model, EncounterInfo info, MapItem mapItem)
    {
        if (IsEncounterCompleted(model, info)) return EncounterGains.None; // or it would pay its rewards again
        var definition = mapItem.Definition;
        _unlockManager.SetMapItemUnlocked(definition);
        // The clamp lets a strong action stop at the edge instead of passing it: an attack of 8 on
        // 5 points gives 5 - 8 = -3 and so 0, and healing 20 on 90 of 100 gives 100. Completion is
        // an exact comparison, so a goal at either edge is still met by an action that is too
        // strong.
        model.CurrentHP = Math.Clamp(model.CurrentHP + GetSignedPlayerActionAmount(detail.ActionAmount, info), 0, info.MaxHP);
        // The new points are saved before the bonus and the rewards are committed.
        Save();
        var bonus = detail is { IsBonusRewardAvailable: true, BonusReward: { } reward }
            ? _exchangeManagerWrapper.Commit(reward, LogConstants.ENCOUNTER_BONUS_REWARD, info.Id) : null;
        return new(bonus, IsEncounterCompleted(model, info) ? Complete(definition, info) : []);
    }

    /// <summary>
    /// Amounts are given without regard to direction. Only Attack turns them round: 5 becomes -5
    /// there and stays 5 for Heal and SaveAnimals.
    /// </summary>
    public int GetSignedPlayerActionAmount(int amount, EncounterInfo info) =>
        info.PlayerActionType == PlayerActionType.Attack ? -amount : amount;

    /// <summary>
    /// Only looks, and creates no model: an item that has none yet, or whose type is unknown,
    /// counts as not completed.
    /// </summary>
    public bool IsEncounterCompleted(MapItemDefinition mapItemDefinition) =>
        GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id) is { } model
        && FindInfo(mapItemDefinition.ItemSubType) is { } info && IsEncounterCompleted(model, info);

    /// <summary>
    /// GoalHP may be null, and then this is false whatever the points are.
    /// </summary>
    public bool IsEncounterCompleted(EncounterModel model, EncounterInfo info) => model.CurrentHP == info.GoalHP;

    public IReadOnlyList<PromisedReward> CommitEncounterRewards(EncounterInfo info) =>
        _exchangeManagerWrapper.HandleConditionalExchange(info.Rewards, LogConstants.ENCOUNTER_END_REWARD, info.Id);

    /// <summary>
    /// The callers in this class pass notify as false, so that the state is set without an
    /// announcement. The popup announces it later through NotifyEncounterVisualState, when it shows
    /// the rewards.
    /// </summary>
    public void SetEncounterVisualState(MapItemDefinition mapItemDefinition, string state, bool notify) => _customStates.AddCustomState(
        mapItemDefinition.MapIndex, mapItemDefinition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state, notify);

    public void NotifyEncounterVisualState(MapItemDefinition mapItemDefinition, string state) =>
        _customStates.NotifyCustomState(
            mapItemDefinition.MapIndex, mapItemDefinition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state);

    public void FinalizeEncounterCompletion(MapItem mapItem, bool isRemoved, bool isApplicationQuitting)
    {
        // An encounter that stays on the map after completion needs nothing here.
        if (!isRemoved) return;
        // The farewell is played before the removal, while the item still has its behaviour, and
        // is left out when the application is quitting.
        if (!isApplicationQuitting) mapItem.GetMapItemBehaviour<EncounterFXDirector>()?.PlayFarewellFX();
        _mapItemRemoveManager.TryRemoveMapItem(mapItem, isApplicationQuitting, partialRemovable: true);
    }

    /// <summary>
    /// An unknown type gives an empty key here, and None in the next method, instead of an
    /// exception.
    /// </summary>
    public string GetStoryQuestTaskTranslationKey(string encounterType) => FindInfo(encounterType)?.TaskTranslationKey ?? "";
    public PlayerActionType GetPlayerActionType(string encounterType) => FindInfo(encounterType)?.PlayerActionType ?? PlayerActionType.None;

    public void AutoCompleteEncounter(string mapIndex, MapItemDefinition mapItemDefinition)
    {
        if (IsEncounterCompleted(mapItemDefinition)) return; // it has paid its rewards
        // An unknown type throws, and so does a type without a goal below, both before anything is
        // paid or signalled.
        var info = GetEncounterInfo(mapItemDefinition.ItemSubType);
        GetOrCreateEncounterModel(mapItemDefinition).CurrentHP =
            info.GoalHP ?? throw new InvalidOperationException("Wrong PlayerActionType");
        SetEncounterVisualState(mapItemDefinition, EncounterVisualStateConstants.COMPLETED, notify: false);
        if (info.RemoveAfterCompletion)
        {
            // Only from the data: whoever clears a way on the active map has yet to find it there, and takes it away.
            _mapPlacementDataManager.RemoveMapItem(mapItemDefinition);
            _essentialMapItemsManager.MakeNoLongerEssential(mapItemDefinition);
        }

        // Completing without turns pays only on such maps. Nobody is handed the promised rewards
        // here, unlike in Complete, and the exchange is called with forceProcess.
        if (_expeditionManager.IsPaidWithoutPlaying(mapIndex))
            _exchangeManagerWrapper.HandleConditionalExchange(info.Rewards, LogConstants.ENCOUNTER_END_REWARD, info.Id, forceProcess: true);
        Save();
        _signalBus.Fire(new EncounterCompletedSignal(mapItemDefinition, info.RemoveAfterCompletion));
    }

    public void RemoveEncounterData(MapItemDefinition mapItemDefinition)
    {
        // A map without models has nothing to forget, and its item's visual state is left alone
        // too.
        if (GetModel(mapItemDefinition.MapIndex) is not { } models) return;
        // With the model gone, the next GetOrCreateEncounterModel begins again at StartingHP.
        models.ModelDataById.Remove(mapItemDefinition.Id!);
        Save();
        SetEncounterVisualState(mapItemDefinition, EncounterVisualStateConstants.INCOMPLETE, notify: false);
    }

    protected override Dictionary<string, WispEncountersOfMapData> MapsIn(WispEncountersByMapData record) => record.EncountersOfMapDict;

    protected override MapEncountersModel Read(string mapIndex, WispEncountersOfMapData saved)
    {
        var models = new MapEncountersModel(mapIndex);
        // A record without an id goes under the empty key, and of two with the same id the later
        // one wins.
        foreach (var encounter in saved.Encounters) models.ModelDataById[encounter.MapItemDefinitionId ?? ""] = new(encounter);
        return models;
    }

    /// <summary>
    /// A map without models gives null rather than a record with an empty list.
    /// </summary>
    protected override WispEncountersOfMapData? Write(MapEncountersModel model) => model.IsEmpty ? null : new()
    {
        MapIndex = model.MapIndex,
        Encounters = [.. model.ModelDataById.Values.Select(encounter => encounter.ToWispData())],
    };

    protected override IEnumerator PreloadAssets() => ReadTable<EncounterInfoCollection>(infos => _infos = infos);

    private EncounterInfo? FindInfo(string encounterType) => _infos.EncounterInfosByType.GetValueOrDefault(encounterType);

    /// <summary>
    /// Called by ApplyPlayerAction once the goal is reached. The guard at its start keeps this from
    /// running a second time for the same model.
    /// </summary>
    private IReadOnlyList<PromisedReward> Complete(MapItemDefinition definition, EncounterInfo info)
    {
        SetEncounterVisualState(definition, EncounterVisualStateConstants.COMPLETED, notify: false);
        var rewards = CommitEncounterRewards(info);
        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.MAP_ITEM_TYPE, definition.ItemType),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, definition.ItemSubType),
            (TaskParameterConstants.MAP_INDEX, definition.MapIndex));
        _taskNotifyService.NotifyProgress(TaskType.CompleteEncounter, parameters, 1, QuestNotifyStrategy.Adding);
        if (info.RemoveAfterCompletion)
        {
            _itemRemoval.EraseMapData(definition); // gone for good, whenever the game ends
            // The cloud positions are built after the item has left the map data, so that they are
            // worked out without it.
            _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        }

        // Comes last, when state, rewards and map data are already settled for whoever listens.
        _signalBus.Fire(new EncounterCompletedSignal(definition, info.RemoveAfterCompletion));
        return rewards;
    }
}
