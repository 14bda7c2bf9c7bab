using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Everything through which the story speaks.</summary>
public sealed class StoryStop : ITourStop
{
    public int Order => 300;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Content) = (Album.Size, SmallStory.AddTo));
        game.Seconds(1.5f);
        album.Add(game, "title-card");
        game.Seconds(3);
        game.Loop.Finger.Tap(new(900, 200));
        game.Seconds(1);

        Play(game, Gather(), ["Wait", "Duration", "0.5"]);
        game.Get<DialogueManager>().StartDialog(SmallStory.Dialogue);
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(1.6f);
        album.Add(game, "dialogue");
        game.Tap("NextSpeech");
        game.Seconds(0.3f);
        album.Add(game, "dialogue-typing");
        game.Tap("NextSpeech");
        game.Seconds(1.5f);
        album.Add(game, "dialogue-three");
        game.Tap("NextSpeech");
        game.Seconds(1);

        game.Get<DialogueManager>().StartDialog(SmallStory.Question);
        game.Seconds(2);
        album.Add(game, "choice");
        game.Get<DialogueManager>().SkipDialogue();
        game.Seconds(1);

        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            Gather(), ["SpeechBubble", "SpeechBubbleName", SmallStory.Bubble, "Character", "Maren", "Duration", "4"]));
        game.Seconds(3);
        album.Add(game, "bubble");
        game.Seconds(8);

        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["CutsceneFade", "TranslationKey", "small.later", "Character", "Maren"]));
        game.Seconds(0.35f);
        album.Add(game, "fade");
        game.Seconds(1.5f);
        album.Add(game, "fade-text");
        game.Seconds(3);

        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
        foreach (var item in items.Take(4)) game.Get<IStationaryGuideManager>().AddStationaryGuide(item, ArrowTemplates.WorldArrow);
        game.Seconds(0.5f);
        album.Add(game, "arrows");
    }

    private static string[] Gather() => ["ShowCharacter", "Character", "Maren", "CellX", "8", "CellY", "24", "Facing", "RightDown"];

    private static void Play(TestGame game, params string[][] commands)
    {
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(commands)).Then(() => isOver = true);
        game.RunUntil(() => isOver);
    }
}
