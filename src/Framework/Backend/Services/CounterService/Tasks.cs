using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.CounterService;

public sealed class Task
{
    public Actors? actors { get; set; }
    public TaskConditions? conditions { get; set; }
    public int? current { get; set; }
    public object? data { get; set; }
    public int? goal { get; set; }
    public int? index { get; set; }
    public TaskOn? on { get; set; }
}

public sealed class TaskRequest
{
    public TaskConditions? conditions { get; set; }
    public int? current { get; set; }
    public object? data { get; set; }
    public int goal { get; set; }
    public TaskOn? on { get; set; }
}

public sealed class TaskConditions
{
    public int maxAmountPerUser { get; set; }
}

/// <summary>What is given when.</summary>
public sealed class TaskOn
{
    public List<AssetGroup>? complete { get; set; }
    public List<AssetGroup>? progress { get; set; }
}

public sealed class AssetGroup
{
    public List<Asset>? assets { get; set; }

    /// <summary>What the letter says with which it comes.</summary>
    public object? data { get; set; }
    public Subject? subject { get; set; }
}

public sealed class Asset
{
    /// <summary>"ClanScore" or "Message".</summary>
    public string? place { get; set; }
    public string? subtype { get; set; }
    public string? type { get; set; }
    public int value { get; set; }
}

/// <summary>Somebody, or several at once.</summary>
public sealed class Subject
{
    public string? id { get; set; }
    public string? type { get; set; }
}

/// <summary>Who did how much; a player stands under "user:" and their app user id.</summary>
public sealed class Actors : Dictionary<string, Actor>
{
    /// <summary>Never travels. An entry under "default" is one like any other.</summary>
    [JsonIgnore] public Actor? _default { get; set; }
}

public sealed class Actor
{
    public long? time { get; set; }
    public int? value { get; set; }
}

public sealed class ProgressRequest
{
    public int value { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public long? report { get; set; }
}

public sealed class ProgressResponse
{
    public Actors? actors { get; set; }
    public int? clanId { get; set; }
    public string? counterId { get; set; }
    public int? current { get; set; }
    public int? goal { get; set; }
    public int? taskIndex { get; set; }
    public int? used { get; set; }
}
