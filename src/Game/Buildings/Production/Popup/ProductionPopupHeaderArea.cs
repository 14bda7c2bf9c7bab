using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>The workshop's name, and ways to its neighbours.</summary>
public sealed class ProductionPopupHeaderArea : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private ProductionPopup _popup = null!; // both are set by Init
    private List<MapItem> _neighbours = null!;

    public Label TitleText { get; set; } = null!; // these are set by the template
    public Label HintText { get; set; } = null!;
    public Button LeftArrow { get; set; } = null!;
    public Button RightArrow { get; set; } = null!;

    internal static string HintKeyOf(string workshop) => "workshop.drag." + workshop;

    public void Init(ProductionPopup popup)
    {
        _popup = popup;
        TitleText.Text = _localizationManager.GetLocalizedString(popup.BuildingInfo.TranslationKey);
        HintText.Text = _localizationManager.GetLocalizedString(HintKeyOf(popup.BuildingInfo.Type));
        _neighbours = [.. _mapLoadManager.GetActiveMap()!.MapItemsController.GetAllMapItems().Where(IsOpenWorkshop)
            .OrderBy(Distance).ThenBy(item => Cell(item).X).ThenBy(item => Cell(item).Y)];
        LeftArrow.Object.SetActive(_neighbours.Count > 1);
        RightArrow.Object.SetActive(_neighbours.Count > 1);
    }

    public void SetInteractable(bool isInteractable) =>
        (LeftArrow.Interactable, RightArrow.Interactable) = (isInteractable, isInteractable);

    protected override void OnStart()
    {
        LeftArrow.Clicked.Add(() => Go(-1));
        RightArrow.Clicked.Add(() => Go(1));
    }

    private static Vector2I Cell(MapItem item) => item.Definition.Rect.Position;

    private bool IsOpenWorkshop(MapItem item) =>
        item.GetMapItemBehaviour<ProductionBuildingBehaviour>() is { IsOpenToPlayer: true } && _restorationManager.IsWhole(item.Definition);

    private float Distance(MapItem item) =>
        Vector2.Distance(Cell(item).ToVector2(), _mapLoadManager.GetActiveMap()!.MapDefinitions.GridPivot.ToVector2());

    private void Go(int step)
    {
        _tooltip.Hide(); // it may still speak of this workshop
        _popup.RefreshData(_neighbours[(_neighbours.IndexOf(_popup.MapItem) + step + _neighbours.Count) % _neighbours.Count]);
    }
}
