using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Empties the game's data folder, as if it had just been installed. Only what a protected account is known by stays.</summary>
public sealed class CheatUninstall : BaseCheat
{
    private const string Protection = "Enable Account Protection";

    [Inject] private readonly WispConfig config = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "trash";

    public override void Prepare()
    {
        this.SetCheatInfo(
            " - Deletes the user data and restarts the game. \n - \"Enable Account Protection\" toggle will keep the user data stored in the cloud, it will be"
            + " the same as reinstalling without locking the device recovery.");
        this.SetBoolArgument(Protection, false);
    }

    public override void ApplyCheat()
    {
        var (identity, isProtected) = (UserProtectionHelper.GetUniqueID(config.AppId), this.GetBoolArgument(Protection) == true);
        _quitHelper.RestartGame(nameof(CheatUninstall));
        // Not before: services save once more when they end, and would bring back what was deleted.
        StoredPlayer.Wipe();
        Preferences.DeleteAll();
        Preferences.Set(PelkoInstaller.AccountProtectionKey, isProtected ? 1 : 0);
        Preferences.Flush();
        if (isProtected) UserProtectionHelper.SetUniqueID(identity, config.AppId); // a phone keeps it elsewhere
        else UserProtectionHelper.DeleteUniqueID(config.AppId);
        BundleStore.Clear();
    }
}
