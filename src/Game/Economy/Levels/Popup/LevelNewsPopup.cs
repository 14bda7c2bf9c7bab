using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// A card beside the star of the level, for whoever clicks that: everything that the level has opened. A click on a building leads there,
/// one elsewhere ends the card and does what it would do without it. The row can be moved with arrows if it is too long.
/// </summary>
public sealed class LevelNewsPopup : GamePopup<LevelNewsPopupData>
{
    public const float Width = 544;
    public const float Height = 264;

    [Inject] private readonly LevelOpenings _openings = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject(Optional = true)] private readonly HudController? _counters = null;

    private readonly SecondClick _secondClick = new();

    // Set by the template.
    public Label LevelText { get; set; } = null!;
    public Label CheerText { get; set; } = null!;
    public ScrollView UnlockScrollView { get; set; } = null!;
    public Template<LevelUpUnlockedItem> UnlockedItemTemplate { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;

    public override bool StandsAside => true;
    public override bool IsBlockerVisible => false;

    /// <summary>The star is heard already.</summary>
    public override void PlayPopupOpenSound() { }

    /// <summary>As the star, which may have closed before them or closes with them.</summary>
    public override void PlayPopupCloseSound() => SoundManager.PlaySoundOnceAFrame(ExperienceArea.CloseSound);

    protected override void OnStart()
    {
        BelowStar.Hang(this, _counters);
        LevelText.Text = Data.Level.ToString(CultureInfo.InvariantCulture);
        if (_localizationManager.GetLocalizationKeysWithPrefix("levelup.cheer.") is { Count: > 0 } cheers)
            CheerText.Text = _localizationManager.GetLocalizedString(cheers[Data.Level % cheers.Count]); // they take turns
        foreach (var fill in _openings.Find(Data.Level, LeadTo)) fill(UnlockedItemTemplate.Create(UnlockScrollView.Content));
        var cards = UnlockScrollView.Content.Children;
        if (cards.Count > 1)
            foreach (var card in cards) card.Object.Get<LevelUpUnlockedItem>()!.ShareRow();
        Arrows.Refresh();
        Listen<PopupShowStartedSignal>(CloseIfOpen);
        Listen<ExpeditionChangeStartedSignal>(CloseIfOpen);
        Listen<LevelChangedSignal>(CloseIfOpen); // its news are old now
        Listen<ScreenInteractionSignal>(CloseUnlessMeant);
        _secondClick.Await();
    }

    /// <summary>The double click that opened it doesn't close it.</summary>
    private void CloseUnlessMeant(ScreenInteractionSignal signal)
    {
        if (!_secondClick.IsDue && EventSystem.TopUiAt(signal.TouchedPos)?.GetAbove<LevelNewsPopup>() != this) CloseIfOpen();
    }

    private void LeadTo(MapItemDefinition building)
    {
        CloseIfOpen();
        _taskHintHelper.ShowMapItem(building.MapIndex, building.ItemType, building.ItemSubType);
    }
}

/// <param name="level">The one that the player has now.</param>
public sealed class LevelNewsPopupData(int level) : PopupData(nameof(LevelNewsPopup))
{
    public int Level => level;
}
