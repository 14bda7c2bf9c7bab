namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>The pictures among which the player chooses. It goes away by itself after that.</summary>
public sealed class CutsceneChoiceUI : Component
{
    private const string Show = "Show";
    private const string Hide = "Hide";
    private const float Spacing = 60;

    /// <summary>Whoever clicks on through what people say hasn't chosen yet.</summary>
    private const float SecondsToNotice = 0.7f;

    private static readonly Clip ShowClip = Clip.Build(Show, 0.35f, clip => clip
        .Animate("", Property.Scale, new(0, 0.7f), new(0.22f, 1.04f, Ease.OutQuad), new(0.35f, 1, Ease.InOutSine))
        .Animate("", Property.Alpha, new(0, 0), new(0.15f, 1, Ease.OutQuad)));

    private static readonly Clip HideClip = Clip.Build(Hide, 0.2f, clip => clip
        .ShrinkAway(0.2f)
        .Event(0.2f, nameof(OnHideUIComplete)));

    private readonly List<CutsceneChoiceButton> _buttons = [];

    public static Template<CutsceneChoiceUI> Template { get; } = new("CutsceneChoiceUI", Build);

    public StatePlayer Animator { get; set; } = null!; // both set by the template
    public Transform ButtonsParentRoot { get; set; } = null!;

    /// <summary>The player has chosen, or the scene has ended without that.</summary>
    public bool IsLeaving { get; private set; }

    public void Init(string firstChoice, Promise promise)
    {
        AddNewChoice(firstChoice, promise);
        Animator.Play(Show, from: 0);
    }

    public void AddNewChoice(string newChoice, Promise promise)
    {
        var button = CutsceneChoiceButton.Template.Create(ButtonsParentRoot);
        button.Init(newChoice, () => OnCutsceneChoiceSelected(promise));
        _buttons.Add(button);
    }

    public void Close()
    {
        if (IsLeaving) return;
        IsLeaving = true;
        foreach (var button in _buttons) button.Button.Interactable = false;
        Animator.Play(Hide, from: 0);
    }

    public void OnHideUIComplete() => Object.Destroy();

    private void OnCutsceneChoiceSelected(Promise promise)
    {
        Close(); // the scene may go on with another choice, which needs a panel of its own
        promise.Resolve();
    }

    private static CutsceneChoiceUI Build(Builder b)
    {
        var panel = b.New<RectTransform>("CutsceneChoiceUI").Filling().Object.Add<CutsceneChoiceUI>();
        panel.Object.Add<CanvasGroup>().SecondsToNotice = SecondsToNotice;
        panel.Animator = panel.Object.Add<StatePlayer>();
        panel.Animator.Graph = new StateGraph();
        panel.Animator.Graph.Add("Shown");
        panel.Animator.Graph.Add(Show, ShowClip).Then("Shown");
        panel.Animator.Graph.Add(Hide, HideClip);
        panel.ButtonsParentRoot = b.Row(panel, Spacing).At(Align.MiddleCenter, 0, 20).Transform;
        return panel;
    }
}
