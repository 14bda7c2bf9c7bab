/*
 * Supplies fixed dialogues, remarks and texts, and builds cutscenes from short lists of words.
 * AddTo appends all of it to tables that the content must already have; Scene makes the cutscenes
 * to hand to it, and Queue then plays one by its name in a running game. Dialogues and scenes are
 * made anew at each request, so a test may change its own without touching another's.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Support;

/// <summary>A few lines for people to say, and an easy way to write scenes in tests.</summary>
public static class SmallStory
{
    /// <summary>
    /// The name under which AddTo stores the two remarks.
    /// </summary>
    public const string Bubble = "small_talk";

    private const int Maren = 1;
    private const int Arlen = 2;
    private const int Tobo = 3;

    /// <summary>
    /// Speeches, answers and remarks refer to these keys, so a new line needs its text here too.
    /// AddTo puts them into the English table only.
    /// </summary>
    private static readonly Dictionary<string, string> Texts = new()
    {
        ["small.nap"] = "Five more minutes... why is my pillow full of sand?",
        ["small.beach"] = "Because it is a beach. Good morning, champion of naps.",
        ["small.garden"] = "Tobo. Everybody left when the lamp went out. The beds were thirsty, so I stayed.",
        ["small.where"] = "Two ways lead off this beach. Where shall we go first?",
        ["small.woods"] = "Into the woods",
        ["small.shore"] = "[[boat]] knows the way",
        ["small.short"] = "Look, a boot!",
        ["small.long"] = "If I draw the bay like that, it looks like a duck.",
        ["small.later"] = "The next morning",
    };

    /// <summary>Three lines. Tobo joins in with the last one.</summary>
    public static DialogueInfo Dialogue => new()
    {
        DialogueName = "small",
        Speeches =
        [
            new() { Id = 1, NextId = 2, TranslationKey = "small.nap", LeftSpeaker = Talks(Maren, "Worried", "Question"),
                RightSpeaker = Listens(Arlen) },
            new() { Id = 2, NextId = 3, TranslationKey = "small.beach", LeftSpeaker = Listens(Maren),
                RightSpeaker = Talks(Arlen, "Happy", "Joy") },
            new() { Id = 3, TranslationKey = "small.garden", LeftSpeaker = Listens(Maren), RightInSpeaker = Talks(Tobo, "Talk", ""),
                RightSpeaker = Listens(Arlen) },
        ],
    };

    /// <summary>A question with two answers; the first leads to one more line.</summary>
    public static DialogueInfo Question => new()
    {
        DialogueName = "question",
        Speeches =
        [
            new()
            {
                Id = 1, TranslationKey = "small.where", LeftSpeaker = Talks(Maren, "Talk", "Idea"), RightSpeaker = Listens(Arlen),
                Choices = [new() { NextId = 2, TranslationKey = "small.woods" }, new() { TranslationKey = "small.shore" }],
            },
            new() { Id = 2, TranslationKey = "small.beach", LeftSpeaker = Listens(Maren), RightSpeaker = Talks(Arlen, "Happy", "") },
        ],
    };

    /// <summary>Adds to what designers have written.</summary>
    public static void AddTo(TestContent content) => AddTo(content, []);

    /// <inheritdoc cref="AddTo(TestContent)"/>
    public static void AddTo(TestContent content, IEnumerable<CutsceneInfo> cutscenes)
    {
        var remarks = new SpeechBubbleInfo
        {
            SpeechBubbleName = Bubble,
            SpeechItems = [new() { TranslationKey = "small.long" }, new() { TranslationKey = "small.short" }],
        };
        // Rows are appended and not compared with those already there, so calling AddTo twice on
        // the same content stores everything twice.
        Extend(content, "collections", "SpeechBubbles", nameof(SpeechBubbleCollection.SpeechBubbles), [remarks]);
        Extend(content, "collections", "Dialogues", nameof(DialogueCollection.Dialogues), [Dialogue, Question]);
        Extend(content, "collections", "Cutscenes", nameof(CutsceneInfoCollection.Cutscenes), cutscenes);
        // The member names Key and Value become the names in the JSON, just as TestContent writes
        // its own translations.
        Extend(content, "translation_en", "Translation-en", "KeyValueList", Texts.Select(text => new { text.Key, text.Value }));
    }

    /// <summary>As quests do it: the scene is played when nothing else is going on.</summary>
    public static void Queue(TestGame game, string cutscene)
    {
        var queue = game.Get<CutscenePlayQueue>();
        // The queue is locked while the scene is entered and released right after. Both calls must
        // use the same name, or the lock would stay. A map has to be active by now, because the
        // scene is entered for that map.
        queue.PlayLockBin.Add(nameof(SmallStory));
        queue.EnqueueCutsceneByMap(new(cutscene, [], IsPreCutscene: true), game.Get<MapLoadManager>().GetActiveMapIndex()!);
        queue.PlayLockBin.Remove(nameof(SmallStory));
    }

    /// <summary>
    /// Made anew for each scene, because Scene adds to its NextCommands; a shared one would collect
    /// the followers of all scenes.
    /// </summary>
    private static CutsceneCommandInfo Opening => Command(
        1, "Start", "CameraPosition.X", "7", "CameraPosition.Y", "21", "CameraZoom", "0.1", "SetCameraImmediately", "true");

    /// <summary>
    /// All scenes made this way are called "small", so use the other overload for more than one in
    /// the same content.
    /// </summary>
    public static CutsceneInfo Scene(params string[][] commands) => Scene("small", commands);

    /// <summary>One command after the other, between "Start" and "End".</summary>
    /// <param name="name">Of the scene.</param>
    /// <param name="commands">A name, then keys and values by turns.</param>
    public static CutsceneInfo Scene(string name, params string[][] commands)
    {
        // "Start" has id 1, the given commands count from 2, and "End" takes the number after
        // them: two commands give 1, 2, 3, 4, and none gives 1, 2. ToList matters, since a lazy
        // sequence would make new commands at each pass and lose the links set below.
        var chain = commands.Select((words, index) => Command(index + 2, words)).Prepend(Opening)
            .Append(Command(commands.Length + 2, ["End"])).ToList();
        for (var i = 1; i < chain.Count; i++)
        {
            // Each link is noted on both sides: command 3 requires 2, and 2 names 3 as next.
            chain[i].Requirements.Add(chain[i - 1].Id);
            chain[i - 1].NextCommands.Add(chain[i].Id);
        }

        return new() { Name = name, Data = chain };
    }

    /// <summary>
    /// The first word is the name and must be there. The rest are pairs, so "Start" with its nine
    /// words gets four parameters and "End" gets none. A key without a value throws.
    /// </summary>
    public static CutsceneCommandInfo Command(int id, params string[] words)
    {
        var command = new CutsceneCommandInfo { Id = id, CommandName = words[0] };
        for (var i = 1; i < words.Length; i += 2) command.Parameters.AddParam(words[i], words[i + 1]);
        return command;
    }

    private static void Extend<T>(TestContent content, string bundle, string table, string list, IEnumerable<T> rows)
    {
        // The table's file must exist, or this throws. The small content that TestContent makes
        // from texts has no SpeechBubbles, Dialogues or Cutscenes, so it needs them added first.
        var json = JsonNode.Parse(File.ReadAllText(Path.Combine(content.Folder, bundle, table + ".json")))!;
        // A list that is absent, or isn't an array, is replaced by an empty one that belongs to
        // the document.
        if (json[list] is not JsonArray known) json[list] = known = [];
        foreach (var row in rows) known.Add(JsonSerializer.SerializeToNode(row));
        // Add puts a new file in the place of a link, so the content that tests share keeps its
        // own table.
        content.Add(bundle, new() { [table] = json.ToJsonString() });
    }

    /// <summary>
    /// Each speech above has exactly one speaker made by Talks, the active one; those made by
    /// Listens leave IsActive unset and stand idle.
    /// </summary>
    private static SpeakerInfo Talks(int character, string pose, string emotion) =>
        new() { CharacterId = character, Pose = pose, Emotion = emotion, IsActive = true };
    private static SpeakerInfo Listens(int character) => new() { CharacterId = character, Pose = "Idle" };
}
