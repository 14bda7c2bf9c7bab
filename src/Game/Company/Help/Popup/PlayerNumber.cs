/*
 * Shows the player's app user id beside a button that copies it. AddTo builds the field and its
 * parts, OnStart fills in the id and hides the "copied" remark, and each press of the button
 * copies the id and lets the remark rise and fade.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>The number by which whoever looks after the backend finds this game. It can be copied.</summary>
public sealed class PlayerNumber : Component
{
    private const float CopiedSeconds = 2;
    private const float CopiedRise = 32;

    [Inject] private readonly UserManager _userManager = null!;

    private Vector2 _copiedPlace;

    public VelButton CopyTextButton { get; private set; } = null!; // all of these are set by the template
    public Label PlayerIdText { get; private set; } = null!;

    /// <summary>"Copied".</summary>
    public CanvasGroup CopyTextTween { get; private set; } = null!;

    public static PlayerNumber AddTo(Builder b, Component parent, float width)
    {
        var field = b.Inset(parent, width, 84, 0.8f);
        var number = field.Object.Add<PlayerNumber>();
        b.Text(field, TextStyle.Hint.Aligned(Align.MiddleLeft), "support.number", 180, 44).At(Align.MiddleLeft, 28, 0);
        // The number starts at 224 and the button takes the last 194, so 442 leaves a gap of 24.
        // In a field of 700 the number gets 258.
        number.PlayerIdText = b.Label(field, TextStyle.Number.Sized(30).OneLine, "", width - 442, 44).At(Align.MiddleLeft, 224, 0);
        number.CopyTextButton = b.Button(field, ButtonColor.Wood, "support.copy", 180, 62).CenteredAt(Align.MiddleRight, -104, 1);
        var copied = b.Remark(field, hasTail: true);
        copied.Root.CenteredAt(Align.UpperRight, -104, 38);
        copied.Text.Write("support.copied");
        number.CopyTextTween = copied.Root.Object.Add<CanvasGroup>();
        // The remark stays in place at an alpha of 0, and must not catch touches meant for what
        // lies beneath.
        number.CopyTextTween.BlocksTouches = false;
        return number;
    }

    protected override void OnStart()
    {
        PlayerIdText.Text = _userManager.GetWispAppUID();
        // Kept before the first rise, since Copy moves the remark and needs the place where it
        // started.
        _copiedPlace = CopyTextTween.Rect().AnchoredPosition;
        CopyTextTween.Alpha = 0;
        CopyTextButton.Clicked.Add(Copy);
    }

    private void Copy()
    {
        App.Copy(_userManager.GetWispAppUID());
        // A second press may come while the remark still rises. The old tweens are stopped before
        // its alpha and place are set back, or they would go on changing both.
        Tween.Kill(CopyTextTween);
        CopyTextTween.Alpha = 1;
        CopyTextTween.Rect().AnchoredPosition = _copiedPlace;
        CopyTextTween.Rect().AnchorTo(_copiedPlace + new Vector2(0, CopiedRise), CopiedSeconds).Eased(Ease.Linear).On(CopyTextTween);
        // The remark rises for 2 seconds, stays clear for the first and fades during the second.
        // Both tweens are tied to the group, so that Kill above stops them together.
        CopyTextTween.FadeTo(0, CopiedSeconds / 2).After(CopiedSeconds / 2).On(CopyTextTween);
    }
}
