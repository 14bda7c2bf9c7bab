namespace BrindleCove.Game.Common.Company;

/// <summary>The player's name and face, and what is known of the faces of others.</summary>
public interface IProfileManager : IService
{
    /// <summary>As it is stored. For a text, use the placeholder "PlayerName" or <see cref="GetShownName"/>.</summary>
    string GetUsername();

    /// <summary>The player has never chosen a name.</summary>
    bool ShouldChangeName();

    /// <summary>As others see it. The usual name is in the player's language.</summary>
    string GetShownName();

    /// <summary>Empty if there is none.</summary>
    string GetFacebookId();
    int GetFacebookAvatarType();
    int GetAvatarType();

    /// <summary>By the level that they need.</summary>
    IReadOnlyList<ProfileAvatarInfo> GetAllAvatarInfoList();

    /// <summary>Empty if there is no such avatar.</summary>
    string GetAvatarName(int type);

    /// <inheritdoc cref="GetAvatarName"/>
    string GetAvatarDescription(int type);
    bool IsAvatarBought(int type);

    /// <summary>False, and nothing changes, if that can't be a name or is the old one.</summary>
    bool ChangeUsername(string? username);

    /// <summary>Always true: any avatar may be worn.</summary>
    bool ChangeAvatar(int avatarType);

    /// <summary>Notes what somebody looks like. Older news than what is known are passed over.</summary>
    /// <param name="updateTime">When that was so, in seconds of the server's clock.</param>
    /// <param name="lastGoldPassId">Below 1: unknown.</param>
    void UpdateAvatarInfo(string userId, int avatarId, string? facebookId, long updateTime, int lastGoldPassId);

    /// <summary>Draws an avatar as the player would wear it.</summary>
    void SetImageSprite(Image? image, int type, Action<bool>? callback = null);

    /// <summary>Draws somebody's avatar. An avatar that doesn't exist changes nothing, and nobody is called back.</summary>
    /// <param name="callback">Told whether there is a picture now.</param>
    void SetImageSprite(Image? image, int type, string? facebookId, string userId, Action<bool>? callback = null);

    /// <summary>For somebody whose face isn't known.</summary>
    void SetImageSpriteToNobody(Image? image);
    void SetImageSpriteToCurrentAvatar(Image? image, Action<bool>? callback = null);

    /// <summary>All zero for somebody of whom nothing is known.</summary>
    AvatarInfo GetUserAvatarInfo(string userId);

    /// <summary>Gives every avatar that the player's level has earned.</summary>
    void GiveMissingAvatars();
}

/// <param name="AvatarId">0: unknown.</param>
/// <param name="UpdateTime">When that was so, in seconds of the server's clock.</param>
/// <param name="LastGoldPassId">The last season in which they had the pass; 0: none known.</param>
public readonly record struct AvatarInfo(int AvatarId, string? FacebookId, long UpdateTime, int LastGoldPassId);

/// <summary>A face that players can wear.</summary>
public sealed class ProfileAvatarInfo
{
    public int Id { get; set; }

    /// <summary>A text key, like <see cref="Description"/>.</summary>
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>Also what it is counted by in the inventory.</summary>
    public int Type { get; set; }
    public string Thumbnail { get; set; } = "";

    /// <summary>From this level on it is given; below 1 everybody has it from the start.</summary>
    public int LevelRequirement { get; set; }
    public int GemValue { get; set; }
}
