/*
 * Answers integer settings by key. The local configuration is read first, and for a key with an
 * override the remote configuration has the last word, with the local value handed to it as a
 * second argument.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Game.Buildings;

/// <summary>Settings of the buildings, some of which can be changed from afar.</summary>
public sealed class ConfigurationWrapper : Manager
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;

    /// <summary>
    /// From local key to remote name; a key missing here is answered from the local configuration
    /// alone.
    /// </summary>
    private readonly Dictionary<string, string> configOverrideList = new()
    {
        [GemSkipPrice.FreeSecondsKey] = "skip_free_with_gem_time",
    };

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager];

    public int GetIntConfiguration(string key)
    {
        var value = _configurationManager.GetIntConfiguration(key, 0);
        return configOverrideList.TryGetValue(key, out var remoteKey) ? (int)_remoteConfigWrapper.GetLong(remoteKey, value) : value;
    }
}
