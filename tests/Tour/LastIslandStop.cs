/*
 * Plays the listed cutscenes in English and then in German, and photographs them as they run. Each
 * part starts a game of its own, jumps to its quest and hands its scenes one by one to Watch,
 * which goes on until the play queue is idle. The language changes within the running game, so the
 * German round starts from whatever the English one left.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The end of the story as players come to it, from the boot to the last picture, in both languages.</summary>
public sealed class LastIslandStop : ITourStop
{
    private const float BetweenPictures = 2.5f;

    private static readonly (int Quest, string[] Scenes)[] Parts =
    [
        (2043, ["cs_2043_post", "cs_2044_post"]),
        (3308, ["cs_3207_post", "cs_3302_post", "cs_3304_post", "cs_3306_post", "cs_3307_post", "cs_3309_post"]),
        (2046, ["cs_2045_post", "cs_2046_post", "cs_2047_post"]),
    ];

    public int Order => 546;

    public void Visit(Album album)
    {
        foreach (var (quest, scenes) in Parts)
        {
            using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (Album.Size, true));
            game.JumpTo(quest);
            game.TapTitleAway();
            foreach (var language in (string[])["en", "de"])
            {
                game.Get<LocalizationManager>().ChangeLanguage(language);
                foreach (var scene in scenes) Watch(game, album, scene, $"{scene}-{language}");
            }
        }
    }

    private static void Watch(TestGame game, Album album, string scene, string name)
    {
        SmallStory.Queue(game, scene);
        // How many pictures a scene gives depends on its length: one for each round of 2.5
        // seconds.
        while (!game.Get<ICutscenePlayQueue>().IsIdle)
        {
            game.Seconds(BetweenPictures);
            album.Add(game, name);
            // Without these taps a scene that waits for the player would never let the queue fall
            // idle. In the second case the name tested and the name tapped differ.
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
            else if (game.IsShown("LastTouch")) game.Tap("LastPicture");
        }
    }
}
