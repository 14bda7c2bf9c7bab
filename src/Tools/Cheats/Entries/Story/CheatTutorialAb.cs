/*
 * Restarts the game from a soft reset with a chosen opening. Prepare shows the remote value beside
 * the group that the test manager reports, and its three buttons all end in ResetTutorialScenario,
 * each with its own key. ApplyCheat has nothing left to do.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Begins the game anew with one or the other opening.</summary>
public sealed class CheatTutorialAb : BaseCheat
{
    private const string Key = "Ab Key";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly EarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly RemoteConfigSyncManager _remoteConfigSyncManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    public CheatTutorialAb() => this.MarkAsStarred();

    public override string Icon => "info";

    public override void Prepare()
    {
        this.SetInfo("Firebase Config", _remoteConfig.GetString(EarlyGameAbTestManager.CONFIG_KEY, ""));
        this.SetInfo("Real Config", _earlyGameAbTestManager.GetGroupKey());
        this.SetStringArgument(Key, OpeningPaths.DefaultGroup);
        // The field is read when the button is pressed, so what was typed after Prepare counts.
        this.SetButtonArgument("Launch With Custom Key", () => ResetTutorialScenario(this.GetStringArgument(Key) ?? ""));
        this.SetButtonArgument("Launch Default Tutorial", () => ResetTutorialScenario(OpeningPaths.DefaultGroup));
        this.SetButtonArgument("Launch Alternative Tutorial", () => ResetTutorialScenario("alternative"));
    }

    public override void ApplyCheat() { }

    private void ResetTutorialScenario(string key)
    {
        // The former entry goes first, so that the chosen key takes its place under the same
        // config key.
        _remoteConfigSyncManager.RemoveConfigData(EarlyGameAbTestManager.CONFIG_KEY);
        _remoteConfigSyncManager.AddConfigData(EarlyGameAbTestManager.CONFIG_KEY, key, EarlyGameAbTestManager.CONFIG_INDEX_KEY,
            ABTestConstants.GroupKeyOf(EarlyGameAbTestManager.CONFIG_KEY), "Cheat", 0, immutable: true);
        // The restart waits for the callback of the save. Begun earlier, the game could start from
        // the old save instead of the reset one.
        SoftReset.Write(_dataManager, () => _quitHelper.RestartGame(nameof(CheatTutorialAb)));
    }
}
