using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>
/// Jumps to one quest of the story after the other, and plays each until it is done: what the makers' jump leaves must be playable.
/// </summary>
internal static class QuestJumps
{
    private const double MostMinutes = 30;
    private const int TellMinutes = 30;
    private const int MostVisits = 60;

    /// <summary>Until the merge table's energy is all there again.</summary>
    private const float SecondsBetweenVisits = 12_100;

    /// <param name="first">The place of the first quest in the story.</param>
    /// <param name="step">More than 1 tries only some of them.</param>
    public static bool Run(int first, int step)
    {
        var game = StartGame();
        var path = game.Get<IEarlyGameAbTestManager>(); // nobody comes to the quests of the other opening
        var story = game.Get<StoryQuestManager>().GetCollection().StoryQuests.Where(quest => !path.IsOppositeQuestline(quest.QuestId))
            .Select(quest => quest.QuestId).ToList();
        var faults = 0;
        for (var i = first; i < story.Count; i += step)
        {
            var fault = Try(game, story[i], out var minutes);
            Console.WriteLine($"{story[i],5} {minutes,4:0.0} min  {fault ?? "done"}");
            if (fault == null) continue;
            faults++;
            game.Dispose();
            game = StartGame(); // nobody plays on where something has gone wrong
        }

        game.Dispose();
        return faults == 0;

        static TestGame StartGame() => TestGame.Start(start => start.IsStaff = true);
    }

    /// <summary>
    /// Plays on from one quest, as somebody would who had come there by themselves. Where they are stuck they leave a picture.
    /// </summary>
    public static bool PlayOn(int quest, int minutes)
    {
        using var game = TestGame.Start(start => (start.IsStaff, start.Picture) = (true, (1280, 720)));
        game.JumpTo(quest);
        Console.WriteLine(
            $"On {game.Get<MapLoadManager>().GetActiveMapIndex()}, level {game.Get<LevelManager>().GetLevel()}, with {OpenQuests(game)}");
        var player = new PatientPlayer(game);
        string? trouble = null;
        try
        {
            for (var played = 0; !player.IsDone && player.HelpedWith.Count == 0 && !game.Errors.Any()
                && played < minutes; played += TellMinutes)
            {
                player.Play(TellMinutes * 60);
                Console.WriteLine($"  {player.QuestsDone,3} quests done, open {OpenQuests(game)}: {player.Errand}");
            }
        }
        catch (Exception stuck) when (stuck is InvalidOperationException or TimeoutException)
        {
            trouble = stuck.Message;
        }

        trouble ??= game.Errors.Concat(player.Troubles).FirstOrDefault();
        if (trouble == null) return true;
        var picture = Path.Combine(Path.GetTempPath(), $"jump-{quest}.png");
        game.Loop.SavePicture(picture);
        Console.WriteLine($"  {trouble}\n  {picture}");
        return false;
    }

    /// <summary>The merge table gives its orders little by little, whatever one does.</summary>
    public static bool TakesWeeks(BaseQuestInfo quest) => quest.Tasks.Exists(task => task.Type == nameof(TaskType.CompleteMergeOrder));

    /// <summary>They close the game until it is worth while to sit at the merge table again.</summary>
    public static void ComeBackRested(TestGame game) => game.Minimize(SecondsBetweenVisits);

    /// <summary>Comes whenever the merge table has energy again, and sees to the rest of the cove for a minute before.</summary>
    private static int ServeCustomers(TestGame game, int quest)
    {
        var (player, reader) = (new PatientPlayer(game), new Beachcomber(game));
        var (story, lessons) = (game.Get<IStoryQuestManager>(), game.Get<ITutorialManager>());
        for (var visits = 0; visits < MostVisits; visits++)
        {
            do player.Play(60);
            while (lessons.IsAnyTutorialActive() && !player.IsDone && !game.Errors.Any());
            reader.ListenToStory();
            if (!story.IsActive(quest)) return visits;
            game.PlayMergeVisit();
            ComeBackRested(game);
        }

        return MostVisits;
    }

    private static string OpenQuests(TestGame game) => string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds());

    private static string? Try(TestGame game, int quest, out double minutes)
    {
        var errors = game.Errors.Count();
        minutes = 0;
        game.JumpTo(quest);
        game.Seconds(2);
        var (quests, start) = (game.Get<IStoryQuestManager>(), Time.RealNow);
        if (!quests.IsActive(quest)) return $"isn't open, but {string.Join(' ', quests.GetActiveQuestsIds())}";
        if (TakesWeeks(game.Get<StoryQuestManager>().GetStoryQuestInfo(quest)!))
        {
            var visits = ServeCustomers(game, quest);
            minutes = (Time.RealNow - start) / 60;
            return game.Errors.Skip(errors)
                .FirstOrDefault() ?? (quests.IsActive(quest) ? $"isn't done after {visits} visits to the merge table" : null);
        }

        var player = new PatientPlayer(game);
        try
        {
            while (quests.IsActive(quest) && !player.IsDone && game.Errors.Count() == errors && Time.RealNow - start < MostMinutes * 60)
                player.Play(20);
        }
        catch (InvalidOperationException trouble)
        {
            return $"{trouble.Message} ({player.Errand})";
        }

        minutes = (Time.RealNow - start) / 60;
        if (game.Errors.Skip(errors).FirstOrDefault() is { } error) return error;
        if (player.HelpedWith.Contains(quest)) return $"had to be helped: {player.Troubles[^1]}";
        return quests.IsActive(quest) ? $"isn't done: {player.Errand}" : null;
    }
}
