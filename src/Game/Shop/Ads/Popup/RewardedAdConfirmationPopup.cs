/*
 * Asks the player whether to watch a film and shows what it would pay. Register builds the window
 * as a template with a fixed set of empty reward cells; OnStart then fills the title and cells
 * from the popup's data and wires the watch button. From there each way out hides the popup, but
 * only accepting or declining calls back to whoever opened it.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Shop.Ads.Popup;

/// <param name="rewards">What the film pays, where that is known.</param>
/// <param name="title">A text key.</param>
public sealed class RewardedAdConfirmationPopupData(
    IReadOnlyList<ExchangeData> rewards, string title, Action acceptCallback, Action? declineCallback)
    : PopupData(nameof(RewardedAdConfirmationPopup))
{
    public IReadOnlyList<ExchangeData> Rewards => rewards;
    public string Title => title;
    public Action AcceptCallback => acceptCallback;
    public Action? DeclineCallback => declineCallback;
}

/// <summary>
/// Pella asks to be let in, and shows what she has brought. The cross and Escape say no; a click beside it only puts the question away.
/// </summary>
public sealed class RewardedAdConfirmationPopup : GamePopup<RewardedAdConfirmationPopupData>
{
    /// <summary>
    /// So many cells the template holds; ShowRewards fills them from the front and switches off the
    /// rest.
    /// </summary>
    private const int MostRewards = 4;
    private const float AreaWidth = 480;
    private const float AreaHeight = 200;
    private const float RewardWidth = 320;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public LocalizedLabelUI TitleLabel { get; set; } = null!; // all of these are set by the template
    public VelButton WatchButton { get; set; } = null!;
    public RectTransform RewardArea { get; set; } = null!;
    public Row RewardRow { get; set; } = null!;
    public IReadOnlyList<AmountParts> Rewards { get; set; } = [];

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(RewardedAdConfirmationPopup), b =>
    {
        var popup = b.Popup<RewardedAdConfirmationPopup>(600, 0, ribbon: RibbonColor.Teal);
        b.PerchHen(popup);
        // The label gets no text here, as its key comes only with the data in OnStart.
        popup.TitleLabel = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        popup.RewardArea = b.Inset(popup.Body, AreaWidth, AreaHeight).RectTransform;
        popup.RewardRow = b.Row(popup.RewardArea, 0).At(Align.MiddleCenter);
        popup.Rewards = [.. Enumerable.Range(0, MostRewards).Select(_ => MakeReward(b, popup.RewardRow))];
        b.Text(popup.Body, TextStyle.Hint, "ui.popup.confirmation.rewarded.ad.definition");
        popup.AcceptButton = popup.WatchButton = b.FilmButton<VelButton>(
            popup.Footer, 340, 88, "ui.popup.confirmation.rewarded.ad.button.accept");
        return popup;
    });

    public override void OnCrossPressed() => Decline();
    public override void OnEscapePressed() => Decline();
    /// <summary>
    /// Runs neither callback, so the opener hears nothing of this way out.
    /// </summary>
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        TitleLabel.SetLocalizationTextKey(Data.Title);
        ShowRewards();
        WatchButton.Clicked.Add(Accept);
    }

    /// <summary>
    /// Makes an empty cell; ShowRewards puts in the icon and the number.
    /// </summary>
    private static AmountParts MakeReward(Builder b, Component row)
    {
        var root = b.Group(row, "Reward").Sized(RewardWidth, AreaHeight);
        b.Glow(root, 110).CenteredAt(Align.MiddleCenter, -70, 0);
        var icon = b.Picture(root, null, 160).CenteredAt(Align.MiddleCenter, -74, 0);
        var text = b.Label(root, TextStyle.Number.Sized(66).Aligned(Align.MiddleLeft).OneLine, "", 160, 80);
        return new(root, icon, text.CenteredAt(Align.MiddleCenter, 100, 0));
    }

    /// <summary>One is shown large. Several share the room.</summary>
    private void ShowRewards()
    {
        var rewards = Data.Rewards;
        RewardArea.Object.SetActive(rewards.Count > 0);
        // A cell is 320 wide and the area 480: one reward gives 1.5, cut to 1, two give 0.75 and
        // four 0.375. With none the float division gives infinity, which is cut to 1 as well.
        RewardRow.Transform.LocalScale = new(Math.Min(1, AreaWidth / (RewardWidth * rewards.Count)));
        for (var i = 0; i < Rewards.Count; i++)
        {
            Rewards[i].Root.Object.SetActive(i < rewards.Count);
            // The list may be shorter than the row of cells, and reading past its end would throw.
            if (i >= rewards.Count) continue;
            _inventoryInfoProvider.SetIcon(Rewards[i].Icon, rewards[i]);
            Rewards[i].Text.Text = rewards[i].Value.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void Accept()
    {
        // Hide comes before the callback, so that a film which is itself a popup, as in CoveFilms,
        // is asked for only after this one was told to go.
        PopupManager.Hide(this);
        Data.AcceptCallback();
    }

    private void Decline()
    {
        PopupManager.Hide(this);
        // Null where the opener needn't hear of a no.
        Data.DeclineCallback?.Invoke();
    }
}
