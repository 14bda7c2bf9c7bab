/*
 * Tells the player which island comes next, or that the story is over when none is left. OnStart
 * finds this out from the map list, and the one result, next, selects the texts, the pencil and
 * the island shown.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>
/// Carries no island, since the popup looks for the next one itself when it starts.
/// </summary>
public sealed class MapComingSoonPopupData() : PopupData(nameof(MapComingSoonPopup));

/// <summary>The next island is still being drawn. After the last one it says that every story is told.</summary>
public sealed class MapComingSoonPopup : GamePopup<MapComingSoonPopupData>
{
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public IslandBadge Island { get; set; } = null!; // this and the following: set by the template
    public Label NameText { get; set; } = null!;
    public Label RemarkText { get; set; } = null!;
    public Image Pencil { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // The unplayable expedition with the lowest Order comes next: of two with orders 6 and 7
        // it is 6. MinBy gives null when all expeditions are playable, which means that every
        // story is told.
        var next = _mapInfoManager.GetAllMapInfos()
            .Where(info => MapTypeHelper.IsExpeditionMap(info.TemplateName) && !info.IsPlayable).MinBy(info => info.Order);
        var texts = next == null ? "travel.told." : "travel.comingsoon.";
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(texts + "title");
        RemarkText.Text = _localizationManager.GetLocalizedString(texts + "text");
        // The pencil stands for an island still being drawn, so it goes when there is none.
        Pencil.Object.SetActive(next != null);
        // When all is told, home takes the island's place in picture and name. The lookup can give
        // null, hence the null-conditional reads below.
        var island = next ?? _mapInfoManager.GetMapInfo(MapTypeHelper.BaseMapIndex);
        Island.Show(_iconManager.GetExpeditionIcon(island?.TemplateName), IslandLook.Open);
        NameText.Text = _localizationManager.GetLocalizedString(island?.TranslationKey);
    }
}
