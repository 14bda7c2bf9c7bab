namespace BrindleCove.Game.Common.Features;

/// <summary>The installer takes part only while one of these tools runs. Players never have one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnlyInToolAttribute(params string[] tools) : Attribute
{
    public IReadOnlyList<string> Tools => tools;
}
