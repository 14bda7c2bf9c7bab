using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>
/// How dear work is, and whether it can be called off. What <see cref="Read"/> finds at the start holds until the next one.
/// </summary>
internal sealed class ProductionSettings
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private float _newSlotGemAmountMultiplier = 1;

    /// <summary>Makes finishing at once cheaper or dearer.</summary>
    public float CompleteWithGemCoefficient { get; private set; } = 1;
    public bool CanCancelOrders => _remoteConfig.GetBool("production_cancel_order", false);

    public void Read()
    {
        _newSlotGemAmountMultiplier = (float)_remoteConfig.GetDouble("production_new_slot_gem_multiplier", 1);
        CompleteWithGemCoefficient = (float)_remoteConfig.GetDouble("production_gem_completion_multiplier", 1);
    }

    /// <param name="baseGems">What the first further place costs.</param>
    /// <param name="bought">How many there are beyond the initial ones.</param>
    public int GemsForNewSlot(int baseGems, int bought) =>
        (int)MathF.Ceiling(_newSlotGemAmountMultiplier * (
            MathF.Pow(_configurationManager.GetFloatConfiguration("Production.NewSlot.K", 0), bought) * baseGems));
}
