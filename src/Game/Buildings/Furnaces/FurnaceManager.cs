/*
 * Keeps for each map what its furnaces hold: the prize they work towards, their progress and how
 * many prizes they gave. UseIngredient pays with one item and passes its worth to AddProgress,
 * which calls GivePrize once the target is reached. GivePrize starts the rest in the timers and
 * puts a fresh model with the next prize in place of the old one. The rest ends by time or by
 * gems, and both ways lead through OnPrizeCooldownFinish. Models and timers are kept apart, joined
 * only by map index and item id, so whoever removes one must think of the other.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed class FurnaceManager
    : SavedByMap<MapFurnacesModel, WispFurnacesByMapData, WispFurnacesOfMapData>, IFurnaceManager, IGoodsSource, IDataResettable
{
    public const string FISHING_CABIN_KEY = "FishingCabin";
    public const string NUT_FURNACE_KEY = "NutFurnace";

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ConfigurationWrapper _configurationWrapper = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly FurnacePrizes _prizes = null!;
    [Inject] private readonly FurnaceTimers _timers = null!;
    [Inject] private readonly FurnaceReminder _reminder = null!;

    /// <summary>
    /// Read once at start-up; RestAfter multiplies rests by the building's own factor while it is
    /// true.
    /// </summary>
    private bool _furnaceOverrideCooldown;

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_FURNACESBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapPlacementDataManager, _timerManager, _buildingInfoManager, _mapLoadManager, _remoteConfig,
        _taskNotifyService, _notificationManager, _levelManager, _exchangeManagerWrapper,
    ];

    public void CheckInitial(MapItemDefinition mapItemDefinition)
    {
        // A furnace that already has a model keeps it. Without this check a second call would wipe
        // its progress and its count of prizes.
        if (IsFurnaceModelPresent(mapItemDefinition)) return;
        ResetFurnaceModelOfMapItem(mapItemDefinition, GenerateFurnaceModel(mapItemDefinition, _prizes.DrawFirst));
        Save();
    }

    public FurnaceModel? GetFurnaceModel(MapItemDefinition mapItemDefinition) =>
        GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id);
    public bool IsFurnaceModelPresent(MapItemDefinition mapItemDefinition) => GetFurnaceModel(mapItemDefinition) != null;
    public FurnaceBuildingInfo GetFurnaceBuildingInfo(string buildingType) => _buildingInfoManager.GetFurnaceBuildingInfo(buildingType);
    public FurnacePrizeInfo GetFurnacePrizeInfo(string prizeType) => _prizes.GetInfo(prizeType);
    public List<FurnaceIngredientInfo> GetIngredients(MapItemDefinition mapItemDefinition) =>
        GetFurnaceBuildingInfo(mapItemDefinition.ItemSubType).Ingredients;

    /// <summary>
    /// Feeds one piece to the furnace. The model and the rest are checked before the payment, so a
    /// furnace that can't take anything costs the player nothing, and progress is added only after
    /// the payment went through.
    /// </summary>
    public bool UseIngredient(MapItemDefinition mapItemDefinition, FurnaceIngredientInfo ingredient)
    {
        if (!IsFurnaceModelPresent(mapItemDefinition) || IsPrizeTimerExist(mapItemDefinition.MapIndex, mapItemDefinition.Id!)) return false;
        var price = new ExchangeData(ExchangeType.ResourceItem, ingredient.Type, -1);
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.FURNACE_INGREDIENT_SPEND, ingredient.Type)) return false;
        AddProgress(mapItemDefinition, ingredient.ProgressAmount);
        return true;
    }

    /// <summary>
    /// Takes no goods and doesn't look at the rest, so that is up to the caller. What goes beyond
    /// the target is not carried over: 95 of 100 plus 10 gives the prize, and the 5 left over are
    /// not passed to the next model.
    /// </summary>
    public void AddProgress(MapItemDefinition mapItemDefinition, int amount)
    {
        if (GetFurnaceModel(mapItemDefinition) is not { } model) return;
        var prize = GetFurnacePrizeInfo(model.PrizeType);
        if (model.Progress + amount >= prize.TargetProgress)
        {
            GivePrize(mapItemDefinition, model, prize);
            return;
        }
        model.Progress += amount;
        Save();
        // Carries the new total, not the amount added.
        _signalBus.Fire(new FurnacePrizeProgressionSignal(model.Progress));
    }

    /// <summary>
    /// True if all that the player holds, put in together with the present progress, would win the
    /// current prize. Without a model it is false.
    /// </summary>
    public bool IsFullyRefillable(MapItemDefinition? mapItemDefinition) =>
        mapItemDefinition != null && GetFurnaceModel(mapItemDefinition) is { } model
        && IsEnough(mapItemDefinition, GetFurnacePrizeInfo(model.PrizeType),
            food => _inventoryManager.GetValue(ExchangeType.ResourceItem, food));

    /// <summary>
    /// Measures against the prize of the tutorial instead of the one in the model, and lets the
    /// caller say how much there is of each ingredient.
    /// </summary>
    public bool IsEnoughForLesson(MapItemDefinition mapItemDefinition, Func<int, int> amountOf) =>
        IsEnough(mapItemDefinition, _prizes.GetFurnaceTutorialPrizeInfo(), amountOf);

    /// <summary>
    /// A limit of 0 means that the furnace gives prizes without end. With a limit of 3 it is done
    /// once the counter stands at 3; without a model the comparison with null yields false.
    /// </summary>
    public bool HasGivenAll(MapItemDefinition mapItemDefinition) =>
        GetFurnaceBuildingInfo(mapItemDefinition.ItemSubType).ProductLimit is > 0 and var limit
        && GetFurnaceModel(mapItemDefinition)?.ProductCounter >= limit;

    public bool IsPrizeTimerExist(string mapIndex, string mapItemDefinitionId) => _timers.IsRunning(mapIndex, mapItemDefinitionId);
    public float GetPrizeCooldownRemainingTime(string mapIndex, string mapItemDefinitionId) =>
        _timers.GetRemainingTime(mapIndex, mapItemDefinitionId);

    /// <summary>
    /// Free during the lesson and for a model marked IsRestFree; otherwise the price follows the
    /// time that is left.
    /// </summary>
    public int GetPrizeCooldownSkipGemAmount(string mapIndex, string mapItemDefinitionId) =>
        _prizes.IsLesson || GetModel(mapIndex)?.Find(mapItemDefinitionId) is { IsRestFree: true }
            ? 0
            : GemSkipPrice.Of(_configurationManager, _configurationWrapper, "Furnace.Prize")
                .For(GetPrizeCooldownRemainingTime(mapIndex, mapItemDefinitionId));

    public bool IsGemEnoughToResetPrizeCooldown(string mapIndex, string mapItemDefinitionId) =>
        _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Gem) >= GetPrizeCooldownSkipGemAmount(mapIndex, mapItemDefinitionId);

    public bool ResetPrizeCooldownWithGem(MapItemDefinition mapItemDefinition, int price)
    {
        var (mapIndex, id) = (mapItemDefinition.MapIndex, mapItemDefinition.Id!);
        // Checked before the payment, so nobody pays for a rest that is already over.
        if (!IsPrizeTimerExist(mapIndex, id)) return false;
        var gems = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price);
        var reasonItem = GetFurnaceBuildingInfo(mapItemDefinition.ItemSubType).Id;
        if (!_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.FURNACE_PRIZE_COOLDOWN_GEM_SKIP, reasonItem)) return false;
        // The same path as a rest that ran out, so listeners need not tell the two apart.
        OnPrizeCooldownFinish(mapIndex, id);
        return true;
    }

    public bool IsPrizeRewardExplicitSubmitNeeded(ExchangeData reward) => reward.Type != ExchangeType.ResourceItem;

    public MapItemDefinition? GetFishingFurnaceMapItemDefinition() => FindAtHome("FurnaceBuilding_FishingCabin_1_1");
    public MapItemDefinition? FindOpenFishingCabin() =>
        GetFishingFurnaceMapItemDefinition() is { } cabin && _restorationManager.IsWhole(cabin)
            && GetPrizeCooldownRemainingTime(cabin.MapIndex, cabin.Id!) <= 0 // away from there a rest that is over keeps its timer
            ? cabin
            : null;
    public MapItemDefinition? GetNutFurnaceMapItemDefinition() => FindAtHome("FurnaceBuilding_NutFurnace_1_1");

    public override bool RemoveMapData(string mapIndex)
    {
        // The timers are not part of the saved models, so the base would leave them behind.
        _timers.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    /// <summary>
    /// Tells whether the building can still yield the goods, through its random rewards or through
    /// a prize. One that has reached its limit yields nothing more, and a prize with a probability
    /// of 0 doesn't count.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods)
    {
        if (building.ItemType != MapItemType.FurnaceBuilding || HasGivenAll(building)) return false;
        var info = _buildingInfoManager.GetFurnaceBuildingInfo(building.ItemSubType);
        return info.RandomRewards.HasGoods(goods)
            || info.Prizes.Exists(prize => prize.Probability > 0
                && _buildingInfoManager.GetFurnacePrizeInfo(prize.Type).BaseRewards.HasGoods(goods));
    }

    protected override Dictionary<string, WispFurnacesOfMapData> MapsIn(WispFurnacesByMapData record) => record.FurnacesOfMapDict;
    protected override MapFurnacesModel Read(string mapIndex, WispFurnacesOfMapData saved) => new(mapIndex, saved);
    protected override WispFurnacesOfMapData? Write(MapFurnacesModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override IEnumerator InitializeManager()
    {
        // FollowContent works on the loaded models, so it has to come after LoadData. The cooldown
        // flag is read before the listeners are added, since BindTimers needs it for its rests.
        LoadData();
        FollowContent();
        _furnaceOverrideCooldown = _remoteConfig.GetBool("furnace_override_cooldown", false);
        _timers.Finished = OnPrizeCooldownFinish;
        Listen<MainSceneVisibleSignal>(BindTimers);
        // Timers are let go when the player sets out for another map and bound again once the
        // change is complete.
        Listen<ExpeditionChangeStartedSignal>(_timers.Unbind);
        Listen<ExpeditionChangedSignal>(BindTimers);
        SetManagerReady();
        DeleteFurnaceTimersLockedByLevel();
        Listen<NotificationQueueStartSignal>(TrySetNotificationsOnExit);
        yield break;
    }

    /// <summary>
    /// Adds up progress and the worth of all ingredients. With 20 in the furnace, three pieces
    /// worth 10 and two worth 25 make 20 + 30 + 50 = 100, which is just enough for a target of 100.
    /// </summary>
    private bool IsEnough(MapItemDefinition furnace, FurnacePrizeInfo prize, Func<int, int> amountOf) =>
        (GetFurnaceModel(furnace)?.Progress ?? 0)
        + GetIngredients(furnace).Sum(food => amountOf(food.Type) * food.ProgressAmount) >= prize.TargetProgress;

    /// <summary>The furnace takes up the next prize at once, so nobody can win this one twice.</summary>
    private void GivePrize(MapItemDefinition furnace, FurnaceModel model, FurnacePrizeInfo prize)
    {
        // The free rest is settled here because NotifyQuestFromPrizeRewards below may end the
        // quest it depends on.
        var (info, isRestFree) = (GetFurnaceBuildingInfo(furnace.ItemSubType), IsNextRestFree(furnace));
        var rewards = _prizes.GeneratePrizeRewards(prize, info);
        var promises = _prizes.StartPrizeRewardsTransactions(rewards, prize.Id);
        _prizes.NotifyQuestFromPrizeRewards(furnace, rewards);

        var cooldown = RestAfter(prize, info);
        _timers.Start(furnace.MapIndex, furnace.Id!, cooldown);
        var next = GenerateFurnaceModel(furnace, _prizes.Draw, isRestFree);
        // The new model knows nothing of earlier prizes, so the count is handed on; HasGivenAll
        // relies on it.
        next.ProductCounter = model.ProductCounter + 1;
        ResetFurnaceModelOfMapItem(furnace, next);
        Save();
        // Comes after the models are swapped, so the reminder depends on whether the player can
        // win the next prize, not the one just given.
        TrySetNotification(furnace, cooldown);
        // Fired last, so listeners that refresh already find the timer running and the next prize
        // in place.
        _signalBus.Fire(new FurnacePrizeProgressionCompletedSignal(promises, prize.Type, furnace.Id!));
    }

    /// <summary>The lesson of the fishing cabin promises it. To be asked before the prize ends its quest.</summary>
    private bool IsNextRestFree(MapItemDefinition furnace) =>
        _prizes.IsLesson || (_prizes.IsLessonOpen && furnace.Id == GetFishingFurnaceMapItemDefinition()?.Id);

    /// <summary>
    /// A cooldown of 3600 with a factor of 2 gives 7200 while the override is on, and 3600
    /// otherwise.
    /// </summary>
    private int RestAfter(FurnacePrizeInfo prize, FurnaceBuildingInfo info) =>
        prize.Cooldown * (_furnaceOverrideCooldown ? info.OverrideCooldownFactor : 1);

    private void BindTimers()
    {
        // Without a map index from Bind there is nothing to adjust.
        if (_timers.Bind() is not { } mapIndex) return;
        foreach (var furnace in GetModel(mapIndex)?.ModelDataById.Values.ToList() ?? [])
        {
            if (!_buildingInfoManager.IsFurnaceBuilding(furnace.FurnaceBuildingType)) continue;
            var info = GetFurnaceBuildingInfo(furnace.FurnaceBuildingType);
            var rests = info.Prizes.Select(prize => RestAfter(_buildingInfoManager.GetFurnacePrizeInfo(prize.Type), info));
            // The model already holds the next prize and not the one that caused this rest, so the
            // longest rest among the building's prizes serves as the bound: 600 and 1800 give
            // 1800. A building without prizes gets int.MaxValue, which in effect sets no bound.
            _timers.Shorten(mapIndex, furnace.MapItemDefinitionId, rests.DefaultIfEmpty(int.MaxValue).Max());
        }
    }

    /// <summary>
    /// The caller picks how the prize is drawn: DrawFirst for a furnace without a model, Draw for
    /// those that follow.
    /// </summary>
    private FurnaceModel GenerateFurnaceModel(MapItemDefinition furnace, Func<FurnaceBuildingInfo, string> draw, bool isRestFree = false) =>
        new(furnace.Id!, furnace.Rect.Position, furnace.ItemSubType,
            draw(GetFurnaceBuildingInfo(furnace.ItemSubType)))
        { IsRestFree = isRestFree };

    private void ResetFurnaceModelOfMapItem(MapItemDefinition furnace, FurnaceModel model) =>
        GetOrCreateMapModel(furnace.MapIndex).ModelDataById[furnace.Id!] = model;

    private void OnPrizeCooldownFinish(string mapIndex, string id)
    {
        // The timer has to go before the signal, because the furnace on the map answers it by
        // asking whether a timer still exists.
        DeletePrizeTimer(mapIndex, id);
        _signalBus.Fire(new FurnacePrizeCooldownFinishedSignal(id));
    }

    /// <summary>
    /// A prize may be gone by now, or ask for less. What is in the furnace still counts, but the last piece is put in by the player.
    /// </summary>
    private void FollowContent()
    {
        foreach (var furnace in Models.Values.SelectMany(map => map.ModelDataById.Values)
            .Where(furnace => _buildingInfoManager.IsFurnaceBuilding(furnace.FurnaceBuildingType)))
        {
            // Must come before the target is looked up, which needs a prize that content still
            // knows.
            if (!_prizes.IsKnown(furnace.PrizeType))
                furnace.PrizeType = _prizes.Draw(GetFurnaceBuildingInfo(furnace.FurnaceBuildingType));
            var target = _buildingInfoManager.GetFurnacePrizeInfo(furnace.PrizeType).TargetProgress;
            // With a target of 100, a saved 120 becomes 99, while a saved 40 stays.
            furnace.Progress = Math.Min(furnace.Progress, target - 1);
        }
    }

    private void DeletePrizeTimer(string mapIndex, string id)
    {
        _timers.Delete(mapIndex, id);
        // Reminders go by building type while timers go by id, so the model is needed to get from
        // one to the other.
        if (GetModel(mapIndex)?.Find(id) is { } model) _reminder.TryResetFurnaceNotifications(model.FurnaceBuildingType);
    }

    /// <summary>
    /// If content now asks for a higher level than the player has, a furnace loses its rest but
    /// keeps its model and progress.
    /// </summary>
    private void DeleteFurnaceTimersLockedByLevel()
    {
        foreach (var (mapIndex, furnaces) in Models)
        {
            foreach (var furnace in furnaces.ModelDataById.Values.Where(IsLocked))
            {
                LogManager.LogAction(
                    LogConstants.BUILDING_LVL_CHANGE_PAYOUT, 0,
                    new Dictionary<string, object?> { ["mapItemDefinition"] = furnace.MapItemDefinitionId });
                DeletePrizeTimer(mapIndex, furnace.MapItemDefinitionId);
            }
        }
    }

    /// <summary>
    /// The type is checked first, since a saved furnace may be of a type that content no longer
    /// lists. An unlock level of 10 locks it for a player at 9, but not at 10.
    /// </summary>
    private bool IsLocked(FurnaceModel furnace) => _buildingInfoManager.IsFurnaceBuilding(furnace.FurnaceBuildingType)
        && GetFurnaceBuildingInfo(furnace.FurnaceBuildingType).UnlockLevel > _levelManager.GetLevel();

    /// <summary>
    /// Looks at the resting furnaces of the home map again, because the player's stock may have
    /// changed since the rest began. On another map it does nothing.
    /// </summary>
    private void TrySetNotificationsOnExit()
    {
        if (!_mapLoadManager.IsActiveMapBase()) return;
        foreach (var id in GetModel(MapTypeHelper.BaseMapIndex)?.ModelDataById.Keys.ToList() ?? [])
            if (IsPrizeTimerExist(MapTypeHelper.BaseMapIndex, id) && FindAtHome(id) is { } furnace)
                TrySetNotification(furnace, (int)GetPrizeCooldownRemainingTime(MapTypeHelper.BaseMapIndex, id));
    }

    /// <summary>There is no use in calling a player who can't fill it.</summary>
    private void TrySetNotification(MapItemDefinition furnace, int seconds)
    {
        // Comes before the check, so it also runs when the furnace can't be filled and no new
        // reminder follows.
        _reminder.TryResetFurnaceNotifications(furnace.ItemSubType);
        if (IsFullyRefillable(furnace)) _reminder.Schedule(furnace.ItemSubType, seconds);
    }

    private MapItemDefinition? FindAtHome(string id) => _mapPlacementDataManager.FindMapItem(MapTypeHelper.BaseMapIndex, id);
}
