namespace BrindleCove.Framework.Backend.Users;

/// <summary>What ships with the game for a start before the backend has told its own, by its names among the resources.</summary>
public static class OfflineStartNames
{
    public const string RemoteValues = Folder + "Firebase_Remote_Configs";
    private const string Folder = "OfflineStart/";

    public static string Settings(DevelopmentPlatform platform) => $"{Folder}Settings_{platform}";
    public static string NewPlayer(DevelopmentPlatform platform) => $"{Folder}UserDefaultData_{platform}";
    public static string Packages(string storeId, DevelopmentPlatform platform) => $"{Folder}Packages_{storeId}_{platform}";
}
