namespace BrindleCove.Framework.Core.Logging;

/// <summary>An error code is the base of its area plus one of the constants. 0 means none.</summary>
public static class LogErrorCodeConstants
{
    public enum ErrorCodeConstantType
    {
        Vel = 0,
        ProjectDependent = 1,
    }

    public const int VelLogsErrorCodeBase = 10000;
    public const int ProjectDependentErrorCodeBase = 20000;

    public const int GoogleRequestFlowError = 1000;
    public const int GoogleLaunchFlowError = 1001;
    public const int AppleRequestStoreReviewError = 1002;

    public static int GetCodeBase(ErrorCodeConstantType type) => type switch
    {
        ErrorCodeConstantType.Vel => VelLogsErrorCodeBase,
        ErrorCodeConstantType.ProjectDependent => ProjectDependentErrorCodeBase,
        _ => 0,
    };
}
