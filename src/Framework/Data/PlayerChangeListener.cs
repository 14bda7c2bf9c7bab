using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Data;

/// <summary>
/// Writes the preferences as soon as it is known that somebody else is to go on here. That is before the other's are set: whoever sets them
/// has to write them, too.
/// </summary>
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
