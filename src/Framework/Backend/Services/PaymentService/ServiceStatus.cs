namespace BrindleCove.Framework.Backend.Services.PaymentService;

public sealed class Status
{
    public string? name { get; set; }
    public string? version { get; set; }
}

public sealed class StatusVerbose
{
    public List<StatusChecklist>? checklist { get; set; }
    public string? message { get; set; }
    public string? name { get; set; }
    public string? status { get; set; }
    public string? uptime { get; set; }
    public string? version { get; set; }
}

public sealed class StatusChecklist
{
    public object? details { get; set; }
    public string? message { get; set; }
    public string? name { get; set; }
    public string? status { get; set; }
}

public sealed class Metrics
{
    public object? additionalProperties { get; set; }
    public object? app { get; set; }
    public object? runtime { get; set; }
    public int? uptime { get; set; }
}
