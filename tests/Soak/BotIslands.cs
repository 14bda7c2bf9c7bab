/*
 * Starts a fresh game for each chosen island, brings the player there, lets the machine player run
 * and prints its report. Run picks the islands and Play takes one from start to report; Sail
 * covers the way to those that come and go, while those of the story are reached by a jump to
 * their first quest. The story is listened to before the bot takes over, and recording starts
 * before it plays.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Soak;

/// <summary>Lets the machine player play islands from their bar, as their makers do, and tells how far it got.</summary>
internal static class BotIslands
{
    private const float LongestHours = 6;

    /// <summary>Those that come and go, by their turn, and those of the story.</summary>
    private static readonly string[] Islands =
        ["1", "2", "3", "4", "TreasureIsland", "GlimmerLake", "GardensOfGold", "BramsDen", "HiddenLibrary"];

    /// <param name="which">One of them, or all.</param>
    public static bool Run(string? which)
    {
        var isFine = true;
        // The &= still calls Play after an earlier island has failed, so each chosen one gets its
        // report.
        foreach (var island in Islands)
            if (which == null || which == island) isFine &= Play(island);
        return isFine;
    }

    private static bool Play(string island)
    {
        // "3" gives turn 3, while a name such as "GlimmerLake" gives 0, which marks an island of
        // the story.
        var turn = int.TryParse(island, out var number) ? number : 0;
        using var game = TestGame.Start(options =>
        {
            options.IsStaff = true;
            if (turn > 0) (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(turn));
        });
        if (turn > 0) Sail(game);
        else game.JumpTo(game.Get<StoryQuestManager>().GetCollection().StoryQuests.First(quest => quest.MapIndex == island).QuestId);
        new Beachcomber(game).ListenToStory();
        game.Get<AutoPlayArea>().Activate(true);
        var (bot, start) = (game.Get<AutoPlayManager>(), Time.Now);
        game.Get<AutoPlayReportHandler>().StartRecording();
        bot.StartAutoPlay();
        while (bot.IsPlaying() && Time.Now < start + (LongestHours * 3600)) game.Seconds(5);

        var lastTip = game.Get<AutoPlayToolTipHandler>().LastTip;
        Console.WriteLine(
            $"{game.Get<MapLoadManager>().GetActiveMapIndex()}: {(Time.Now - start) / 60:0} minutes, {(bot.IsPlaying() ? "still plays" : "stopped")}: {lastTip}");
        Console.WriteLine(game.Get<AutoPlayReportHandler>().CreateReport());
        foreach (var error in game.Errors.Distinct()) Console.WriteLine("  " + error);
        // Only errors of the game count against an island. A bot that stopped early or still plays
        // after six hours is merely told in the printed line.
        return !game.Errors.Any();
    }

    private static void Sail(TestGame game)
    {
        game.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen(), 30);
        new Beachcomber(game).ListenToStory();
        game.Get<EventTravel>().LoadCurrentMap();
        // A loaded map isn't enough: the expedition must have finished changing too before anybody
        // plays.
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
    }
}
