/*
 * Lets encounters on the designer's island change their look or vanish without a fight. A touch
 * signal reaches the handler, which checks the item, looks up its info in the manager's table,
 * stores the completed look and then asks the manager to finish, which may take the item away. The
 * table is loaded while assets are preloaded, so the manager must have been through that before
 * the first tap. Looks are kept by the custom state manager and not here; the remaining questions
 * about models, gains and rewards get fixed answers.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Nobody fights: whoever is in the way only changes his looks, or leaves.</summary>
public sealed class MapDesignerEncounterManager : Manager, IEncounterManager, IDataResettable, IDynamicMapData
{
    [Inject] private readonly IMapItemCustomStateDataManager _mapItemCustomStateDataManager = null!;
    [Inject] private readonly InstantRemoval _removal = null!;

    /// <summary>
    /// Starts as a fresh collection so that the field is never null; the preload puts another
    /// instance in its place, so a reference taken earlier doesn't see the loaded table.
    /// </summary>
    private EncounterInfoCollection _encounterInfoCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>
    /// Asks the table by key with no fallback of its own: callers must pass a type the table has,
    /// and only after the preload.
    /// </summary>
    public EncounterInfo GetEncounterInfo(string encounterType) => _encounterInfoCollection.EncounterInfosByType[encounterType];

    /// <summary>
    /// The look is filed under map index and item id, so the definition needs an id; the caller
    /// decides through notify whether listeners hear of it.
    /// </summary>
    public void SetEncounterVisualState(MapItemDefinition mapItemDefinition, string state, bool notify) =>
        _mapItemCustomStateDataManager.AddCustomState(
            mapItemDefinition.MapIndex, mapItemDefinition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state, notify);

    /// <summary>
    /// Uses the same map, id and key as the setter above, but only notifies: it doesn't call
    /// AddCustomState.
    /// </summary>
    public void NotifyEncounterVisualState(MapItemDefinition mapItemDefinition, string state) =>
        _mapItemCustomStateDataManager.NotifyCustomState(
            mapItemDefinition.MapIndex, mapItemDefinition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state);

    public void FinalizeEncounterCompletion(MapItem mapItem, bool isRemoved, bool isApplicationQuitting)
    {
        // Finishing means nothing but removal here. With isRemoved false the item stays on the map
        // in the look it was given before.
        if (isRemoved) _removal.Remove(mapItem);
    }

    // Nobody has hit points here, and nobody gives or takes anything.
    public EncounterModel GetOrCreateEncounterModel(MapItemDefinition mapItemDefinition) =>
        new(mapItemDefinition.Id!, mapItemDefinition.Rect.X, mapItemDefinition.Rect.Y, currentHP: 0);
    public EnergyBasedPlayerActionDetail RandomlyPickEnergyBasedPlayerActionDetail(EncounterInfo info) => new();
    public EncounterGains ApplyPlayerAction(EnergyBasedPlayerActionDetail detail, EncounterModel model, EncounterInfo info,
        MapItem mapItem) => EncounterGains.None;
    public int GetSignedPlayerActionAmount(int amount, EncounterInfo info) => 0;
    /// <summary>
    /// Neither overload reads the custom state, so an encounter whose look is already completed
    /// still counts as not completed.
    /// </summary>
    public bool IsEncounterCompleted(MapItemDefinition mapItemDefinition) => false;
    public bool IsEncounterCompleted(EncounterModel model, EncounterInfo info) => false;
    public IReadOnlyList<PromisedReward> CommitEncounterRewards(EncounterInfo info) => [];
    public string GetStoryQuestTaskTranslationKey(string encounterType) => "";
    public PlayerActionType GetPlayerActionType(string encounterType) => PlayerActionType.None;
    public void AutoCompleteEncounter(string mapIndex, MapItemDefinition mapItemDefinition) { }
    public void RemoveEncounterData(MapItemDefinition mapItemDefinition) { }
    public void InitMapData(string mapIndex) { }
    public bool RemoveMapData(string mapIndex) => false;

    /// <summary>
    /// Ends at once and keeps the loaded table, which holds infos by type and no progress.
    /// </summary>
    public IEnumerator ResetData()
    {
        yield break;
    }

    /// <summary>
    /// The callback swaps the whole collection in one assignment, so lookups see either the fresh
    /// table or the loaded one.
    /// </summary>
    protected override IEnumerator PreloadAssets() => ReadTable<EncounterInfoCollection>(infos => _encounterInfoCollection = infos);
}

/// <summary>A tap is enough.</summary>
public sealed class MapDesignerEncounterInteractionHandler : Component, IEncounterInteractionHandler
{
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly DesignerWalk _walk = null!;

    public void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal)
    {
        var definition = signal.MapItem.Definition;
        // The type is tested first, so the walk is asked only about encounters. An encounter out
        // of reach ignores the tap.
        if (!definition.ItemType.IsEncounter() || !_walk.Reaches(definition)) return;
        var info = _encounterManager.GetEncounterInfo(definition.ItemSubType);
        // The look must be set before finishing, because the next call may remove the item this
        // state belongs to.
        _encounterManager.SetEncounterVisualState(definition, EncounterVisualStateConstants.COMPLETED, notify: true);
        // The table decides what is left: RemoveAfterCompletion true takes the item off the map,
        // false leaves it standing in its completed look.
        _encounterManager.FinalizeEncounterCompletion(signal.MapItem, info.RemoveAfterCompletion, isApplicationQuitting: false);
    }

    protected override void OnEnable() => Listen<MapItemTouchSuccessSignal>(OnMapItemTouchSuccess);
}
