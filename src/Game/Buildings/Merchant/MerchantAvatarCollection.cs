using System.Globalization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Those who come to the market. Their names are numbers, from 1.</summary>
[ContentTable("MerchantAvatars")]
public sealed class MerchantAvatarCollection : ISerializationHooks
{
    public List<MerchantAvatarInfo> MerchantAvatars { get; set; } = [];

    /// <summary>Those who pay energy.</summary>
    public List<MerchantAvatarInfo> MerchantEnergyAvatars { get; set; } = [];

    public Dictionary<string, MerchantAvatarInfo> MerchantAvatarsByName { get; private set; } = [];
    public Dictionary<string, MerchantAvatarInfo> MerchantEnergyAvatarsByName { get; private set; } = [];

    public void OnAfterDeserialize() => (MerchantAvatarsByName, MerchantEnergyAvatarsByName) = (ByName(MerchantAvatars), ByName(MerchantEnergyAvatars));

    /// <summary>The first one for a name that nobody bears; none only if nobody comes at all.</summary>
    public MerchantAvatarInfo? Find(string name, bool paysEnergy) => paysEnergy
        ? MerchantEnergyAvatarsByName.GetValueOrDefault(name) ?? MerchantEnergyAvatars.FirstOrDefault()
        : MerchantAvatarsByName.GetValueOrDefault(name) ?? MerchantAvatars.FirstOrDefault();

    public string DrawName(bool paysEnergy)
    {
        var count = (paysEnergy ? MerchantEnergyAvatars : MerchantAvatars).Count;
        return Chance.Play.Next(1, Math.Max(1, count) + 1).ToString(CultureInfo.InvariantCulture);
    }

    private static Dictionary<string, MerchantAvatarInfo> ByName(List<MerchantAvatarInfo> avatars)
    {
        var byName = new Dictionary<string, MerchantAvatarInfo>(StringComparer.Ordinal);
        foreach (var avatar in avatars) byName[avatar.AvatarName] = avatar;
        return byName;
    }
}

public sealed class MerchantAvatarInfo
{
    /// <summary>Whose name is shown.</summary>
    public int CharacterId { get; set; }
    public string AvatarName { get; set; } = "";

    /// <summary>"portraits/" and the name of the picture.</summary>
    public string Avatar { get; set; } = "";

    /// <summary>None where nobody has drawn it.</summary>
    /// <param name="mood">"happy", "talk" or "worried"; a face without it is calm.</param>
    public Sprite? GetPicture(string mood = "")
    {
        var name = Avatar[(Avatar.LastIndexOf('/') + 1)..];
        return (mood == "" ? null : Pictures.FindPortrait($"{name}-{mood}")) ?? Pictures.FindPortrait(name);
    }
}
