using BrindleCove.Game.Deeds;

namespace BrindleCove.Game.Buffs;

/// <summary>An advantage as content describes it.</summary>
public sealed class BuffInfo
{
    public string BuffName { get; set; } = "";

    /// <summary>What it works on.</summary>
    public KeyValueParameters BuffParameters { get; set; } = new();
    public float Value { get; set; }
}
