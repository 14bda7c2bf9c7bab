using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>One place on a board: who, how many points, and what it brings.</summary>
public sealed class BoardRow : Component
{
    /// <summary>If there are more, a chest stands for the last ones.</summary>
    public const int MostGifts = 3;

    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public Image Ground { get; set; } = null!; // all of these are set by the template
    public Image RankIcon { get; set; } = null!;
    public Label RankText { get; set; } = null!;
    public Avatar Face { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public Image Token { get; set; } = null!;
    public Label ScoreText { get; set; } = null!;
    public IReadOnlyList<AmountParts> Gifts { get; set; } = [];
    public PeekableRewardContainerItem Chest { get; set; } = null!;

    /// <summary>Stays while the chest is open and away, or the gifts beside it would move up.</summary>
    public RectTransform ChestPlace { get; set; } = null!;

    public void Init(TournamentMember member, IReadOnlyList<ExchangeData> rewards, bool isSelf, string tokenName)
    {
        Ground.Sprite = Pictures.Ui(FacePieces.RowPiece(isSelf));
        RankIcon.Object.SetActive(member.HasMedal);
        if (member.HasMedal) RankIcon.Sprite = Pictures.Ui($"medal-{member.Rank}");
        RankText.Text = member.HasMedal ? "" : member.Rank.ToString(CultureInfo.InvariantCulture);
        Face.Init(member.UserId);
        NameText.Text = isSelf ? _profileManager.GetShownName() : PlayerLook.NameOf(member.MemberData.Name, _localizationManager);
        _inventoryInfoProvider.SetIcon(Token, tokenName);
        ScoreText.Text = _localizationManager.GetLocalizedNumber(member.Score);
        ShowGifts(rewards, isSelf);
    }

    /// <param name="rewards">What the place brings.</param>
    /// <param name="isSelf">The row floats above the list: a picture that took touches would keep drags and the wheel from it.</param>
    private void ShowGifts(IReadOnlyList<ExchangeData> rewards, bool isSelf)
    {
        var shown = rewards.Count <= MostGifts ? rewards.Count : MostGifts - 1;
        for (var i = 0; i < Gifts.Count; i++)
        {
            Gifts[i].Root.Object.SetActive(i < shown);
            if (i >= shown) continue;
            if (isSelf) _inventoryInfoProvider.SetIcon(Gifts[i].Icon, rewards[i]);
            else _inventoryInfoProvider.SetNamedIcon(Gifts[i].Icon, rewards[i]);
            Gifts[i].Text.Text = _tweenManager.GetTweenAmountText(rewards[i]);
        }

        var hasChest = shown < rewards.Count;
        ChestPlace.Object.SetActive(hasChest);
        Chest.Object.SetActive(hasChest); // it may be away from its place
        if (hasChest)
            Chest.Init(Pictures.Ui("reward-chest-closed"), [.. rewards.Skip(shown)], Ground.RectTransform, isRewardsClaimed: false);
    }
}
