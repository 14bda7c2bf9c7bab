using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>
/// Plays the story and tells what the player has after each quest, to lay beside the table of "ContentTools -- purse". He neither reads
/// nor looks round, so his minutes are few; what he finds no way to do is done for him after a while, and named.
/// </summary>
internal static class StoryPurse
{
    private const double TellSeconds = 120;
    private const double SlowSeconds = 10 * 60;
    private const double LongestWaitSeconds = 8 * 60;

    public static bool Run(int minutes, int seed)
    {
        var ledger = new Ledger();
        using var game = TestGame.Start(start => (start.Seed, start.Ledger) = (seed, ledger));
        var (player, start, waited) = (new PatientPlayer(game), Time.RealNow, 0.0);
        var lastQuest = start;
        game.Get<SignalBus>().Subscribe<StoryQuestFinishedSignal>(Tell);
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60)
        {
            player.Play(TellSeconds);
            if (Time.RealNow > lastQuest + SlowSeconds)
                Console.WriteLine($"      {(Time.RealNow - start) / 60,6:0} min  {player.Errand}, {game.Count(ExchangeType.Score, ScoreType.Energy)} energy");
        }

        Console.WriteLine($"Still open: {string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds())}");
        Console.WriteLine($"Longest time without anything to do: {player.LongestWait / 60:0.0} min");
        foreach (var line in ledger.Describe(DiffConstants.Coin, DiffConstants.Gem, DiffConstants.Energy, DiffConstants.Experience)) Console.WriteLine(line);
        List<string> faults = [.. game.Errors.Distinct(), .. ledger.TakeGaps(game), .. player.HelpedWith.Select(quest => $"He was helped with quest {quest}")];
        if (player.LongestWait > LongestWaitSeconds) faults.Add("He had nothing to do for too long");
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0;

        void Tell(StoryQuestFinishedSignal signal)
        {
            var quest = signal.StoryQuestModel.QuestInfo.QuestId;
            Console.WriteLine(
                $"{quest,5} {(Time.RealNow - start) / 60,6:0} min  level {game.Get<LevelManager>().GetLevel(),2}  {game.Count(ExchangeType.Score, ScoreType.Energy),4} energy "
                + $"{game.Count(ExchangeType.Score, ScoreType.Coin),6} coins  {game.Count(30)}/{game.Count(1100)}/{game.Count(10)} wood, fibre, stone"
                + $"  waited {(player.Waited - waited) / 60:0} min"
                + (player.HelpedWith.Contains(quest) ? $"  (helped: {player.Troubles[^1]})" : ""));
            (waited, lastQuest) = (player.Waited, Time.RealNow);
        }
    }
}
