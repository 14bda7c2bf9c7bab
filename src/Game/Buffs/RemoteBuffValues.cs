using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Buffs;

/// <summary>
/// Some buffs can be made stronger or weaker from afar while they run. Their values are shares: 0.25 for a quarter.
/// </summary>
public sealed class RemoteBuffValues
{
    private static readonly Dictionary<BuffType, (string Switch, string Value)> Keys = new()
    {
        [BuffType.EnergyRequirement] = ("override_energy_decrease", "energy_decrease_value"),
        [BuffType.GemRequirement] = ("override_gem_decrease", "gem_decrease_value"),
        [BuffType.GiftBoxRewards] = ("override_giftbox_rewards", "giftbox_rewards_value"),
    };

    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    public float GetRemoteConfigValueForBuff(BuffType buffType) =>
        Keys.TryGetValue(buffType, out var keys) ? (float)_remoteConfig.GetDouble(keys.Value, 0) : 0;

    public bool IsBuffValueOverridenByRemoteConfig(BuffType buffType) =>
        Keys.TryGetValue(buffType, out var keys) && _remoteConfig.GetBool(keys.Switch, false)
            && !BuffInfo.IsAbout(GetRemoteConfigValueForBuff(buffType), 0);
}
