namespace BrindleCove.Framework.Objectives;

/// <summary>Counts the progress of one active task.</summary>
public interface ITask
{
    /// <summary>Once, when the objective is given to the player.</summary>
    void PreProcess();

    /// <summary>Reads what the definition asks for.</summary>
    /// <exception cref="FormatException">The target is no number.</exception>
    /// <exception cref="ArgumentException">A parameter stands there twice.</exception>
    void PrepareParameters();

    /// <summary>Something happened that may count.</summary>
    void TaskCallBack(IReadOnlyDictionary<string, string>? valueDict);

    /// <summary>Once, when the owner takes the completed task over.</summary>
    void PostProcess();

    void RefreshTaskState();
    void ShowGuidance();

    /// <summary>Such as "3 / 5", or none if nothing is counted.</summary>
    string? GetTargetText();
}
