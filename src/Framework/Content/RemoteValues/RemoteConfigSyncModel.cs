using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>A remote value as this player last read it. A newer one may have come since.</summary>
public sealed class RemoteConfigSyncModel
{
    public required string ConfigKey;
    public string? ConfigValue;
    public required string ConfigIndexKey;
    public string? ConfigTestGroupKey;
    public string? ConfigTestGroupValue;

    /// <summary>The value is read anew once the remote index is higher.</summary>
    public int ConfigIndexValue;

    /// <summary>Server seconds.</summary>
    public long DateModified;
    public bool Immutable;

    public static RemoteConfigSyncModel FromRecord(WispRemoteConfigSyncData record) => new()
    {
        ConfigKey = record.ConfigKey ?? "",
        ConfigValue = record.ConfigValue,
        ConfigIndexKey = record.ConfigIndexKey ?? "",
        ConfigTestGroupKey = record.ConfigTestGroupKey,
        ConfigTestGroupValue = record.ConfigTestGroupValue,
        ConfigIndexValue = record.ConfigIndexValue,
        DateModified = record.DateModified,
        Immutable = record.Immutable != 0,
    };

    public WispRemoteConfigSyncData ConvertToWisp() => new()
    {
        ConfigKey = ConfigKey,
        ConfigValue = ConfigValue,
        ConfigIndexKey = ConfigIndexKey,
        ConfigTestGroupKey = ConfigTestGroupKey,
        ConfigTestGroupValue = ConfigTestGroupValue,
        ConfigIndexValue = ConfigIndexValue,
        DateModified = DateModified,
        Immutable = Immutable ? 1 : 0,
    };
}
