namespace BrindleCove.Game.Economy.UnlimitedTypes;

/// <summary>What can be free of charge for a while, once prices heed it.</summary>
public enum UnlimitedType
{
    Invalid = 0,
    Life = 1,
}

/// <summary>From now on this kind is free.</summary>
public sealed record UnlimitedTypeActivatedSignal(int SubType);

/// <summary>This kind costs again. Also sent if it did all along.</summary>
public sealed record UnlimitedTypeFinishedSignal(int SubType);
