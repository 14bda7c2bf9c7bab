/*
 * Does the part of animal keeping that touches the player's goods: it takes price and feed, gives
 * product and farewell gifts, and reports progress to tasks. It changes no slot;
 * MainAnimalBuildingManager checks the state first, calls in here, and moves the slot on if the
 * call succeeds. Pay, Feed and GiveProduct tell by their result whether the exchange went through,
 * and the caller must stop if it didn't. Reports are separate calls, made once the slot has its
 * new state.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>What animals cost, eat and give, and who hears of it.</summary>
internal sealed class AnimalWork
{
    private static readonly ExchangeSource Collecting = new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.COLLECT_PRODUCT);

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly Harvests _harvests = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly TouchSounds _touchSounds = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    /// <summary>Before anything makes it longer or shorter.</summary>
    public int SecondsOf(AnimalRecipe recipe) =>
        recipe.FirstTimeQuestIds.TrueForAll(_storyQuestManager.IsFinished) ? recipe.TimeInSeconds : recipe.FirstTimeInSeconds;

    /// <summary>Takes the price of an animal. None if the player can't pay it.</summary>
    public ExchangeData? Pay(AnimalBuildingInfo info, AnimalRecipe recipe)
    {
        // Requirement holds the price as a positive amount, so it is negated to be taken. The same
        // negative amount is returned as what was paid.
        var price = recipe.Requirement.Negative();
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.ANIMAL_BUY_NEW_ANIMAL, info.Id)) return null;
        LogManager.LogAction(LogConstants.ANIMAL_BUY_NEW_ANIMAL, info.Id);
        return price;
    }

    public void ReportPurchase(AnimalRecipe recipe) => Report(TaskType.BuyAnimal, TaskParameterConstants.ANIMAL_TYPE, recipe.AnimalType);

    /// <summary>
    /// Takes one piece of the ingredient, whatever the recipe yields. Log, flight and sound come
    /// after the exchange, so a player without feed sees and hears nothing from here.
    /// </summary>
    public bool Feed(AnimalRecipe recipe, Vector3 place)
    {
        var feed = new ExchangeData(ExchangeType.ResourceItem, recipe.Ingredient, -1);
        if (!_exchangeManagerWrapper.ProcessAtomic(feed, LogConstants.ANIMAL_STARTED, recipe.Product)) return false;
        LogManager.LogAction(LogConstants.ANIMAL_STARTED, recipe.Product);
        _flights.Spend<UseTween>(feed, place);
        _touchSounds.Play(TouchSounds.Feeding);
        return true;
    }

    public void ReportFeeding(AnimalRecipe recipe) => Report(
        TaskType.FeedAnimal, TaskParameterConstants.RESOURCE_ITEM_TYPE, recipe.Ingredient.ToString(CultureInfo.InvariantCulture));

    /// <summary>Product, experience and finds, all in this call. False, and the player knows why, if there is no room.</summary>
    public bool GiveProduct(AnimalRecipe recipe, int experience, Vector3 place) =>
        _harvests.TryGive(ProductOf(recipe), experience, Collecting, LogConstants.ANIMAL_PRODUCT_CLAIMED, place, recipe.RewardPackId);

    public void PlayReady() => _soundManager.PlaySoundOnceAFrame("animalReady");

    /// <summary>What an animal leaves behind.</summary>
    public void GiveFarewell(AnimalRecipe recipe, Vector3 place)
    {
        LogManager.LogAction(LogConstants.ANIMAL_DEPLETED_CLAIMED, 0);
        // Gifts are filtered before the exchange, and the same filtered list feeds the flight, so
        // that what flies matches what is handed over.
        var gifts = _rewardPackManager.FilterCappedResources(recipe.ExpirationRewards).WithoutNothing();
        _exchangeManagerWrapper.HandleConditionalExchange(gifts, LogConstants.ANIMAL_DEPLETED_CLAIMED, forceProcess: true);
        _flights.Gain(gifts, place);
    }

    /// <summary>What the player gets back for an animal whose house is closed.</summary>
    public static IEnumerable<ExchangeData> WorthOf(AnimalSlotModel slot, AnimalRecipe? recipe)
    {
        // Nothing is owed for an empty place, for an animal that has given all it had, or for one
        // without a recipe.
        if (recipe == null || slot.State is AnimalState.Empty or AnimalState.Depleted) yield break;
        yield return recipe.Requirement.Clone();
        // An animal that was fed also brings one round of its product, finished or not. If it cost
        // 50 coins and yields 1 egg, Waiting gives 50 coins, while Producing and ReadyToClaim give
        // 50 coins and 1 egg.
        if (slot.State != AnimalState.Waiting) yield return ProductOf(recipe);
    }

    private static ExchangeData ProductOf(AnimalRecipe recipe) => new(ExchangeType.ResourceItem, recipe.Product, recipe.ProductAmount);

    /// <summary>
    /// Each call counts as one step, added to the progress so far; key and value say which animal
    /// or feed it was.
    /// </summary>
    private void Report(TaskType task, string key, string value) =>
        _taskNotifyService.NotifyProgress(task, KeyValueParameters.Of((key, value)), 1, QuestNotifyStrategy.Adding);
}
