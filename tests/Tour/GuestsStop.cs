using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The scenes with animals, each at the hour of the story at which it comes: they walk only where one has been.</summary>
public sealed class GuestsStop : ITourStop
{
    private const float BetweenPictures = 1.5f;

    private static readonly (int NextQuest, string Scene)[] Scenes =
        [(2107, "cs_2106_post"), (35, "cs_2007_post"), (3006, "cs_3005_post"), (3205, "cs_3204_post")];

    public int Order => 541;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, Album.Size));
        foreach (var (quest, scene) in Scenes)
        {
            game.JumpTo(quest);
            game.TapTitleAway();
            SmallStory.Queue(game, scene);
            while (!game.Get<ICutscenePlayQueue>().IsIdle)
            {
                game.Seconds(BetweenPictures);
                album.Add(game, scene);
            }
        }
    }
}
