namespace BrindleCove.Framework.Backend.Services.CounterService;

/// <summary>Something that members of a clan do together, task by task. Times are Unix seconds.</summary>
public sealed class Counter
{
    public long? createDate { get; set; }

    /// <summary>Whatever its creator says.</summary>
    public object? data { get; set; }
    public long? endDate { get; set; }
    public long? exp { get; set; }

    /// <summary>Its creator.</summary>
    public Subject? from { get; set; }
    public string? id { get; set; }
    public long? lastUpdateTime { get; set; }

    /// <summary>The name of a state of quests.</summary>
    public string? phase { get; set; }
    public long? startDate { get; set; }
    public List<Task>? tasks { get; set; }

    /// <summary>"Global", "Personal", "Request" or "Event".</summary>
    public string? type { get; set; }
}

public sealed class CounterRequest
{
    public object? data { get; set; }
    public long? endDate { get; set; }
    public long exp { get; set; }
    public long? expIn { get; set; }
    public long? lastUpdateTime { get; set; }
    public string? phase { get; set; }
    public long startDate { get; set; }
    public List<TaskRequest>? tasks { get; set; }
    public string? type { get; set; }
}

public sealed class UpdateCounterRequest
{
    public object? data { get; set; }
    public long? endDate { get; set; }
    public long? exp { get; set; }
    public string? phase { get; set; }
    public long? startDate { get; set; }
}

public sealed class CreateCountersRequest
{
    public List<CounterRequest>? counters { get; set; }
    public CounterRequest? template { get; set; }
}

public sealed class CountersDeleteResponse
{
    public List<string>? deleted { get; set; }
    public List<string>? failed { get; set; }
}
