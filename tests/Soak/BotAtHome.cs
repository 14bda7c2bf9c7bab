using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Soak;

/// <summary>Jumps to each quest of the cove, and lets the machine player do it with its own hands.</summary>
internal static class BotAtHome
{
    private const double MostMinutes = 20; // a ship needs a quarter of an hour
    private const double MostMinutesAtTable = 600;

    /// <summary>With less it finds the merge table not worth the way.</summary>
    private const int EnoughForTable = 30;

    /// <param name="first">The place of the first quest among them.</param>
    /// <param name="step">More than 1 tries only some of them.</param>
    public static bool Run(int first, int step)
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        var path = game.Get<IEarlyGameAbTestManager>();
        var quests = game.Get<StoryQuestManager>().GetCollection().StoryQuests
            .Where(quest => quest.MapIndex == "Base" && !path.IsOppositeQuestline(quest.QuestId)).ToList();
        var faults = 0;
        for (var i = first; i < quests.Count; i += step)
        {
            var fault = Try(game, quests[i].QuestId, out var minutes);
            Console.WriteLine(
                $"{quests[i].QuestId,5} {minutes,4:0.0} min  {string.Join(',', quests[i].Tasks.Select(task => task.Type))}  {fault ?? "done"}");
            if (fault != null) faults++;
        }

        return faults == 0;
    }

    private static string? Try(TestGame game, int quest, out double minutes)
    {
        var errors = game.Errors.Count();
        minutes = 0;
        game.JumpTo(quest);
        var (story, bot, start) = (game.Get<IStoryQuestManager>(), game.Get<AutoPlayManager>(), Time.Now);
        if (!game.Get<ITutorialManager>().IsAnyTutorialActive()) new Beachcomber(game).ListenToStory();
        game.Get<AutoPlayArea>().Activate(true);
        bot.PlaysByHand = true;
        bot.StartAutoPlay();
        var isAtTable = QuestJumps.TakesWeeks(game.Get<StoryQuestManager>().GetStoryQuestInfo(quest)!);
        while (bot.IsPlaying() && !story.IsFinished(quest) && Time.Now - start < (isAtTable ? MostMinutesAtTable : MostMinutes) * 60)
        {
            game.Seconds(1);
            if (isAtTable && !Scenes.IsLoaded(MergeTableScene.Name) && game.Get<MergeEnergyManager>().Energy < EnoughForTable)
                QuestJumps.ComeBackRested(game);
        }

        minutes = (Time.Now - start) / 60;
        var fault = story.IsFinished(quest) ? null : $"isn't done: {game.Get<AutoPlayToolTipHandler>().LastTip.ReplaceLineEndings(" / ")}";
        bot.StopAutoPlay();
        return game.Errors.Skip(errors).FirstOrDefault()?.Split('\n')[0] ?? fault;
    }
}
