using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>One step on the way: the gift of the pass above, the number, and the gift for everybody below.</summary>
public sealed class GoldPassStageView : Cell<Stage, GoldPassStageViewContext>
{
    public RectTransform Content { get; set; } = null!; // these are set by the template
    public GoldPassRewardView GoldPassGoldRewardView { get; set; } = null!;
    public GoldPassRewardView GoldPassFreeRewardView { get; set; } = null!;
    public StepBadge Number { get; set; } = null!;

    /// <summary>Where the way is cut off it fades.</summary>
    public CanvasGroup Group { get; set; } = null!;

    public override void UpdateContent(Stage item)
    {
        GoldPassGoldRewardView.Object.SetActive(Context.ShowsPass);
        foreach (var view in (GoldPassRewardView[])[GoldPassGoldRewardView, GoldPassFreeRewardView])
        {
            (view.OnRewardItemClicked, view.Taken) = (Context.OnRewardItemClicked, Context.Taken);
            view.SetData(item);
        }
        Tween.Kill(Content);
        Content.AnchoredPosition = new(item.Order > Context.ShownStage ? GoldPassPopupScrollView.PostRoom : 0, 0);
        ShowNumber(item.Order);
    }

    public void RefreshRewards()
    {
        GoldPassGoldRewardView.UpdateUIElements();
        GoldPassFreeRewardView.UpdateUIElements();
    }

    /// <summary>The step has just been reached.</summary>
    public void PlayUnlockAnimation(int order)
    {
        Content.AnchorTo(Vector2.Zero, GoldPassPopupScrollView.StepSeconds).Eased(Ease.InOutSine).On(Content);
        ShowNumber(order);
        Number.Root.Punch(new(0.4f, 0.4f, 0), 0.3f, 6);
    }

    private void ShowNumber(int order)
    {
        Number.Show(order, order <= Context.ShownStage);
        if (order == 0) Number.NumberText.Text = ""; // everybody starts there
        Context.ApplyThemeForGoldPassStageNumberView(Number);
    }
}

/// <summary>What the steps share.</summary>
public sealed class GoldPassStageViewContext
{
    /// <summary>The furthest one that the player has been shown as reached.</summary>
    public int ShownStage { get; set; }

    /// <summary>The gifts of the pass stand over the others.</summary>
    public required bool ShowsPass { get; init; }
    public required Action<GoldPassRewardView, Stage> OnRewardItemClicked { get; init; }
    public required Action Taken { get; init; }
    public required Action<StepBadge> ApplyThemeForGoldPassStageNumberView { get; init; }
}
