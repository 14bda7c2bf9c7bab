namespace BrindleCove.Framework.Data;

/// <summary>Which homes of the save are in use.</summary>
public class DataSettingsBase
{
    public bool EnableLocalLoad { get; set; }
    public bool EnableLocalSync { get; set; }
    public bool EnableCloudLoad { get; set; }
    public bool EnableCloudSync { get; set; }
}
