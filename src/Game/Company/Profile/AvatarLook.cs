/*
 * Gives avatar rewards their name, description and icon, taking the exchange's subtype as the
 * avatar type and asking the profile manager for the rest.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Avatars among rewards and goods.</summary>
public sealed class AvatarLook : IExchangeLook
{
    [Inject] private readonly ProfileManager _profileManager = null!;

    public int Type => ExchangeType.Avatar;

    /// <summary>
    /// Null if the profile manager returns no entry for the subtype, so callers must cope with a
    /// missing key.
    /// </summary>
    public string? GetNameTranslationKey(int subType) => InfoOf(subType)?.Name;
    public string? GetDescriptionTranslationKey(int subType) => InfoOf(subType)?.Description;

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        _profileManager.SetImageSprite(image, exchange.SubType);
        return true;
    }

    private ProfileAvatarInfo? InfoOf(int type) => _profileManager.GetAvatarInfo(type);
}
