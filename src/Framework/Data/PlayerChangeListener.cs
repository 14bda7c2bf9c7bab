using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Data;

/// <summary>When somebody else goes on here, the preferences are written at once: they say who.</summary>
public sealed class PlayerChangeListener : IInitializable, IDisposable
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize()
    {
        _signalBus.Subscribe<PlayerChangedSignal>(OnPlayerChanged);
        _signalBus.Subscribe<AppUserIdConflictSignal>(OnPlayerChanged);
    }

    public void Dispose()
    {
        _signalBus.TryUnsubscribe<PlayerChangedSignal>(OnPlayerChanged);
        _signalBus.TryUnsubscribe<AppUserIdConflictSignal>(OnPlayerChanged);
    }

    private static void OnPlayerChanged() => Preferences.Flush();
}
