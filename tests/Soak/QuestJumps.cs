using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>Jumps to one quest of the story after the other, and plays each until it is done: what the makers' jump leaves must be playable.</summary>
internal static class QuestJumps
{
    private const double MostMinutes = 30;

    /// <param name="first">The place of the first quest in the story.</param>
    /// <param name="step">More than 1 tries only some of them.</param>
    public static bool Run(int first, int step)
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        var path = game.Get<IEarlyGameAbTestManager>(); // nobody comes to the quests of the other opening
        var story = game.Get<StoryQuestManager>().GetCollection().StoryQuests.Select(quest => quest.QuestId).Where(id => !path.IsOppositeQuestline(id)).ToList();
        var faults = 0;
        for (var i = first; i < story.Count; i += step)
        {
            var fault = Try(game, story[i], out var minutes);
            Console.WriteLine($"{story[i],5} {minutes,4:0.0} min  {fault ?? "done"}");
            if (fault != null) faults++;
        }

        return faults == 0;
    }

    /// <summary>Plays on from one quest, as somebody would who had come there by himself.</summary>
    public static bool PlayOn(int quest, int minutes)
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(quest);
        var player = new PatientPlayer(game);
        for (var start = Time.RealNow; !player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60;) player.Play(60);
        var open = string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds());
        Console.WriteLine($"From {quest}: {player.QuestsDone} quests done, helped with {string.Join(", ", player.HelpedWith)}, still open {open}, at last {player.Errand}");
        foreach (var trouble in player.Troubles.Concat(game.Errors)) Console.WriteLine("  " + trouble);
        return !game.Errors.Any() && player.HelpedWith.Count == 0;
    }

    private static string? Try(TestGame game, int quest, out double minutes)
    {
        var errors = game.Errors.Count();
        minutes = 0;
        game.JumpTo(quest);
        game.Seconds(2);
        var (quests, start) = (game.Get<IStoryQuestManager>(), Time.RealNow);
        if (!quests.IsActive(quest)) return $"isn't open, but {string.Join(' ', quests.GetActiveQuestsIds())}";
        var player = new PatientPlayer(game);
        try
        {
            while (quests.IsActive(quest) && !player.IsDone && game.Errors.Count() == errors && Time.RealNow - start < MostMinutes * 60) player.Play(20);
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
