using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>
/// One picture of each remark in the scenes of the story, at the hour at which it comes: whoever speaks has to be seen, and so has what they
/// speak of. The last scene on an island is among the <see cref="MomentsStop"/>s: a jump leaves fog there that a player has opened.
/// </summary>
public sealed class SpeakersStop : ITourStop
{
    private const int LongestScene = 120;

    public int Order => 542;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, (1280, 720)));
        var quests = game.Get<StoryQuestManager>().GetCollection().StoryQuests;
        foreach (var quest in quests.Where(quest => HasRemarks(game, quest.PostCutsceneName)).ToList())
        {
            if (quests.FirstOrDefault(next => next.RequiredQuestIds.Contains(quest.QuestId) && next.MapIndex == quest.MapIndex) is not { } next)
                continue;
            game.JumpTo(next.QuestId);
            game.TapTitleAway();
            SmallStory.Queue(game, quest.PostCutsceneName);
            Watch(game, album, quest.PostCutsceneName);
        }
    }

    private static bool HasRemarks(TestGame game, string scene) => game.Get<ICutsceneManager>().FindCutsceneInfo(scene) is { } info
        && info.Data.Exists(step => step.CommandName.EndsWith("SpeechBubble", StringComparison.Ordinal));

    private static void Watch(TestGame game, Album album, string scene)
    {
        for (var seconds = 0; !game.Get<ICutscenePlayQueue>().IsIdle && seconds < LongestScene; seconds++)
        {
            game.Seconds(1);
            if (game.Get<SpeechBubbleCanvasHandler>().SpeechBubbleSkipButton.Object.ActiveInHierarchy)
            {
                game.Seconds(0.5f); // it has grown to its full size
                album.Add(game, scene);
            }

            if (game.IsShown("Answer")) game.Tap("Answer");
            else game.Press(Key.Enter);
        }
    }
}
