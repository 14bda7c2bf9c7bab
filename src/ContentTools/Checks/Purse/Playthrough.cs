using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// One way through the whole story, as fast as somebody who knows such games. "tests/Soak -- purse" plays the same in the real game.
/// </summary>
internal sealed class Playthrough
{
    /// <summary>Opening it, reading, looking round, taking the reward.</summary>
    private const int SecondsPerQuest = 28;

    /// <summary>With so many coins or more in their purse they lay another bed.</summary>
    private const int Savings = 400;

    private readonly StoryState _state;
    private readonly QuestWork _work;

    private Playthrough(GameContent content)
    {
        _state = new(content);
        _work = new(_state, new(_state));
    }

    /// <summary>How they stood after each quest.</summary>
    public List<PurseLine> Lines { get; } = [];

    /// <summary>Where they were stuck, poor or bored.</summary>
    public IReadOnlyList<Mistake> Mistakes => _state.Mistakes;

    /// <summary>The whole story, played to its end.</summary>
    public static Playthrough Of(GameContent content)
    {
        var play = new Playthrough(content);
        play.PlayStory();
        return play;
    }

    /// <summary>When they reach that level; none: not in the story.</summary>
    public double? MinuteOf(int level) => level < 2 ? 0 : level - 2 < _state.Player.Levels.Count ? _state.Player.Levels[level - 2] : null;

    private void PlayStory()
    {
        foreach (var quest in InOrder())
        {
            var (islands, island) = (_state.Islands.Values, _state.Islands[quest.MapIndex]);
            var (touches, gathered) = (islands.Sum(other => other.Touches), islands.Sum(other => other.Gathered));
            var shut = island.ShutBut(_state.Begun).ToList();
            island.Found.Clear();
            _work.ClearTheWay(quest);
            foreach (var task in quest.Tasks) _work.Do(quest, task);
            _state.Player.Spend(SecondsPerQuest);
            _state.Done.Add(quest.QuestId);
            if (!_work.WaitsForTable(quest)) quest.Rewards.ForEach(_state.Player.Take);
            if (quest.MapIndex == MapTypeHelper.BaseMapIndex && _state.IsMarketOpen) LayBeds();
            Lines.Add(PurseLine.After(
                quest, _state.Player, islands.Sum(other => other.Touches) - touches, islands.Sum(other => other.Gathered) - gathered,
                new(island.Found), shut));
            island.OpenChests(_state.Begun);
        }
    }

    /// <summary>Of all that is open they do what has been open for longest.</summary>
    private IEnumerable<StoryQuestInfo> InOrder()
    {
        var closed = _state.Content.Story.FindAll(quest => _state.Islands.ContainsKey(quest.MapIndex));
        var open = new Queue<StoryQuestInfo>();
        _state.Begun.UnionWith(_state.Content.Passed);
        do
        {
            foreach (var quest in closed.Where(CanBegin)) open.Enqueue(quest);
            _state.Begun.UnionWith(open.Select(quest => quest.QuestId));
            closed.RemoveAll(open.Contains);
            if (open.TryDequeue(out var next)) yield return next;
        }
        while (open.Count > 0 || closed.Exists(CanBegin));

        foreach (var quest in closed.Where(quest => quest.RequiredQuestIds.TrueForAll(_state.Done.Contains)))
            _state.Mistakes.Add(quest.Wrong(
                $"it waits for level {quest.RequiredLevel}, and nothing else leads players beyond {_state.Player.Level}. Lower \"RequiredLevel\"."));
    }

    private bool CanBegin(StoryQuestInfo quest) =>
        quest.RequiredLevel <= _state.Player.Level && quest.RequiredQuestIds.TrueForAll(_state.Done.Contains);

    private void LayBeds()
    {
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin,
            _state.Content.Table<FarmBuildingInfoCollection>().FarmBuildingInfosByType[BuildingTypeConstants.FARMBED].Cost);
        while (_state.Belongings.HasRoomForBed && _state.Player.Has(price.Type, price.SubType) >= Savings)
        {
            _state.Player.Pay(price);
            _state.Belongings.Add(BuildingTypeConstants.FARMBED, 1);
        }
    }
}
