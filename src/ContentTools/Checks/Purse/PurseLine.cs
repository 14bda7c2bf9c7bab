using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>What a quest took, and what somebody has who has just finished it.</summary>
/// <param name="Minute">Since the beginning of the story.</param>
/// <param name="Touches">All that was cleared for it, its ways and its finds.</param>
/// <param name="Gathered">What of that was cleared for wood, stone and other goods alone.</param>
/// <param name="Found">How much of each good had to be looked for, also to make something of it.</param>
/// <param name="Shut">What lay in reach when it began, and waited for another quest.</param>
internal sealed record PurseLine(
    StoryQuestInfo Quest, double Minute, int Touches, int Gathered, int Level, int Energy, int Coins, int Wood, int Fibre, int Stone,
    IReadOnlyDictionary<int, int> Found, IReadOnlyList<string> Shut)
{
    public static PurseLine After(StoryQuestInfo quest, ThriftyPlayer player, int touches, int gathered, Dictionary<int, int> found,
        IReadOnlyList<string> shut) => new(
        quest, player.Minutes, touches, gathered, player.Level, (int)player.Energy, player.Has(ExchangeType.Score, ScoreType.Coin),
        Goods(player, GoodsIds.Wood), Goods(player, GoodsIds.Fibre), Goods(player, GoodsIds.Stone), found, shut);

    /// <summary>The whole story, a line for each quest, and then what opens beside it.</summary>
    public static IEnumerable<string> Table(GameContent content)
    {
        var play = Playthrough.Of(content);
        return play.Lines.Select(line =>
            $"{line.Quest.QuestId,5} {line.Minute,6:0} min  {line.Touches,2} touches  level {line.Level,2}  {line.Energy,4} energy {line.Coins,6} coins"
            + $"  {line.Wood}/{line.Fibre}/{line.Stone} wood, fibre, stone  {string.Join('+', Rhythm.DeedsOf(content, line))}"
            + (line.Shut.Count == 0 ? "" : $"  (shut: {string.Join(' ', line.Shut)})"))
            .Prepend("quest  after")
            .Concat(["", "What opens beside the story", .. Novelty.Of(content, play).Select(novelty => novelty.ToString())]);
    }

    private static int Goods(ThriftyPlayer player, int item) => player.Has(ExchangeType.ResourceItem, item);
}
