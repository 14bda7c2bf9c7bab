using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>A recipe from its beginning until its goods are fetched, or until it is called off.</summary>
internal sealed class ProductionWork
{
    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly ProductionTimers _timers = null!;
    [Inject] private readonly ProductionRecipes _recipes = null!;
    [Inject] private readonly ProductionReports _reports = null!;
    [Inject] private readonly ProductionSettings _settings = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public int GetExtraSlotCount(MapItemDefinition building) => (int)_buffManager.GetBuff(building, BuffType.ExtraSlot);

    /// <summary>False, and nothing has changed, if the player can't pay or no place is free.</summary>
    public bool StartProductionInternal(MapItemDefinition building, ProductionRecipe recipe)
    {
        if (_workshops.Find(building) is not { } model || model.FindEmptySlot() is not { } slot || !PayIngredients(building, recipe))
            return false;
        SetTimerOfProduction(building, model, slot, recipe);
        _unlockManager.SetMapItemUnlocked(building);
        _workshops.Save();
        _reports.Started(building, recipe, slot);
        return true;
    }

    /// <summary>Its time is up.</summary>
    public void Complete(MapItemDefinition building, ProductionModel model, ProductionSlotModel slot)
    {
        slot.State = ProductionSlotState.Complete;
        _workshops.Save();
        _reports.Completed(building, model, slot);
    }

    public int GetSlotCompletionGemCost(MapItemDefinition building, ProductionSlotModel slot)
    {
        if (_tutorialManager.FindOpenLesson<IProductionLesson>()?.Product == slot.ResourceItemType) return 0;
        return _timers.Clock.GemPrice(building, slot.Id, _settings.CompleteWithGemCoefficient);
    }

    /// <summary>False if there was nothing to finish, or too few gems.</summary>
    public bool CompleteWithGem(MapItemDefinition building, ProductionSlotModel slot, int? agreedPrice)
    {
        // The player may have agreed to a price that time has made needless.
        if (slot.State != ProductionSlotState.Producing || _workshops.Find(building) is not { } model) return false;
        if (!PayGems(agreedPrice ?? GetSlotCompletionGemCost(building, slot), slot.ResourceItemType)) return false;
        MoveUpAfter(building, model, () =>
        {
            _timers.Delete(model, slot);
            Complete(building, model, slot);
        });
        return true;
    }

    /// <summary>The goods and what the player learned, or nothing.</summary>
    public bool Claim(MapItemDefinition building, ProductionModel model, ProductionSlotModel slot)
    {
        var goods = _resourceItemManager.GetResourceItemRewardConvertInfo(slot.ResourceItemType)?.Rewards
            ?? [new ExchangeData(ExchangeType.ResourceItem, slot.ResourceItemType, slot.ProductAmount)];
        List<ExchangeData> all = [.. goods.CloneExchangeList(), .. ExperienceFor(model, slot)];
        if (!_exchangeManagerWrapper.ProcessAtomic(all, LogConstants.PRODUCTION_CLAIMED, slot.ResourceItemType)) return false;
        var claimed = slot.Clone();
        model.Empty(slot);
        _workshops.Save();
        _reports.Claimed(building, claimed, goods, all);
        return true;
    }

    /// <summary>The player gets back what they paid, and those that wait behind it move up.</summary>
    public void Cancel(MapItemDefinition building, ProductionSlotModel slot)
    {
        if (slot.State != ProductionSlotState.Producing || _workshops.Find(building) is not { } model) return;
        if (_recipes.GetProductionRecipe(model, slot) is not { } recipe) return;
        if (!_exchangeManagerWrapper.ProcessAtomic(_recipes.GetPaidIngredients(recipe, slot), LogConstants.PRODUCTION_CANCEL)) return;
        LogManager.LogAction(LogConstants.PRODUCTION_CANCEL, slot.ResourceItemType);
        MoveUpAfter(building, model, () =>
        {
            _timers.Delete(model, slot);
            model.IncreaseProductionCount(slot.ResourceItemType, -slot.ProductAmount);
            model.Empty(slot);
            _workshops.Save();
        });
    }

