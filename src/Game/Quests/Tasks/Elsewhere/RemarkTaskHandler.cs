using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>A task that no place on an island leads to: the hint only says in a sentence what to do.</summary>
public abstract class RemarkTaskHandler : BasicTaskHandler
{
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;

    public override void ShowHint(QuestTaskModel task) => _tooltipComponent.Say(GetHintText());

    protected abstract string GetHintText();
}
