namespace BrindleCove.Framework.Backend.Users;

/// <summary>The environment a build belongs to. Its name ends the names of the settings files, and identities of another one don't count.</summary>
public enum DevelopmentPlatform
{
    Development = 0,
    Release = 1,
    Test = 2,
}
