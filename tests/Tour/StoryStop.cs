/*
 * Plays small scenes of its own through the game's cutscene queue and takes a picture of each way
 * of telling: title card, dialogue, choice, bubble, fade and guide arrows. A first game in a
 * narrow window is played and disposed before the main one starts. In the main game each scene is
 * queued only once the one before has run out, which End and IsQuiet see to by asking the queue.
 */
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Everything through which the story speaks.</summary>
public sealed class StoryStop : ITourStop
{
    /// <summary>
    /// A command's name comes first, then keys and values in turn, so this puts Maren at cell 7,
    /// 20.
    /// </summary>
    private static readonly string[] Maren = ["ShowCharacter", "Character", "Maren", "CellX", "7", "CellY", "20", "Facing", "RightDown"];

    private static readonly CutsceneInfo[] Scenes =
    [
        SmallStory.Scene("talk", Maren, ["Dialogue", "DialogueName", "small"]),
        SmallStory.Scene("question", ["Dialogue", "DialogueName", "question"]),
        SmallStory.Scene("remark", ["SpeechBubble", "SpeechBubbleName", SmallStory.Bubble, "Character", "Maren", "Duration", "4"]),
        SmallStory.Scene("night", ["CutsceneFade", "TranslationKey", "small.later", "Character", "Maren"]),
    ];

    public int Order => 300;

    public void Visit(Album album)
    {
        VisitInNarrowWindow(album);
        using var game = TestGame.Start(options =>
            (options.Picture, options.Content) = (Album.Size, content => SmallStory.AddTo(content, Scenes)));
        game.Seconds(1.5f);
        album.Add(game, "title-card");
        game.Seconds(3);
        // Taps at least once, then until the queue is quiet and no tutorial is active, so that the
        // scenes queued below don't mix with the opening.
        do Pass(game);
        while (!IsQuiet(game) || game.Get<ITutorialManager>().IsAnyTutorialActive()); // the first lesson lets go of whoever won't listen

        SmallStory.Queue(game, "talk");
        VisitDialogue(game, album);
        SmallStory.Queue(game, "question");
        game.RunUntil(() => game.IsShown("Answer"));
        game.Seconds(1.5f);
        album.Add(game, "choice");
        End(game);

        SmallStory.Queue(game, "remark");
        game.Seconds(3);
        album.Add(game, "bubble");
        End(game);

        // Nothing is tapped during this scene; time alone brings it to its end.
        SmallStory.Queue(game, "night");
        game.Seconds(0.4f);
        album.Add(game, "fade");
        game.Seconds(1.5f);
        album.Add(game, "fade-text");
        while (!IsQuiet(game)) game.Seconds(1);

        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
        foreach (var item in items.Take(2)) game.Get<IStationaryGuideManager>().AddStationaryGuide(item);
        game.Seconds(0.5f);
        album.Add(game, "arrows");
    }

    private static void VisitInNarrowWindow(Album album)
    {
        // No scenes are added here, so the dialogue has to come from the game's own opening.
        using var game = TestGame.Start(options => options.Picture = (1024, 768));
        while (!game.IsShown("NextSpeech")) Pass(game);
        game.Seconds(2);
        album.Add(game, "dialogue-narrow");
    }

    private static void VisitDialogue(TestGame game, Album album)
    {
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(1.6f);
        album.Add(game, "dialogue");
        game.Tap("NextSpeech");
        // This short wait catches the speech while it is still being typed; the longer ones before
        // and after show it further on.
        game.Seconds(0.3f);
        album.Add(game, "dialogue-typing");
        game.Tap("NextSpeech");
        game.Seconds(1.5f);
        album.Add(game, "dialogue-three");
        End(game);
    }

    private static bool IsQuiet(TestGame game) => game.Get<ICutscenePlayQueue>() is var queue && queue.IsQueueEmpty() && !queue.IsPlaying();

    private static void End(TestGame game)
    {
        // An answer has to be tapped itself, as Pass knows only NextSpeech and the corner. After
        // "question", the answer is tapped first and whatever follows is passed.
        while (!IsQuiet(game))
        {
            if (game.IsShown("Answer")) game.Tap("Answer");
            else Pass(game);
        }

        game.Seconds(1);
    }

    private static void Pass(TestGame game)
    {
        if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
        else game.Loop.Finger.Tap(new(3, 3));
        game.Seconds(1);
    }
}
