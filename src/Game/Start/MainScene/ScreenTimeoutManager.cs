/*
 * Compares the player's level with a configured threshold, once at initialization and again at
 * each level change, and keeps the screen awake from there on. Nothing here lets it sleep again.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>From a certain level on the screen stays awake, however long the player only looks on.</summary>
public sealed class ScreenTimeoutManager : Manager
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    /// <summary>
    /// Zero until InitializeManager has read the setting, so SetScreenTimeout belongs after that.
    /// </summary>
    public int ScreenTimeoutLevel { get; private set; }

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _levelManager];

    public void SetScreenTimeout() => KeepAwakeAt(_levelManager.GetLevel());

    protected override IEnumerator InitializeManager()
    {
        // Read before the first comparison. With the default of 2, level 1 changes nothing and
        // level 2 keeps the screen awake.
        ScreenTimeoutLevel = _configurationManager.GetIntConfiguration("Game.TurnOffScreenTimeout.Level", 2);
        SetScreenTimeout();
        Listen<LevelChangedSignal>(OnLevelUp);
        SetManagerReady();
        yield break;
    }

    private void OnLevelUp(LevelChangedSignal signal) => KeepAwakeAt(signal.CurrentLevel);

    private void KeepAwakeAt(int level)
    {
        if (level >= ScreenTimeoutLevel) App.KeepAwake();
    }
}
