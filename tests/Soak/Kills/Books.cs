using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;
using BrindleCove.Support;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// What an island held and the player had when the books were opened. From then on, all that they have follows from what they
/// cleared, the levels they reached and their deeds.
/// </summary>
/// <param name="Items">What each of them gives, and what it costs as a loss.</param>
/// <param name="Holdings">What the player had.</param>
/// <param name="Level">Their level.</param>
internal sealed record Books(Dictionary<string, Dictionary<string, int>> Items, Dictionary<string, int> Holdings, int Level)
{
    public static Books Open(TestGame game)
    {
        var items = StandingItems(game).Where(item => game.Get<MapItemInfoManager>().GetInfo(item) != null)
            .ToDictionary(item => item.Id!, item => GainsOf(game, item));
        return new(items, WealthOf(game), game.Get<LevelManager>().GetLevel());
    }

    public static Books Read(string path) => JsonSerializer.Deserialize<Books>(File.ReadAllText(path))!;

    public void Write(string path) => File.WriteAllText(path, JsonSerializer.Serialize(this));

    public int CountCleared(TestGame game)
    {
        var standing = StandingItems(game).Select(item => item.Id).ToHashSet();
        return Items.Keys.Count(id => !standing.Contains(id));
    }

    /// <summary>Prices without deeds, deeds without prices, rewards that are missing or were given twice.</summary>
    public IEnumerable<string> FindFaults(TestGame game, DeedBook deeds)
    {
        var standing = StandingItems(game).ToDictionary(item => item.Id!);
        var expected = new Dictionary<string, int>(Holdings);
        foreach (var (id, gains) in Items)
        {
            if (!standing.TryGetValue(id, out var item)) Add(expected, gains);
            else if (game.Get<MapClearDataManager>().GetPartiallyClearedData(item) is { } part)
                Add(expected, GainsOf(part.SpentEnergy, part.PartiallyGivenBaseRewards));
        }

        foreach (var gains in deeds.GainsIn(game)) Add(expected, gains);
        Add(expected, LevelGains(game, Level, game.Get<LevelManager>().GetLevel()));

        // The reward of a level that is still to be celebrated is only promised.
        var held = WealthOf(game);
        return expected.Where(thing => held.TryGetValue(thing.Key, out var count) && count != thing.Value)
            .Select(thing => $"{thing.Key}: {held[thing.Key]} instead of {thing.Value} after {CountCleared(game)} items");
    }

    /// <summary>What they have and what they were promised, but for their experience, which becomes levels.</summary>
    public static Dictionary<string, int> WealthOf(TestGame game)
    {
        var goods = game.Get<ResourceItemManager>().GetAllResourceItemInfos().Select(info => (ExchangeType.ResourceItem, info.Type));
        int[] scores = [ScoreType.Coin, ScoreType.Gem, ScoreType.Energy, ScoreType.MaxEnergy];
        return scores.Select(score => (ExchangeType.Score, score)).Concat(goods)
            .ToDictionary(thing => KeyOf(thing.Item1, thing.Item2),
                thing => game.Count(thing.Item1, thing.Item2) + game.Get<ExchangeManager>().GetPromised(thing.Item1, thing.Item2));
    }

    public static Dictionary<string, int> LevelGains(TestGame game, int from, int to)
    {
        var levels = game.Get<ExperienceManager>();
        return Sum(Enumerable.Range(from, to - from).SelectMany(levels.GetRewardsForLevel).SelectMany(ExperienceManager.GetPartsOf));
    }

    private static IEnumerable<MapItemDefinition> StandingItems(TestGame game) =>
        game.Get<IMapPlacementDataManager>()
            .GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition.Values.Where(item => item.IsDestroyable);

    private static Dictionary<string, int> GainsOf(TestGame game, MapItemDefinition item)
    {
        var infos = game.Get<MapItemInfoManager>();
        return GainsOf(infos.GetItemEnergyRequirement(item), infos.GetItemFilteredRewards(item));
    }

    private static Dictionary<string, int> GainsOf(int energy, IEnumerable<ExchangeData> rewards) =>
        Sum([.. rewards, new(ExchangeType.Score, ScoreType.Energy, -energy)]);

    private static Dictionary<string, int> Sum(IEnumerable<ExchangeData> exchanges) =>
        exchanges.GroupBy(exchange => KeyOf(exchange.Type, exchange.SubType))
            .ToDictionary(group => group.Key, group => group.Sum(exchange => exchange.Value));

    private static void Add(Dictionary<string, int> to, Dictionary<string, int> gains)
    {
        foreach (var (key, value) in gains) to[key] = to.GetValueOrDefault(key) + value;
    }

    private static string KeyOf(int type, int subType) => $"{type}/{subType}";
}
