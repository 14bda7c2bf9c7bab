namespace BrindleCove.Framework.Backend.Users;

/// <summary>Whether the game is connected to its backend.</summary>
public enum PelkoStatus
{
    Connecting = 0,
    Online = 1,
    Offline = 2,
}
