using BrindleCove.MergeGame.Panels;

namespace BrindleCove.MergeGame.Staff;

/// <summary>The panels by name.</summary>
public static class UIPanelType
{
    public const string DebugMenu = "DebugMenu";

    /// <summary>Only for a host that hides its quests. There is none yet.</summary>
    public const string QuestPanel = "QuestPanel";
}

/// <summary>Where their templates lie.</summary>
public static class PanelResourcePath
{
    public const string DebugMenu = "Panels/DebugMenuPanel";
    public const string QuestPanel = "Panels/QuestPanel";
}

/// <summary>What they hang below.</summary>
public static class PanelHierarchyPaths
{
    public const string DebugMenu = BasePanelData.Root;
    public const string QuestPanel = "LeftAnchor";
}
