/*
 * Extends the usual reward window with the member's face, rank and score. The template sets the
 * parts and OnStart fills them once from the data, after the base class has done its own start.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>The player's face with their place, and what it brings.</summary>
public sealed class BoardRewardPopup : RewardPopup
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Avatar Face { get; set; } = null!; // all of these are set by the template
    public Image Medal { get; set; } = null!;
    public Label RankText { get; set; } = null!;
    public Image Token { get; set; } = null!;
    public Label ScoreText { get; set; } = null!;

    /// <summary>
    /// OnStart casts the data without a check and relies on this test.
    /// </summary>
    protected override bool Takes(BasePopupData data) => data is BoardRewardPopupData;

    protected override void OnStart()
    {
        base.OnStart();
        var data = (BoardRewardPopupData)Data;
        var member = data.Member;
        Face.Init(member.UserId);
        // A member with a medal at rank 2 gets the picture medal-2 and no number; one without a
        // medal at rank 14 gets the round picture with "14" on it.
        Medal.Sprite = Pictures.Ui(member.HasMedal ? $"medal-{member.Rank}" : "round");
        RankText.Text = member.HasMedal ? "" : member.Rank.ToString(CultureInfo.InvariantCulture);
        _inventoryInfoProvider.SetIcon(Token, data.TokenName);
        ScoreText.Text = _localizationManager.GetLocalizedNumber(member.Score);
    }
}
