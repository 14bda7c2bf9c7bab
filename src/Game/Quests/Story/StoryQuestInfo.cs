using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>A step of the story, with what must be done before it.</summary>
public class StoryQuestInfo : BaseQuestInfo
{
    public List<int> RequiredQuestIds { get; set; } = [];
    public int RequiredLevel { get; set; }
    public string PreCutsceneName { get; set; } = "";
    public string PostCutsceneName { get; set; } = "";

    /// <summary>One of the story's last pages, from the way home on. Gifts and invitations wait until it is turned.</summary>
    public bool IsLastPage { get; set; }

    /// <summary>Nothing follows it: the story is told.</summary>
    public bool IsEnd => IsLastPage && DependentQuestIds.Count == 0;

    /// <summary>The quests that wait for this one; found out when the story is read.</summary>
    public List<int> DependentQuestIds { get; set; } = [];

    /// <summary>Of the scenes before and after it, as far as it has them.</summary>
    public IEnumerable<string> GetCutsceneNames() =>
        new[] { PreCutsceneName, PostCutsceneName }.Where(name => !string.IsNullOrEmpty(name));
}
