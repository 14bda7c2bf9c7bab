namespace BrindleCove.Game.Company.Clans;

/// <summary>A part of clans. Where there are none it is off, and without a connection it waits until the clan is known.</summary>
public abstract class ClanService : Service
{
    [Inject] private protected readonly ClanManager _clanManager = null!;

    public sealed override bool MayWaitForConnection => true;

    protected override void PreInitialize()
    {
        if (!_clanManager.IsEnabledInWisp()) SetState(ServiceState.Disabled);
    }
}