    /// <summary>
    /// Those that wait are planned anew; those at work keep their end. None is done later for it, though it may take longer by now, as
    /// after the end of a season's pass. Whoever shows the plan is told in any case.
    /// </summary>
    /// <param name="building">The workshop.</param>
    /// <param name="model">The same.</param>
    /// <param name="atWork">How many of those begun first are being made.</param>
    public void UpdateProductionTimers(MapItemDefinition building, ProductionModel model, int atWork)
    {
        var producing = model.SlotsOf(ProductionSlotState.Producing).FindAll(slot => !IsDone(model, slot));
        atWork = Math.Min(atWork, producing.Count);
        var waiting = producing[atWork..];
        var ends = ProductionSchedule.EndsOf(
            EndsOf(model, producing[..atWork]), waiting.ConvertAll(slot => SecondsOf(building, model, slot)), LinesOf(building));
        foreach (var (slot, end) in waiting.Zip(ends))
            if (!_timers.IsRunning(model, slot) || end < _timers.GetRemainingTime(model, slot)) _timers.Start(model, slot, end);
        _signalBus.Fire(new ProductionTimersUpdatedSignal(building, model));
    }

    /// <summary>No recipe may wait for a timer that got lost.</summary>
    public void RestoreTimers(MapItemDefinition building, ProductionModel model)
    {
        var producing = model.SlotsOf(ProductionSlotState.Producing);
        var firstLost = producing.FindIndex(slot => !_timers.IsRunning(model, slot));
        if (firstLost >= 0) UpdateProductionTimers(building, model, firstLost);
    }

    public int LinesOf(MapItemDefinition building) => GetExtraSlotCount(building) + 1;

    /// <summary>Without its wait for those before it.</summary>
    public int SecondsOf(MapItemDefinition building, ProductionModel model, ProductionSlotModel slot) =>
        _recipes.GetProductionRecipe(model, slot) is { } recipe ? _recipes.GetRecipeTime(building, recipe) : 0;

    /// <summary>The recipe takes the place and counts towards its limit. It begins once a line is free for it.</summary>
    private void SetTimerOfProduction(MapItemDefinition building, ProductionModel model, ProductionSlotModel slot, ProductionRecipe recipe)
    {
        var amount = _recipes.GetProductAmount(building, recipe);
        var wait = ProductionSchedule.GetRemainingTimeOfNextProduction(
            EndsOf(model, model.SlotsOf(ProductionSlotState.Producing)), LinesOf(building));
        slot.Begin(recipe.Product, amount, Math.Max(0, model.Slots.Max(other => other.ProducingStartOrder)) + 1, recipe.IsUpgradedRecipe);
        model.IncreaseProductionCount(recipe.Product, amount);
        _timers.Start(model, slot, wait + _recipes.GetRecipeTime(building, recipe));
    }

    /// <summary>Its time is up, but the player is on another island: it is noted when they come back.</summary>
    private bool IsDone(ProductionModel model, ProductionSlotModel slot) =>
        _timers.IsRunning(model, slot) && _timers.GetRemainingTime(model, slot) <= 0;

    private void MoveUpAfter(MapItemDefinition building, ProductionModel model, Action change)
    {
        var atWork = model.SlotsAtWork(GetExtraSlotCount(building));
        change();
        UpdateProductionTimers(building, model, atWork.Count(slot => slot.State == ProductionSlotState.Producing));
    }

    private List<float> EndsOf(ProductionModel model, List<ProductionSlotModel> producing) =>
        producing.ConvertAll(slot => _timers.GetRemainingTime(model, slot));

    private bool PayIngredients(MapItemDefinition building, ProductionRecipe recipe) => _exchangeManagerWrapper.ProcessAtomic(
        _recipes.GetIngredientsOfRecipe(building, recipe)
            .ConvertAll(ingredient => ingredient.Negative()),
        LogConstants.PRODUCTION_STARTED, recipe.Product);

    private bool PayGems(int price, int product)
    {
        if (price == 0) return true;
        if (_gemPurse.Ask(price, BankPopupShowSource.ProductionComplete) is not { } gems
            || !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.PRODUCTION_COMPLETED_WITH_GEMS, product)) return false;
        LogManager.LogAction(LogConstants.PRODUCTION_COMPLETED_WITH_GEMS, product);
        return true;
    }

    private IEnumerable<ExchangeData> ExperienceFor(ProductionModel model, ProductionSlotModel slot) =>
        _recipes.GetProductionRecipe(model, slot) is { } recipe
            ? [new ExchangeData(ExchangeType.Score, ScoreType.Experience, _timers.Clock.ExperienceFor(_recipes.DefaultRecipeTime(recipe)))]
            : [];
}
