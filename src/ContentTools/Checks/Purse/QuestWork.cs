/*
 * Plays a quest against the shared story state: what its tasks cost, what they give, and what
 * players own afterwards. For each quest, ClearTheWay comes first and then Do for each task, while
 * WaitsForTable tells the caller whether to hold back the rewards. Most goods and coins are paid
 * through provisions, which gathers, makes or earns what is lacking. Where the content asks for
 * something too early, a mistake is noted and the story goes on. One instance must serve the whole
 * story, because the queue of first customers is used up from quest to quest.
 */
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>What players do for a quest: they clear its way, and do one task after the other.</summary>
internal sealed class QuestWork(StoryState state, Provisions provisions)
{
    /// <summary>
    /// Of the merge table's orders, the first ones are filled in one go. Then its own energy is gone, and the rest is done beside the
    /// story, a few at a time: what it brings is spent long since.
    /// </summary>
    private const int OrdersInOneGo = 11;
    /// <summary>
    /// With eleven orders at most, the table takes up to 165 seconds of the story and brings up to
    /// 220 coins.
    /// </summary>
    private const int SecondsPerOrder = 15;
    private static readonly ExchangeData Order = new(ExchangeType.Score, ScoreType.Coin, 20);

    /// <summary>What the kitchen gives for a dish, and the fishing cabin for a full net.</summary>
    private static readonly ExchangeData[] Dish =
        [new(ExchangeType.Score, ScoreType.Energy, 13), new(ExchangeType.Score, ScoreType.Experience, 130)];
    private static readonly ExchangeData Catch = new(ExchangeType.Score, ScoreType.Energy, 20);

    private readonly List<BuildingRow> _buildings = state.Content.Buildings();
    private readonly StepPrices _prices = new(state.Content);

    /// <summary>They ask for the same every time, and each path has a lesson of its own.</summary>
    private readonly Queue<MerchantOrderModel> _firstCustomers = new(
        OpeningOrders.Create(isDefaultTutorial: !state.Content.Passed.Contains(EggOrders.ForPella), drawCustomer: () => ""));

    /// <summary>What it pays comes too late for the quests that follow.</summary>
    public bool WaitsForTable(StoryQuestInfo quest) => OrdersOf(quest) is var own and > 0
        && own + state.Content.Story.Where(other => other != quest && state.Done.Contains(other.QuestId)).Sum(OrdersOf) > OrdersInOneGo;

    /// <summary>Takes the pieces of the quest and mends what bars the way to others.</summary>
    public void ClearTheWay(StoryQuestInfo quest)
    {
        // This goes over all islands, not just that of the quest, and PiecesOf also returns pieces
        // of a path that they don't take.
        foreach (var island in state.Islands.Values)
        {
            // The search starts anew after each piece, because clearing one changes what is in
            // reach. It ends only because Clear takes the piece away.
            while (island.PiecesOf(quest.QuestId).FirstOrDefault(item => item.IsNavigatable) is { } piece)
            {
                // Mending comes before clearing, so goods that come in reach only behind the
                // building can't help to pay for it.
                if (piece.ItemType.IsBuilding()) Mend(quest, piece.ItemSubType);
                island.Clear(piece);
            }
        }
    }

    public void Do(StoryQuestInfo quest, TaskInfo task)
    {
        // A task with a fault is passed over entirely: nothing is paid, and nothing is gained. The
        // caller still counts the quest as done.
        if (state.Belongings.FindFault(quest, task) is { } fault)
        {
            state.Mistakes.Add(fault);
            return;
        }

        foreach (var price in _prices.Of(task)) provisions.Pay(quest, price);
        // Each of them knows some types of tasks, and passes over all others.
        var type = Enum.Parse<TaskType>(task.Type);
        // No type has a case in more than one of these three methods, so their order doesn't
        // matter. A type without a case costs its prices and does nothing else.
        Bring(quest, task, type);
        Enlarge(quest, task, type);
        Visit(quest, task, type);
    }

