/*
 * Holds the avatar table in two forms prepared after loading: a list sorted by required level and
 * a lookup by type.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

[ContentTable("ProfileAvatars")]
public sealed class ProfileAvatarInfoCollection : ISerializationHooks
{
    /// <summary>By the level that they need.</summary>
    public List<ProfileAvatarInfo> ProfileAvatarInfoList { get; set; } = [];
    public Dictionary<int, ProfileAvatarInfo> ProfileAvatarInfoByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        ProfileAvatarInfoList = [.. ProfileAvatarInfoList.OrderBy(avatar => avatar.LevelRequirement)];
        // Types must be unique, as ToDictionary throws on a repeated one. Later changes to the
        // list don't reach this lookup.
        ProfileAvatarInfoByType = ProfileAvatarInfoList.ToDictionary(avatar => avatar.Type);
    }
}
