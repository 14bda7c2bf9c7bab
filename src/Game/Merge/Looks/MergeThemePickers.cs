using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Looks;

public enum MergeThemeAssetType
{
    FullObstacle = 0,
    HalfObstacle = 1,
    Background = 2,
}

/// <summary>Gives a picture the look of the week.</summary>
public sealed class MergeThemeAssetPicker : Component
{
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;

    private bool _usesSecondary;

    public MergeThemeAssetType AssetType { get; set; }

    /// <summary>From the next <see cref="Refresh"/> on.</summary>
    public void UsePrimaryAssets() => _usesSecondary = false;

    /// <summary>For what opens later than the rest, from the next <see cref="Refresh"/> on.</summary>
    public void UseSecondaryAssets() => _usesSecondary = true;

    /// <summary>Any of the pictures that fit, but in the same cell the same at each visit.</summary>
    public void Refresh()
    {
        if (_mergeEventManager.GetActiveEvent() is not { } week
            || _mergeInfoManager.MergeThemeInfoCollection.InfosByTheme.GetValueOrDefault(week.Theme) is not { } theme) return;
        var names = AssetType switch
        {
            MergeThemeAssetType.Background => [theme.Background],
            MergeThemeAssetType.HalfObstacle => theme.HalfLockVisuals,
            _ => _usesSecondary ? theme.SpecialLockVisuals : theme.FullLockVisuals,
        };
        var cell = Object.GetAbove<TileCell>()?.Position ?? default;
        var chance = new Chance((cell.x * 397) ^ (cell.y * 7919)); // seeds that lie close together would show as stripes
        var (bundle, name) = names[chance.Next(0, names.Count)].Split('/') is [var first, var second] ? (first, second) : ("", "");
        if (Assets.Atlas(bundle)?.Get(name) is { } sprite) Object.Get<SpriteRenderer>()!.Sprite = sprite;
    }

    protected override void OnCreate() => Refresh();
}

/// <summary>Gives a picture the colour of the week.</summary>
public sealed class MergeThemeColorPicker : Component
{
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;

    public int ThemeColorIndex { get; set; }

    protected override void OnStart()
    {
        if (_mergeEventManager.GetActiveEvent() is { } week
            && _mergeInfoManager.MergeThemeInfoCollection.InfosByTheme.GetValueOrDefault(week.Theme) is { } theme)
            Object.Get<SpriteRenderer>()!.Tint = theme.ColorOf(ThemeColorIndex);
    }
}
