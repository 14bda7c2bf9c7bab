using System.Globalization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buffs;

/// <summary>What all kinds of buffs share. If a kind adds nothing of its own, its buffs only answer those who ask for them.</summary>
/// <param name="type">What it changes.</param>
/// <param name="thumbnail">Its picture.</param>
public abstract class BuffHandler(BuffType type, string thumbnail) : IBuffHandler
{
    [Inject] protected readonly ThumbnailProvider ThumbnailProvider = null!;
    [Inject] protected readonly LocalizationManager LocalizationManager = null!;

    public BuffType BuffType { get; set; } = type;
    public bool IsCloudSaveEnabled { get; set; }

    /// <summary>None if it shows goods instead.</summary>
    internal string Thumbnail { get; } = thumbnail;

    /// <summary>Whose start this one waits for.</summary>
    protected virtual IEnumerable<IService> Needs => [ThumbnailProvider, LocalizationManager];

    public virtual bool IsReady() => Needs.All(service => service.IsReady());

    public virtual void OnBuffAdded(KeyValueParameters parameters, float value) { }
    public virtual void OnBuffRemoved(KeyValueParameters parameters, float value) { }

    public virtual string GetTitleTranslation(BuffInfo info) => "";
    public virtual string GetInfoTranslation(BuffInfo info) => "";
    public virtual string GetBubbleInfoTranslation(BuffInfo info) => "";
    public virtual string GetThumbnailEffectText(float value) => "+" + GetValue(value);
    public virtual string GetValue(float value) => value.ToString(CultureInfo.InvariantCulture);

    public virtual void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback) =>
        ThumbnailProvider.SetSprite(image, BuffInfo.GetThumbnailBundleName(), Thumbnail, callback);

    /// <summary>In place of its own picture: the goods that it is about.</summary>
    protected void SetGoodsSprite(Image image, int goods, Action<bool>? callback) =>
        ThumbnailProvider.SetSprite(
            image, DynamicSpriteBundleNames.INVENTORY_THUMBNAILS_BUNDLENAME, InventoryInfoProvider.GetGoodsThumbnailName(goods), callback);

    protected string Text(string key, params string[] replacements) => LocalizationManager.GetLocalizedString(key, replacements);

    /// <summary>"25%" as the player's language writes it.</summary>
    protected string Percent(float share) => LocalizationManager.GetLocalizedPercent(share);
}
