using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.MergeGame.Clicks;

namespace BrindleCove.Game.Merge.Table;

/// <summary>A button beside the board. The lesson can switch it off.</summary>
public sealed class TableButton : MiniBaseButton
{
    [Inject] private readonly SoundManager _soundManager = null!;

    public override void PlayTapSound() => _soundManager.PlaySoundIfExists(ButtonBuilders.TapSound);
}
