using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>The settings of the player's energy.</summary>
internal static class EnergyKeys
{
    public const string AddSeconds = "Energy.Add.Duration";
    public const string BaseMaximumValue = "Energy.Base.Max.Value";

    /// <summary>Seconds for one energy, unless the save says otherwise.</summary>
    public static int AddPeriod(ConfigurationManager configuration, IRemoteConfigWrapper remoteConfig)
    {
        var seconds = (float)configuration.GetIntConfiguration(AddSeconds, 0);
        return (int)MathF.Ceiling(seconds * (float)remoteConfig.GetDouble("energy_duration_multiplier", 1));
    }

    /// <summary>Before any level or stage raises it.</summary>
    public static int BaseMaximum(ConfigurationManager configuration) => configuration.GetIntConfiguration(BaseMaximumValue, 50);
}
