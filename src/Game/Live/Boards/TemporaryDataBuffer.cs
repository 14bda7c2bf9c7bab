namespace BrindleCove.Game.Live.Boards;

/// <summary>Numbers that are kept until the process ends, or the game restarts inside it.</summary>
public sealed class TemporaryDataBuffer
{
    private readonly Dictionary<string, int> _numbers = new(StringComparer.Ordinal);

    public int AddToBuffer(string key, int value) => SetBuffer(key, GetBufferValue(key) + value);
    public int SetBuffer(string key, int value) => _numbers[key] = value;
    public int GetBufferValue(string key) => _numbers.GetValueOrDefault(key);
    public bool ClearBuffer(string key) => _numbers.Remove(key);
}
