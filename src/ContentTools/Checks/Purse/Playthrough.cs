using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// One way through the whole story, as fast as somebody who knows such games. "tests/Soak -- purse" plays the same in the real game.
/// </summary>
internal sealed class Playthrough
{
    /// <summary>Opening it, reading, looking round, taking the reward.</summary>
    private const int SecondsPerQuest = 28;

    /// <summary>With more in their purse they lay another bed.</summary>
    private const int Savings = 400;

    /// <summary>
    /// Of the merge table's orders, the first ones are filled in one go. Then its own energy is gone, and the rest is done beside the
    /// story, a few at a time: what it brings is spent long since.
    /// </summary>
    private const int OrdersInOneGo = 11;
    private const int SecondsPerOrder = 15;
    private static readonly ExchangeData Order = new(ExchangeType.Score, ScoreType.Coin, 20);

    /// <summary>What one pays, with a share of the market's chest. Who is short of coins waits for more of them.</summary>
    private static readonly ExchangeData[] Customer =
        [new(ExchangeType.Score, ScoreType.Coin, 50), new(ExchangeType.Score, ScoreType.Experience, 16),
            new(ExchangeType.Score, ScoreType.Energy, 3)];
    private const int SecondsPerCustomer = 90;

    /// <summary>What the kitchen gives for a dish, and the fishing cabin for a full net.</summary>
    private static readonly ExchangeData[] Dish =
        [new(ExchangeType.Score, ScoreType.Energy, 13), new(ExchangeType.Score, ScoreType.Experience, 130)];
    private static readonly ExchangeData Catch = new(ExchangeType.Score, ScoreType.Energy, 20);

    /// <summary>So many coins may be lacking for something that the story wants: three customers, and it can go on.</summary>
    private const int MostDebt = 120;

    /// <summary>So long they may look on while something is being made.</summary>
    private const double LongestWaitSeconds = 480;

    private readonly GameContent _content;
    private readonly ThriftyPlayer _player;
    private readonly Dictionary<string, Forager> _islands;
    private readonly List<BuildingRow> _buildings;
    private readonly StepPrices _prices;
    private readonly Belongings _belongings;
    private readonly RecipeBook _recipes;
    private readonly HashSet<int> _done;
    private readonly List<Mistake> _mistakes = [];

    /// <summary>They ask for the same every time, and each path has a lesson of its own.</summary>
    private readonly Queue<MerchantOrderModel> _firstCustomers;
    private readonly HashSet<int> _begun = [];
    private double _patience;

    private Playthrough(GameContent content)
    {
        (_content, _player, _buildings, _prices, _done) = (content, new(content), content.Buildings(), new(content), [.. content.Passed]);
        _belongings = new(content, _player, _begun);
        _recipes = new(content, _player, _belongings, _done);
        _firstCustomers =
            new(OpeningOrders.Create(isDefaultTutorial: !content.Passed.Contains(EggOrders.ForPella), drawCustomer: () => ""));
        _islands = content.Islands.ToDictionary(island => island.Source.Name, island => new Forager(content, island, _player));
    }

    /// <summary>How they stood after each quest.</summary>
    public List<PurseLine> Lines { get; } = [];

    /// <summary>Where they were stuck, poor or bored.</summary>
    public IReadOnlyList<Mistake> Mistakes => _mistakes;

    /// <summary>From then on they serve customers while something grows or is being made.</summary>
    private bool IsMarketOpen => EggOrders.Quests.All(_done.Contains);

    /// <summary>The whole story, played to its end.</summary>
    public static Playthrough Of(GameContent content)
    {
        var play = new Playthrough(content);
        play.PlayStory();
        return play;
    }

    /// <summary>When they reach that level; none: not in the story.</summary>
    public double? MinuteOf(int level) => level < 2 ? 0 : level - 2 < _player.Levels.Count ? _player.Levels[level - 2] : null;

    private void PlayStory()
    {
        foreach (var quest in InOrder())
        {
            var (touches, gathered) = (_islands.Values.Sum(island => island.Touches), _islands.Values.Sum(island => island.Gathered));
            var shut = _islands[quest.MapIndex].ShutBut(_begun).ToList();
            _islands[quest.MapIndex].Found.Clear();
            ClearTheWay(quest);
            foreach (var task in quest.Tasks) Do(quest, task);
            _player.Spend(SecondsPerQuest);
            _done.Add(quest.QuestId);
            if (!WaitsForTable(quest)) quest.Rewards.ForEach(_player.Take);
            if (quest.MapIndex == MapTypeHelper.BaseMapIndex && IsMarketOpen) LayBeds();
            Lines.Add(PurseLine.After(
                quest, _player, _islands.Values.Sum(island => island.Touches) - touches,
                _islands.Values.Sum(island => island.Gathered) - gathered,
                new(_islands[quest.MapIndex].Found), shut));
            _islands[quest.MapIndex].OpenChests(_begun);
        }
    }

