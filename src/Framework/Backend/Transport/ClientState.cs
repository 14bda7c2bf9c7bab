using BrindleCove.Framework.Backend.Services.UserService;

namespace BrindleCove.Framework.Backend.Transport;

/// <summary>What the backend client remembers while the program runs, also through a restart of the game inside it.</summary>
internal sealed class ClientState : EngineSystem
{
    public int[] RetryTimes { get; set; } = [2, 4, 8, 16, 32];
    public string ClientIp { get; set; } = "";
    public UserRequestDevice? Device { get; set; }
}
