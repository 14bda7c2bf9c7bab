/*
 * Reads the log configuration from a resource and picks the element of one development platform.
 * The JSON holds the streams as a list; GetConfig has the element turn it into a dictionary before
 * handing it out, and FirehoseLogSender looks up the stream of each kind there.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>Where log records go, for each environment.</summary>
public sealed class FirehoseConfig
{
    private const string ResourcePath = "FirehoseConfig";

    public List<FirehoseConfigElement> Configs = [];

    /// <exception cref="InvalidOperationException">There is none for it.</exception>
    public static FirehoseConfigElement Load(DevelopmentPlatform platform) =>
        JsonSupport.LoadFromResources<FirehoseConfig>(ResourcePath).GetConfig(platform);

    /// <inheritdoc cref="Load"/>
    public FirehoseConfigElement GetConfig(DevelopmentPlatform platform)
    {
        // Of two elements for one platform the first counts.
        var config = Configs.Find(element => element.PlatformIdentyfier == platform)
            ?? throw new InvalidOperationException($"FireHose Config is missing for DevelopmentPlatform: {platform}");
        // Without this call the dictionary stays empty, and the sender would drop each batch for
        // want of a stream.
        config.Serialize();
        return config;
    }
}

public sealed class FirehoseConfigElement
{
    public DevelopmentPlatform PlatformIdentyfier;
    public string IdentityPoolId = "";
    public List<TypeStreamName> _deliveryStreamNames = [];

    /// <summary>
    /// Derived from _deliveryStreamNames, so changes to that list show only after another
    /// Serialize.
    /// </summary>
    [JsonIgnore]
    public IReadOnlyDictionary<LogTypes, string> DeliveryStreamNames { get; private set; } = new Dictionary<LogTypes, string>();

    /// <summary>Of two streams for one kind the later counts.</summary>
    public void Serialize()
    {
        var names = new Dictionary<LogTypes, string>();
        foreach (var stream in _deliveryStreamNames) names[stream.type] = stream.DeliveryStreamName;
        DeliveryStreamNames = names;
    }
}

public sealed class TypeStreamName
{
    public LogTypes type;
    public string DeliveryStreamName = "";
}
