using BrindleCove.Tools.Bot.Hud;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Brings the hen that plays by herself, or sends her away.</summary>
public sealed class CheatAutoPlay : BaseCheat
{
    private const string Open = "Open AutoPlay UI";

    [Inject] private readonly AutoPlayArea _autoPlayArea = null!;

    public override string Icon => "wind-key";

    public override void Prepare() => this.SetBoolArgument(Open, true);
    public override void ApplyCheat() => _autoPlayArea.Activate(this.GetBoolArgument(Open) == true);
}
