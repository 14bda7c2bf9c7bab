namespace BrindleCove.Framework.Backend.Users;

[Flags]
public enum UserType
{
    Player = 0,
    Staff = 1,
    Agent = 2,
}

public static class UserTypeExtensions
{
    /// <summary>True when every bit of the flag is set.</summary>
    public static bool HasFlagFast(this UserType value, UserType flag) => (value & flag) == flag;
}
