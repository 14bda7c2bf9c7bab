using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>The next island is still being drawn.</summary>
public sealed class MapComingSoonPopup : GamePopup<MapComingSoonPopupData>
{
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public IslandBadge Island { get; set; } = null!; // both are set by the template
    public Label NameText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        var next = _mapInfoManager.GetAllMapInfos().Where(info => !info.IsPlayable).MinBy(info => info.Order);
        Island.Show(_iconManager.GetExpeditionIcon(next?.TemplateName), IslandLook.Open);
        NameText.Text = _localizationManager.GetLocalizedString(next?.TranslationKey);
    }
}
