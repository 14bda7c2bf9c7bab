namespace BrindleCove.Game.Company.Profile;

/// <summary>Who the player is to others, while the game runs.</summary>
public sealed class ProfileModel
{
    /// <summary>0: none yet.</summary>
    public int AvatarType { get; set; }

    /// <summary>As it is stored: the usual one is a text key.</summary>
    public string Username { get; set; } = UsernameValidityChecker.DefaultName;
}
