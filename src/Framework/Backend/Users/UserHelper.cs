namespace BrindleCove.Framework.Backend.Users;

/// <summary>Asks the user service on behalf of the player.</summary>
public sealed class UserHelper;
