using System.Collections;
using System.Globalization;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The scenes as the files have them now. They are read anew without loading the island anew.</summary>
public sealed class SceneTables
{
    [Inject] private readonly CutsceneManager _cutsceneManager = null!;
    [Inject] private readonly DialogueManager _dialogueManager = null!;
    [Inject] private readonly SpeechBubbleManager _speechBubbleManager = null!;
    [Inject] private readonly QuestScenes _questScenes = null!;

    /// <summary>Counts how often they were read anew.</summary>
    public int Version { get; private set; }

    public IEnumerator ReadAnew()
    {
        yield return _cutsceneManager.ReadCutscenes();
        yield return _dialogueManager.ReadDialogues();
        yield return _speechBubbleManager.ReadSpeechBubbles();
        Version++; // only now: whoever shows a step also offers what people can say there
    }

    /// <summary>Those that are played on the island, then those that belong to none: some are told by decorations.</summary>
    public List<string> NamesFor(string island)
    {
        var known = _cutsceneManager.GetCutsceneNames();
        return
        [
            .. _questScenes.Of(island).Where(known.Contains),
            .. known.Except(_questScenes.All.Select(scene => scene.Name), StringComparer.Ordinal).Order(StringComparer.Ordinal),
        ];
    }

    /// <returns>
    /// A sentence for each word that a step can't do without, and for each step in which people would say something that no file has.
    /// </returns>
    public List<string> FindMissingWords(CutsceneInfo scene) =>
    [
        .. FindMissing(scene, StepKey.DialogueName, "Dialogues", _dialogueManager.GetDialogueNames()),
        .. FindMissing(scene, StepKey.SpeechBubbleName, "SpeechBubbles", _speechBubbleManager.GetSpeechBubbleNames()),
        .. from step in scene.Data
           from key in KeysOf(step.CommandName)
           where IsNeeded(step.CommandName, key) && step.Parameters.GetOptionalParam(key, "") == "" && GetWords(key) == null
           select string.Create(CultureInfo.InvariantCulture, $"Step {step.Id} lacks \"{key}\"."),
    ];

    /// <returns>What people can say, by name. None: the field holds something else.</returns>
    public IReadOnlyList<string>? GetWords(string key) => key switch
    {
        StepKey.DialogueName => [.. _dialogueManager.GetDialogueNames().Order(StringComparer.Ordinal)],
        StepKey.SpeechBubbleName => [.. _speechBubbleManager.GetSpeechBubbleNames().Order(StringComparer.Ordinal)],
        _ => null,
    };

    private static IEnumerable<string> FindMissing(CutsceneInfo scene, string key, string table, List<string> known) =>
        from step in scene.Data
        where KeysOf(step.CommandName).Contains(key)
        let name = step.Parameters.GetOptionalParam(key, "")
        where !known.Contains(name)
        select string.Create(CultureInfo.InvariantCulture, $"Step {step.Id} was passed over: {table}.json has no \"{name}\".");

    public CutsceneInfo? Find(string name) => _cutsceneManager.FindCutsceneInfo(name);

    /// <summary>What a step of this kind can say.</summary>
    public static IReadOnlyList<string> KeysOf(string command) => CommandWords.Of.GetValueOrDefault(command)?.All ?? [];

    /// <summary>What this step can say, and then what else it says: misspelt words stay until their author mends them.</summary>
    public static IEnumerable<string> KeysOf(CutsceneCommandInfo step) => KeysOf(step.CommandName).Union(step.Parameters.Values.Keys);

    /// <summary>Whether such a step can't do without it.</summary>
    public static bool IsNeeded(string command, string key) => CommandWords.Of.GetValueOrDefault(command)?.Needed.Contains(key) == true;

    /// <summary>Somebody goes to the place of such a step. The camera looks anywhere, and boats keep to the sea.</summary>
    /// <param name="keys">Of <see cref="KeysOf"/>.</param>
    public static bool IsForPeople(IReadOnlyList<string> keys) => keys.Contains(StepKey.Character) && keys.Contains(StepKey.CellX);

    /// <summary>What can be put between beginning and end. What most scenes do comes first.</summary>
    public List<string> GetCommands()
    {
        var uses =
            _cutsceneManager.GetCutsceneNames().SelectMany(name => Find(name)!.Data).CountBy(step => step.CommandName).ToDictionary();
        return [.. CommandWords.Of.Keys.Where(name => name is not (CutsceneCommands.Start or CutsceneCommands.End))
            .OrderByDescending(name => uses.GetValueOrDefault(name))];
    }
}
