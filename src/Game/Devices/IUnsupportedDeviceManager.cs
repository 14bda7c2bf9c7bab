namespace BrindleCove.Game.Devices;

/// <summary>Whether this machine is good enough for the game.</summary>
public interface IUnsupportedDeviceManager : IService
{
    bool IsDeviceUnsupported();
}
