/*
 * Plays the quests that come before the bridge without pictures, then plays the bridge quest with
 * a callback that takes them. The callback asks the quest's model whether its progress is
 * complete: if not, LookAtBridge shows the bridge as it was, otherwise Finish follows the rewards
 * and the story after them.
 */
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>A quest from its last deed to its rewards, and a bridge that becomes whole.</summary>
public sealed class FirstIslandStop : ITourStop
{
    private const int Bridge = 1143;

    public int Order => 320;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => options.Picture = Album.Size);
        var player = new Beachcomber(game);
        // TakeWhile stops in front of 1143 and relies on the list's order; were 1143 not in it,
        // the whole list would be played here.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != Bridge)) player.Play(quest);

        player.Play(Bridge, () =>
        {
            if (game.Get<StoryQuestsArea>().GetQuestAreaItem(Bridge)!.GetModel().AreAllProgressesComplete()) Finish(game, album);
            else LookAtBridge(game, album, player);
        });
    }

    private static void LookAtBridge(TestGame game, Album album, Beachcomber player)
    {
        player.ListenToStory();
        player.LookAt(new(26, 35));
        game.Seconds(1);
        album.Add(game, "bridge-before");
    }

    private static void Finish(TestGame game, Album album)
    {
        // The pictures fall about 1.2 and 2.4 seconds after completion, first the finished quest,
        // then its rewards.
        game.Seconds(1.2f);
        album.Add(game, "quest-done");
        game.Seconds(1.2f);
        album.Add(game, "quest-rewards");
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(1.5f);
        album.Add(game, "bridge-after");
    }
}
