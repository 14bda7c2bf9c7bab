namespace BrindleCove.Framework.Core.Files;

/// <summary>A pair as it stands in stored texts; the field names are the format.</summary>
public class KeyValue<TKey, TValue>
{
    public TKey? Key;
    public TValue? Value;

    public KeyValue() { }

    public KeyValue(TKey key, TValue value) => (Key, Value) = (key, value);
}

public sealed class KeyValueStringInt : KeyValue<string, int>
{
    public KeyValueStringInt() { }
    public KeyValueStringInt(string key, int value) : base(key, value) { }
}

public sealed class KeyValueStringString : KeyValue<string, string>
{
    public KeyValueStringString() { }
    public KeyValueStringString(string key, string value) : base(key, value) { }
}
