namespace BrindleCove.Framework.Backend.Users;

/// <summary>Forgets a deleted player once the game has ended: services and objects write until then.</summary>
internal sealed class LastWipe : EngineSystem
{
    public static void Plan() => GameLoop.Current.Get<LastWipe>();

    /// <summary>After a kill the next start finds them deleted, and asks.</summary>
    public override void OnShutdown()
    {
        if (!Loop.IsKilled) StoredPlayer.Forget();
    }
}
