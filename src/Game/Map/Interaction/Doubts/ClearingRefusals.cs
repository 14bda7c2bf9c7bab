using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>Tells the player why a thing can't be cleared yet.</summary>
public sealed class ClearingRefusals
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>False: nothing but its price stands between the player and the thing.</summary>
    public bool TryRefuse(MapItem item)
    {
        var definition = item.Definition;
        if (_mapItemInfoManager.GetInfo(definition) is not { } info) item.OnClick();
        else if (!_requirementChecker.IsLevelRequirementReady(definition))
        {
            item.OnClick();
            _questRequirementSearcher.SayLevel(definition, info.LevelRequirement);
        }
        else if (!_metaManager.IsMapItemQuestRequirementSatisfied(definition)) _questRequirementSearcher.AnswerTouch(definition);
        else return false;
        return true;
    }

    /// <summary>The player lacks the goods that it asks for, and is led to where they can get some.</summary>
    public void ShowMissingGoods(MapItemDefinition definition)
    {
        _tooltip.AnimateShow("top.tooltip.itemrequired");
        var missing = _mapItemInfoManager.GetInfo(definition)!.NeededGoods!;
        _taskHintHelper.ShowResourceItem(missing.SubType, wanted: missing.Value);
    }
}