    /// <summary>Of all that is open they do what has been open for longest.</summary>
    private IEnumerable<StoryQuestInfo> InOrder()
    {
        var closed = _content.Story.FindAll(quest => _islands.ContainsKey(quest.MapIndex));
        var open = new Queue<StoryQuestInfo>();
        _begun.UnionWith(_content.Passed);
        do
        {
            foreach (var quest in closed.Where(CanBegin)) open.Enqueue(quest);
            _begun.UnionWith(open.Select(quest => quest.QuestId));
            closed.RemoveAll(open.Contains);
            if (open.TryDequeue(out var next)) yield return next;
        }
        while (open.Count > 0 || closed.Exists(CanBegin));

        foreach (var quest in closed.Where(quest => quest.RequiredQuestIds.TrueForAll(_done.Contains)))
            _mistakes.Add(quest.Wrong(
                $"it waits for level {quest.RequiredLevel}, and nothing else leads players beyond {_player.Level}. Lower \"RequiredLevel\"."));
    }

    private bool CanBegin(StoryQuestInfo quest) =>
        quest.RequiredLevel <= _player.Level && quest.RequiredQuestIds.TrueForAll(_done.Contains);

    private bool WaitsForTable(StoryQuestInfo quest) => OrdersOf(quest) is var own and > 0
        && own + _content.Story.Where(other => other != quest && _done.Contains(other.QuestId)).Sum(OrdersOf) > OrdersInOneGo;

    private static int OrdersOf(StoryQuestInfo quest) =>
        quest.Tasks.Where(task => task.Type == nameof(TaskType.CompleteMergeOrder)).Sum(task => task.Target);

