using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Buildings.HudShortcuts;

/// <summary>Opens the window of a building from anywhere on the home island, and counts what can be done there now.</summary>
public abstract class HudShortcut : Component
{
    private const string LevelLocked = "tooltip.shortcut.levellock";
    private const string StillRuin = "tooltip.shortcut.restorelock";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public abstract ShortcutType ShortcutType { get; }

    // Set by the scene.
    public VelButton Button { get; set; } = null!;
    public Image Picture { get; set; } = null!;
    public Label NotifText { get; set; } = null!;

    /// <summary>Something can be done.</summary>
    public bool IsOrderAvailable => OrderCount > 0;

    /// <summary>How many orders can be filled, or barrels opened.</summary>
    public int OrderCount { get; private set; }

    /// <summary>The building on the home island, once it is known.</summary>
    public MapItemDefinition? MapItemDefinition { get; private set; }
    public LevelUnlockableBuildingInfo? BuildingInfo { get; private set; }

    /// <summary>It can be opened, or the building is known and the player's level allows it.</summary>
    public bool IsInReach => !IsLocked() || (MapItemDefinition != null && _levelManager.GetLevel() >= BuildingInfo?.UnlockLevel);

    /// <summary>So many levels are missing before the player can do anything about it.</summary>
    public int LevelsAway => IsLocked() && BuildingInfo is { } info ? Math.Max(0, info.UnlockLevel - _levelManager.GetLevel()) : 0;

    /// <summary>
    /// After what has to be counted anew, beside each change of the inventory, also while the shortcut is folded away. Called once.
    /// </summary>
    public abstract void SubscribeSignals(Action countAnew);

    public void RefreshView()
    {
        BuildingInfo ??= _buildingInfoManager.GetLevelUnlockableBuildingInfo(Kind.Subtype);
        MapItemDefinition ??= FindBuilding();
        var isLocked = IsLocked();
        OrderCount = isLocked ? 0 : CountOrders(MapItemDefinition!);
        Picture.Color = isLocked ? new(0.62f, 0.62f, 0.66f, 0.85f) : Color.White;
        NotifText.Transform.Parent!.Object.SetActive(IsOrderAvailable);
        NotifText.Text = OrderCount.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Nothing is known of the building yet, or it is still a ruin.</summary>
    public bool IsLocked() => MapItemDefinition is not { } building || !_restorationManager.IsWhole(building);

    protected abstract MapItemTypeTuple Kind { get; }

    /// <summary>None for a market that was never opened, and for a port that is still a ruin.</summary>
    protected abstract MapItemDefinition? FindBuilding();
    protected abstract int CountOrders(MapItemDefinition building);
    protected abstract PopupData WindowOf(MapItemDefinition building);

    protected override void OnStart()
    {
        Button.Clicked.Add(OnButtonClicked);
        _thumbnailProvider.SetSprite(Picture, DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, Kind.Subtype);
    }

    protected override void OnEnable() => RefreshView();

    /// <summary>A second tap on the way there doesn't bring a second window.</summary>
    private void OnUnlockedButtonClick(MapItemDefinition building) => _popupManager.QueueOnce(WindowOf(building));

    private void OnButtonClicked()
    {
        if (!IsLocked()) OnUnlockedButtonClick(MapItemDefinition!);
        else OnLockedButtonClicked();
    }

    private void OnLockedButtonClicked()
    {
        if (BuildingInfo is not { } info) return;
        var name = _localizationManager.GetLocalizedString(info.TranslationKey);
        var waitsForStory = _mapPlacementDataManager.FindMapItem(MapTypeHelper.BaseMapIndex, Kind.Type, Kind.Subtype) is { } ruin
            && _metaManager.GetQuestHolds(ruin).Count > 0;
        if (!waitsForStory && _levelManager.GetLevel() < info.UnlockLevel)
        {
            _tooltip.AnimateShow(LevelLocked, ["shortcut", name, "level", info.UnlockLevel.ToString(CultureInfo.InvariantCulture)]);
            return;
        }

        _taskHintHelper.ShowMapItem(MapTypeHelper.BaseMapIndex, Kind.Type, Kind.Subtype); // or the quest that leads there
        if (waitsForStory) return; // they hear what comes first
        if (info is RestorableBuildingInfo { RestorationRequirements.Count: > 0 }) _tooltip.AnimateShow(StillRuin, ["shortcut", name]);
    }
}
