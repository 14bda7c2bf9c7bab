using System.Globalization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Those who come to the market, and the guests of taverns. Their names are numbers, from 1.</summary>
[ContentTable("MerchantAvatars")]
public sealed class MerchantAvatarCollection : ISerializationHooks
{
    public List<MerchantAvatarInfo> MerchantAvatars { get; set; } = [];

    /// <summary>Those who pay energy. They come to the market only.</summary>
    public List<MerchantAvatarInfo> MerchantEnergyAvatars { get; set; } = [];

    public Dictionary<string, MerchantAvatarInfo> MerchantAvatarsByName { get; private set; } = [];
    public Dictionary<string, MerchantAvatarInfo> MerchantEnergyAvatarsByName { get; private set; } = [];

    public void OnAfterDeserialize() =>
        (MerchantAvatarsByName, MerchantEnergyAvatarsByName) = (ByName(MerchantAvatars), ByName(MerchantEnergyAvatars));

    /// <summary>
    /// Who bears that name. Somebody else comes for one who isn't there yet or whom nobody knows; none only if nobody comes at all.
    /// </summary>
    /// <param name="name">Of the order.</param>
    /// <param name="paysEnergy">Energy besides the coins, in place of experience.</param>
    /// <param name="isThere">By the number of their character.</param>
    public MerchantAvatarInfo? Find(string name, bool paysEnergy, Func<int, bool> isThere)
    {
        var found = (paysEnergy ? MerchantEnergyAvatarsByName : MerchantAvatarsByName).GetValueOrDefault(name);
        if (found != null && isThere(found.CharacterId)) return found;
        var others = WhoComes(paysEnergy, isThere);
        return others.Count == 0
            ? found
            : others[int.TryParse(name, CultureInfo.InvariantCulture, out var number) ? Math.Abs(number % others.Count) : 0];
    }

    /// <summary>For a new order: anybody who is there by now.</summary>
    /// <inheritdoc cref="Find" path="/param"/>
    public string DrawName(bool paysEnergy, Func<int, bool> isThere) =>
        WhoComes(paysEnergy, isThere).GetRandomElement()?.AvatarName ?? "1";

    private List<MerchantAvatarInfo> WhoComes(bool paysEnergy, Func<int, bool> isThere) =>
        (paysEnergy ? MerchantEnergyAvatars : MerchantAvatars).FindAll(avatar => isThere(avatar.CharacterId));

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
    /// <param name="mood">See <see cref="Pictures.FindPortrait(string, string)"/>.</param>
    public Sprite? GetPicture(string mood) => Pictures.FindPortrait(Avatar[(Avatar.LastIndexOf('/') + 1)..], mood);
}