    private void LayBeds()
    {
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin,
            _content.Table<FarmBuildingInfoCollection>().FarmBuildings[0].Cost);
        while (_belongings.HasRoomForBed && _player.Has(price.Type, price.SubType) >= Savings)
        {
            _player.Pay(price);
            _belongings.Add(BuildingTypeConstants.FARMBED, 1);
        }
    }

    /// <summary>Takes the pieces of the quest and mends what bars the way to others.</summary>
    private void ClearTheWay(StoryQuestInfo quest)
    {
        foreach (var island in _islands.Values)
        {
            while (island.PiecesOf(quest.QuestId).FirstOrDefault(item => item.IsNavigatable) is { } piece)
            {
                if (piece.ItemType.IsBuilding()) Mend(quest, piece.ItemSubType);
                island.Clear(piece);
            }
        }
    }

    private void Do(StoryQuestInfo quest, TaskInfo task)
    {
        if (_belongings.FindFault(quest, task) is { } fault)
        {
            _mistakes.Add(fault);
            return;
        }

        var island = _islands[quest.MapIndex];
        foreach (var price in _prices.Of(task)) Pay(quest, price);
        switch (Enum.Parse<TaskType>(task.Type))
        {
            case TaskType.RestoreMapItem when island.PiecesOf(quest.QuestId).Any(item => item.ItemSubType == task.SubType()):
                Mend(quest, task.SubType());
                break;
            case TaskType.GoToExpedition:
                Sail(quest, task.MapIndex());
                break;
            case TaskType.CompleteEncounter:
                Help(_content.Table<EncounterInfoCollection>().EncounterInfosByType[task.SubType()]);
                break;
            case TaskType.UpgradeSail:
                _content.Table<SailBuildingInfoCollection>().SailBuildings[0].ActiveUpgradeRequirements[task.Target - 1]
                    .Rewards.ExchangeRewards.ForEach(_player.Take);
                break;
            case TaskType.CompleteAnyTavernOrderXTimes:
                for (var i = 0; i < task.Target; i++) Array.ForEach(Dish, _player.Take);
                break;
            case TaskType.CompleteMergeOrder when !WaitsForTable(quest):
                _player.Spend(task.Target * SecondsPerOrder);
                for (var i = 0; i < task.Target; i++) _player.Take(Order);
                break;
            case TaskType.GainEnergy:
                _player.Take(Catch);
                break;
            case TaskType.HaveResourceItem:
                Get(quest, Goods(task, task.Target));
                break;
            case TaskType.HaveDecorationItem:
                var decoration = task.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE);
                Get(quest, new(ExchangeType.DecorationItem, decoration, task.Target));
                break;
            case TaskType.Plant or TaskType.StartProduction:
                FindRecipe(quest, Goods(task, task.Target));
                break;
            case TaskType.CraftResourceItem:
                if (!Make(quest, Goods(task, task.Target))) Lack(quest, Goods(task, task.Target));
                break;
            // What neither is made nor stands on the island comes from trees, ships or mines, in its own time.
            case TaskType.CollectResourceItem:
                var wanted = Goods(task, task.Target);
                if (!Make(quest, wanted) && island.Yields(wanted) && !island.GatherMore(wanted)) Lack(quest, wanted);
                break;
            case TaskType.FeedAnimal:
                Pay(quest, Goods(task, task.Target));
                break;
            case TaskType.BuyAnimal:
                var kind = task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);
                Buy(quest, _recipes.Animals.First(animal => animal.AnimalType == kind),
                    Math.Max(0, task.Target - _belongings.CountOf(kind))); // those they have count, too
                break;
            case TaskType.BuyFarm:
                _belongings.Add(task.SubType(), task.Target);
                break;
            case TaskType.BuyShip:
                var berths = _content.Table<CargoPortBuildingInfoCollection>().CargoPortBuildings[0].SlotInfos;
                Pay(quest, new(ExchangeType.Score, ScoreType.Coin, berths[_belongings.CountOf(Belongings.Ships)].Price));
                _belongings.Add(Belongings.Ships, 1);
                break;
            case TaskType.ClaimFromClaimableBuilding:
                _content.Table<ClaimableBuildingInfoCollection>().ClaimableBuildingInfosByType[task.SubTypes()[0]].BaseRewards
                    .ForEach(_player.Take);
                break;
            case TaskType.CompleteOrder when !IsMarketOpen:
                for (var i = 0; i < task.Target; i++) Serve(quest, _firstCustomers.Dequeue());
                break;
            case TaskType.CompleteOrder:
                for (var i = 0; i < task.Target; i++) Array.ForEach(Customer, _player.Take);
                break;
            case TaskType.EnergyCapacityUpgrade:
                var stage = _content.Table<EnergyCapacityInfoCollection>().EnergyCapacityStageInfosByStage[task.Target];
                _player.Take(new(ExchangeType.Score, ScoreType.MaxEnergy, stage.CapacityIncrease));
                break;
        }
    }

    private void Serve(StoryQuestInfo quest, MerchantOrderModel order)
    {
        foreach (var goods in order.Requirements) Pay(quest, goods);
        order.Rewards.ForEach(_player.Take);
    }

    private void Sail(StoryQuestInfo quest, string? island)
    {
        if (_content.Maps.Find(map => map.TemplateName == island) is not { } map) return;
        if (map.UnlockLevel > _player.Level)
            _mistakes.Add(Mistake.InTable<MapInfoCollection>(
                map.TemplateName,
                $"it opens at level {map.UnlockLevel}, and the quest {quest.QuestId} leads there when players have level {_player.Level}. Lower \"UnlockLevel\"."));
        else _content.Maps.Find(other => other.Order == map.Order - 1)?.Rewards.ForEach(_player.Take); // the island before says goodbye
    }

    private void Buy(StoryQuestInfo quest, AnimalRecipe animal, int count)
    {
        if (animal.UnlockLevel > _player.Level)
            _mistakes.Add(Mistake.InTable<AnimalBuildingInfoCollection>(
                $"Product {animal.Product}",
                $"it is announced at level {animal.UnlockLevel}, and the quest {quest.QuestId} buys the animal when players have level {_player.Level}. Lower \"UnlockLevel\"."));
        var price = animal.Requirement;
        Pay(quest, new(price.Type, price.SubType, price.Value * count));
        _belongings.Add(animal.AnimalType, count);
    }

    private void Mend(StoryQuestInfo quest, string building)
    {
        var row = _buildings.Find(row => row.SubType == building)!;
        if (row.Info.UnlockLevel > _player.Level)
            _mistakes.Add(row.Wrong(
                $"it opens at level {row.Info.UnlockLevel}, and the quest {quest.QuestId} wants it when players have level {_player.Level}. Lower \"UnlockLevel\"."));
        foreach (var stage in row.Stages)
        {
            foreach (var item in stage.Ingredients) Pay(quest, item);
            stage.Rewards.ForEach(_player.Take);
        }

        _belongings.Add(building, 1);
    }

    private void Help(EncounterInfo somebody)
    {
        var pool = somebody.EnergyBasedPlayerActionPool;
        var aTurn = pool.EnergyBasedPlayerActionDetails.Sum(detail => detail.ActionAmount * detail.Probability) / 100.0;
        _player.PayEnergy((int)Math.Ceiling(Math.Abs(somebody.GoalHP!.Value - somebody.StartingHP) / aTurn) * pool.Requirement.Value);
        somebody.Rewards.ForEach(_player.Take);
    }

    private void Pay(StoryQuestInfo quest, ExchangeData price)
    {
        Get(quest, price);
        _player.Pay(price);
    }

    private void Get(StoryQuestInfo quest, ExchangeData wanted)
    {
        if (wanted is { Type: ExchangeType.Score, SubType: ScoreType.Coin } && IsMarketOpen
            && quest.MapIndex == MapTypeHelper.BaseMapIndex)
            Earn(quest, wanted);
        var isOnIsland = _islands[quest.MapIndex].Yields(wanted);
        if (_player.Lacks(wanted) == 0 || (isOnIsland && _islands[quest.MapIndex].Gather(wanted))) return;
        if (isOnIsland || !Make(quest, new(wanted.Type, wanted.SubType, _player.Lacks(wanted))))
            Lack(quest, new(wanted.Type, wanted.SubType, _player.Lacks(wanted)));
        _player.Take(new(wanted.Type, wanted.SubType, _player.Lacks(wanted)));
    }

    private void Lack(StoryQuestInfo quest, ExchangeData missing) => _mistakes.Add(quest.Wrong(
        $"{missing.Value} × {NameOf(missing)} are lacking, and nothing that is open yields them. Let an earlier quest pay them, or ask for less."));

    private static string NameOf(ExchangeData thing) => thing.Type switch
    {
        ExchangeType.ResourceItem => $"item {thing.SubType}",
        ExchangeType.DecorationItem => $"decoration {thing.SubType}",
        _ => $"score {thing.SubType}",
    };

    private void Earn(StoryQuestInfo quest, ExchangeData coins)
    {
        var missing = _player.Lacks(coins);
        if (missing > MostDebt)
            _mistakes.Add(quest.Wrong(
                $"it costs {coins.Value} coins, and players have {coins.Value - missing}. Lower the price, or let earlier quests pay {missing - MostDebt} more."));
        while (_player.Lacks(coins) > 0) Wait(SecondsPerCustomer);
    }

    /// <summary>Once the market is open, they serve customers meanwhile.</summary>
    private void Wait(double seconds)
    {
        _player.Spend(seconds);
        if (!IsMarketOpen) return;
        for (_patience += seconds; _patience >= SecondsPerCustomer; _patience -= SecondsPerCustomer) Array.ForEach(Customer, _player.Take);
    }

    /// <summary>Grows it, or lets a workshop make it. Animals have been fed by then. False: nothing makes it.</summary>
    private bool Make(StoryQuestInfo quest, ExchangeData goods)
    {
        if (FindRecipe(quest, goods) is not { } recipe) return false;
        if (recipe is ProductionRecipe work) Work(quest, work, goods);
        else if (IsMarketOpen) Wait(Rounds(goods, PlacesFor(recipe)) * recipe.TimeInSeconds);

        _player.Take(goods);
        return true;
    }

    /// <summary>How the goods come into being. It should be open by now.</summary>
    private RecipeBase? FindRecipe(StoryQuestInfo quest, ExchangeData goods)
    {
        var recipe = _recipes.Find(goods);
        if (recipe != null && _recipes.FindFault(quest, recipe) is { } fault) _mistakes.Add(fault);
        return recipe;
    }

    private int PlacesFor(RecipeBase recipe) =>
        Math.Max(1, _belongings.CountOf(recipe is AnimalRecipe animal ? animal.AnimalType : BuildingTypeConstants.FARMBED));

    private static int Rounds(ExchangeData goods, int places) => (goods.Value + places - 1) / places;

    private void Work(StoryQuestInfo quest, ProductionRecipe recipe, ExchangeData goods)
    {
        var times = (goods.Value + recipe.ProductAmount - 1) / recipe.ProductAmount;
        var slots = _content.Table<ProductionBuildingInfoCollection>().ProductionBuildings.Find(info =>
            info.Recipes.Contains(recipe))!.InitialSlotCount;
        var wait = (times + slots - 1) / slots * recipe.TimeInSeconds;
        if (wait > LongestWaitSeconds)
            _mistakes.Add(quest.Wrong(
                $"{goods.Value} × item {goods.SubType} take {wait / 60.0:0.0} minutes in the workshop, and {LongestWaitSeconds / 60:0} are enough. Ask for fewer, or give some of them."));
        foreach (var item in recipe.Ingredients) Pay(quest, new(item.Type, item.SubType, item.Value * times));
        Wait(wait);
    }

    private static ExchangeData Goods(TaskInfo task, int amount) => new(
        ExchangeType.ResourceItem, task.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE), amount);
}
