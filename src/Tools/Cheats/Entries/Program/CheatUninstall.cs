using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Empties the game's data folder, as if it had just been installed. Only what a protected account is known by stays.</summary>
public sealed class CheatUninstall : BaseCheat
{
    private const string Protection = "Enable Account Protection";

    [Inject] private readonly WispConfig config = null!;
    [Inject] private readonly DataManager _dataManager = null!;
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
        // Or the services would write the old save once more when they end.
        _dataManager.ForceDisableLocalSync.Add(nameof(CheatUninstall));
        _dataManager.ForceDisableCloudSync.Add(nameof(CheatUninstall));
        var identity = UserProtectionHelper.GetUniqueID(config.AppId);
        StoredPlayer.Wipe();
        Preferences.DeleteAll();
        var isProtected = this.GetBoolArgument(Protection) == true;
        Preferences.Set(PelkoInstaller.AccountProtectionKey, isProtected ? 1 : 0);
        Preferences.Flush();
        if (isProtected) UserProtectionHelper.SetUniqueID(identity, config.AppId); // a phone keeps it elsewhere
        else UserProtectionHelper.DeleteUniqueID(config.AppId);
        BundleStore.Clear();
        _quitHelper.RestartGame(nameof(CheatUninstall));
    }
}
