namespace BrindleCove.Engine.Wiring;

/// <summary>All signals of the running game and who listens to them.</summary>
internal sealed class SignalTable
{
    private readonly Dictionary<Type, SignalChannel> _channels = [];

    public SignalChannel Of(Type signal)
    {
        if (!_channels.TryGetValue(signal, out var channel)) _channels.Add(signal, channel = new(signal));
        return channel;
    }

    public void RemoveAll(SignalBus bus)
    {
        foreach (var channel in _channels.Values) channel.RemoveAll(bus);
    }
}
