using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>An objective with conditions, and perhaps a place in a series.</summary>
public sealed class Quest : ObjectiveBase
{
    public List<Requirement> Requirements { get; set; } = [];
    public SerialQuestInfo? SerialQuestInfo { get; set; }
    public QuestGiverInfo? QuestGiverInfo { get; set; }

    /// <summary>That of <see cref="ObjectiveBase.TypeId"/>.</summary>
    [JsonIgnore] public ObjectiveType? Type { get; set; }

    public bool IsActive { get; set; }

    [JsonIgnore] public bool IsSerialQuest => SerialQuestInfo is { Id: > 0 };

    public bool CheckIsAvailable() => Requirements.TrueForAll(requirement => requirementController!.CheckRequirement(requirement));
}

public sealed class SerialQuestInfo
{
    /// <summary>Of the series; 0 means none.</summary>
    public int Id { get; set; }

    /// <summary>The place in it, from 1.</summary>
    public int Index { get; set; }
}

public sealed class QuestGiverInfo
{
    public int Id { get; set; }
    public string? AnimName { get; set; }
}
