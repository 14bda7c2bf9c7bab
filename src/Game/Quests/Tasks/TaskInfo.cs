using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>One thing that a quest asks for, as content tells it.</summary>
public sealed class TaskInfo
{
    /// <summary>Unique in its quest; saved progress hangs on it.</summary>
    public int TaskId { get; set; }

    /// <summary>The name of a <see cref="TaskType"/>.</summary>
    public string Type { get; set; } = "";

    public KeyValueParameters TaskParameters { get; set; } = new();
    public int Target { get; set; }
    public string ThumbnailName { get; set; } = "";

    /// <summary>The task of the same quest that must be done before; 0 for none. What this one wants cleared waits for it.</summary>
    public int AfterTaskId { get; set; }
}
