using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>
/// Plays the story and tells what the player has after each quest, to lay beside the table of "ContentTools -- purse". He neither reads
/// nor looks round, and what he can't do yet is done for him after five minutes, so only his holdings can be compared.
/// </summary>
internal static class StoryPurse
{
    public static bool Run(int minutes, int seed)
    {
        using var game = TestGame.Start(start => start.Seed = seed);
        var (player, start) = (new PatientPlayer(game), Time.RealNow);
        game.Get<SignalBus>().Subscribe<StoryQuestFinishedSignal>(Tell);
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60) player.Play(600);
        Console.WriteLine($"Still open: {string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds())}");
        foreach (var error in game.Errors.Distinct()) Console.WriteLine(error);
        return !game.Errors.Any();

        void Tell(StoryQuestFinishedSignal signal)
        {
            var quest = signal.StoryQuestModel.QuestInfo.QuestId;
            Console.WriteLine(
                $"{quest,5} {(Time.RealNow - start) / 60,6:0} min  level {game.Get<LevelManager>().GetLevel(),2}  {game.Count(ExchangeType.Score, ScoreType.Energy),4} energy "
                + $"{game.Count(ExchangeType.Score, ScoreType.Coin),6} coins  {game.Count(30)}/{game.Count(1100)}/{game.Count(10)} wood, fibre, stone"
                + (player.HelpedWith.Contains(quest) ? "  (helped)" : ""));
        }
    }
}
