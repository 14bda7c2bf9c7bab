using BrindleCove.Game.Devices;

namespace BrindleCove.Game.StandIns;

/// <summary>The game runs on every machine on which it starts.</summary>
public sealed class EveryDeviceIsFine : StandIn, IUnsupportedDeviceManager
{
    public bool IsDeviceUnsupported() => false;
}
