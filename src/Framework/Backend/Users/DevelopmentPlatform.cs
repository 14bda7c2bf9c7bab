namespace BrindleCove.Framework.Backend.Users;

/// <summary>The environment a build belongs to. Identities of another one don't count; settings files end in its name.</summary>
public enum DevelopmentPlatform
{
    Development = 0,
    Release = 1,
    Test = 2,
}
