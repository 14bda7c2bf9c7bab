using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>How long, dear and instructive work is. Read at the start and kept until the next one.</summary>
internal sealed class ProductionSettings
{
    private const string SkipPrefix = "Production.Slot";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ConfigurationWrapper _configurationWrapper = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private float _newSlotGemAmountMultiplier = 1;
    private float _completeWithGemCoefficient = 1;
    private float _experienceLevelPow;
    private float _experienceProdTimePow;
    private float _experienceDivider = 1;

    public float ProductionTimeMultiplier { get; private set; } = 1;
    public bool CanCancelOrders => _remoteConfig.GetBool("production_cancel_order", false);

    public void Read()
    {
        _newSlotGemAmountMultiplier = (float)_remoteConfig.GetDouble("production_new_slot_gem_multiplier", 1);
        ProductionTimeMultiplier = (float)_remoteConfig.GetDouble("production_time_multiplier", 1);
        _completeWithGemCoefficient = (float)_remoteConfig.GetDouble("production_gem_completion_multiplier", 1);
        _experienceLevelPow = _configurationManager.GetFloatConfiguration("production.experience.level.pow", 0.25f);
        _experienceProdTimePow = _configurationManager.GetFloatConfiguration("production.experience.prodtime.pow", 0.5f);
        _experienceDivider = _configurationManager.GetFloatConfiguration("production.experience.divider", 10);
    }

    public int ExperienceFor(int level, int seconds) =>
        (int)MathF.Ceiling(MathF.Pow(level, _experienceLevelPow) * MathF.Pow(seconds, _experienceProdTimePow) / _experienceDivider);

    public int GemsToFinish(float remainingSeconds) =>
        GemSkipPrice.Of(_configurationManager, _configurationWrapper, SkipPrefix).For(remainingSeconds, _completeWithGemCoefficient);

    /// <param name="baseGems">What the first further place costs.</param>
    /// <param name="bought">How many there are beyond the initial ones.</param>
    public int GemsForNewSlot(int baseGems, int bought) =>
        (int)MathF.Ceiling(_newSlotGemAmountMultiplier * (MathF.Pow(_configurationManager.GetFloatConfiguration("Production.NewSlot.K", 0), bought) * baseGems));
}
