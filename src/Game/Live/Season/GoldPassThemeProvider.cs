using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Season;

public enum GoldPassTokenIconType
{
    Default = 0,
    Gold = 1,
}

/// <summary>Parts of the windows whose picture goes by the theme, without being named by it.</summary>
public enum ThemeOverrideComponent
{
    OfferBuffBg = 0,
    OfferDecorationRibbon = 1,
    PremiumRewardsBg = 2,
    OfferDiscountFlag = 3,
    OfferDiscountTimerBg = 4,
    ProgressBarFillImage = 5,
    LockedStageIcon = 6,
    UnlockedStageIcon = 7,
    TimerFrame = 8,
    DividerFrame = 9,
    LockIcon = 10,
    InfoButtonBackground = 11,
}

/// <summary>What others want to know of the looks of the season.</summary>
public interface IGoldPassThemeProvider
{
    /// <summary>None: the usual picture.</summary>
    Sprite? GetGoldPassTokenIcon(GoldPassTokenIconType type);
}

/// <summary>The token of the season wears its colours wherever it is shown.</summary>
public sealed class GoldPassTokenIconChanger : IExchangeLook
{
    [Inject] private readonly IGoldPassThemeProvider _themeProvider = null!;

    public int Type => ExchangeType.Score;
    public int? SubType => ScoreType.GoldPassEventScore;

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        if (_themeProvider.GetGoldPassTokenIcon(GoldPassTokenIconType.Default) is not { } icon) return false;
        image.Sprite = icon;
        return true;
    }
}

/// <summary>The pictures of the seasons. What nobody has drawn keeps the usual look.</summary>
public sealed class GoldPassThemeProvider : Manager, IGoldPassThemeProvider
{
    internal const string BundleName = "goldpassuiatlas";
    internal const string AtlasName = "GoldPassUIAtlas";
    private const int FirstWithOwnPictures = 2;

    /// <summary>The numbers of the pictures for themes 2, 3 and 4. Everybody else has number 0.</summary>
    private static readonly Dictionary<ThemeOverrideComponent, int[]> Numbers = new()
    {
        [ThemeOverrideComponent.OfferBuffBg] = [1, 0, 2],
        [ThemeOverrideComponent.OfferDecorationRibbon] = [0, 1, 2],
        [ThemeOverrideComponent.PremiumRewardsBg] = [1, 0, 2],
        [ThemeOverrideComponent.OfferDiscountFlag] = [0, 2, 0],
        [ThemeOverrideComponent.OfferDiscountTimerBg] = [0, 2, 3],
        [ThemeOverrideComponent.ProgressBarFillImage] = [0, 2, 3],
        [ThemeOverrideComponent.LockedStageIcon] = [1, 2, 3],
        [ThemeOverrideComponent.UnlockedStageIcon] = [0, 1, 3],
        [ThemeOverrideComponent.TimerFrame] = [0, 1, 2],
        [ThemeOverrideComponent.DividerFrame] = [0, 1, 2],
        [ThemeOverrideComponent.LockIcon] = [0, 1, 0],
        [ThemeOverrideComponent.InfoButtonBackground] = [0, 0, 2],
    };

    [Inject] private readonly GoldPassManager _goldPassManager = null!;

    private SpriteAtlas? _atlas;

    public Sprite? GetSprite(string name) => name == "" ? null : _atlas?.Get(name);

    public Sprite? GetOverrideSprite(int themeId, ThemeOverrideComponent component)
    {
        var number = Numbers[component].ElementAtOrDefault(themeId - FirstWithOwnPictures);
        return GetSprite(string.Create(CultureInfo.InvariantCulture, $"{component}_{number}"));
    }

    public Sprite? GetGoldPassTokenIcon(GoldPassTokenIconType type)
    {
        var name = _goldPassManager.CurrentGoldPassTheme?.GoldPassPopupThemeInfo.TokenIcon ?? "TokenIcon_0";
        return GetSprite(type == GoldPassTokenIconType.Gold ? "Gold" + name : name);
    }

    protected override IEnumerator PreloadAssets()
    {
        LoadAsset<SpriteAtlas>(BundleName, AtlasName, atlas => _atlas = atlas);
        yield return WaitForAssets();
    }
}
