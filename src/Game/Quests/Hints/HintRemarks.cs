using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>What is said to somebody who looks for a thing.</summary>
internal static class HintRemarks
{
    /// <summary>Names the quest that leads to what is asked for.</summary>
    public const string Leads = "tooltip.questleads";
    public const string GoodsNotFound = "ui.tooltip.hint.resourcenotfound";

    public static void NotFound(TooltipComponent tooltip, string key, int wanted)
    {
        tooltip.AnimateShow(key);
        LogManager.LogAction(LogConstants.HINT_ITEM_NOT_FOUND, wanted);
    }
}
