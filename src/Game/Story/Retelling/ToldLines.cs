using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Retelling;

/// <param name="Speaker">Empty: nobody in particular.</param>
/// <param name="Text">What was said.</param>
/// <param name="Drawing">A piece of the interface that belongs to it; empty: none.</param>
public sealed record ToldLine(string Speaker, string Text, string Drawing = "");

/// <summary>
/// Finds again what people said or held up to be read before a quest began: in the scenes that led to it and in its own, together with what
/// was written on things that the player has found on its island, and apart from them in all others, before and since.
/// </summary>
public sealed class ToldLines
{
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly IDialogueManager _dialogueManager = null!;
    [Inject] private readonly ISpeechBubbleManager _speechBubbleManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly HeardScenes _heardScenes = null!;
    [Inject] private readonly IEarlyGameAbTestManager _paths = null!; // nobody has heard what is told on the other one
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly LetterReader _letterReader = null!;

    public IReadOnlyList<ToldLine> FindFor(BaseQuestInfo quest) => quest is StoryQuestInfo told
        ? [.. FindScenes(told).SelectMany(Retell), .. _letterReader.GetRead(told.MapIndex).Select(Retell)]
        : [];

    /// <summary>All that was told before that, on whichever island. What an island of an event tells has nothing beside it.</summary>
    public IReadOnlyList<ToldLine> FindEarlier(BaseQuestInfo quest) => FindOthers(quest, isLater: false);

    /// <summary>All that was told since, and what was found on other islands: they may have no quest left.</summary>
    public IReadOnlyList<ToldLine> FindLater(BaseQuestInfo quest) => FindOthers(quest, isLater: true);

    /// <summary>
    /// For whoever has read the last page: the whole book, open at the last scene. Behind it stands what was found, on whichever island.
    /// </summary>
    public ToldPopupData FindAll()
    {
        var scenes = _heardScenes.FindAll().ConvertAll(scene => Retell(scene).ToList()).FindAll(lines => lines.Count > 0);
        return new(scenes[^1], [.. scenes.SkipLast(1).SelectMany(lines => lines)], [.. _letterReader.GetRead().Select(Retell)]);
    }

    private IReadOnlyList<ToldLine> FindOthers(BaseQuestInfo quest, bool isLater)
    {
        if (quest is not StoryQuestInfo told || _storyQuestManager.GetStoryQuestInfo(told.QuestId) != told) return [];
        var (own, heard) = (FindScenes(told).ToList(), _heardScenes.FindAll());
        var earlier = heard.FindLastIndex(own.Contains) is >= 0 and var last ? last : heard.Count;
        var others = (isLater ? heard.Skip(earlier) : heard.Take(earlier)).Except(own).SelectMany(Retell);
        return isLater
            ? [.. others, .. _letterReader.GetRead().Except(_letterReader.GetRead(told.MapIndex)).Select(Retell)]
            : [.. others];
    }

    /// <summary>Those that led to it, as the player has heard them, and its own.</summary>
    private IEnumerable<string?> FindScenes(StoryQuestInfo quest)
    {
        var heard = _heardScenes.FindAll();
        return quest.RequiredQuestIds.Where(id => !_paths.IsOppositeQuestline(id))
            .Select(id => _stories.FindBeside(quest, id)?.PostCutsceneName).OrderBy(scene => heard.IndexOf(scene!))
            .Append(quest.PreCutsceneName);
    }

    private ToldLine Retell(FoundLetter letter) => new(_letterReader.Heading, letter.Text, letter.Drawing);

    private IEnumerable<ToldLine> Retell(string? scene) =>
        string.IsNullOrEmpty(scene) || _cutscenePlayQueue.IsQueued(scene) || _heardScenes.IsPassedOver(scene)
            || _cutsceneManager.FindCutsceneInfo(scene) is not { } info
            ? []
            : new CutsceneCommandIterator(info).DistinctBy(command => FindPage(command) ?? (object)command).SelectMany(Retell);

    private IEnumerable<ToldLine> Retell(CutsceneCommandInfo command)
    {
        if (FindPage(command) is { } page) return [Line(null, page)];
        var parameters = command.Parameters;
        var character = parameters.GetOptionalParam(StepKey.Character, "");
        var name = character.Length > 0 ? _characterInfoManager.GetInfo(character).TranslationKey : null;
        return parameters.GetOptionalParam(StepKey.DialogueName, "") is { Length: > 0 } dialogue ? RetellDialogue(dialogue)
            : parameters.GetOptionalParam(StepKey.SpeechBubbleName, "") is { Length: > 0 } bubble
                ? _speechBubbleManager.GetSpeechItems(bubble).Select(item => Line(name, item.TranslationKey))
                : [];
    }

    /// <summary>What is held up to be read. The same page may come again, with more names crossed out.</summary>
    private static string? FindPage(CutsceneCommandInfo command) => command.CommandName == CutsceneCommands.ShowPage
        && command.Parameters.GetOptionalParam(StepKey.TranslationKey, "") is { Length: > 0 } key
            ? key
            : null;

    /// <summary>Where the player could answer, it goes on as after the answer that they gave.</summary>
    private IEnumerable<ToldLine> RetellDialogue(string name)
    {
        if (!_dialogueManager.GetDialogueNames().Contains(name)) yield break;
        var dialogue = _dialogueManager.GetDialogueInfo(name);
        var passed = new HashSet<int>();
        for (var speech = dialogue.GetFirstSpeech(); speech != null && passed.Add(speech.Id);)
        {
            yield return Line(speech.FindSpeaker(_characterInfoManager)?.TranslationKey, speech.TranslationKey);
            var answer = speech.Choices.Find(choice => _givenAnswers.Has(choice.TranslationKey));
            if (answer != null) yield return Line("told.you", answer.TranslationKey);
            speech = answer == null && speech.Choices.Count > 0
                ? FindCommonEnd(dialogue, speech)
                : dialogue.GetSpeechById(answer?.NextId ?? speech.NextId);
        }
    }

    /// <summary>Whoever has skipped a question has said nothing and got no reply. They read on where all answers would have led.</summary>
    private static SpeechInfo? FindCommonEnd(DialogueInfo dialogue, SpeechInfo question) =>
        question.Choices.Select(choice => FollowFrom(dialogue, choice.NextId))
            .Aggregate((all, next) => all.Intersect(next)).FirstOrDefault();

    private static IEnumerable<SpeechInfo> FollowFrom(DialogueInfo dialogue, int speechId)
    {
        var passed = new HashSet<int>();
        for (var speech = dialogue.GetSpeechById(speechId); speech != null && passed.Add(speech.Id);)
        {
            yield return speech;
            speech = dialogue.GetSpeechById(speech.Choices.FirstOrDefault()?.NextId ?? speech.NextId);
        }
    }

    private ToldLine Line(string? speaker, string key) =>
        new(_localizationManager.GetLocalizedString(speaker), _localizationManager.GetLocalizedString(key));
}
