using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Common.Live;

public sealed class EventQuestInfo : StoryQuestInfo
{
    /// <summary>In lists: the smallest stands first.</summary>
    public int DisplayOrder { get; set; }

    /// <summary>A small job in the window of the event. The player takes its pay themselves.</summary>
    public bool IsEventPopupQuest { get; set; }

    /// <summary>A step in the story of its island.</summary>
    public bool IsEventStoryQuest { get; set; }

    /// <summary>It belongs to no single island: what counts for it counts on all of them.</summary>
    public bool IsEventWideQuest => IsEventPopupQuest && !IsEventStoryQuest;
}
