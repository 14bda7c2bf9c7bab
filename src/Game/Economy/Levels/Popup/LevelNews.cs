/*
 * Fills a scrolling row with a card for each building, recipe and raised limit that comes with a
 * level. Show adds the cards first, then forces a layout, and only then sets scrolling and arrows,
 * since both depend on the measured widths. After that the scroll view drives the arrows: each
 * change of its position, by hand or by MoveTo, runs ShowArrows again.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>A row of everything that a new level opens. It can be moved with arrows if it is too long.</summary>
public sealed class LevelNews : Component
{
    private const float MoveSeconds = 0.2f;
    /// <summary>
    /// The two ranges overlap: at 0 only the next arrow shows, at 0.5 both, at 1 only the previous
    /// one.
    /// </summary>
    private const float NextUntil = 0.65f;
    private const float PreviousFrom = 0.35f;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    // Set by the template.
    public ScrollView UnlockScrollView { get; set; } = null!;
    public Template<LevelUpUnlockedItem> UnlockedItemTemplate { get; set; } = null!;
    public VelButton NextButton { get; set; } = null!;
    public VelButton PreviousButton { get; set; } = null!;

    /// <summary>
    /// Content must be wider by more than one unit, so a rounding difference such as 300 against
    /// 300.5 brings no arrows.
    /// </summary>
    private bool IsScrollNeeded => UnlockScrollView.Viewport.Rect.Width - UnlockScrollView.Content.Rect.Width < -1;

    /// <summary>False: the level opens nothing.</summary>
    public bool Show(int level)
    {
        ShowBuildings(level);
        foreach (var product in _buildingInfoManager.GetUnlockedRecipes(level)) NewItem().Init(product);
        ShowLimits(level);
        Object.SetActive(UnlockScrollView.Content.Children.Count > 0);
        // Without this the width read below could still be that from before the new cards.
        Layout.RebuildNow(UnlockScrollView.Content);
        UnlockScrollView.Horizontal = IsScrollNeeded;
        if (!IsScrollNeeded) UnlockScrollView.Sized(UnlockScrollView.Content.Rect.Width, UnlockScrollView.RectTransform.Rect.Height); // stands in the middle
        ShowArrows(Vector2.Zero);
        return Object.ActiveSelf;
    }

    protected override void OnCreate()
    {
        UnlockScrollView.Changed.Add(ShowArrows);
        NextButton.Clicked.Add(() => MoveTo(1));
        PreviousButton.Clicked.Add(() => MoveTo(0));
    }

    private void ShowBuildings(int level)
    {
        // Without a map model there are no building cards, but recipes and limits still follow.
        var home = _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapDefinitionsRawData.MapItemDefinitions ?? [];
        foreach (var item in home.Where(item => item.ItemType.IsLevelUpShowBuilding()))
            if (_buildingInfoManager.GetLevelUnlockableBuildingInfo(item.ItemSubType)?.UnlockLevel == level)
                NewItem().InitNewBuilding(DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, item.ItemSubType);
    }

    private void ShowLimits(int level)
    {
        foreach (var collection in _buildingInfoManager.GetLimitableInfoCollections())
        {
            foreach (var info in collection.GetLimitableInfoList())
            {
                var limits = LimitHelper.GetSortedLimits(info.GetLimitInfoList());
                // Only the step from the level before counts: a limit that goes from 2 to 5 gives
                // a card for 3, an unchanged one gives none.
                var more = LimitHelper.GetLimit(limits, level, true) - LimitHelper.GetLimit(limits, level - 1, true);
                if (more > 0) NewItem().InitLimitItem(collection.GetLimitThumbnailsBundleName(), info.GetLimitableType(), more);
            }
        }
    }

    private LevelUpUnlockedItem NewItem() => UnlockedItemTemplate.Create(UnlockScrollView.Content);

    private void ShowArrows(Vector2 position)
    {
        NextButton.Object.SetActive(IsScrollNeeded && position.X < NextUntil);
        PreviousButton.Object.SetActive(IsScrollNeeded && position.X > PreviousFrom);
    }

    private void MoveTo(float end)
    {
        // Both arrows rest until the move ends, so a second click can't start a tween that pulls
        // against the first.
        NextButton.Interactable = PreviousButton.Interactable = false;
        Tween.Value(UnlockScrollView.NormalizedPosition.X, end, MoveSeconds, x => UnlockScrollView.NormalizedPosition = new(x, 1))
            .On(this).OnComplete(() => NextButton.Interactable = PreviousButton.Interactable = true);
    }
}
