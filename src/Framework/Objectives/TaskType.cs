using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives;

/// <summary>A kind of task, as content describes it.</summary>
public sealed class TaskType
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public bool HasGuidance { get; set; }
    public List<string> ParameterTypes { get; set; } = [];
}

[ContentTable("TaskTypes")]
public sealed class TaskTypeCollection
{
    public List<TaskType> TaskTypeList { get; set; } = [];

    public TaskType? FindTaskByTaskType(int tType) => TaskTypeList.Find(type => type.Id == tType);
    public TaskType? FindTaskByName(string tName) => TaskTypeList.Find(type => type.Name == tName);
}

/// <summary>The number of a kind of task in a report. It declares no names, so its text is always the digits.</summary>
public enum TaskTypes;
