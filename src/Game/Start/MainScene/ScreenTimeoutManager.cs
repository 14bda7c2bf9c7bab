using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>From a certain level on the screen stays awake, however long the player only looks on.</summary>
public sealed class ScreenTimeoutManager : Manager
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    public int ScreenTimeoutLevel { get; private set; }

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _levelManager];

    protected override IEnumerator InitializeManager()
    {
        ScreenTimeoutLevel = _configurationManager.GetIntConfiguration("Game.TurnOffScreenTimeout.Level", 2);
        KeepAwakeAt(_levelManager.GetLevel());
        Listen<LevelChangedSignal>(signal => KeepAwakeAt(signal.CurrentLevel));
        SetManagerReady();
        yield break;
    }

    private void KeepAwakeAt(int level)
    {
        if (level >= ScreenTimeoutLevel) App.KeepAwake();
    }
}
