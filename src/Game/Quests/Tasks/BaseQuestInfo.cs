using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>What all quests have in common, whoever owns them.</summary>
public class BaseQuestInfo
{
    public int QuestId { get; set; }
    public string MapIndex { get; set; } = "";
    public string TranslationKey { get; set; } = "";
    public string ThumbnailName { get; set; } = "";
    public List<TaskInfo> Tasks { get; set; } = [];
    public List<ExchangeData> Rewards { get; set; } = [];

    /// <summary>Of the text that says what it is about. Quests of the story have one, few others do.</summary>
    public string GetStoryKey() => TranslationKey + ".story";
}
