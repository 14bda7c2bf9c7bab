namespace BrindleCove.Game.Common.Access;

/// <summary>Names the type of tools that a handler guards.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CheatTypeAttribute(string value) : Attribute
{
    public string Value => value;
}
