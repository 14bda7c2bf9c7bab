/*
 * Reads the build's origin from a JSON text resource and joins its parts into one version text.
 * LoadInfo gives null for a missing or empty text, so callers check before using GeneratedVersion.
 */
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace BrindleCove.Framework.Core.Files;

/// <summary>Where this build came from, as a text that ships with it says.</summary>
public sealed partial class BuildMetaInfo
{
    private const string LOAD_PATH = "BuildMetaInfo";

    [JsonPropertyName("_version")] public string Version { get; set; } = "";
    [JsonPropertyName("_builderName")] public string BuilderName { get; set; } = "";
    [JsonPropertyName("_branchName")] public string BranchName { get; set; } = "";
    [JsonPropertyName("_commitId")] public string CommitId { get; set; } = "";

    /// <summary>"1.40.2-ci.agent+release.1.40.a1b2c3".</summary>
    [JsonIgnore]
    public string GeneratedVersion => $"{Version}-{Plain(BuilderName)}+{Plain(BranchName)}.{CommitId}";

    /// <summary>None if the build doesn't say.</summary>
    public static BuildMetaInfo? LoadInfo() =>
        Assets.Resource<string>(LOAD_PATH) is { Length: > 0 } text ? JsonSupport.LoadFromString<BuildMetaInfo>(text) : null;

    /// <summary>
    /// Each character but ASCII letters and digits becomes a dot: "release/1.40" gives
    /// "release.1.40", so these names can't add another - or + to the version.
    /// </summary>
    private static string Plain(string name) => NotPlain().Replace(name, ".");

    [GeneratedRegex("[^0-9A-Za-z]")]
    private static partial Regex NotPlain();
}
