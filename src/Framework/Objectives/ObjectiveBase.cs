using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Objectives;

/// <summary>
/// Something to achieve in several tasks, as content describes it. What clans do together is made of these; the story's
/// quests are not, they have tasks of their own in the game.
/// </summary>
public abstract class ObjectiveBase : IComparable<ObjectiveBase>
{
    public int Id { get; set; }

    /// <summary>The id of an <see cref="ObjectiveType"/>.</summary>
    public int TypeId { get; set; }

    public int Order { get; set; }
    public string? Name { get; set; }
    public string? Description { get; set; }
    public SpritePath? Thumbnail { get; set; }
    public List<Task> Tasks { get; set; } = [];
    public List<ExchangeData> Rewards { get; set; } = [];

    /// <summary>Set by the service that owns the objective.</summary>
    [JsonIgnore] public IRequirementController? requirementController { get; set; }

    public Task? FindTask(int taskId) => Tasks.Find(task => task.Id == taskId);

    public int CompareTo(ObjectiveBase? other) => other is null ? 1 : (Order, Id).CompareTo((other.Order, other.Id));
}
