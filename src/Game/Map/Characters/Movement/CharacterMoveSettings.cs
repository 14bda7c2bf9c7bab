using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>From how many cells on people run, or disappear and turn up near the end of their way.</summary>
public readonly record struct CharacterMoveSettings(int TeleportThreshold, int TeleportDistanceFromTarget, int RunThreshold)
{
    public const string TELEPORT_THRESHOLD_KEY = "Character.Teleport.Threshold";
    public const string TELEPORT_DISTANCE_FROM_TARGET_KEY = "Character.Teleport.DistanceFromTarget";
    public const string RUN_THRESHOLD_KEY = "Character.UserRun.Threshold";
    public const int UsualTeleportThreshold = 5;
    public const int UsualTeleportDistance = 3;
    public const int UsualRunThreshold = 10;
    private const string RemoteKey = "character_run_configs";

    /// <summary>What stands in the remote values goes before the configuration.</summary>
    public static CharacterMoveSettings Read(ConfigurationManager configuration, IRemoteConfigWrapper remote)
    {
        var overrides = remote.GetObject<Dictionary<string, int>>(RemoteKey, []);
        return new(Get(TELEPORT_THRESHOLD_KEY, UsualTeleportThreshold), Get(TELEPORT_DISTANCE_FROM_TARGET_KEY, UsualTeleportDistance),
            Get(RUN_THRESHOLD_KEY, UsualRunThreshold));

        int Get(string key, int usual) => overrides.TryGetValue(key, out var value) ? value : configuration.GetIntConfiguration(key, usual);
    }
}
