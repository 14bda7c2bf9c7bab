using BrindleCove.Game.Buildings.Merchant;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>How far somebody has come in the story, and with what. All that play a part of it share this.</summary>
internal sealed class StoryState
{
    public StoryState(GameContent content)
    {
        (Content, Player, Done) = (content, new(content), [.. content.Passed]);
        Belongings = new(content, Player, Begun);
        Islands = content.Islands.ToDictionary(island => island.Source.Name, island => new Forager(content, island, Player));
    }

    public GameContent Content { get; }
    public ThriftyPlayer Player { get; }
    public Belongings Belongings { get; }
    public IReadOnlyDictionary<string, Forager> Islands { get; }

    /// <summary>The quests that are open or done.</summary>
    public HashSet<int> Begun { get; } = [];
    public HashSet<int> Done { get; }

    /// <summary>Where they were stuck, poor or bored.</summary>
    public List<Mistake> Mistakes { get; } = [];

    /// <summary>From then on they serve customers while something grows or is being made.</summary>
    public bool IsMarketOpen => EggOrders.Quests.All(Done.Contains);
}
