/*
 * Holds the answer to GET /health, where either text may be null.
 */
namespace BrindleCove.Framework.Backend.Services.HealthService;

public sealed class Health
{
    public string? status { get; set; }
    public string? ver { get; set; }
}
