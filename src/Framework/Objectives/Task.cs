using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Objectives;

/// <summary>One task of an objective, as content describes it. Its JSON also travels to the backend.</summary>
public sealed class Task : IComparable<Task>
{
    public int Id { get; set; }

    /// <summary>The id of a <see cref="TaskType"/>.</summary>
    public int Type { get; set; }

    public ExchangeData? Price { get; set; }
    public string? Description { get; set; }
    public string? ExtraInfo { get; set; }
    public SpritePath? Thumbnail { get; set; }

    /// <summary>"Target" says how much is to be done, the others narrow what counts.</summary>
    public List<TaskParameter> TaskParameters { get; set; } = [];

    public List<ExchangeData> Rewards { get; set; } = [];
    public int Order { get; set; }

    public bool HasGuidance() => TaskTypeService.GetTaskType(Type)?.HasGuidance ?? false;

    public int CompareTo(Task? other) => other is null ? 1 : (Order, Id).CompareTo((other.Order, other.Id));
}

public sealed class TaskParameter
{
    public TaskParameter() { }

    public TaskParameter(string key, string value) => (Key, Value) = (key, value);

    public string Key { get; set; } = "";
    public string Value { get; set; } = "";
}
