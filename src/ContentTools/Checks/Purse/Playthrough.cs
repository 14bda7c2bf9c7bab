using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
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

    /// <summary>Once the market runs, he also looks after beds and animals, and serves a customer between two quests at home.</summary>
    private const int SecondsOfChores = 60;
    private static readonly int[] MarketRuns = [928, 1130];
    private const double ShortestLevel = 2;
    private const double LongestLevel = 9;

    /// <summary>From here on levels may take longer.</summary>
    private const int FirstLateLevel = 10;
    private const double LongestLateLevel = 15;

    /// <summary>What one pays, with a share of the market's chest. Who is short of coins waits for more of them.</summary>
    private static readonly ExchangeData[] Customer =
        [new(ExchangeType.Score, ScoreType.Coin, 40), new(ExchangeType.Score, ScoreType.Experience, 16), new(ExchangeType.Score, ScoreType.Energy, 2)];
    private const int SecondsPerCustomer = 120;

    /// <summary>So many coins may be lacking for something that the story wants: three customers, and it can go on.</summary>
    private const int MostDebt = 120;

    /// <summary>So long he may look on while something is being made.</summary>
    private const double LongestWaitSeconds = 480;

    /// <summary>The first customers, who ask for the same every time.</summary>
    private static readonly ExchangeData[] FirstOrders = [new(ExchangeType.ResourceItem, 80, 2), new(ExchangeType.ResourceItem, 140, 2)];

    private readonly GameContent _content;
    private readonly ThriftyPlayer _player;
    private readonly Dictionary<string, Forager> _islands;
    private readonly List<BuildingRow> _buildings;
    private readonly StepPrices _prices;
    private readonly HashSet<int> _done;
    private readonly List<Mistake> _mistakes = [];
    private int _ordersFilled;
    private int _chores;

    public Playthrough(GameContent content)
    {
        (_content, _player, _buildings, _prices, _done) = (content, new(content), content.Buildings(), new(content), [.. content.Passed]);
        _islands = content.Islands.ToDictionary(island => island.Source.Name, island => new Forager(content, island, _player));
    }

    /// <summary>How he stood after each quest.</summary>
    public List<PurseLine> Lines { get; } = [];

    public List<Mistake> Run()
    {
        foreach (var quest in _content.Story.Where(quest => _islands.ContainsKey(quest.MapIndex)))
        {
            var (touches, gathered) = (_islands.Values.Sum(island => island.Touches), _islands.Values.Sum(island => island.Gathered));
            _chores = MarketRuns.All(_done.Contains) ? SecondsOfChores : 0;
            ClearTheWay(quest);
            foreach (var task in quest.Tasks) Do(quest, task);
            _player.Spend(SecondsPerQuest + _chores);
            if (MarketRuns.All(_done.Contains) && quest.MapIndex == MapTypeHelper.BaseMapIndex) Array.ForEach(Customer, _player.Take);
            _done.Add(quest.QuestId);
            quest.Rewards.ForEach(_player.Take);
            Lines.Add(PurseLine.After(quest, _player, _islands.Values.Sum(island => island.Touches) - touches, _islands.Values.Sum(island => island.Gathered) - gathered));
            _islands[quest.MapIndex].OpenChests();
        }

        for (var i = 1; i < _player.Levels.Count; i++)
        {
            var minutes = _player.Levels[i] - _player.Levels[i - 1];
            var longest = i + 1 > FirstLateLevel ? LongestLateLevel : LongestLevel;
            if (minutes < ShortestLevel || minutes > longest)
                _mistakes.Add(Mistake.InTable(
                    "ExperienceTargets", $"Level {i + 1}",
                    $"it takes about {minutes:0} minutes of the story, and {ShortestLevel} to {longest} are good. Change \"Experience\", or what quests pay."));
        }

        return _mistakes;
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
        var island = _islands[quest.MapIndex];
        foreach (var price in _prices.Of(task)) Pay(quest, price);
        switch (Enum.Parse<TaskType>(task.Type))
        {
            case TaskType.RestoreMapItem when island.PiecesOf(quest.QuestId).Any(item => item.ItemSubType == task.SubType()):
                Mend(quest, task.SubType());
                break;
            case TaskType.GoToExpedition when _content.Maps.Find(map => map.TemplateName == task.MapIndex()) is { } map
                && map.UnlockLevel > _player.Level:
                _mistakes.Add(Mistake.InTable(
                    "MapInfos", map.TemplateName,
                    $"it opens at level {map.UnlockLevel}, and the quest {quest.QuestId} leads there when players have level {_player.Level}. Lower \"UnlockLevel\"."));
                break;
            case TaskType.HaveResourceItem:
                Get(quest, Goods(task, task.Target));
                break;
            case TaskType.CraftResourceItem or TaskType.CollectResourceItem:
                Make(quest, Goods(task, task.Target));
                break;
            case TaskType.FeedAnimal:
                Pay(quest, Goods(task, task.Target));
                break;
            case TaskType.BuyAnimal:
                var price = Animals.First(animal =>
                    animal.AnimalType == task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE)).Requirement;
                Pay(quest, new(price.Type, price.SubType, price.Value * task.Target));
                break;
            case TaskType.ClaimFromClaimableBuilding:
                _content.Table<ClaimableBuildingInfoCollection>("ClaimableBuildings").ClaimableBuildings.SelectMany(well => well.BaseRewards).ToList().ForEach(_player.Take);
                break;
            case TaskType.CompleteOrder when _ordersFilled < FirstOrders.Length:
                Pay(quest, FirstOrders[_ordersFilled++]);
                break;
        }
    }

    private IEnumerable<AnimalRecipe> Animals => _content.Table<AnimalBuildingInfoCollection>("AnimalBuildings").AnimalBuildings
        .SelectMany(stable => stable.Recipes);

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
    }

    private void Pay(StoryQuestInfo quest, ExchangeData price)
    {
        Get(quest, price);
        _player.Pay(price);
    }

    private void Get(StoryQuestInfo quest, ExchangeData wanted)
    {
        if (wanted is { Type: ExchangeType.Score, SubType: ScoreType.Coin } && MarketRuns.All(_done.Contains) && quest.MapIndex == MapTypeHelper.BaseMapIndex)
            Earn(quest, wanted);
        var isOnIsland = _content.MapItems.Exists(info => info.HasRewardInBaseRewards(wanted.Type, wanted.SubType));
        if (_player.Lacks(wanted) == 0 || (isOnIsland && _islands[quest.MapIndex].Gather(wanted))) return;
        if (isOnIsland || !Make(quest, new(wanted.Type, wanted.SubType, _player.Lacks(wanted))))
            _mistakes.Add(Mistake.InTable(
                "StoryQuests", $"QuestId {quest.QuestId}",
                $"{_player.Lacks(wanted)} × {(wanted.Type == ExchangeType.ResourceItem ? "item" : "score")} {wanted.SubType} are lacking, and nothing that is open yields them. Let an earlier quest pay them, or ask for less."));
        _player.Take(new(wanted.Type, wanted.SubType, _player.Lacks(wanted)));
    }

    private void Earn(StoryQuestInfo quest, ExchangeData coins)
    {
        var missing = _player.Lacks(coins);
        if (missing > MostDebt)
            _mistakes.Add(Mistake.InTable(
                "StoryQuests", $"QuestId {quest.QuestId}",
                $"it costs {coins.Value} coins, and players have {coins.Value - missing}. Lower the price, or let earlier quests pay {missing - MostDebt} more."));
        while (_player.Lacks(coins) > 0)
        {
            _player.Spend(SecondsPerCustomer);
            Array.ForEach(Customer, _player.Take);
        }
    }

    /// <summary>Grows it, or lets a workshop make it. Animals have been fed by then.</summary>
    private bool Make(StoryQuestInfo quest, ExchangeData goods)
    {
        if (goods.Type != ExchangeType.ResourceItem) return false;
        var isLaid = Animals.Any(animal => animal.Product == goods.SubType);
        var crop = _content.Table<FarmBuildingInfoCollection>("FarmBuildings").FarmBuildings.SelectMany(bed => bed.Recipes)
            .FirstOrDefault(recipe => recipe.Product == goods.SubType);
        var recipe = _content.Table<ProductionBuildingInfoCollection>("ProductionBuildings").ProductionBuildings.SelectMany(info => info.Recipes)
            .FirstOrDefault(recipe => recipe.Product == goods.SubType);
        if (crop != null && (crop.UnlockLevel > _player.Level || crop.RequiredQuestIds.Exists(id => !_done.Contains(id)))) return false;
        if (!isLaid && crop == null && recipe == null) return false;
        if (recipe != null)
        {
            var times = (goods.Value + recipe.ProductAmount - 1) / recipe.ProductAmount;
            var slots = _content.Table<ProductionBuildingInfoCollection>("ProductionBuildings").ProductionBuildings.Find(info => info.Recipes.Contains(recipe))!.InitialSlotCount;
            var wait = (times + slots - 1) / slots * recipe.TimeInSeconds;
            if (wait > LongestWaitSeconds)
                _mistakes.Add(Mistake.InTable(
                    "StoryQuests", $"QuestId {quest.QuestId}",
                    $"{goods.Value} × item {goods.SubType} take {wait / 60} minutes in the workshop, and {LongestWaitSeconds / 60:0} are enough. Ask for fewer, or give some of them."));
            foreach (var item in recipe.Ingredients) Pay(quest, new(item.Type, item.SubType, item.Value * times));
            // The workshop works while he looks after the rest.
            _player.Spend(wait);
            _chores = Math.Max(0, _chores - wait);
        }

        _player.Take(goods);
        return true;
    }

    private static ExchangeData Goods(TaskInfo task, int amount) => new(
        ExchangeType.ResourceItem, task.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE), amount);
}
