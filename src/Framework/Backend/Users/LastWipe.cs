using BrindleCove.Engine.Hosting;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>Wipes the player's data once the game has ended: services and objects write until then.</summary>
internal sealed class LastWipe : EngineSystem
{
    public static void Plan() => GameLoop.Current.Get<LastWipe>();

    public override void OnShutdown() => StoredPlayer.Wipe();
}
