namespace BrindleCove.Framework.Content.Configuration;

/// <summary>A setting of the game: one raw value per test group. An empty one means the value of group A.</summary>
public sealed record ConfigurationEntity
{
    public string Name = "";
    public string A = "";
    public string B = "";
    public string C = "";
    public string D = "";
}
