/*
 * Works towards a wanted stock of goods or coins one step at a time: a call of Provide picks up,
 * starts or clears something and returns, and the caller asks again until there is enough. It
 * tries the sources in turn, and those that need ingredients call Provide again, one level deeper.
 * Coins come from Earn, which is set from outside. Through Surroundings it tells others what it
 * found out: IsWaiting is raised, never lowered, where something is under way, and Reserved names
 * goods that MakeRoom sells last.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Gets goods, wherever they come from: sows, feeds, waters, makes, digs and gathers, and fetches what is done.</summary>
public sealed class Household(PlayerHands game, Surroundings around, ClearingByHand clearing)
{
    /// <summary>
    /// Ingredients of ingredients are asked for with a depth one higher; 0 to 6 are looked at, 7
    /// gives up. This keeps ingredients that lead back to one another from going round forever.
    /// </summary>
    private const int Deepest = 6;
    /// <summary>
    /// A flat guess for trees and things to clear, as Effort doesn't look at what stands in the
    /// way.
    /// </summary>
    private const int GatheringSeconds = 15;
    /// <summary>
    /// Stock sows a crop only while fewer than this are in store.
    /// </summary>
    private const int Reserve = 3;
    /// <summary>
    /// Crops that take no longer than this aren't stocked, as they can be sown when somebody asks.
    /// </summary>
    private const int QuickSeconds = 60;
    /// <summary>
    /// Must be exceeded before Stock buys a bed; the purchase itself may take the coins below it.
    /// </summary>
    private const int Savings = 400;
    private const double AskingSeconds = 60;

    /// <summary>
    /// By goods, the real time at which Gather last called up the hint for them.
    /// </summary>
    private readonly Dictionary<int, double> _lastAsked = [];
    /// <summary>
    /// True while Earn runs, so that a request for coins from within it is turned down.
    /// </summary>
    private bool _isEarning;

    /// <summary>Who earns coins, when something costs some.</summary>
    public Func<ValueTask<bool>> Earn { get; set; } = () => ValueTask.FromResult(false);

    /// <summary>Does one thing for it. False: there is enough of it, or nothing can be done just now.</summary>
    public async ValueTask<bool> Provide(ExchangeData price, int depth = 0) => !around.Holds(price) && price.Type switch
    {
        ExchangeType.ResourceItem => await Provide(price.SubType, price.Value, depth),
        ExchangeType.Score when price.SubType == ScoreType.Coin => await TryEarn(),
        _ => false,
    };

    public async ValueTask<bool> Provide(int goods, int amount, int depth = 0)
    {
        // The amount is the stock to reach, not what to add: wanting 5 with 3 in store leaves 2.
        var missing = amount - game.Count(goods);
        if (missing <= 0 || depth > Deepest) return false;
        // What is ready comes first, and the first source that does something ends the call. Only
        // those that ask for ingredients in turn get the depth, because they come back here
        // through Provide.
        return await Fetch(goods) || await Grow(goods, missing) || await Make(goods, missing, depth) || await Feed(goods, depth)
            || await Water(goods, depth) || await Draw(goods) || await Dig(goods) || await Gather(goods);
    }

    /// <summary>Buys one more, where the posts allow it.</summary>
    public async ValueTask<bool> LayBed(Predicate<FarmPostInfo> wanted)
    {
        var places = game.Get<FarmPlacement>();
        // The first post with room for one more settles the matter: either the bed is bought or
        // coins are earned for it, and later posts aren't tried.
        foreach (var post in Infos.GetFarmPostInfoCollection().FarmPostInfos.FindAll(wanted))
            if (around.Standing(MapItemType.FarmPost, post.Type).Any(IsOpen) && places.MayHaveMore(post)
                && places.FindPlace(post) is { } cell)
                return (places.Buy(post, cell) && await game.Worked())
                    || await Provide(new ExchangeData(ExchangeType.Score, ScoreType.Coin, places.PriceOf(post)));
        return false;

        bool IsOpen(MapItem post) => around.CanReach(post) && game.Get<MetaManager>().IsMapItemQuestVisibilitySatisfied(post.Definition);
    }

    /// <summary>
    /// Buys beds with what it has saved, and sows what grows slowly and there is little of, for those who will ask for it. Once half of the
    /// beds are busy, the others stay free for what is wanted at once.
    /// </summary>
    public async ValueTask<bool> Stock() => around.IsHome && ((around.Coins > Savings && await LayBed(_ => true)) || await (
        from info in Infos.GetFarmBuildingInfoCollection().FarmBuildings
        where Beds(info.Type).Count(bed => Farms.GetFarmModel(bed.Definition).State == FarmState.Producing) < Beds(info.Type).Count() / 2
        from recipe in info.Recipes
        let missing = Reserve - game.Count(recipe.Product)
        where missing > 0 && recipe.TimeInSeconds > QuickSeconds && IsKnown(recipe) && Farms.IsRecipeReady(recipe)
        orderby missing descending
        select (recipe.Product, missing)).TryAny(async crop => await Fetch(crop.Product) || await Grow(crop.Product, crop.missing)));

    /// <summary>
    /// Sells half of what there is most of when the storage is full, as nothing more could be fetched. What is needed goes last.
    /// </summary>
    public async ValueTask<bool> MakeRoom()
    {
        var (storage, bound, sale) =
            (game.Get<IInventoryCapacityController>(), game.Get<IInventoryCapacityBoundChecker>(), game.Get<GoodsSale>());
        if (!storage.IsFull) return false;
        // Goods that don't count towards the storage limit are left out, since selling them would
        // make no room. False sorts before true, so a reserved kind is picked only if no other can
        // be sold, even when there is far more of it.
        var goods = game.Get<ResourceItemManager>().GetAllResourceItemInfos()
            .Where(info =>
                info.IsSellable && game.Count(info.Type) > 0 && bound.IsCapacityBoundExchange(ExchangeType.ResourceItem, info.Type))
            .OrderBy(info => around.Reserved.Contains(info.Type)).ThenByDescending(info => game.Count(info.Type)).FirstOrDefault();
        // Half is rounded up: 5 leaves 2, and a single piece is sold as well, since 1 / 2 alone
        // would give 0.
        if (goods == null || sale.Sell(goods, (game.Count(goods.Type) + 1) / 2) is not { } coins) return false;
        coins.Keep();
        return await game.Worked();
    }

    /// <summary>Seconds until there is one more, as a player would guess; none if nobody could have it yet.</summary>
    public float? Effort(int goods, int depth = 0)
    {
        if (depth > Deepest) return null;
        // Only ingredients may come from stock at no cost; at depth 0 the question is how long one
        // more takes.
        if (depth > 0 && game.Count(goods) > 0) return 0;
        // The first source that fits gives the answer, in the order of beds, workshops, animals,
        // trees and clearing, even if a later one were quicker.
        if (Infos.GetFarmBuildingInfoCollection().FarmBuildings.Where(info => Beds(info.Type).Any()).SelectMany(info => info.Recipes)
            .FirstOrDefault(Makes) is { } crop)
            return crop.TimeInSeconds;
        if (Infos.GetProductionBuildingInfoCollection().ProductionBuildings.Where(info =>
            around.Working(MapItemType.ProductionBuilding, info.Type).Any())
            .SelectMany(info => info.Recipes).FirstOrDefault(Makes) is { } recipe)
        {
            // Each ingredient is counted once, whatever amount the recipe wants: 120 seconds of
            // work with one ingredient in store and another that grows in 60 make 180.
            var efforts = recipe.Ingredients.ConvertAll(ingredient => Effort(ingredient.SubType, depth + 1));
            // Sum passes over null, so an ingredient that nobody can get has to be caught first.
            return efforts.Contains(null) ? null : recipe.TimeInSeconds + efforts.Sum();
        }

        if (Infos.GetAnimalBuildingInfoCollection().AnimalBuildings.Where(info =>
            around.Working(MapItemType.AnimalBuilding, info.Type).Any())
            .SelectMany(info => info.Recipes).FirstOrDefault(recipe => recipe.Product == goods) is { } animal)
            return animal.TimeInSeconds + Effort(animal.Ingredient, depth + 1);
        if (TreesThatGive(goods).Any()) return GatheringSeconds;
        return clearing.CanFind(item => Yields(item, goods)) ? GatheringSeconds : null;

        bool Makes(RecipeBase recipe) => recipe.Product == goods && IsKnown(recipe);
    }

    /// <summary>Sows as many empty beds as it takes, or earns coins for that. False: there is none, or it can do neither.</summary>
    public async ValueTask<bool> Sow(int goods, int amount)
    {
        foreach (var info in Infos.GetFarmBuildingInfoCollection().FarmBuildings)
        {
            // Sows in one kind of bed per call: the first with a known recipe for the goods that
            // has an empty bed.
            if (info.Recipes.Find(recipe => recipe.Product == goods && IsKnown(recipe)) is not { } recipe) continue;
            var sown = 0;
            foreach (var bed in Beds(info.Type))
            {
                // Ripe beds are emptied first, whatever they bear, so that the next line can find
                // them free. While the storage is full they stay as they are.
                if (HasRoom && Farms.GetFarmModel(bed.Definition).State == FarmState.Complete) Farms.ClaimCompletedFarm(bed.Definition);
                if (sown == amount || Farms.GetFarmModel(bed.Definition).State != FarmState.Empty) continue;
                // The next bed can't be sown: what has been sown so far counts as success, and
                // only with none sown does it go and earn.
                if (!Farms.IsRecipeReady(recipe)) return sown > 0 ? await game.Worked() : await TryEarn();
                Farms.StartFarm(bed.Definition, recipe);
                sown++;
            }

            // There are beds of this kind but none was free, so time will help.
            around.IsWaiting |= sown == 0 && Beds(info.Type).Any();
            if (sown > 0) return await game.Worked();
        }

        return false;
    }

    /// <summary>
    /// The task names the feed, while Feed looks for animals by what they give, hence the detour
    /// over the recipes.
    /// </summary>
    public async ValueTask<bool> FeedAny(int feed) =>
        await Infos.GetAnimalBuildingInfoCollection().AnimalBuildings.SelectMany(info => info.Recipes)
            .Where(animal => animal.Ingredient == feed).TryAny(animal => Feed(animal.Product, 0));

    public async ValueTask<bool> Buy(string animal)
    {
        foreach (var (house, recipe) in Animals(recipe => recipe.AnimalType == animal))
        {
            // Asks for the price at the first house that sells this animal and stops there; the
            // next house is tried only if the purchase itself fails.
            if (!Stables.CanPurchaseAnimal(house, recipe)) return await Provide(recipe.Requirement);
            if (Stables.TryPurchaseAnimal(house, recipe) != null) return await game.Worked();
        }

        return false;
    }

    /// <summary>Takes what wells and others give now and then.</summary>
    public async ValueTask<bool> Visit(IReadOnlyList<string> givers) =>
        await DrawFrom(giver => givers.Contains(giver.Definition.ItemSubType));

    public async ValueTask<bool> VisitAny() => await DrawFrom(_ => true);

    private IBuildingInfoManager Infos => game.Get<IBuildingInfoManager>();
    private IFarmManager Farms => game.Get<IFarmManager>();
    private IAnimalBuildingManager Stables => game.Get<IAnimalBuildingManager>();
    private IProductionManager Workshops => game.Get<IProductionManager>();
    private ITreeFarmManager Trees => game.Get<ITreeFarmManager>();

    /// <summary>Whoever fetches anything without it is offered a larger storage each time, in a window that covers the island.</summary>
    private bool HasRoom => !game.Get<IInventoryCapacityController>().IsFull;

    private bool IsKnown(RecipeBase recipe) =>
        game.Get<LevelManager>().GetLevel() >= recipe.UnlockLevel && game.Get<RecipeQuests>().AreDone(recipe);

    private IEnumerable<MapItem> Beds(string type) => around.Standing(MapItemType.FarmBuilding, type);

    private IEnumerable<MapItem> BedsWith(int goods, FarmState state) => around.Standing(MapItemType.FarmBuilding)
        .Where(bed => Farms.GetFarmModel(bed.Definition) is var model && model.State == state && model.ResourceItemType == goods);

    /// <summary>They are sold at any level: theirs only keeps customers from asking early.</summary>
    private IEnumerable<(MapItem House, AnimalRecipe Animal)> Animals(Predicate<AnimalRecipe> wanted) =>
        from house in around.Working(MapItemType.AnimalBuilding)
        let animal = Infos.GetAnimalBuildingInfo(house.Definition.ItemSubType).Recipes.Find(wanted)
        where animal != null
        select (house, animal);

    /// <summary>
    /// An empty bed comes up once for each tree that fits; a planted one only with the tree it
    /// bears.
    /// </summary>
    private IEnumerable<(MapItem Bed, RanchItemInfo Tree)> TreesThatGive(int goods) =>
        from bed in around.Standing(MapItemType.TreeFarmBed)
        from subType in Infos.GetTreeFarmBedInfo(bed.Definition.ItemSubType).RanchItemSubTypes
        let tree = game.Get<RanchItemManager>().GetRanchItemInfo(subType)
        where tree?.Product == goods && game.Get<LevelManager>().GetLevel() >= tree.UnlockLevel
        let planted = Trees.GetTreeFarmModel(bed.Definition)
        where planted.State == TreeFarmState.Empty || planted.RanchItemSubType == tree.SubType // an apple tree never gives plums
        select (bed, tree);

    /// <summary>It waits somewhere and only needs to be taken.</summary>
    private async ValueTask<bool> Fetch(int goods)
    {
        // A full storage only blocks goods that count towards it; others can be fetched all the
        // same.
        if (!HasRoom && game.Get<IInventoryCapacityBoundChecker>().IsCapacityBoundExchange(ExchangeType.ResourceItem, goods)) return false;
        // Success is measured by the stock, since the claims below may fail or, at the mines,
        // bring other goods.
        var before = game.Count(goods);
        foreach (var bed in BedsWith(goods, FarmState.Complete)) Farms.ClaimCompletedFarm(bed.Definition);
        foreach (var (house, _) in Animals(recipe => recipe.Product == goods))
            foreach (var slot in Stables.GetSlotModels(house.Definition).Where(slot => slot.State == AnimalState.ReadyToClaim).ToList())
                Stables.ClaimProduction(house.Definition, slot);
        foreach (var workshop in around.Working(MapItemType.ProductionBuilding))
            if (Workshops.GetProductionModel(workshop.Definition)?.SlotsOf(ProductionSlotState.Complete)
                .Find(slot => slot.ResourceItemType == goods) is { } done)
                Workshops.TryClaimClaimableSlot(workshop.Definition, done.Id);
        foreach (var (bed, _) in TreesThatGive(goods))
            if (Trees.GetTreeFarmModel(bed.Definition).State == TreeFarmState.ReadyToClaim) Trees.ClaimProduction(bed.Definition);
        // A mine's finds are claimed together, so it is emptied without a look at what they are.
        foreach (var mine in around.Working(MapItemType.MineBuilding))
            if (game.Get<IMineManager>().GetMineModel(mine.Definition)?.WaitingClaimsRewards.Count > 0)
                game.Get<IMineManager>().TryClaimAllRewards(mine, out _, _ => { });
        return game.Count(goods) > before && await game.Worked();
    }

    private async ValueTask<bool> Grow(int goods, int missing)
    {
        // Each bed under way counts as one piece: with 5 missing and 2 growing, it sows 3.
        var growing = BedsWith(goods, FarmState.Producing).Count();
        around.IsWaiting |= growing > 0;
        return growing < missing && await Sow(goods, missing - growing);
    }

    private async ValueTask<bool> Make(int goods, int missing, int depth)
    {
        foreach (var workshop in around.Working(MapItemType.ProductionBuilding))
        {
            if (Infos.GetProductionBuildingInfo(workshop.Definition.ItemSubType).Recipes.Find(recipe => recipe.Product == goods
                && IsKnown(recipe)) is not { } recipe) continue;
            Workshops.InitializeProductionModel(workshop.Definition);
            var underway = Workshops.GetSlots(workshop.Definition)
                .Where(slot => slot.State == ProductionSlotState.Producing && slot.ResourceItemType == goods)
                    .Sum(slot => slot.ProductAmount);
            around.IsWaiting |= underway > 0;
            if (underway >= missing) continue;
            // Marks the ingredients even if nothing can be started now, so that MakeRoom doesn't
            // sell them first.
            around.Reserved.UnionWith(recipe.Ingredients.Select(ingredient => ingredient.SubType));
            if (Workshops.FindEmptySlot(workshop.Definition) == null)
            {
                // Any finished slot will do, whatever is in it: the aim is a free place, not these
                // goods.
                if (HasRoom && Workshops.TryClaimClaimableSlot(workshop.Definition, ProductionModel.AnySlot)) return await game.Worked();
                around.IsWaiting = true;
                continue;
            }

            // The first workshop with a free slot settles it: if the recipe isn't ready, its
            // ingredients are asked for one level deeper, and no other workshop is tried.
            if (!Workshops.IsRecipeReady(recipe, workshop.Definition))
                return await Workshops.GetIngredientsOfRecipe(workshop.Definition, recipe)
                    .TryAny(ingredient => Provide(ingredient, depth + 1));
            if (Workshops.TryStartProduction(workshop.Definition, recipe, out _)) return await game.Worked();
        }

        return false;
    }

    private async ValueTask<bool> Feed(int goods, int depth)
    {
        foreach (var (house, animal) in Animals(recipe => recipe.Product == goods))
        {
            var slots = Stables.GetSlotModels(house.Definition).Where(slot => slot.AnimalType == animal.AnimalType).ToList();
            foreach (var old in slots.Where(slot => slot.State == AnimalState.Depleted)) Stables.ClaimDepleted(house.Definition, old);
            around.IsWaiting |= slots.Exists(slot => slot.State == AnimalState.Producing);
            if (slots.Find(slot => slot.State == AnimalState.Waiting) is { } hungry)
                return Stables.StartProduction(house.Definition, hungry)
                    ? await game.Worked()
                    : await Provide(animal.Ingredient, 1, depth + 1);
            // A new animal is bought only where none of its kind lives yet and the house has room.
            if (slots.Count == 0 && !Stables.IsFull(house.Definition)) return await Buy(animal.AnimalType);
        }

        return false;
    }

    private async ValueTask<bool> Water(int goods, int depth)
    {
        foreach (var (bed, tree) in TreesThatGive(goods))
        {
            // Each step ends the call, so a bed goes through them one call at a time: a spent tree
            // is cleared, an empty bed planted, a waiting tree given its ingredient. A tree that
            // is still producing lets the next bed have its turn.
            switch (Trees.GetTreeFarmModel(bed.Definition).State)
            {
                case TreeFarmState.Depleted:
                    Trees.ClaimDepleted(bed.Definition);
                    return await game.Worked();
                case TreeFarmState.Waiting:
                    return Trees.StartProduction(bed.Definition) ? await game.Worked() : await Provide(tree.Ingredient, 1, depth + 1);
                case TreeFarmState.Empty:
                    return Trees.PlantTree(bed.Definition, tree.SubType) ? await game.Worked() : await Provide(tree.Requirement);
                case TreeFarmState.Producing:
                    around.IsWaiting = true;
                    break;
            }
        }

        return false;
    }

    private async ValueTask<bool> Draw(int goods) =>
        await DrawFrom(giver => game.Get<IClaimableManager>().GetRewardsFromItem(giver.Definition).Any(reward => reward.SubType == goods));

    private async ValueTask<bool> DrawFrom(Predicate<MapItem> wanted)
    {
        var givers = game.Get<IClaimableManager>();
        foreach (var giver in around.Working(MapItemType.ClaimableBuilding))
        {
            givers.CheckInitial(giver.Definition);
            if (!wanted(giver)) continue;
            if (givers.ClaimFromMapItem(giver.Definition)) return await game.Worked();
            // A running timer means that it will give again, which is worth waiting for.
            around.IsWaiting |= givers.IsTimerExistForMapItem(giver.Definition);
        }

        return false;
    }

    private async ValueTask<bool> Dig(int goods)
    {
        var mines = game.Get<IMineManager>();
        foreach (var mine in around.Working(MapItemType.MineBuilding))
        {
            mines.CheckInitial(mine.Definition);
            var tools = mines.GetMineBuildingInfo(mine.Definition).MineEquipmentInfos
                .Where(tool => tool.GetRewards().Any(find => find.Type == ExchangeType.ResourceItem && find.SubType == goods));
            // Any stops at the first tool that starts, so one call begins one dig here. The finds
            // are picked up later by Fetch.
            if (tools.Any(tool => mines.TryStartMining(mine.Definition, tool, out _))) return await game.Worked();
        }

        return false;
    }

    private async ValueTask<bool> Gather(int goods)
    {
        if (await clearing.TryNearest(item => Yields(item, goods))) return true;
        // The button beside the goods shows where there are more, and some grow back for whoever asks.
        if (clearing.LacksEnergy || Time.RealNow < _lastAsked.GetValueOrDefault(goods, double.MinValue) + AskingSeconds)
        {
            around.IsWaiting = true;
            // Raised only where energy isn't the obstacle and something around does give these
            // goods.
            around.IsSearching |= !clearing.LacksEnergy && around.Things.Any(item => Yields(item, goods));
            return false;
        }

        // Goods asked for at 100 aren't asked for again before 160, in real seconds; those never
        // asked for count as asked endlessly long ago.
        _lastAsked[goods] = Time.RealNow;
        game.Do(() => game.Get<ITaskHintHelper>().ShowResourceItem(goods));
        await game.Seconds(2);
        if (await clearing.TryNearest(item => Yields(item, goods))) return true;
        // It may lie in the fog, behind something that can be cleared.
        var hidden = game.Get<ResourceItemSearcher>().FindAllMapItemsInMap(around.Map, goods).OpenItems
            .FirstOrDefault(item => game.Get<MapItemInfoManager>().GetInfo(item)?.HasResourceInBaseRewards(goods) == true);
        return hidden != null && await clearing.TryWayTo(hidden.Rect.Position);
    }

    /// <summary>What it makes for a customer may cost coins, too: then there is no use in looking for another one.</summary>
    private async ValueTask<bool> TryEarn()
    {
        if (_isEarning) return false;
        _isEarning = true;
        try
        {
            return await Earn();
        }
        finally
        {
            // Has to run after an exception, too, since a stopped player throws out of its waits;
            // a flag left standing would turn down each later request for coins.
            _isEarning = false;
        }
    }

    private bool Yields(MapItem item, int goods) =>
        game.Get<MapItemInfoManager>().GetInfo(item.Definition)?.HasResourceInBaseRewards(goods) == true;
}
