/*
 * Runs the window of one puzzle, whose row in the table also names the template to show. OnStart
 * locks the skip button until the cover's time is up and listens to the puzzle. From there either
 * Skip closes the window, or OnPuzzleComplete keeps the page, gives the reward and swaps the
 * buttons.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Merge.Album;

namespace BrindleCove.Game.Merge.Jigsaw;

public sealed class SkippablePuzzlePopupData(MiniGamesInfo puzzleInfo)
    : PopupData(nameof(SkippableJigsawPuzzlePopup), puzzleInfo.PopupPrefabName, PopupQueueOrders.Default, null, null)
{
    public MiniGamesInfo PuzzleInfo => puzzleInfo;
}

/// <summary>
/// A torn page of Odda's album. Whoever mends it has their reward at that moment, once. Whoever skips it gets nothing, but the page waits
/// in the album.
/// </summary>
public sealed class SkippableJigsawPuzzlePopup : GamePopup<SkippablePuzzlePopupData>
{
    private const string SkipEnableTime = "Minigame.Puzzle.SkipEnableTime";

    [Inject] private readonly AlbumManager _albumManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    public LocalizedLabelUI Header { get; set; } = null!; // all of these are set by the template
    public Button CompleteButton { get; set; } = null!;
    public Button SkipButton { get; set; } = null!;
    public AnimatedHideMask AnimatedHideMask { get; set; } = null!;
    public JigsawPuzzle JigsawPuzzle { get; set; } = null!;
    public JigsawCelebration PuzzleCompleteAnimator { get; set; } = null!;

    public override void OnEscapePressed()
    {
        // Until the skip button is unlocked, Escape does nothing, so it is no way round the wait.
        if (JigsawPuzzle.IsComplete) CloseIfOpen();
        else if (SkipButton.Interactable) Skip();
    }

    protected override void OnStart()
    {
        Header.SetLocalizationTextKey(Data.PuzzleInfo.PopupTitleTranslationKey);
        CompleteButton.Object.SetActive(false);
        CompleteButton.Clicked.Add(CloseIfOpen);
        // Locked before the cover gets its callback: with a time of 0, the default, a later lock
        // could undo the unlocking.
        SkipButton.Interactable = false;
        SkipButton.Clicked.Add(Skip);
        AnimatedHideMask.Initialize(_configurationManager.GetFloatConfiguration(SkipEnableTime, 0), () => SkipButton.Interactable = true);
        AnimatedHideMask.StartMasking();
        JigsawPuzzle.AddOnPuzzleCompleteListener(OnPuzzleComplete);
    }

    private void Skip()
    {
        // Only a page that belongs to a quest and isn't mended yet waits in the album. A second
        // press while the window closes stays quiet.
        if (!IsClosing && Data.PuzzleInfo.QuestId != 0 && !_albumManager.IsWhole(Data.PuzzleInfo))
            _topTooltip.AnimateShow("puzzle.album.waits");
        CloseIfOpen();
    }

    /// <summary>The window with the reward waits until this one has closed.</summary>
    private void OnPuzzleComplete()
    {
        var info = Data.PuzzleInfo;
        LogManager.LogAction(info.ReasonId);
        // A page can be mended again from the album. That is logged each time, but the reward
        // comes only with the first.
        if (!_albumManager.IsWhole(info))
        {
            _albumManager.KeepWhole(info);
            _rewardGiver.Give(_rewardPackManager.GetRewards(info.RewardPackId), info.ReasonId, info.RewardTitleTranslationKey);
            _dataManager.Save(); // both or neither
        }

        // The cover is a child of the window, not of the button, so it has to be hidden by itself.
        AnimatedHideMask.Object.SetActive(false);
        SkipButton.Object.SetActive(false);
        CompleteButton.Object.SetActive(true);
        AcceptButton = CompleteButton;
        PuzzleCompleteAnimator.Play();
    }
}
