using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>
/// A mended building in which nothing can be done: a touch says what it is good for, and the next ones bring what people say of it. The
/// keys of their texts end with their names.
/// </summary>
public sealed class LandmarkBehaviour : MapItemBehaviour
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IAcquaintances _acquaintances = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    private int _touches;

    internal static string UseKeyOf(string building) => $"building.{building}.use";

    public override void Init() => IsInitialized = true;

    public override bool MapItemOnClickHandler()
    {
        if (!_restorationManager.IsRestorationFinished(MapItem.Definition)) return false;
        MapItem.OnClick();
        List<string> lines = [UseKeyOf(MapItem.Definition.ItemSubType), .. FindVoices()];
        Say(_localizationManager.GetLocalizedString(lines[_touches++ % lines.Count]));
        return true;
    }

    /// <summary>Where the player looks: at the edge of the screen they would miss it, and think that nothing had answered.</summary>
    private void Say(string line)
    {
        if (MapItem.GetActiveMapItemCollider() is { } shape) _tooltip.ShowAt(() => shape.GetScreenBox(_cameraController.GetCamera()), line);
        else _tooltip.Say(line);
    }

    /// <summary>Only of people whom the player has met.</summary>
    private IEnumerable<string> FindVoices()
    {
        var voice = $"building.{MapItem.Definition.ItemSubType}.voice.";
        return (_localizationManager.GetLocalizationKeysWithPrefix(voice) ?? []).Where(key => _acquaintances.HaveMet(key[voice.Length..]))
            .Order(StringComparer.Ordinal);
    }
}
