using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Data;

/// <summary>When somebody else is to go on here, the preferences are written at once.</summary>
public sealed class PlayerChangeListener : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize()
    {
        _signalBus.Subscribe<PlayerChangedSignal>(OnPlayerChanged);
        _signalBus.Subscribe<AppUserIdConflictSignal>(OnPlayerChanged);
    }

    private static void OnPlayerChanged() => Preferences.Flush();
}
