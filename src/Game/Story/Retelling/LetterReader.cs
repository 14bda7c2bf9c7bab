using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Story.Retelling;

/// <summary>Nobody takes a letter along unread: a book opens with it, and it stands in the book of the story from then on.</summary>
public sealed class LetterReader : Manager
{
    private const string Prefix = "Letter";

    /// <summary>One sees the thing go, and what lay in it, before one reads.</summary>
    private const float SecondsToTake = 0.7f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    /// <summary>Letters in things that somebody is still digging out, by the id of the thing.</summary>
    private readonly Dictionary<string, FoundPagePopupData> _found = new(StringComparer.Ordinal);
    private FoundLetterCollection _collection = new();

    /// <summary>Stands over all that was found.</summary>
    public string Heading => _localizationManager.GetLocalizedString("told.found");

    public override IReadOnlyList<IService?> GetDependencies() => [_unlockManager, _popupManager];

    /// <summary>What the player has found there, in its order. None: on all islands.</summary>
    public IEnumerable<FoundLetter> GetRead(string? mapIndex = null) =>
        _collection.Letters.Where(letters => mapIndex == null || letters.MapIndex == mapIndex)
            .SelectMany(letters => letters.TranslationKeys.Where(IsRead), Read);

    /// <summary>Shows what is written on it. Nothing happens if nothing is, or if everything was read already.</summary>
    public void Take(MapItemDefinition thing)
    {
        Keep(thing);
        Show(thing);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<FoundLetterCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        Listen<MapItemGoneSignal>(signal => Keep(signal.Definition));
        Listen<MapItemRemoveProcessEndedSignal>(signal => Show(signal.MapItem.Definition));
        SetManagerReady();
        yield break;
    }

    /// <summary>The thing is gone: whoever quits before the book opens finds the letter in the book of the story.</summary>
    private void Keep(MapItemDefinition thing)
    {
        var found = _collection.Letters.Find(letters => letters.MapIndex == thing.MapIndex && letters.Item == thing.ItemSubType);
        if (found?.TranslationKeys.Find(key => !IsRead(key)) is not { } next) return;
        List<FoundLetter> letters = [.. GetRead(thing.MapIndex), Read(found, next)];
        _unlockManager.SetUnlocked(Prefix, next);
        _found[thing.Id!] = new(Heading, letters, () => _signalBus.Fire(new LetterKeptSignal(thing.MapIndex)));
    }

    private void Show(MapItemDefinition thing)
    {
        if (_found.Remove(thing.Id!, out var page)) StartRoutine(Open(page));
    }

    private IEnumerator Open(FoundPagePopupData page)
    {
        yield return Wait.Seconds(SecondsToTake);
        while (_mergeLaunchManager.IsAway) yield return null; // it would lie over the merge table
        // A scene about it may wait already, and holds back what is queued
        var isLater = _popupManager.IsAnyPopupOpen() || _cutscenePlayQueue.IsPlaying() || _expeditionManager.IsChangingExpedition();
        if (isLater) _popupManager.Queue(page);
        else _popupManager.Show(page);
    }

    private bool IsRead(string key) => _unlockManager.IsUnlocked(Prefix, key);
    private FoundLetter Read(FoundLetters letters, string key) => new(_localizationManager.GetLocalizedString(key), letters.Drawing);
}
