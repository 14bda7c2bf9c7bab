using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Common.Live;

/// <summary>A small crown, wherever it is good to know that the player has the pass of the season.</summary>
public sealed class SeasonPassSign : Component
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    public SceneObject Crown { get; set; } = null!; // set by the template

    protected override void OnStart()
    {
        Crown.SetActive(false);
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
        StartRoutine(RefreshWhenReady());
    }

    private IEnumerator RefreshWhenReady()
    {
        while (!_goldPassManager.IsReady()) yield return null;
        Refresh();
    }

    private void Refresh() => Crown.SetActive(_goldPassManager.IsEventActive() && _goldPassManager.IsGoldPassActivated);
}

/// <summary>Leads to the offer of the pass from a place where the pass would help. Hidden everywhere else.</summary>
public sealed class SeasonPassHint : Component
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    public string BuffName { get; set; } = ""; // both are set by the template
    public VelButton ShowButton { get; set; } = null!;

    protected override void OnStart()
    {
        ShowButton.Clicked.Add(() => _goldPassManager.ShowOffer(LogConstants.GOLD_PASS_OFFERCLICK_FROM_INFO_UI));
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
        Refresh();
    }

    private void Refresh() => ShowButton.Object.SetActive(
        _goldPassManager.IsReady() && _goldPassManager.IsEventActive() && !_goldPassManager.IsGoldPassActivated && _goldPassManager.HasBuff(BuffName));
}

public static class SeasonPassSignBuilders
{
    public static SeasonPassSign SeasonPassSign(this Builder b, Component parent, float size)
    {
        var sign = b.Group(parent, "SeasonPassSign").Sized(size, size).Object.Add<SeasonPassSign>();
        sign.Crown = b.Icon(sign, "crown", size).CenteredAt(Align.MiddleCenter).Object;
        return sign;
    }

    /// <param name="buffName">The advantage that helps there.</param>
    public static SeasonPassHint SeasonPassHint(this Builder b, Component parent, string buffName, float size = 84)
    {
        var hint = b.Group(parent, "SeasonPassHint").Sized(size, size).Object.Add<SeasonPassHint>();
        (hint.BuffName, hint.ShowButton) = (buffName, b.RoundButton<VelButton>(hint, "crown", size).CenteredAt(Align.MiddleCenter));
        return hint;
    }
}
