using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What people say to one another: lines that lead from one to the next.</summary>
public sealed class DialogueInfo
{
    public string DialogueName { get; set; } = "";
    public List<SpeechInfo> Speeches { get; set; } = [];

    /// <summary>The one to which none leads. None if they lead in a circle.</summary>
    public SpeechInfo? GetFirstSpeech()
    {
        var targets = Speeches.SelectMany(speech => speech.Choices.Count > 0 || speech.NextId == 0
            ? speech.Choices.Select(choice => choice.NextId)
            : [speech.NextId]).ToHashSet();
        return Speeches.Find(speech => !targets.Contains(speech.Id));
    }

    public SpeechInfo? GetSpeechById(int speechId) => Speeches.Find(speech => speech.Id == speechId);
}

/// <summary>One line.</summary>
public sealed class SpeechInfo
{
    public int Id { get; set; }

    /// <summary>0, or one that doesn't exist: the dialogue is over.</summary>
    public int NextId { get; set; }
    public SpeakerInfo LeftSpeaker { get; set; } = new();
    public SpeakerInfo LeftInSpeaker { get; set; } = new();
    public SpeakerInfo RightInSpeaker { get; set; } = new();
    public SpeakerInfo RightSpeaker { get; set; } = new();

    /// <summary>What the player can answer. With any, the line leads to them and nowhere else.</summary>
    public List<ChoiceInfo> Choices { get; set; } = [];
    public string TranslationKey { get; set; } = "";

    /// <summary>From the outer left to the outer right.</summary>
    public IEnumerable<SpeakerInfo> GetSpeakers() => [LeftSpeaker, LeftInSpeaker, RightInSpeaker, RightSpeaker];

    /// <summary>Who says it. Of several it is one on the right, and there the inner one. None: nobody whom the game knows.</summary>
    public CharacterInfo? FindSpeaker(CharacterInfoManager people) =>
        new[] { RightInSpeaker, RightSpeaker, LeftInSpeaker, LeftSpeaker }
            .Where(speaker => speaker.IsActive && people.CharacterExists(speaker.CharacterId))
            .Select(speaker => people.GetInfo(speaker.CharacterId)).FirstOrDefault();
}

/// <summary>Somebody who stands there while a line is spoken.</summary>
public sealed class SpeakerInfo
{
    /// <summary>0: nobody.</summary>
    public int CharacterId { get; set; }
    public string Pose { get; set; } = "";
    public string Emotion { get; set; } = "";

    /// <summary>This one speaks.</summary>
    public bool IsActive { get; set; }
}

public sealed class ChoiceInfo
{
    public int NextId { get; set; }
    public string TranslationKey { get; set; } = "";
}
