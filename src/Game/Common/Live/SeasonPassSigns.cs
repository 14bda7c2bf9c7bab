using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Common.Live;

/// <summary>A small crown, wherever it is good to know that the player has the pass of the season.</summary>
public sealed class SeasonPassSign : Component
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    public SceneObject Crown { get; set; } = null!; // set by the builder

    protected override void OnStart()
    {
        Crown.SetActive(false);
        Listen<GoldPassEventStartSignal>(Refresh); // a season that is taken up again has its pass already
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
        StartRoutine(_goldPassManager.WaitForReady(Refresh));
    }

    private void Refresh() => Crown.SetActive(_goldPassManager.IsEventActive() && _goldPassManager.IsGoldPassActivated);
}

/// <summary>Leads to the offer of the pass from a place where the pass would help. Hidden if it wouldn't, or isn't on sale.</summary>
public sealed class GoldPassPopupInfoUI : Component
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    public string BuffName { get; set; } = ""; // these are set by the builder
    public SceneObject InfoUI { get; set; } = null!;
    public VelButton ShowButton { get; set; } = null!;

    protected override void OnStart()
    {
        ShowButton.Clicked.Add(() => _goldPassManager.ShowOffer(LogConstants.GOLD_PASS_OFFERCLICK_FROM_INFO_UI));
        Listen<GoldPassEventStartSignal>(Refresh);
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
        Refresh();
    }

    private void Refresh() => InfoUI.SetActive(
        _goldPassManager.IsReady() && _goldPassManager.HasBuff(BuffName) && _goldPassManager.GetPassOnSale() != null);
}

public static class SeasonPassSignBuilders
{
    public static SeasonPassSign SeasonPassSign(this Builder b, Component parent, float size)
    {
        var sign = b.Group(parent, "SeasonPassSign").Sized(size, size).Object.Add<SeasonPassSign>();
        sign.Crown = b.Icon(sign, "crown", size).CenteredAt(Align.MiddleCenter).Object;
        return sign;
    }

    /// <summary>A plank that says what the pass would do here.</summary>
    /// <param name="buffName">The advantage that helps there.</param>
    /// <param name="key">What the plank says.</param>
    public static GoldPassPopupInfoUI GoldPassPopupInfoUI(this Builder b, Component parent, string buffName, string key)
    {
        var hint = b.Group(parent, "GoldPassPopupInfoUI").Sized(690, 74).Object.Add<GoldPassPopupInfoUI>();
        var plank = b.Slice(hint, "tooltip", 690, 74, 0.8f).At(Align.MiddleCenter);
        b.Icon(plank, "crown", 62).CenteredAt(Align.MiddleLeft, 54, 6);
        b.Text(plank, TextStyle.On(Ink.OnTeal, 26).Aligned(Align.MiddleLeft).OneLine, key, 430, 40).At(Align.MiddleLeft, 94, 4);
        (hint.BuffName, hint.InfoUI) = (buffName, plank.Object);
        hint.ShowButton = b.Button(plank, ButtonColor.Wood, "verb.show", 128, 52).CenteredAt(Align.MiddleRight, -80, 4);
        return hint;
    }
}
