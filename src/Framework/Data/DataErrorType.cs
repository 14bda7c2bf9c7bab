namespace BrindleCove.Framework.Data;

/// <summary>Why the save, or its cloud copy, can't be used.</summary>
public enum DataErrorType
{
    Serialization = 0,
    Server = 1,
    ServerUpdaterFailed = 2,
    Local = 3,
    LocalUpdaterFailed = 4,
}
