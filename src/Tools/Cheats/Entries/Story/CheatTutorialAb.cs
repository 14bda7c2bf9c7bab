using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Start;
using BrindleCove.Game.Tutorial;
using BrindleCove.Tools.Cheats.Entries.Program;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Begins the game anew with one or the other opening.</summary>
public sealed class CheatTutorialAb : BaseCheat
{
    private const string Key = "Ab Key";
    private const string Scenario = "base_tutorial_scenario";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly EarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly RemoteConfigSyncManager _remoteConfigSyncManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    public CheatTutorialAb() => this.MarkAsStarred();

    public override string Icon => "info";

    public override void Prepare()
    {
        this.SetInfo("Firebase Config", _remoteConfig.GetString(Scenario, ""));
        this.SetInfo("Real Config", _earlyGameAbTestManager.GetGroupKey());
        this.SetStringArgument(Key, "default");
        this.SetButtonArgument("Launch With Custom Key", () => ResetTutorialScenario(this.GetStringArgument(Key) ?? ""));
        this.SetButtonArgument("Launch Default Tutorial", () => ResetTutorialScenario("default"));
        this.SetButtonArgument("Launch Alternative Tutorial", () => ResetTutorialScenario("alternative"));
    }

    public override void ApplyCheat() { }

    private void ResetTutorialScenario(string key)
    {
        _remoteConfigSyncManager.RemoveConfigData(Scenario);
        _remoteConfigSyncManager.AddConfigData(Scenario, key, Scenario + "_index", Scenario + ABTestConstants.ABTestGroupKeySuffix, "Cheat",
            0, immutable: true);
        SoftReset.Write(_dataManager, nameof(CheatTutorialAb), () => _quitHelper.RestartGame(nameof(CheatTutorialAb), SceneNames.Welcome));
    }
}
