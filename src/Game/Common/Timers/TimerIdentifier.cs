namespace BrindleCove.Game.Common.Timers;

/// <summary>Names a timer: who owns it, and which of the owner's timers it is.</summary>
public sealed class TimerIdentifier(string groupName, string keyName) : IEquatable<TimerIdentifier>
{
    public string GroupName { get; } = groupName;
    public string KeyName { get; } = keyName;
    public string Id { get; } = $"{groupName}_{keyName}";

    public bool Equals(TimerIdentifier? other) => other != null && Id == other.Id;
    public override bool Equals(object? other) => Equals(other as TimerIdentifier);
    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);
    public override string ToString() => Id;
}
