namespace BrindleCove.Framework.Core.Logging;

/// <summary>Error codes of the game itself, counted from <see cref="LogErrorCodeConstants.ProjectDependentErrorCodeBase"/>.</summary>
public static class ProjectLogErrorCodeConstants
{
    public static readonly int ADMOB_NOT_FILL_ERROR = 1;
    public static readonly int AD_CONSENT_RESET = 2;
}
