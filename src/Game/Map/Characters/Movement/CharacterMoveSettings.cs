using System.Text.Json;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>From how many cells on people run, or disappear and turn up near the end of their way.</summary>
internal readonly record struct CharacterMoveSettings(int TeleportThreshold, int TeleportDistanceFromTarget, int RunThreshold)
{
    private const string TELEPORT_THRESHOLD_KEY = "Character.Teleport.Threshold";
    private const string TELEPORT_DISTANCE_FROM_TARGET_KEY = "Character.Teleport.DistanceFromTarget";
    private const string RUN_THRESHOLD_KEY = "Character.UserRun.Threshold";
    private const string RemoteKey = "character_run_configs";

    /// <summary>What stands in the remote values goes before the configuration.</summary>
    public static CharacterMoveSettings Read(ConfigurationManager configuration, IRemoteConfigWrapper remote)
    {
        var overrides = ReadOverrides(remote.GetString(RemoteKey, ""));
        return new(Get(TELEPORT_THRESHOLD_KEY, 5), Get(TELEPORT_DISTANCE_FROM_TARGET_KEY, 3), Get(RUN_THRESHOLD_KEY, 10));

        int Get(string key, int usual) => overrides.TryGetValue(key, out var value) ? value : configuration.GetIntConfiguration(key, usual);
    }

    private static Dictionary<string, int> ReadOverrides(string? json)
    {
        if (string.IsNullOrEmpty(json)) return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, int>>(json) ?? [];
        }
        catch (JsonException)
        {
            // Whoever sends nonsense gets the usual ways of walking.
            return [];
        }
    }
}
