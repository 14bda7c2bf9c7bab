/*
 * Plays one game in sessions of ten minutes with closed hours between them, until 30 days of game
 * time have passed or a fault turns up. Errors and the ledger are checked before and after each
 * closing, so a fault shows on which side of it things went wrong. The faults gather in one list,
 * which ends the loop and decides the result. At the end open quests and growing memory count as
 * faults too.
 */
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>Somebody plays now and then for a month, and leaves the game alone for hours and days in between.</summary>
internal static class Month
{
    private const int Days = 30;
    private const double SessionSeconds = 10 * 60;

    /// <summary>Hours until they come back.</summary>
    private static readonly double[] Pauses = [0.1, 1, 3, 5, 8, 8, 11, 14, 24, 60];

    public static bool Run(int seed)
    {
        // The pauses have their own Random, so the same seed gives the same row of pauses.
        var (ledger, memory, pauses, faults) = (new Ledger(), new MemoryWatch(), new Random(seed), new List<string>());
        using var game = TestGame.Start(start => (start.Seed, start.Ledger) = (seed, ledger));
        for (var start = Time.UtcNow; faults.Count == 0 && (Time.UtcNow - start).TotalDays < Days;)
        {
            // A new player for each session, so the numbers printed and the quests he was helped
            // with are those of this session.
            var player = new PatientPlayer(game, isSettled: true);
            player.Play(SessionSeconds);
            Console.WriteLine(
                $"Day {1 + (Time.UtcNow - start).TotalDays,4:0.0}  level {game.Get<LevelManager>().GetLevel(),2}, {player.QuestsDone} quests done, {player.Cleared} items cleared, waited {player.Waited / 60:0} min");
            faults.AddRange(player.HelpedWith.Select(quest => $"He was helped with quest {quest}"));
            Check();
            // Draws one of the ten pauses with equal chance; 8 hours stands there twice and comes
            // twice as often. They average about 13.4 hours, which makes some 53 sessions in a
            // month.
            game.CloseFor(pauses.GetItems(Pauses, 1)[0] * 60 * 60);
            Check();
            memory.Look();
        }

        if (game.Get<IStoryQuestManager>().GetActiveQuestsIds() is { Count: > 0 } open)
            faults.Add($"After a month he isn't done with {string.Join(' ', open)}");
        if (memory.IsGrowing) faults.Add("The memory grows");
        Console.WriteLine(memory);
        foreach (var line in ledger.Describe(DiffConstants.Coin, DiffConstants.Gem, DiffConstants.Energy, DiffConstants.Experience))
            Console.WriteLine(line);
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0;

        void Check() => faults.AddRange([.. game.Errors.Distinct(), .. ledger.TakeGaps(game)]);
    }
}
