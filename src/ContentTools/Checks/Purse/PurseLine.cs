using BrindleCove.Framework.Data;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>What somebody has who has just finished a quest.</summary>
internal sealed record PurseLine(int Quest, double Minute, int Level, int Energy, int Coins, int Wood, int Fibre, int Stone)
{
    public static PurseLine After(StoryQuestInfo quest, ThriftyPlayer player) => new(
        quest.QuestId, player.Minutes, player.Level, (int)player.Energy, player.Has(ExchangeType.Score, ScoreType.Coin),
        Goods(player, 30), Goods(player, 1100), Goods(player, 10));

    /// <summary>The whole story, a line for each quest.</summary>
    public static IEnumerable<string> Table(GameContent content)
    {
        var play = new Playthrough(content);
        play.Run();
        return play.Lines.Select(line =>
            $"{line.Quest,5} {line.Minute,6:0} min  level {line.Level,2}  {line.Energy,4} energy {line.Coins,6} coins  {line.Wood}/{line.Fibre}/{line.Stone} wood, fibre, stone")
            .Prepend("quest  after");
    }

    private static int Goods(ThriftyPlayer player, int item) => player.Has(ExchangeType.ResourceItem, item);
}
