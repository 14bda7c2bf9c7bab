using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Events;

/// <summary>
/// What outlives a week at the table: its lesson, which comes once in a life, and what was left there. Odda buys that, and says so when the
/// player sits down again.
/// </summary>
public sealed class TableMemory
{
    /// <summary>
    /// At the end of a week she pays so many times what a thing brings before: whoever has built something large shall look forward to it.
    /// </summary>
    public const int HarvestFactor = 3;

    private const string Prefix = "MergeTable";
    private const string LessonKey = "Lesson";
    private const string FarewellKey = "MergeTable.Farewell";
    private const string FarewellText = "merge.week.over";
    private const int Nothing = -1;

    [Inject] private readonly AlbumManager _albumManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;

    /// <summary>Each week once had a lesson of its own. Whoever has mended a page of the album has sat through one of those.</summary>
    public bool HasHadLesson =>
        _unlockManager.IsUnlocked(Prefix, LessonKey) || _albumManager.GetPages().Any(page => page.State == AlbumPageState.Whole);

    /// <summary>What Odda has to say about last week; none if nobody sat here, or they have heard it.</summary>
    public string? Farewell => _playerPreferences.GetInt(FarewellKey, Nothing) switch
    {
        Nothing => null,
        0 => _localizationManager.GetLocalizedString(FarewellText + ".nothing"),
        var coins => _localizationManager.GetLocalizedString(FarewellText, "amount", coins.ToString(CultureInfo.InvariantCulture)),
    };

    public void NoteLesson() => _unlockManager.SetUnlocked(Prefix, LessonKey);
    public void ForgetFarewell() => _playerPreferences.Delete(FarewellKey);

    /// <summary>Call it in the same step in which the week is cleared away, so that nothing is paid twice.</summary>
    /// <returns>The coins that Odda has paid.</returns>
    public int Close(WispMergeGameData week)
    {
        if (week.IsInitial == 0) return 0;
        if (week.IsTutorialComplete != 0) NoteLesson();
        var value = HarvestFactor
            * week.MergeTileElements.Where(IsOwn).Sum(thing => _mergeInfoManager.GetMergeItemCoinValue(thing.DefinitionId));
        var coins = new ExchangeData(ExchangeType.Score, ScoreType.Coin, value);
        var isPaid = value > 0 && _exchangeManagerWrapper.ProcessAtomic(coins, LogConstants.MERGE_ITEM_REMOVED);
        _playerPreferences.Set(FarewellKey, isPaid ? value : 0);
        return isPaid ? value : 0;
    }

    /// <summary>
    /// The week goes on after all, because the clock was wrong. Odda gives back what she has bought, but not to somebody who has spent the
    /// coins already.
    /// </summary>
    public void Reopen(WispMergeGameData week, int paid)
    {
        ForgetFarewell();
        var coins = new ExchangeData(ExchangeType.Score, ScoreType.Coin, -paid);
        if (paid > 0 && !_exchangeManagerWrapper.ProcessAtomic(coins, LogConstants.MERGE_ITEM_REMOVED))
            week.MergeTileElements.RemoveAll(IsOwn);
    }

    /// <summary>To somebody who still sat there.</summary>
    public void SayFarewell()
    {
        if (Farewell is not { } words) return;
        _popupManager.Queue(new ConfirmationPopupData(FarewellText + ".title", words, null, "verb.allright", ForgetFarewell)
        {
            Picture = Pictures.FindPortrait("odda-talk"),
        });
    }

    /// <summary>Crates, nets and bubbles were never theirs, and the baskets stand there each week.</summary>
    private static bool IsOwn(WispMergeTileElementData thing) =>
        thing is { State: (int)TileElementState.None, Type: not (int)TileElementType.Combiner };
}
