/*
 * Connects the board to the game's sounds, texts, logs, energy, settings and order hints. The
 * modules pass calls on to injected managers or to LogManager and keep no state of their own; two
 * are empty and leave their interfaces as they are. SoundGatewayModule has a lifetime to respect:
 * Initialize loads the clips that Destroy lets go. ConfigurableGatewayModule chooses between
 * sources, turning to the active event for two special keys and to the configuration otherwise.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>The table has panels of its own: nothing of the board's is shown.</summary>
public sealed class PanelGatewayModule : IPanelGateway;

/// <summary>The table shows its times itself.</summary>
public sealed class TimeDifferenceUIGatewayModule : ITimeDifferenceUIGateway;

public sealed class SoundGatewayModule : ISoundGateway
{
    [Inject] private readonly SoundManager _soundManager = null!;

    public void Initialize()
    {
        // The same name is passed here and in Destroy, so loading and unloading match; change both
        // together.
        foreach (var sound in BoardSounds.All) _soundManager.PreloadAudioClip(sound, nameof(SoundGatewayModule));
    }

    public void Destroy()
    {
        foreach (var sound in BoardSounds.All) _soundManager.UnloadAudioClip(sound, nameof(SoundGatewayModule));
    }

    public void PlaySound(string soundAssetId, bool isLooped) => _soundManager.PlaySoundIfExists(soundAssetId, isLooped);
}

public sealed class LocalizationGatewayModule : ILocalizationGateway
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public string GetLocalizedString(string key) => _localizationManager.GetLocalizedString(key);
    public string GetLocalizedString(string key, params string[] replacementList) =>
        _localizationManager.GetLocalizedString(key, replacementList);
}

public sealed class LogGatewayModule : ILogGateway
{
    /// <summary>
    /// The item is dropped here, so the log receives just the action; LogDiff does pass its itemId
    /// on.
    /// </summary>
    public void LogAction(int actionId, int itemId) => LogManager.LogAction(actionId);

    public void LogDiff(int actionId, int diffType, int diff, int current, int level, int itemId) =>
        LogManager.LogDiff(actionId, diffType, diff, current, level, itemId);

    public void SendLogEvent(string logContent, string className, string methodName) =>
        LogManager.sendLogEvent(logContent, LogPriority.LOW, className, methodName);
}

/// <summary>The board knows one currency: the table's energy.</summary>
public sealed class ExchangeGatewayModule : IExchangeGateway
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;

    /// <summary>
    /// The type isn't looked at: whatever name is asked for, the answer is the energy.
    /// </summary>
    public int GetCurrencyCount(string type) => _mergeEnergyManager.Energy;

    public void GiveEnergy(int amount, int reasonId) =>
        _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.MergeEnergy, amount), reasonId);
}

/// <summary>Settings of the game; two of them follow the week.</summary>
public sealed class ConfigurableGatewayModule : IConfigurableGateway
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;

    public float GetFloatVariable(string key) => _configurationManager.GetFloatConfiguration(key, 0);

    /// <summary>The lesson takes the first thing of the week's first chain.</summary>
    public int GetIntVariable(string key)
    {
        if (key != TutorialPointHelper.TUTORIAL_ITEM_DEFINITION_ID) return _configurationManager.GetIntConfiguration(key, 0);
        // The pattern needs an active event with at least one recipe. With Recipes [7, 9] it asks
        // for the definition of chain 7 at index 0. With no event or an empty list the answer is
        // 0, and the configuration isn't asked.
        return _mergeEventManager.GetActiveEvent() is { Recipes: [var first, ..] }
            ? TileDefinitionManager.Instance.GetTileDefinition(first, 0)
            : 0;
    }

    /// <summary>
    /// For the initial board key, the active event's BoardId wins over the configuration. Without
    /// one, or for other keys, the configured text is returned, or null if the key doesn't exist,
    /// so a missing setting differs from an empty one.
    /// </summary>
    public string? GetStringVariable(string key) =>
        (key == TileMap.INITIAL_BOARD_CONFIG_KEY ? _mergeEventManager.GetActiveEvent()?.BoardId : null)
        ?? (_configurationManager.HasKey(key) ? _configurationManager.GetStringConfiguration(key, "") : null);
}

/// <summary>Hints leave alone what a customer waits for.</summary>
public sealed class MergeHintGateway : IMergeHintGateway
{
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;

    /// <summary>
    /// The manager is asked on each call, so nothing here has to be refreshed when orders change.
    /// </summary>
    public List<int> GetHintIgnoredDefinitionList() => _mergeOrderManager.GetAllRequiredItemDefinitionsForOrders();
}
