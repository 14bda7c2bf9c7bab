namespace BrindleCove.Game.Company.Help;

/// <summary>What goes along with a letter. Who wrote it the backend knows by itself.</summary>
public static class ZendeskTicketKeys
{
    public const string GAME_NAME = "Game";
    public const string GAME_VERSION = "Version";
    public const string PLATFORM = "System";
    public const string DEVICE_MODEL = "Machine";
    public const string IS_PAID_USER = "Has bought something";
    public const string ERROR_LOG = "Error log";
    public const string REPORT_INFO = "Report";
}
