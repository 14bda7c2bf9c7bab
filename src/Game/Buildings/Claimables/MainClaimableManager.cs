/*
 * Decides whether a claimable building may give something, what it asks and gives, and keeps per
 * map how often each has given and which booster it has. A claim checks, pays, gives, counts and
 * saves, then takes one of three ways: back to a ruin, off the map, or into a rest. Rests run in
 * the building clock and not in the saved models, so the two are asked separately. CheckInitial
 * must have made a model before a building can be boosted or claimed. Views learn of changes
 * through signals.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Claimables;

public sealed class MainClaimableManager
    : SavedByMap<MapClaimableMapItemsModel, WispClaimableMapItemsByMapData, WispClaimableMapItemsOfMapData>,
        IClaimableManager, IGoodsSource, ITimerSubscriber, IDataResettable
{
    public const string TIMER_GROUP_BASE_NAME = "ClaimableManager-Map";

    private static readonly TimedKind Time = new() { TimerGroup = TIMER_GROUP_BASE_NAME, PriceKey = "Claimable", TimeMultiplierKey = "" };

    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly ItemRemoval _itemRemoval = null!;
    [Inject] private readonly Container _container = null!;

    private BuildingClock _clock = null!; // set by OnCreate

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_CLAIMABLEMAPITEMSBYMAP;

    /// <summary>
    /// Reads the clock as well, so this can only be asked once OnCreate has made it.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _mapInfoManager, _storyQuestManager, _buffManager, _buildingInfoManager, .. _clock.Needs];

    /// <summary>
    /// May be called again and again: the model is made once, and a ruin gets none until a later
    /// call finds it whole.
    /// </summary>
    public void CheckInitial(MapItemDefinition definition)
    {
        if (!IsModelPresent(definition))
        {
            if (IsRuin(definition)) return;
            GetOrCreateMapModel(definition.MapIndex).ModelDataById[definition.Id!] = new(definition.Id!);
            Save();
            _signalBus.Fire(new ClaimableUIUpdatedSignal(definition));
        }

        // Reached by each building that has a model. With an UnlockLevel of 5, a player at level 4
        // has a running rest stopped; at level 5, or without a timer, nothing happens.
        var info = InfoOf(definition);
        if (_levelManager.GetLevel() >= info.UnlockLevel || !IsTimerExistForMapItem(definition)) return;
        _clock.Stop(definition);
        LevelClosePayout.Report(info);
    }

    /// <summary>
    /// Stays true for a building that has become a ruin again, since BecomeRuin keeps the model.
    /// Whether it is whole must be asked separately.
    /// </summary>
    public bool IsModelPresent(MapItemDefinition definition) => ModelOf(definition) != null;
    public bool IsBoosterExists(MapItemDefinition definition) => InfoOf(definition).BoosterInfos.Count > 0;
    public bool IsBoosterEnabled(MapItemDefinition definition) => BoosterOf(definition) != null;
    public bool CanBoostMapItem(MapItemDefinition definition) => !IsBoosterEnabled(definition) && IsBoosterExists(definition);

    /// <summary>
    /// An id that content doesn't list gives false, just like a price the player can't meet.
    /// </summary>
    public bool IsBoostRequirementReady(MapItemDefinition definition, int boosterId) =>
        InfoOf(definition).BoosterInfosById.GetValueOrDefault(boosterId) is { } booster
            && _requiredAmountChecker.IsRequirementMet(booster.BoosterRequirement);

    // The last one is always to come, even if a new version allows fewer than were taken.
    public int GetRemainingBoostCount(MapItemDefinition definition) =>
        BoosterOf(definition) is { } booster ? Math.Max(1, booster.BoostAmount - ModelOf(definition)!.BoosterClaimCount) : 0;

    /// <summary>
    /// Paying is the last of the checks, so the model is still untouched whenever this returns
    /// false.
    /// </summary>
    public bool BoostMapItem(MapItemDefinition definition, int boosterId, Transform tweenStart)
    {
        if (ModelOf(definition) is not { } model || !CanBoostMapItem(definition)) return false;
        if (InfoOf(definition).BoosterInfosById.GetValueOrDefault(boosterId) is not { } booster) return false;
        var price = booster.BoosterRequirement.Negative();
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.CLAIMABLE_BOOSTED, InfoOf(definition).Id)) return false;

        (model.BoosterId, model.BoosterClaimCount) = (boosterId, 0);
        Save();
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(tweenStart.Position, new(price));
        _signalBus.Fire(new ClaimableUIUpdatedSignal(definition));
        return true;
    }

    /// <summary>
    /// Level and quests are for the caller to check first; here only the model, the rest, the
    /// limit, the ruin and the price can refuse.
    /// </summary>
    public bool ClaimFromMapItem(MapItemDefinition definition)
    {
        if (ModelOf(definition) is not { } model || IsTimerExistForMapItem(definition) || IsClaimLimitReached(definition)
            || IsRuin(definition)) return false;
        var info = InfoOf(definition);
        // The last step that can refuse. Once the price is paid, the claim is carried through to
        // the end.
        if (HasClaimRequirement(definition)
            && !_exchangeManagerWrapper.ProcessAtomic(GetClaimRequirement(definition).Negative(), LogConstants.CLAIMABLE_REWARD_CLAIMED,
                info.Id)) return false;

        // Must come before Count: the last boosted claim clears the booster there, and would
        // otherwise give only the base rewards.
        _flyingRewards.GiveFromMap(
            GetRewardsFromItem(definition), definition.GetRectCenterWorldPosition(), LogConstants.CLAIMABLE_REWARD_CLAIMED, info.Id);
        _unlockManager.SetMapItemUnlocked(definition);
        Count(model, BoosterOf(definition));
        Save();
        // Goes out before a rest begins. The ClaimableClaimedSignal that each of the three ways
        // below sends comes after it and stands for the final state.
        _signalBus.Fire(new ClaimableUIUpdatedSignal(definition));
        // Reusable goes before RemoveAfterCompletion. With a limit of 3 the third claim ends it.
        // With a limit of 0 and either flag the first claim does, as 1 >= 0; with neither flag it
        // goes on to rest.
        if (model.ClaimCount >= info.ClaimLimit && info.Reusable) BecomeRuin(definition, info, model);
        else if (model.ClaimCount >= info.ClaimLimit && info.RemoveAfterCompletion) RemoveClaimableItemFromMap(definition);
        else Rest(definition, info);
        return true;
    }

    public bool IsClaimLimitReached(MapItemDefinition definition)
    {
        // Without a model it has given nothing yet, so no limit can be reached.
        if (ModelOf(definition) is not { } model) return false;
        var info = InfoOf(definition);
        if (info.Reusable) return false; // at its limit it is a ruin; a whole one may have given more before a new version
        // A limit of 0 means endless, except for a building that is removed at its end: there it
        // counts as 1, the same claim at which ClaimFromMapItem removes it. One that can't be
        // destroyed stays on the map, and this keeps it from giving again.
        var limit = info.RemoveAfterCompletion ? Math.Max(1, info.ClaimLimit) : info.ClaimLimit;
        return limit > 0 && model.ClaimCount >= limit;
    }

    /// <summary>
    /// Boosted rewards take the place of the base ones and aren't added to them.
    /// </summary>
    public IReadOnlyList<ExchangeData> GetRewardsFromItem(MapItemDefinition definition) =>
        BoosterOf(definition)?.BoostedRewards ?? InfoOf(definition).BaseRewards;

    public ExchangeData GetClaimRequirement(MapItemDefinition definition)
    {
        // Only energy is lowered by buffs and scaled by the map; any other requirement is returned
        // just as content has it. The energy price is worked out on each call, so it follows the
        // buffs.
        var requirement = InfoOf(definition).Requirement;
        return requirement is { Type: ExchangeType.Score, SubType: ScoreType.Energy }
            ? new(requirement.Type, requirement.SubType, EnergyFor(definition, _buffManager.ShareToPay(BuffType.EnergyRequirement)))
            : requirement;
    }

    public bool HasClaimRequirement(MapItemDefinition definition) => InfoOf(definition).Requirement.Type != ExchangeType.None;

    /// <summary>
    /// An empty list of quests counts as ready.
    /// </summary>
    public bool AreQuestRequirementsReady(MapItemDefinition definition) =>
        InfoOf(definition).RequiredQuests.TrueForAll(_storyQuestManager.IsReached);

    public bool IsClaimRequirementReady(MapItemDefinition definition) =>
        !HasClaimRequirement(definition) || _requiredAmountChecker.IsRequirementMet(GetClaimRequirement(definition));
    /// <summary>
    /// A share of 1 leaves out the buffs but keeps the multiplier of the map. The type of the
    /// requirement isn't looked at, so this makes sense only for buildings that ask for energy.
    /// </summary>
    public int GetItemEnergyRequirementNonBuffed(MapItemDefinition definition) => EnergyFor(definition, 1);

    public bool CanSkipWithGem(MapItemDefinition definition) => InfoOf(definition).SkippableWithGem;

    public int GetSkipWithGemAmount(MapItemDefinition definition) => _clock.GemPrice(definition);

    /// <summary>
    /// Charges the price that was shown and doesn't work it out anew. If the rest has ended
    /// meanwhile, the first check returns before any gems are asked for.
    /// </summary>
    public void SkipWithGem(MapItemDefinition definition, int price)
    {
        if (!IsTimerExistForMapItem(definition)) return;
        if (_gemPurse.Ask(price, BankPopupShowSource.FarmGem) is not { } gems // the log counts wells among the fields
            || !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.CLAIMABLE_SKIP_TIME_WITH_GEM, InfoOf(definition).Id)) return;
        // At a price of 0 nothing flies, but the rest still ends.
        if (price > 0) _flights.Spend<FloatingExchangeTween>(gems, definition.GetRectCenterWorldPosition());
        // Has to come before the signal, because the view asks whether a timer runs to choose
        // between the claim bubble and the look of a rest.
        _clock.Stop(definition);
        _signalBus.Fire(new ClaimableUIUpdatedSignal(definition));
    }

    public int GetCooldownTime(MapItemDefinition definition) => InfoOf(definition).CooldownTime;
    public float GetRemainingTime(MapItemDefinition definition) => _clock.Remaining(definition);
    public bool IsTimerExistForMapItem(MapItemDefinition definition) => _clock.IsRunning(definition);

    /// <summary>
    /// The clock finds the building that belongs to the timer. If there is none, the signal carries
    /// null, which matches no listener's own building.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) =>
        _signalBus.Fire(new ClaimableTimerFinishedSignal(_clock.FindBuilding(identifier)));

    /// <summary>
    /// The type is checked first, so that claimable content is only looked up for claimable
    /// buildings. A rest doesn't matter here: the building will bring the goods later.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.ClaimableBuilding && !IsClaimLimitReached(building)
        && InfoOf(building).PossibleRewards.HasGoods(goods);

    public override bool RemoveMapData(string mapIndex)
    {
        // The base class knows only the models. Timers of the map live in the clock and have to be
        // deleted here as well.
        _clock.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispClaimableMapItemsOfMapData> MapsIn(WispClaimableMapItemsByMapData record) =>
        record.ClaimableMapItemsOfMap;
    protected override MapClaimableMapItemsModel Read(string mapIndex, WispClaimableMapItemsOfMapData saved) => new(mapIndex, saved);
    /// <summary>
    /// A map without models gives null instead of an empty record.
    /// </summary>
    protected override WispClaimableMapItemsOfMapData? Write(MapClaimableMapItemsModel model) =>
        model.IsEmpty ? null : model.ConvertToWisp();

    /// <summary>
    /// GetDependencies needs the clock before InitializeManager runs, so it is made here and only
    /// started there.
    /// </summary>
    protected override void OnCreate() => _clock = _container.New<BuildingClock>(Time, this);

    protected override IEnumerator InitializeManager()
    {
        // Models are loaded before the clock starts, and readiness is announced last, so whoever
        // waits for this manager finds both in place.
        LoadData();
        _clock.Start();
        SetManagerReady();
        yield break;
    }

    private ClaimableBuildingInfo InfoOf(MapItemDefinition definition) =>
        _buildingInfoManager.GetClaimableBuildingInfo(definition.ItemSubType);
    /// <summary>
    /// Null if the map has no models or none for this id. Unlike GetOrCreateMapModel it creates
    /// nothing, so asking never changes what is saved.
    /// </summary>
    private ClaimableMapItemModel? ModelOf(MapItemDefinition definition) => GetModel(definition.MapIndex)?.Find(definition.Id);

    /// <summary>
    /// NoBooster needs no case of its own: as long as content has no booster with the id -1, the
    /// lookup gives null. A saved id that content no longer lists does the same, and the building
    /// can then be boosted anew.
    /// </summary>
    private BoosterInfo? BoosterOf(MapItemDefinition definition) =>
        ModelOf(definition) is { } model ? InfoOf(definition).BoosterInfosById.GetValueOrDefault(model.BoosterId) : null;

    private bool IsRuin(MapItemDefinition definition) => !_restorationManager.IsWhole(definition);

    /// <summary>What the server says of single islands is about clearing only.</summary>
    private int EnergyFor(MapItemDefinition definition, float share)
    {
        // Rounded up once, at the end. For a requirement of 3, a share of 0.75 and a multiplier of
        // 2 that is 2 * 2.25 = 4.5, so 5; rounding the share first would make it 6. A map without
        // info counts with a multiplier of 1.
        var factor = _mapInfoManager.GetMapInfo(definition.MapIndex)?.EnergyMultiplier ?? 1;
        return (int)MathF.Ceiling(factor * (share * InfoOf(definition).Requirement.Value));
    }

    private static void Count(ClaimableMapItemModel model, BoosterInfo? booster)
    {
        model.ClaimCount++;
        // With a BoostAmount of 3 the count goes 1, 2, 3, and the third claim clears the booster,
        // so exactly three claims are boosted.
        if (booster != null && ++model.BoosterClaimCount >= booster.BoostAmount)
            (model.BoosterId, model.BoosterClaimCount) = (ClaimableMapItemModel.NoBooster, 0);
    }

    private void BecomeRuin(MapItemDefinition definition, ClaimableBuildingInfo info, ClaimableMapItemModel model)
    {
        // Back to 0, so that the building can give up to its limit again after the next
        // restoration. A booster with claims left stays in the model and goes on then.
        model.ClaimCount = 0;
        Save();
        _restorationManager.ResetRestoration(definition);
        _signalBus.Fire(new ClaimableClaimedSignal(definition));
        LogManager.LogAction(LogConstants.CLAIMABLE_RESET, info.Id);
    }

    /// <summary>The next start would bring back what can't be destroyed, so that stays at once.</summary>
    private void RemoveClaimableItemFromMap(MapItemDefinition definition)
    {
        // If it can't be destroyed or isn't found on the active map, nothing is removed. Its model
        // keeps the full count, so IsClaimLimitReached holds from then on.
        if (definition.IsDestroyable && _mapLoadManager.GetActiveMap()?.MapItemsController.Find(definition) is { } item)
        {
            _itemRemoval.RemoveMapData(item);
            // Disposed before the claimed signal below, so the view has already taken down its
            // bubble.
            item.DisposeBehaviours();
            item.Object.SetActive(false);
        }

        _signalBus.Fire(new ClaimableClaimedSignal(definition));
    }

    private void Rest(MapItemDefinition definition, ClaimableBuildingInfo info)
    {
        // The claim that reaches the limit starts no rest: with a limit of 3, the third one leaves
        // no timer. The signal and the task progress follow either way.
        if (!IsClaimLimitReached(definition))
        {
            _clock.Begin(definition, info.CooldownTime);
            LogManager.LogAction(LogConstants.CLAIMABLE_COOLDOWN_STARTED, info.Id);
        }

        _signalBus.Fire(new ClaimableClaimedSignal(definition));
        // Sends 1 to be added for this claim, not the running ClaimCount.
        _taskNotifyService.NotifyProgress(
            TaskType.ClaimFromClaimableBuilding,
            KeyValueParameters.Of(
                (TaskParameterConstants.MAP_INDEX, definition.MapIndex),
                (TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE, definition.ItemSubType)),
            1, QuestNotifyStrategy.Adding);
    }
}
