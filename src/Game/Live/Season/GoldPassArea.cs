/*
 * Decides what the dock button of the season shows and does. GetLook goes from the strongest case
 * to the weakest: a running season, a player below the level for the icon, a season locked by
 * level, one that starts soon, and otherwise null. Begin sets the icon, then listens to the
 * signals that can change the look and has the view refreshed. Open asks the manager again instead
 * of relying on the look drawn last.
 */
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Live.Season;

/// <summary>The way to the season. It says that gifts lie there, but doesn't call: none of them is ever lost.</summary>
public sealed class GoldPassArea : DockButton
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly IGoldPassThemeProvider _themeProvider = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    /// <summary>
    /// The title comes from the current season's theme; without a theme the general name of the
    /// pass stands in.
    /// </summary>
    public override string FindName(LocalizationManager texts) =>
        texts.GetLocalizedString(_goldPassManager.CurrentGoldPassTheme?.GoldPassPopupThemeInfo.TitleTranslationKey ?? "bank.pass.title");

    /// <summary>There is a season, and the player is too young for it.</summary>
    public bool IsLockedByLevel(GoldPassEventData? season) => season != null && !_goldPassManager.IsOpenFrom(season.LevelRequirement);

    protected override bool IsReady => _goldPassManager.IsReady() && _popupManager.IsReady();

    protected override DockLook? GetLook()
    {
        if (_goldPassManager.IsEventActive()) // one that has begun goes on, whatever happens to its level
            return new() { Text = Texts.GetLocalizedString(_gifts.CanClaimAnyReward() ? "season.area.gifts" : "season.area.calm") };
        // Seasons on trial skip this gate, which otherwise asks for level 5 unless the
        // configuration says differently. The season's own requirement is checked separately
        // below.
        if (!_goldPassManager.AreSeasonsOnTrial
            && !_goldPassManager.IsOpenFrom(_configurationManager.GetIntConfiguration("GoldPassArea.MinLevelToShowIcon", 5))) return null;
        // An ongoing season that isn't locked by level falls through to the search for the next
        // one.
        if (_goldPassManager.GetOngoingGoldPassEvent() is { } season && IsLockedByLevel(season))
        {
            var level = season.LevelRequirement.ToString(CultureInfo.InvariantCulture);
            return DockLook.Waiting(
                Texts.GetLocalizedString("goldpass.area.label.unlockLevel", "level", level),
                Texts.GetLocalizedString("goldpass.area.notif.levelLocked", "level", level));
        }

        var next = _goldPassManager.FindNextGoldPassEventTime();
        var days = _configurationManager.GetIntConfiguration("GoldPassArea.DaysOffsetToShowIcon", 7);
        // A time of 0 or less counts as no next season. The limit itself is excluded: with 7 days,
        // a start exactly 7 days ahead gives null, and one second later the button appears as
        // soon.
        return next > 0 && next - Timestamp.GetServerTimeInSeconds() < days * LiveCalendar.Day
            ? DockLook.Soon(next, Texts.GetLocalizedString("goldpass.area.notif.notStarted"))
            : null;
    }

    protected override void Open()
    {
        // The season may have ended since the button was drawn. Then the tap only brings the view
        // up to date.
        if (_goldPassManager.IsEventActive()) _goldPassManager.ShowEventPopup();
        else RefreshView();
    }

    protected override void Begin()
    {
        RefreshIcon();
        // A new season can bring another theme, so the icon is fetched again here; the other
        // signals change only the look.
        Listen<GoldPassEventStartSignal>(() =>
        {
            RefreshIcon();
            RefreshView();
        });
        Listen<GoldPassEventFinishSignal>(RefreshView);
        Listen<GoldPassEventTicketActivatedSignal>(RefreshView);
        Listen<GoldPassPopupClosedSignal>(RefreshView);
        Listen<LevelChangedSignal>(RefreshView);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            // The inventory reports other changes too. Only the season's score can unlock a gift,
            // so the rest is passed over.
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.GoldPassEventScore }) RefreshView();
        });
        // The start of the next season draws near by the clock alone, without any of the signals
        // above.
        StartRoutine(FollowTheHour());
    }

    private void RefreshIcon()
    {
        // If the theme has no token, the button keeps the picture it had.
        if (_themeProvider.GetGoldPassTokenIcon(GoldPassTokenIconType.Default) is { } token) Parts.Picture.Sprite = token;
        ReadAhead();
    }

    /// <summary>
    /// The season's token, its large pictures, and those of what its pass makes easier: they are there when the bell and the window open.
    /// </summary>
    private void ReadAhead()
    {
        // Does nothing while the app isn't seen or no theme is known. RefreshIcon calls it again
        // when a season starts.
        if (!App.IsSeen || _goldPassManager.CurrentGoldPassTheme?.GoldPassPopupThemeInfo is not { } looks) return;
        Parts.Picture.Sprite?.ReadAhead();
        foreach (var name in (string[])[looks.Background, looks.PassCard]) Pictures.ReadSceneAhead(name);
        // The callback is empty because nothing uses the sprites here; the call is made only to
        // have them loaded.
        Assets.LoadAll<Sprite>(BuffInfo.GetThumbnailBundleName(), static _ => { });
    }
}
