using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>The player leaves an island for the next one.</summary>
public sealed class Departure
{
    /// <summary>Says which level the player needs to sail there.</summary>
    public const string LevelLockedText = "expedition.popup.levelLocked";

    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>So long they can come back.</summary>
    public string HoursUntilClosing => _localizationManager.GetLocalizedNumber(ExpeditionKeys.HoursOpen(_configurationManager), "0.##");

    /// <summary>Who sails on should know what they leave behind for good, also if they set out from home.</summary>
    /// <param name="map">It can be played.</param>
    public void SailTo(MapInfo map)
    {
        if (FindUnfinished(map) is not { } island) Leave(map);
        else _popupManager.Show(new MapSideQuestsRemainsPopupData(_localizationManager.GetLocalizedString(island.TranslationKey),
            () => OpenWishesOf(island.TemplateName), () => Leave(map),
            isThere: island.TemplateName == _mapLoadManager.GetActiveMapIndex()));
    }

    public bool WasOn(MapInfo map) => _expeditionManager.GetExpeditionState(map.TemplateName) > ExpeditionState.Activated;

    /// <summary>The level that the player still has to reach for an island. None: they have it, or have been there.</summary>
    public int? FindMissingLevel(MapInfo map)
    {
        var level = _expeditionManager.GetExpeditionMapLevel(map);
        return WasOn(map) || _levelManager.GetLevel() >= level ? null : level;
    }

    /// <summary>The island before this one, if it closes once the player has gone on and its chest is still shut.</summary>
    private MapInfo? FindUnfinished(MapInfo map) => ExpeditionKeys.ClosingSeconds(_configurationManager) != null
        && _mapInfoManager.FindMapInfoBefore(map.TemplateName) is { } previous && WasOn(previous)
        && !_mapSideQuestManager.IsMapSideQuestsCompleted(previous.TemplateName) ? previous : null;

    private IReadOnlyList<string> OpenWishesOf(string mapIndex) =>
    [
        .. (_mapSideQuestManager.GetMapSideQuestsModel(mapIndex)?.MapSideQuestModels ?? [])
            .Where(wish => !wish.IsCompleted).Select(wish => _localizationManager.GetLocalizedString(wish.QuestInfo.TranslationKey)),
    ];

    private void Leave(MapInfo map)
    {
        if (_expeditionManager.IsChangingExpedition()) return;
        if (FindMissingLevel(map) is { } level)
            _tooltip.AnimateShow(LevelLockedText, ["level", level.ToString(CultureInfo.InvariantCulture)]);
        else _expeditionManager.StartChangeExpedition(map.TemplateName);
    }
}
