namespace BrindleCove.Framework.Backend.Users;

/// <summary>Forgets a deleted player once the game has ended: services and objects write until then.</summary>
internal sealed class LastWipe : EngineSystem
{
    public static void Plan() => GameLoop.Current.Get<LastWipe>();

    public override void OnShutdown() => StoredPlayer.Forget();
}