    /// <summary>What asks for goods.</summary>
    private void Bring(StoryQuestInfo quest, TaskInfo task, TaskType type)
    {
        switch (type)
        {
            case TaskType.HaveResourceItem:
                // Get fills the stock up to the target and takes nothing away, so the goods can
                // still pay for something later. If it can't find enough, it notes that and hands
                // over the rest, so that one gap doesn't cause others.
                provisions.Get(quest, Goods(task));
                break;
            case TaskType.HaveDecorationItem:
                var decoration = task.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE);
                provisions.Get(quest, new(ExchangeType.DecorationItem, decoration, task.Target));
                break;
            case TaskType.Plant or TaskType.StartProduction:
                // Only the check counts here: FindRecipe notes a recipe that isn't open yet.
                // Nothing is made, and no time passes.
                provisions.FindRecipe(quest, Goods(task));
                break;
            case TaskType.CraftResourceItem:
                // The full target is made, whatever they have already. Lack only notes the mistake
                // and hands over nothing.
                if (!provisions.Make(quest, Goods(task))) provisions.Lack(quest, Goods(task));
                break;
            // What neither is made nor stands on the island comes from trees, ships or mines, in its own time.
            case TaskType.CollectResourceItem:
                var (wanted, island) = (Goods(task), state.Islands[quest.MapIndex]);
                // Make returns false only if there is no recipe. Then the island must yield the
                // goods on top of what they have: with 3 in the purse and a target of 5,
                // GatherMore goes on until they have 8.
                if (provisions.Make(quest, wanted)) break;
                if (island.IsOfStory(wanted)) provisions.Get(quest, wanted); // they have it by now, or never will
                else if (island.Yields(wanted) && !island.GatherMore(wanted)) provisions.Lack(quest, wanted);
                break;
            case TaskType.FeedAnimal:
                provisions.Pay(quest, Goods(task));
                break;
        }
    }

    /// <summary>What asks for something to be bought, mended or made better.</summary>
    private void Enlarge(StoryQuestInfo quest, TaskInfo task, TaskType type)
    {
        switch (type)
        {
            // A building that ClearTheWay has mended is no longer in reach, so this condition
            // keeps it from being paid for twice.
            case TaskType.RestoreMapItem
                when state.Islands[quest.MapIndex].PiecesOf(quest.QuestId).Any(item => item.ItemSubType == task.SubType()):
                Mend(quest, task.SubType());
                break;
            case TaskType.UpgradeSail:
                // Targets count from 1 and the list from 0: target 1 reads the first entry.
                state.Content.Table<SailBuildingInfoCollection>().SailBuildings[0].ActiveUpgradeRequirements[task.Target - 1]
                    .Rewards.ExchangeRewards.ForEach(state.Player.Take);
                break;
            case TaskType.EnergyCapacityUpgrade:
                // Here the target itself is the key, with nothing subtracted.
                var stage = state.Content.Table<EnergyCapacityInfoCollection>().EnergyCapacityStageInfosByStage[task.Target];
                state.Player.Take(new(ExchangeType.Score, ScoreType.MaxEnergy, stage.CapacityIncrease));
                break;
            case TaskType.BuyAnimal:
                var kind = task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);
                // The target is a total: with 2 of 5 they buy 3, and with 6 they buy none.
                Buy(quest, provisions.Animals.First(animal => animal.AnimalType == kind),
                    Math.Max(0, task.Target - state.Belongings.CountOf(kind))); // those they have count, too
                break;
            case TaskType.BuyFarm:
                // Unlike animals, the whole target is added, whatever they own.
                state.Belongings.Add(task.SubType(), task.Target);
                break;
            case TaskType.BuyShip:
                // The ships they own pick the next berth: with none it is the first one. So the
                // price must be read before the new ship is added.
                var berths = state.Content.Table<CargoPortBuildingInfoCollection>().CargoPortBuildings[0].SlotInfos;
                provisions.Pay(quest, new(ExchangeType.Score, ScoreType.Coin, berths[state.Belongings.CountOf(Belongings.Ships)].Price));
                state.Belongings.Add(Belongings.Ships, 1);
                break;
        }
    }

    /// <summary>What leads players to somebody, or to a place that gives them something.</summary>
    private void Visit(StoryQuestInfo quest, TaskInfo task, TaskType type)
    {
        switch (type)
        {
            case TaskType.GoToExpedition:
                Sail(quest, task.MapIndex());
                break;
            case TaskType.CompleteEncounter:
                Help(state.Content.Table<EncounterInfoCollection>().EncounterInfosByType[task.SubType()]);
                break;
            case TaskType.CompleteAnyTavernOrderXTimes:
                for (var i = 0; i < task.Target; i++) Array.ForEach(Dish, state.Player.Take);
                break;
            // The caller asks WaitsForTable again once the quest is done. Both answers agree, as
            // it leaves the quest itself out of those done.
            case TaskType.CompleteMergeOrder when !WaitsForTable(quest):
                state.Player.Spend(task.Target * SecondsPerOrder);
                for (var i = 0; i < task.Target; i++) state.Player.Take(Order);
                break;
            case TaskType.GainEnergy:
                state.Player.Take(Catch);
                break;
            case TaskType.ClaimFromClaimableBuilding:
                state.Content.Table<ClaimableBuildingInfoCollection>().ClaimableBuildingInfosByType[task.SubTypes()[0]].BaseRewards
                    .ForEach(state.Player.Take);
                break;
            case TaskType.CompleteOrder when !state.IsMarketOpen:
                // Each order is served once, in its sequence. Dequeue throws on an empty queue, so
                // quests before the market opens can't ask for more orders than it holds.
                for (var i = 0; i < task.Target; i++) Serve(quest, _firstCustomers.Dequeue());
                break;
            case TaskType.CompleteOrder:
                for (var i = 0; i < task.Target; i++) provisions.ServeCustomer();
                break;
        }
    }

    private void Serve(StoryQuestInfo quest, MerchantOrderModel order)
    {
        // All goods are paid before the rewards come, so an order can't pay for itself.
        foreach (var goods in order.Requirements) provisions.Pay(quest, goods);
        order.Rewards.ForEach(state.Player.Take);
    }

    private void Sail(StoryQuestInfo quest, string? island)
    {
        // A name that no map bears is passed over without a mistake.
        if (state.Content.Maps.Find(map => map.TemplateName == island) is not { } map) return;
        if (map.UnlockLevel > state.Player.Level)
            state.Mistakes.Add(Mistake.InTable<MapInfoCollection>(
                map.TemplateName,
                $"it opens at level {map.UnlockLevel}, and the quest {quest.QuestId} leads there when players have level {state.Player.Level}. Lower \"UnlockLevel\"."));
        else // the island before says goodbye
            state.Content.Maps.Find(other => other.Order == map.Order - 1)?.Rewards.ForEach(state.Player.Take);
    }

    private void Buy(StoryQuestInfo quest, AnimalRecipe animal, int count)
    {
        // The purchase goes on after this mistake, so later quests find the animals they count on.
        if (animal.UnlockLevel > state.Player.Level)
            state.Mistakes.Add(Mistake.InTable<AnimalBuildingInfoCollection>(
                $"Product {animal.Product}",
                $"it is announced at level {animal.UnlockLevel}, and the quest {quest.QuestId} buys the animal when players have level {state.Player.Level}. Lower \"UnlockLevel\"."));
        var price = animal.Requirement;
        provisions.Pay(quest, new(price.Type, price.SubType, price.Value * count));
        state.Belongings.Add(animal.AnimalType, count);
    }

    private void Mend(StoryQuestInfo quest, string building)
    {
        var row = _buildings.Find(row => row.SubType == building)!;
        if (row.Info.UnlockLevel > state.Player.Level)
            state.Mistakes.Add(row.Wrong(
                $"it opens at level {row.Info.UnlockLevel}, and the quest {quest.QuestId} wants it when players have level {state.Player.Level}. Lower \"UnlockLevel\"."));
        // Stages are paid one by one, so the rewards of the first can help to pay for the second.
        foreach (var stage in row.Stages)
        {
            foreach (var item in stage.Ingredients) provisions.Pay(quest, item);
            stage.Rewards.ForEach(state.Player.Take);
        }

        state.Belongings.Add(building, 1);
    }

    private void Help(EncounterInfo somebody)
    {
        var pool = somebody.EnergyBasedPlayerActionPool;
        // The average effect of a turn, with chances in percent: 10 at 70 and 20 at 30 make 13.
        var aTurn = pool.EnergyBasedPlayerActionDetails.Sum(detail => detail.ActionAmount * detail.Probability) / 100.0;
        // Turns are rounded up before they are multiplied: a gap of 100 at 13 a turn takes 8
        // turns, and at 5 energy each that is 40. The goal may lie above or below the start, but
        // it must be set.
        state.Player.PayEnergy((int)Math.Ceiling(Math.Abs(somebody.GoalHP!.Value - somebody.StartingHP) / aTurn) * pool.Requirement.Value);
        somebody.Rewards.ForEach(state.Player.Take);
    }

    /// <summary>
    /// Zero for a quest without such orders, which therefore never waits for the table.
    /// </summary>
    private static int OrdersOf(StoryQuestInfo quest) =>
        quest.Tasks.Where(task => task.Type == nameof(TaskType.CompleteMergeOrder)).Sum(task => task.Target);

    /// <summary>
    /// Only for tasks that name a resource item in their parameters; the target becomes the amount.
    /// </summary>
    private static ExchangeData Goods(TaskInfo task) => new(
        ExchangeType.ResourceItem, task.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE), task.Target);
}
