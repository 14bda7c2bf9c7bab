using System.Collections;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Retelling;

/// <summary>Nobody takes a letter along unread: it is read out where it lay, and stands in the island's quests from then on.</summary>
public sealed class LetterReader : Manager
{
    private const string Prefix = "Letter";
    private const float Seconds = 9;

    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MapWords _mapWords = null!;

    private FoundLetterCollection _collection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_unlockManager];

    /// <summary>What the player has found there, in its order.</summary>
    public IEnumerable<string> GetRead(string mapIndex) => _collection.Letters.Where(letters => letters.MapIndex == mapIndex)
        .SelectMany(letters => letters.TranslationKeys).Where(IsRead).Select(Text);

    /// <summary>
    /// What is written on it, and with the first letter of an island where to find it again. None if nothing is, or if everything was read
    /// already.
    /// </summary>
    public string? Take(MapItemDefinition thing)
    {
        var next = _collection.Letters.Where(letters => letters.MapIndex == thing.MapIndex && letters.Item == thing.ItemSubType)
            .SelectMany(letters => letters.TranslationKeys).FirstOrDefault(key => !IsRead(key));
        if (next == null) return null;
        var isFirst = !GetRead(thing.MapIndex).Any();
        _unlockManager.SetUnlocked(Prefix, next);
        return isFirst ? Text(next) + "\n" + Text("letter.kept") : Text(next);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<FoundLetterCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (signal.IsCompletelyRemoved && Take(signal.MapItem.Definition) is { } text)
                _mapWords.Show(signal.MapItem.Definition.GetRectCenterWorldPosition(), text, ReadingTime.Of(text, Seconds));
        });
        SetManagerReady();
        yield break;
    }

    private bool IsRead(string key) => _unlockManager.IsUnlocked(Prefix, key);
    private string Text(string key) => _localizationManager.GetLocalizedString(key);
}
